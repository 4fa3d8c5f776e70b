using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Backdrops;

/// <summary>Strokes of a wide brush that runs dry.</summary>
public static class Brush
{
    /// <summary>
    /// A band with ragged ends, paler and drier towards the right. ragged is the share of the width that the ends may lack;
    /// dryness 0 is fully wet.
    /// </summary>
    public static void Band(SKCanvas canvas, SKRect area, SKColor colour, uint seed, float ragged, float dryness)
    {
        const float pitch = 1.5f; // one hair of the brush
        float opacity = colour.Alpha / 255f;
        for (float depth = 0; depth < area.Height; depth += pitch)
        {
            float y = area.Top + depth, down = depth / area.Height, bulge = MathF.Sin(down * MathF.PI);
            float left = area.Left + area.Width * ragged * (1.1f - bulge + 0.9f * Noise.Smooth(depth * 0.18f, 1, seed));
            float right = area.Right - area.Width * ragged * (1.2f - 1.1f * bulge + 1.6f * Noise.Smooth(depth * 0.22f, 9, seed + 4));
            if (right <= left) continue;

            float thirst = Noise.Smooth(depth * 0.35f, 4, seed + 8);
            float wet = (0.96f - 0.1f * thirst) * opacity, dry = wet * (1 - dryness * (0.25f + 0.75f * thirst));
            float sway = MathF.Sin(down * 3) * 1.5f;
            var hair = Tint.Across(new SKRect(left, 0, right, 0), [colour.At(wet), colour.At(wet), colour.At(dry)], [0, 0.45f, 1]);
            canvas.Line(left, y + sway, right, y - sway, hair, pitch + 0.7f);
        }
    }
}
