using System.Text.RegularExpressions;

namespace Qingshi.Client.UI;

public static class Expand
{
    /// <summary>Wraps a text in a colour, given as hexadecimal digits without "#".</summary>
    public static string AddColorLabel(string text, string colour) => $"<color=#{colour}>{text}</color>";

    /// <summary>
    /// Text of another player within one of the game's own: its little pictures stay, everything else is shown as he wrote it.
    /// </summary>
    public static string Foreign(string text) => s_mark.Replace(text, "＜");

    // Any "<" that doesn't begin an emoticon.
    static readonly Regex s_mark = new(@"<(?!quad name=[0-9]+ />)", RegexOptions.Compiled);

    /// <summary>Shows a picture for a moment, from full to clear: what was clicked leads nowhere yet.</summary>
    public static void Flash(Picture picture)
    {
        var fade = picture.Node.Get<AlphaTween>()!;
        fade.ResetToBeginning();
        fade.PlayForward();
    }

    public static void SetLayer(Node node, string layer) => node.SetLayer(Layers.Named(layer));

    public static void SetLayer(Node node, int layer) => node.SetLayer(layer);

    /// <summary>Whether a text holds nothing but digits.</summary>
    public static bool IsInteger(ReadOnlySpan<char> text) => text.IndexOfAnyExceptInRange('0', '9') < 0;

    /// <summary>What a tab does when the player turns to it.</summary>
    public static void WhenChosen(this Toggle tab, Action chosen) => tab.Changed = on =>
    {
        if (on) chosen();
    };
}
