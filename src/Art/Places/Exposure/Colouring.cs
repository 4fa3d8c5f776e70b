/*
 * Works out the colour of one sample of one triangle. At is called for each different triangle in
 * a pixel; when the index differs from the last one, it has Take store what stays the same over
 * that triangle. It then weighs the three corners, lays the pattern over the paint, and sends
 * ordinary surfaces through Stain and Lighting.On, while ink, lit lattices and glowing parts leave
 * earlier or by another way. Hazed mixes in the distance in each case. The stored triangle makes
 * an instance stateful, so calls must not overlap.
 */
using System.Runtime.CompilerServices;
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Places;

/// <summary>Tells the colour of a triangle at a pixel: paint, pattern, stains, light, haze.</summary>
sealed class Colouring(Set set, Bodies bodies, Lighting lighting)
{
    const int StainSize = 256;

    /// <summary>
    /// Stored row by row, column i % 256 and row i / 256, which is the order Stain reads.
    /// </summary>
    static readonly float[] s_stains = [.. Enumerable.Range(0, StainSize * StainSize).Select(i =>
        0.80f + 0.30f * Noise.Cloudy(i % StainSize / 32f, i / StainSize / 32f, 5, 3, 8, 8) + 0.10f * Noise.Cloudy(i % StainSize / 4f,
            i / StainSize / 4f, 2,
            9, 64, 64))];

    /// <summary>
    /// Indexed by a triangle's Part. Without a picture the entry is null, and Pattern.Own then
    /// shows just the corner colours.
    /// </summary>
    readonly Swatch?[] _pictures = [.. bodies.Finishes.Select(finish => finish.Picture is { } picture ? new Swatch(picture) : null)];
    readonly Vector3 _haze = set.Mood.Haze.Colour.Vector(), _ink = new Vector3(0.14f, 0.085f, 0.065f) * 0.6f;
    readonly Lens _lens = set.Lens;
    readonly Mood _mood = set.Mood;

    // Of the last triangle: the next pixel mostly shows the same.
    int _triangle = -1, _level;
    /// <summary>
    /// Shares of corners A, B and C, each multiplied by that corner's nearness: their change per
    /// pixel across and down, and their value at corner A. In this form they change evenly over the
    /// picture, as plain shares would not.
    /// </summary>
    Vector3 _perX, _perY, _atOrigin, _colourA, _colourB, _colourC, _normalA, _normalB, _normalC;
    Swatch? _swatch;

