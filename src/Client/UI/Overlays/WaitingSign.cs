namespace Qingshi.Client.UI;

/// <summary>Keeps the player from clicking while an answer is due, and says so only when that takes long.</summary>
public sealed class WaitingSign : Component
{
    const float ShownAfter = .4f, Appears = .15f, Turn = 1.2f;

    double _since;

    public Surface? Disc { get; set; }

    protected override void Enabled()
    {
        _since = Clock.RealNow;
        Frame();
    }

    protected override void Frame()
    {
        float waited = (float)(Clock.RealNow - _since);
        Node.GetOrAdd<Fade>().Alpha = (waited - ShownAfter) / Appears;
        if (Disc != null) Disc.Share = waited / Turn % 1;
    }
}
