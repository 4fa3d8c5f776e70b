namespace Qingshi.Client.UI;

public static class Expand
{
    /// <summary>Wraps a text in a colour, given as hexadecimal digits without "#".</summary>
    public static string AddColorLabel(string text, string colour) => $"<color=#{colour}>{text}</color>";

    public static void SetLayer(Node node, string layer) => node.SetLayer(Layers.Named(layer));

    public static void SetLayer(Node node, int layer) => node.SetLayer(layer);

    /// <summary>Whether a text holds nothing but digits.</summary>
    public static bool IsInteger(ReadOnlySpan<char> text) => text.IndexOfAnyExceptInRange('0', '9') < 0;
}
