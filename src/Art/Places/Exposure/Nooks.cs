/*
 * Estimates how much of the surroundings is blocked at each point the lens sees. Of draws the
 * faces into a coarse raster, turns every sample back into a point in space, and then looks at ten
 * neighbours of each along one of nine spirals. Neighbours that rise above the surface darken it,
 * and a blur evens out the result. All points must be known before the second loop, since it looks
 * in every direction.
 */
using System.Runtime.CompilerServices;

namespace Qingshi.Art.Places;

/// <summary>Corners and the ground under things get less light: without that, everything floats.</summary>
static class Nooks
{
    const int Coarseness = 3, Taps = 10, Turns = 9;
    const float Reach = 0.9f;

    /// <summary>Spirals of points round a sample; neighbours take different ones, and the blur joins them.</summary>
    static readonly Vector2[] s_spirals = [.. Enumerable.Range(0, Turns * Taps).Select(i =>
    {
        // Taps of one spiral are 2.4 radians apart. Each next spiral is turned by a further 4/9 of
        // a circle; as 4 and 9 share no factor, all nine differ.
        float along = i % Taps + (i / Taps + 0.5f) / Turns, angle = 2.4f * (i % Taps) + MathF.Tau * (i / Taps * 4) / Turns;
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (along / Taps);
    })];

    /// <summary>1 in the open, less in a nook.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Layer Of(Bodies bodies, Lens lens)
    {
        var open = new Layer(Coarseness);
        // Triangle numbers in this raster count in this list, not in bodies.Seen. Outlines are
        // left out so that they cast no gloom.
        var faces = Array.FindAll(bodies.Seen, triangle => !triangle.IsInk);
        var (width, height) = (open.Width, open.Height);
        var raster = new Raster(width, height);
        raster.Fill(bodies.Pixels, faces, 1f / Coarseness);
        var points = new Vector3[width * height];
        for (int i = 0; i < points.Length; i++)
            points[i] = lens.Behind((i % width + 0.5f) * Coarseness, (i / width + 0.5f) * Coarseness,
                raster.Triangles[i] < 0 ? Lens.Far : 1 / raster.Nearness[i]);
        for (int i = 0; i < points.Length; i++)
        {
            open.Values[i] = Vector3.One;
            if (raster.Triangles[i] < 0) continue;
            var face = faces[raster.Triangles[i]];
            var corner = bodies.Vertices[face.A].Place;
            var normal = Vector3.Normalize(Vector3.Cross(bodies.Vertices[face.B].Place - corner, bodies.Vertices[face.C].Place - corner));
            // The reach in samples at this depth: twice as far away, it is half as wide.
            float radius = Reach * Lens.Focal / Coarseness * raster.Nearness[i], hidden = 0;
            int x = i % width, y = i / width;
            foreach (var tap in s_spirals.AsSpan((x % 3 + y % 3 * 3) * Taps, Taps))
            {
                var to = points[Math.Clamp(y + (int)(tap.Y * radius), 0, height - 1) * width
                    + Math.Clamp(x + (int)(tap.X * radius), 0, width - 1)] - points[i];
                // The addition avoids dividing by zero when a tap lands on its own sample. Rises
                // under about 7 degrees don't count, so a nearly flat face doesn't darken itself.
                float far = to.Length() + 0.02f, rise = Vector3.Dot(to, normal) / far - 0.12f;
                // Things farther off than 1.8 units are ignored, so a distant wall isn't darkened
                // by what stands in front of it.
                if (rise > 0 && far < 2 * Reach) hidden += rise * (1 - far / (2 * Reach));
            }
            // A hidden sum of 1 leaves 0.74; from about 2.9 the floor of 0.25 holds.
            open.Values[i] = new(MathF.Max(0.25f, 1 - 2.6f * hidden / Taps));
        }
        // Radius 1 averages 3 by 3 samples, which away from the edges takes in each of the nine
        // spirals once.
        return open.Blurred(1, 1);
    }
}
