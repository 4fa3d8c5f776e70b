using Qingshi.Tables;

namespace Qingshi.Client.UI;

/// <summary>A bubble in which somebody says one of his lines. It fades once that was read.</summary>
public sealed class Speech : Component
{
    const float Spoken = 2, Fading = 1;

    float timer;

    /// <param name="first">The number of his first text; the others follow it.</param>
    /// <param name="lines">How many he has.</param>
    public void Say(int first, int lines)
    {
        Node.GetBelow<Label>()!.Text = JsonMgr.GetSingleton().Text(first + Random.Shared.Next(lines));
        (timer, Node.GetOrAdd<Fade>().Alpha, Node.Active) = (0, 1, true);
    }

    protected override void Frame() => WordsHidden();

    void WordsHidden()
    {
        timer += Clock.Delta;
        Node.GetOrAdd<Fade>().Alpha = 1 - (timer - Spoken) / Fading;
        Node.Active = timer < Spoken + Fading;
    }
}
