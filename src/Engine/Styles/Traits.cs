namespace Qingshi.Engine;

/// <summary>What a style shows beyond its state. Each style reads what it needs.</summary>
public record struct Traits
{
    /// <summary>Which of up to 16 steps of worth is shown.</summary>
    public int Grade { get; set; }

    /// <summary>Whose colours are shown, of up to 16 parties.</summary>
    public int Party { get; set; }

    /// <summary>Stars, news, the place of a tile.</summary>
    public int Count { get; init; }

    /// <summary>How much is filled, from 0 to 1. For a scroll bar: where the visible part begins.</summary>
    public float Share { get; init; }

    /// <summary>What was filled a moment ago; the loss stays as a pale strip.</summary>
    public float Before { get; init; }

    /// <summary>How much of a scrolled list is visible.</summary>
    public float Visible { get; init; }

    /// <summary>The width of the text that a heading carries. Its lines begin beside it.</summary>
    public float Written { get; init; }
}

/// <summary>Distances from the edges of an area.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }

    public Edges(float sideways, float upright) : this(sideways, upright, sideways, upright) { }
}

/// <summary>How a control and all that lies on it move in a state: scaled around the middle, then sunk.</summary>
public readonly record struct Nudge(float Scale, float Down = 0)
{
    public static readonly Nudge Still = new(1);
}
