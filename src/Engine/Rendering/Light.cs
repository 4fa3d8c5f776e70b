namespace Qingshi.Engine.Rendering;

/// <summary>The sun, the glow of the sky behind the figures, and mist that hides what is far.</summary>
/// <param name="Mist">Colour and greatest strength.</param>
/// <param name="MistRange">Distances from the eye where it begins and where it is densest.</param>
public sealed record Light(Vector3 Key, Vector3 Rim, Vector4 Mist = default, Vector2 MistRange = default)
{
    /// <summary>From the upper left, with a low sun behind.</summary>
    public static readonly Light Studio = new(Vector3.Normalize(new(-0.55f, 0.70f, 0.62f)), Vector3.Normalize(new(0.75f, 0.35f, -0.55f)));
}
