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

    /// <summary>Width of the dark line around the letters, 0 on paper and lacquer.</summary>
    public float Outline { get; init; }

    public SKColor OutlineColour { get; init; } = Palette.Outline.At(0.95f);

    /// <summary>How far the soft shadow falls.</summary>
    public float Shadow { get; init; }

    /// <summary>Filled with a gold gradient in place of the colour.</summary>
    public bool Gilded { get; init; }

    public SKTextAlign Align { get; init; }
    public VerticalAlign Vertical { get; init; } = VerticalAlign.Middle;

    // On paper.
    public static readonly TextStyle Body = new(Face.Text, 26, Palette.Ink) { Line = 40 };
    public static readonly TextStyle Value = new(Face.Strong, 26, Palette.Ink) { Line = 40 };
    public static readonly TextStyle Label = new(Face.Text, 24, Palette.InkSoft);
    public static readonly TextStyle Note = new(Face.Text, 22, Palette.InkSoft) { Line = 30 };
    public static readonly TextStyle Link = new(Face.Strong, 24, Palette.Link);
    public static readonly TextStyle Section = new(Face.Title, 28, Palette.Ink);
    public static readonly TextStyle Heading = new(Face.Title, 36, Palette.Ink);

    // On lacquer.
    public static readonly TextStyle LacquerBody = Body.In(Palette.Silk);
    public static readonly TextStyle LacquerName = new(Face.Strong, 24, Palette.Silk);
    public static readonly TextStyle LacquerNote = Note.In(Palette.SilkSoft);

    /// <summary>Readable over any picture and over the 3D world.</summary>
    public static readonly TextStyle OverPicture = new(Face.Strong, 24, Palette.Cream) { Outline = 3.4f };

    /// <summary>Gold letters for titles, clocks and great sums.</summary>
    public static TextStyle Gold(float size, float tracking = 0) => new TextStyle(Face.Title, size, Palette.GoldLight) { Tracking = tracking }.Golden();

    public TextStyle Golden() => this with { Face = Face.Title, Gilded = true, Outline = Size * 0.07f, Shadow = Size * 0.12f };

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
