using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>Something that is drawn in its node's rectangle, before the node's children.</summary>
public abstract class Visual : Component
{
    /// <summary>Pictures are multiplied with it, letters are written in it.</summary>
    public virtual SKColor Colour { get; set; } = SKColors.White;

    /// <summary>The opacity of this element alone, 0 to 1; the children keep theirs.</summary>
    public float Alpha { get; set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Whether the pointer stops here.</summary>
    public virtual bool TakesHits { get; set; } = true;

    /// <summary>How far shadows and glows reach beyond the rectangle.</summary>
    protected internal virtual float Reach => 24;

    protected internal abstract void Paint(Painter painter, SKRect area);

    /// <summary>Whether something is drawn over the children, too.</summary>
    protected internal virtual bool HasCover => false;

    protected internal virtual void PaintCover(Painter painter, SKRect area) { }

    /// <summary>Whether a point of the rectangle belongs to the shape, for hits.</summary>
    protected internal virtual bool Covers(SKRect area, SKPoint point) => area.Contains(point);
}

/// <summary>Takes hits and draws nothing.</summary>
public sealed class HitArea : Visual
{
    protected internal override void Paint(Painter painter, SKRect area) { }
}