    /// <param name="sky">What is painted behind the pixel.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector3 At(int index, float x, float y, float open, Vector3 sky)
    {
        var triangle = bodies.Seen[index];
        if (index != _triangle) Take(index);
        ref readonly Vertex a = ref bodies.Vertices[triangle.A], b = ref bodies.Vertices[triangle.B], c = ref bodies.Vertices[triangle.C];
        // The lower limit keeps samples slightly outside the triangle from getting negative
        // shares, and the sum below from being zero.
        var shares = Vector3.MaxNative(
            _atOrigin + _perX * (x - bodies.Pixels[triangle.A].X) + _perY * (y - bodies.Pixels[triangle.A].Y), new(1e-9f));
        // Dividing by the sum undoes the nearness. Halfway in the picture between corners of
        // nearness 1 and 0.5 the values are 0.5 and 0.25, so the nearer corner gets two thirds.
        shares /= shares.X + shares.Y + shares.Z;
        var point = a.Place * shares.X + b.Place * shares.Y + c.Place * shares.Z;
        var colour = _colourA * shares.X + _colourB * shares.Y + _colourC * shares.Z;
        float glow = bodies.Finishes[triangle.Part].Glow;
        // Ink must leave here: Take loads no normals or swatch for it, and those of an earlier
        // triangle may still be stored.
        if (triangle.IsInk) return Hazed(glow > 0 ? colour * 0.55f : _ink + colour * 0.12f, point, sky);

        if (_swatch != null)
        {
            var painted = _swatch.At(a.Pattern * shares.X + b.Pattern * shares.Y + c.Pattern * shares.Z, _level);
            // The pattern's colour is added as already multiplied by its opacity; an opacity of
            // 0.25 leaves three quarters of the paint.
            colour = painted.AsVector3() + colour * (1 - painted.W);
        }
        Vector3 normal = Vector3.Normalize(_normalA * shares.X + _normalB * shares.Y + _normalC * shares.Z),
            toEye = Vector3.Normalize(_lens.Eye - point);
        // Corner A decides for the whole triangle. Lit windows skip the lighting, so shade doesn't
        // darken them.
        if (a.Traits.X == (byte)Pattern.Lattice && _mood.Windows > 0)
            return Hazed(colour * new Vector3(1, 0.82f, 0.56f) * (float)_mood.Windows, point, sky);
        // The trait is read as signed: 127 is full gloss, and below zero Lighting.On takes it as
        // softness.
        if (glow == 0)
            return Hazed(lighting.On(colour * Stain(point, normal), (sbyte)a.Traits.Y / 127f, point, normal, toEye, open), point, sky);
        float facing = Vector3.Dot(normal, toEye);
        // Half the haze is left out so that lights carry through it. A face seen edge-on keeps
        // 0.55 of its glow, one seen straight on all of it.
        return Vector3.Lerp(Hazed(colour, point, sky), colour, 0.5f) * (glow * (0.55f + 0.45f * facing * facing * facing * facing));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Take(int index)
    {
        var triangle = bodies.Seen[_triangle = index];
        ref readonly Vertex a = ref bodies.Vertices[triangle.A], b = ref bodies.Vertices[triangle.B], c = ref bodies.Vertices[triangle.C];
        Vector3 first = bodies.Pixels[triangle.A], toB = bodies.Pixels[triangle.B] - first, toC = bodies.Pixels[triangle.C] - first;
        float area = toB.X * toC.Y - toB.Y * toC.X;
        var nearness = new Vector3(first.Z, first.Z + toB.Z, first.Z + toC.Z) / area;
        (_perX, _perY, _atOrigin) = (new Vector3(toB.Y - toC.Y, toC.Y, -toB.Y) * nearness,
            new Vector3(toC.X - toB.X, -toC.X, toB.X) * nearness, new(first.Z, 0, 0));
        (_colourA, _colourB, _colourC) = (a.Colour.AsColour(), b.Colour.AsColour(), c.Colour.AsColour());
        if (triangle.IsInk) return;
        (_normalA, _normalB, _normalC) = (a.Normal.AsDirection(), b.Normal.AsDirection(), c.Normal.AsDirection());
        _swatch =
            (Pattern)a.Traits.X switch { Pattern.None => null, Pattern.Own => _pictures[triangle.Part], var pattern => Swatch.Of(pattern) };
        Vector2 one = b.Pattern - a.Pattern, other = c.Pattern - a.Pattern;
        // Compares the triangle's area in the pattern with its area in the picture, giving one
        // level for the whole triangle. The sign only tells which way it faces, so it is dropped.
        _level = _swatch?.Level(MathF.Abs((one.X * other.Y - one.Y * other.X) / area)) ?? 0;
    }

    /// <summary>Uneven paint: large plain faces look like plastic.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static float Stain(Vector3 point, Vector3 normal)
    {
        // Floors use X and Z; walls use X + Z, so that they vary whichever axis they run along.
        // The offset keeps coordinates positive for the remainder below and, being a multiple of
        // 256, doesn't move the stains.
        var spot = (normal.Y > 0.7f ? new Vector2(point.X * 0.6f, point.Z) : new Vector2(point.X + point.Z, point.Y * 0.5f)) * 44
            + new Vector2(1 << 16);
        return s_stains[(int)spot.Y % StainSize * StainSize + (int)spot.X % StainSize];
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    Vector3 Hazed(Vector3 colour, Vector3 point, Vector3 sky)
    {
        var (_, from, to, most) = _mood.Haze;
        // Z falls with distance, but the ratio works for either direction: 0 where haze begins, 1
        // where it is full. Halfway, 0.5 * 1.5 gives 75% of the most.
        float far = (float)((point.Z - from) / (to - from));
        if (far > 0) colour = Vector3.Lerp(colour, _haze, (float)most * (far < 1 ? far * (2 - far) : 1));
        return _mood.Sinks is var (top, foot) ? Vector3.Lerp(colour, sky, Lighting.Step((float)top, (float)foot, point.Y)) : colour;
    }
}
