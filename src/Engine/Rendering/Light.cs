namespace Qingshi.Engine.Rendering;

/// <summary>The sun, the glow of the sky behind the figures, and mist that hides what is far.</summary>
/// <param name="Mist">Colour and greatest strength.</param>
/// <param name="MistRange">Distances from the eye where it begins and where it is densest.</param>
public sealed record Light(Vector3 Key, Vector3 Rim, Vector4 Mist = default, Vector2 MistRange = default)
{
    /// <summary>From the upper left, with a low sun behind.</summary>
    public static readonly Light Studio = new(Vector3.Normalize(new(-0.55f, 0.70f, 0.62f)), Vector3.Normalize(new(0.75f, 0.35f, -0.55f)));

    /// <summary>The same light in fog: the mist takes on its hue, stays as bright as it is, and comes nearer the denser the fog.</summary>
    /// <param name="density">The part of the sight that one unit of the way takes; .02 is thick.</param>
    public Light InFog(Vector3 colour, float density)
    {
        float share = 1 - MathF.Exp(-MistRange.Y * Math.Max(0, density));
        Vector3 own = Mist.AsVector3(), hue = colour * (own.Length() / Math.Max(colour.Length(), 0.01f));
        var mixed = Vector3.Clamp(Vector3.Lerp(own, hue, share), Vector3.Zero, Vector3.One);
        return this with { Mist = new(mixed, Mist.W), MistRange = MistRange with { X = MistRange.X * (1 - share / 5) } };
    }
}
