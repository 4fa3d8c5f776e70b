namespace Qingshi.Engine.Nodes;

/// <summary>Named layers: a camera or canvas shows the nodes whose layer is in its mask.</summary>
public static class Layers
{
    static readonly List<string> s_names = ["Default", "UI", "HideUI"];

    public const int Default = 0;
    public const int UI = 1;
    /// <summary>Kept and running, but neither drawn nor hit.</summary>
    public const int HideUI = 2;

    /// <summary>The number of a name; an unknown name gets the next free number.</summary>
    public static int Named(string name)
    {
        int at = s_names.IndexOf(name);
        if (at >= 0) return at;
        if (s_names.Count == 32) throw new InvalidOperationException($"no layer left for {name}");
        s_names.Add(name);
        return s_names.Count - 1;
    }

    public static int Mask(params ReadOnlySpan<int> layers)
    {
        int mask = 0;
        foreach (int layer in layers) mask |= 1 << layer;
        return mask;
    }
}
