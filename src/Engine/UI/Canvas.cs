using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>
/// Draws the tree below its node. One without a canvas above it is a root and as large as the <see cref="Display"/>. One
/// within another is drawn in its place of the tree, or, once it has a layer or order of its own, by these.
/// </summary>
public sealed class Canvas : Component
{
    static readonly List<Canvas> s_all = [];

    int _rank;

    /// <summary>
    /// The layers from back to front, as the program names them before its first canvas. New canvases lie on the one at the back.
    /// </summary>
    public static string[] LayerNames { get; set; } = [""];

    public string Layer
    {
        get => LayerNames[_rank];
        set
        {
            int rank = Array.IndexOf(LayerNames, value);
            if (rank < 0) Log.Warning($"{Node?.Path}: no canvas layer \"{value}\"");
            else _rank = rank;
        }
    }

    /// <summary>The place of the layer among all, 0 the one at the back.</summary>
    public int Rank => _rank;

    /// <summary>Within the layer; higher ones are drawn over lower ones.</summary>
    public int Order { get; set; }

    /// <summary>Whether the pointer finds what this canvas shows. Canvases drawn by an order of their own decide for themselves.</summary>
    public bool TakesHits { get; set; } = true;

    public bool IsRoot => Node.Parent?.GetAbove<Canvas>() == null;

    /// <summary>Drawn by layer and order, not in its place of the tree.</summary>
    internal bool Apart => _rank != 0 || Order != 0 || IsRoot;

    protected override void Enabled()
    {
        s_all.Add(this);
        if (IsRoot) Fit();
    }

    protected override void Disabled() => s_all.Remove(this);

    void Fit() => (Node.Box.AnchorMin, Node.Box.AnchorMax, Node.Box.Extra) = (new(.5f), new(.5f), Display.Units);

    internal static void FitRoots()
    {
        foreach (var canvas in s_all)
            if (canvas.IsRoot) canvas.Fit();
    }

    /// <summary>All live canvases from back to front; equal ones in the order in which they were opened.</summary>
    internal static List<Canvas> Sorted()
    {
        for (int i = 1; i < s_all.Count; i++)
        {
            var canvas = s_all[i];
            int at = i;
            for (; at > 0 && canvas.IsBehind(s_all[at - 1]); at--) s_all[at] = s_all[at - 1];
            s_all[at] = canvas;
        }
        return s_all;
    }

    bool IsBehind(Canvas other) => _rank < other._rank || _rank == other._rank && Order < other.Order;

    public static void ArrangeAll()
    {
        for (int i = 0; i < s_all.Count; i++)
        {
            if (!s_all[i].IsRoot) continue;
            try { Arrangement.Arrange(s_all[i].Node); }
            catch (Exception failure) { Log.Failure($"layout of {s_all[i].Node.Path}", failure); }
        }
    }
}
