using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>One opacity for a node and everything below it.</summary>
public sealed class Fade : Component
{
    public float Alpha { get; set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Off: the pointer goes through the whole group.</summary>
    public bool TakesHits { get; set; } = true;
}
