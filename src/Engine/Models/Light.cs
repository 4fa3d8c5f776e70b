namespace Qingshi.Engine.Models;

/// <summary>The sun, the glow of the sky behind the figures, and mist that hides what is far.</summary>
/// <param name="Mist">Colour and greatest strength.</param>
/// <param name="MistRange">Distances from the eye where it begins and where it is densest.</param>
public sealed record Light(Vector3 Key, Vector3 Rim, Vector4 Mist = default, Vector2 MistRange = default)
{
    static readonly Vector3 s_lowSun = Vector3.Normalize(new(0.75f, 0.35f, -0.55f));

    public static readonly Light Studio = new(Vector3.Normalize(new(-0.55f, 0.70f, 0.62f)), s_lowSun);

    public static readonly Light Battle = Studio with { Mist = new(0.925f, 0.865f, 0.73f, 0.92f), MistRange = new(33, 52) };

    public static readonly Light City = new(Vector3.Normalize(new(-0.62f, 0.62f, 0.48f)), s_lowSun, new(0.955f, 0.915f, 0.81f, 0.78f), new(58, 118));
}
