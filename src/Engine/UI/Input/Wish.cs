using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>
/// What the player has clicked to ask somebody for something. Before he has seen the answer, another click there means the same and
/// doesn't count, unless he has clicked or written something else meanwhile.
/// </summary>
public static class Wish
{
    static Node? s_clicked, s_asked;

    static Wish() => NodeTree.Emptied += static () => s_clicked = s_asked = null;

    /// <summary>The game asks for something whose answer will show later. Only what a click asks for is a wish.</summary>
    public static void Ask() => s_asked = s_clicked ?? s_asked;

    /// <summary>The next click is another wish, wherever it comes.</summary>
    public static void End() => s_asked = null;

    /// <summary>Whether the answer to his click there is still to be seen.</summary>
    public static bool Awaits(Node node) => node == s_asked;

    /// <summary>Also for who agrees, by another button, to what this one does.</summary>
    public static void Click(Node node, Action click)
    {
        if (Awaits(node)) return;
        (s_clicked, s_asked) = (node, null);
        click();
        s_clicked = null;
    }
}
