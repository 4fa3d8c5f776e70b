namespace Qingshi.Engine.Drawing;

/// <summary>
/// How letters look: face, size in pixels of a screen 1080 high, colour, what sets them off from the ground, and where
/// they stand in their area.
/// </summary>
public sealed record TextStyle(Face Face, float Size, SKColor Colour)
{
    /// <summary>From one line to the next.</summary>
    public float Line { get; init; } = MathF.Round(Size * 1.4f);

    /// <summary>Extra space between two letters.</summary>
    public float Tracking { get; init; }

    /// <summary>Letters stand below each other at this distance; 0 for ordinary lines.</summary>
    public float Upright { get; init; }

    /// <summary>Width of the dark line around the letters, 0 for none.</summary>
    public float Outline { get; init; }

    public SKColor OutlineColour { get; init; } = Colours.Rgb(0x1a0f0b).At(0.95f);

    /// <summary>How far the soft shadow falls.</summary>
    public float Shadow { get; init; }

    /// <summary>A gradient from top to bottom that fills the letters in place of the colour.</summary>
    public SKColor[]? Gilding { get; init; }

    public bool Gilded => Gilding != null;

    public SKTextAlign Align { get; init; }
    public VerticalAlign Vertical { get; init; } = VerticalAlign.Middle;

    public TextStyle In(SKColor colour) => this with { Colour = colour };

    /// <summary>Everything that belongs to the size grows with it.</summary>
    public TextStyle Sized(float size)
    {
        float scale = size / Size;
        return this with
        {
            Size = size,
            Line = MathF.Round(Line * scale),
            Tracking = Tracking * scale,
            Upright = Upright * scale,
            Outline = Gilded ? Outline * scale : Outline,
            Shadow = Gilded ? Shadow * scale : Shadow,
        };
    }
}

public enum VerticalAlign { Top, Middle, Bottom }

public enum Face
{
    /// <summary>Brush-like running text.</summary>
    Text,

    /// <summary>The same, bold: names, numbers, anything over a picture.</summary>
    Strong,

    /// <summary>Bold serifs: titles, buttons, tabs.</summary>
    Title,
}
