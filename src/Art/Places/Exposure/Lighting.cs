/*
 * Lights one point of a surface with ambient light, sun and lamps. The shadows of the sun and the
 * lamps are made once, on construction, and Sun is also handed on for the sunbeams. On gathers
 * ambient and lamp light, dims it in nooks, adds the sun, multiplies by the paint, and finally
 * adds highlight and rim. Light is cut into flat tones by Steps, which rests on Step, a smooth
 * ramp that other classes use too.
 */
using System.Runtime.CompilerServices;
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Places;

/// <summary>The figures' three steps of light, but in the colours of a mood and with lamps.</summary>
sealed class Lighting(Set set, Bodies bodies)
{
    readonly Vector3 _toSun = set.Mood.ToSun, _sun = set.Mood.Sun.Vector() * 1.3f, _above = set.Mood.Shade.Above.Vector(),
        _below = set.Mood.Shade.Below.Vector();
    readonly float _lift = (float)set.Mood.Shadows / 380; // a surface must not shade itself
    readonly (Vector3 At, float Reach, Vector3 Colour, Shadows? Shadows)[] _lamps =
        [.. set.Lamps.Select(lamp => (lamp.At, (float)lamp.Reach, lamp.Colour.Vector() * (float)lamp.Strength, Shadows.Of(bodies, lamp)))];

    public Shadows Sun { get; } = Shadows.OfSun(bodies, set.Mood);

    /// <param name="open">Less than 1 in nooks.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector3 On(Vector3 colour, float gloss, Vector3 point, Vector3 normal, Vector3 toEye, float open)
    {
        // Negative gloss means softness: -0.4 adds 0.2 to the facing, so light reaches a little
        // round the edge.
        float soft = gloss < 0 ? -gloss : 0, facing = Vector3.Dot(normal, _toSun) + 0.5f * soft;
        float sunny = facing > 0 ? Steps(facing) * Sun.Light(point + (normal + _toSun) * _lift) : 0;
        // Even in the shade the left is a step lighter, as on the figures.
        float side = Vector3.Dot(normal, new(-0.55f, 0.55f, 0.62f));
        var light = Vector3.Lerp(_below, _above, 0.5f + 0.5f * normal.Y) * (0.80f + 0.26f * Steps(side + soft));
        foreach (ref readonly var lamp in _lamps.AsSpan())
        {
            var to = lamp.At - point;
            float squared = to.LengthSquared();
            if (squared >= lamp.Reach * lamp.Reach) continue;
            // The small addition avoids dividing by zero at the lamp itself. Light falls with the
            // square of what is left of the reach, a quarter at half way, and is nothing at the
            // limit where the test above cuts off.
            float far = MathF.Sqrt(squared) + 1e-3f, left = 1 - far / lamp.Reach,
                turned = 0.14f + 0.86f * Steps(Vector3.Dot(normal, to) / far + soft);
            // A shaded spot keeps 15% of the lamp. The point is moved off the surface and towards
            // the lamp, so that it doesn't shade itself.
            if (lamp.Shadows != null) turned *= 0.15f + 0.85f * lamp.Shadows.Light(point + normal * 0.07f + to * 0.02f);
            light += lamp.Colour * (left * left * turned);
        }
        // Nooks dim ambient and lamp light in full, though softness wins back up to half of the
        // loss; the sun keeps at least 60%.
        light = light * (open + 0.5f * soft * (1 - open)) + _sun * (sunny * (0.6f + 0.4f * open));
        var lit = colour * light;
        if (gloss > 0)
            lit += (colour + new Vector3(0.35f)) * light * (gloss * Step(0.90f, 0.93f,
                Vector3.Dot(normal, Vector3.Normalize(toEye + new Vector3(-0.55f, 0.7f, 0.45f)))));
        // A rim on what is round, not on the floor.
        return lit + _sun * (0.22f * sunny * Step(0.5f, 0.66f, 1 - Vector3.Dot(normal, toEye)) * Step(0.98f, 0.9f, normal.Y) * (1 - soft));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Step(float from, float to, float value)
    {
        // The ends may be given in falling order: Step(0.98, 0.9, 0.94) is 0.5. They must differ,
        // or a value equal to both gives NaN.
        float t = (value - from) / (to - from);
        return t <= 0 ? 0 : t >= 1 ? 1 : t * t * (3 - 2 * t);
    }

    /// <summary>
    /// Gives 0 when turned away, 0.6 from 0.08 and 1 from 0.48, with short ramps that keep the
    /// edges from looking jagged.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static float Steps(float facing) => 0.6f * Step(0, 0.08f, facing) + 0.4f * Step(0.38f, 0.48f, facing);
}
