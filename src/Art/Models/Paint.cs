using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>How a part is painted.</summary>
sealed record Paint(SKColor Colour)
{
    /// <summary>How much darker the foot of the part is than its colour; its top gets a third of that lighter.</summary>
    public double Shade { get; init; } = 0.14;

    public Pattern Pattern { get; init; }

    /// <summary>If set, the pattern shows only on faces that look this way.</summary>
    public Vector3? PatternSide { get; init; }

    /// <summary>−1 = soft shadows (skin, feathers, blossom), 0 = cloth, 1 = polished metal.</summary>
    public double Gloss { get; init; }

    /// <summary>Width of the outline; 0 = none.</summary>
    public double Outline { get; init; } = 1;

    /// <summary>Edges sharper than this stay sharp, in degrees.</summary>
    public double Crease { get; init; } = 48;

    /// <summary>Stays in crowds however small it is.</summary>
    public bool Vital { get; init; }

    public static Paint Gold { get; } = new(Palette.Gold) { Shade = 0.12, Gloss = 0.65 };

    /// <summary>The colour at a height between foot (0) and top (1) of the part.</summary>
    public Vector3 At(float height)
    {
        var colour = new Vector3(Colour.Red, Colour.Green, Colour.Blue) / 255;
        return Vector3.Min(Vector3.One, colour * (float)Mix(1 - Shade, 1 + 0.35 * Shade, height));
    }
}
