namespace Qingshi.Client.Social;

static class SocialWidgets
{
    /// <summary>The crest of the first kingdom; the others follow.</summary>
    const int StatesFlag = 20077, Kingdoms = 3;

    /// <summary>A red dot with its number, hidden at 0.</summary>
    public static void ShowCount(this Node dot, int count)
    {
        dot.Active = count > 0;
        dot.Get<Surface>()!.Traits = new() { Count = count };
    }

    /// <summary>Hidden for a player without a kingdom.</summary>
    public static void ShowCamp(this Picture crest, int camp, int first = StatesFlag)
    {
        crest.Node.Active = camp is >= 1 and <= Kingdoms;
        if (crest.Node.Active) crest.Show(first + camp - 1);
    }
}
