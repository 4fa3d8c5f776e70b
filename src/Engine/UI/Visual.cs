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

    /// <summary>Hides everything behind its rectangle.</summary>
    protected internal virtual bool IsOpaque => false;

    /// <summary>Dims everything behind its rectangle, so that the player looks at what lies before it.</summary>
    protected internal virtual bool IsVeil => false;

    /// <summary>It lies behind a veil over the whole screen. What only glitters needn't move there.</summary>
    protected internal bool IsVeiled { get; internal set; }

    /// <summary>Its place among those of the last frame, for the <see cref="Damage"/>.</summary>
    internal int PaintOrder { get; set; }

    /// <summary>All that it may draw on.</summary>
    protected internal virtual SKRect Extent(SKRect area) => SKRect.Inflate(area, Reach, Reach);

    /// <summary>
    /// A number that changes with anything that decides the drawing but place and opacity. While it stays, the pixels of the last
    /// frame are kept. Null: it is drawn anew in each frame.
    /// </summary>
    protected internal virtual int? Look(SKRect area) => null;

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
    protected internal override SKRect Extent(SKRect area) => SKRect.Empty;

    protected internal override void Paint(Painter painter, SKRect area) { }
}
