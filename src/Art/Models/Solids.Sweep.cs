using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>One ring of a swept tube: its centre, half width and half thickness.</summary>
readonly record struct Ring(Vector3 Centre, double Width, double Thickness)
{
    public static implicit operator Ring((double X, double Y, double Z, double Width, double Thickness) ring) =>
        new(Point(ring.X, ring.Y, ring.Z), ring.Width, ring.Thickness);
}

partial class Solids
{
    /// <summary>An oval tube along a path: limbs, locks of hair, ribbons, ropes.</summary>
    /// <param name="flat">The direction in which the tube is as thick as "thickness" says; z if none is given.</param>
    /// <param name="smooth">Into how many steps a curve is cut between two rings.</param>
    /// <param name="tiles">Tiles of the pattern per unit of length.</param>
    public Shape Sweep(ReadOnlySpan<Ring> path, int sides = 8, int smooth = 3, Vector3? flat = null, double tiles = 1)
    {
        sides = Crowd ? Math.Clamp(sides / 2, 3, 6) : Math.Max(4, (int)Math.Round(sides * _fineness));
        smooth = Crowd ? 1 : (int)Math.Round(smooth * Math.Min(1.5, _fineness));
        Ring[] rings = smooth > 1 ? Smoothed(path, smooth) : [.. path];

        var normal = flat ?? Vector3.UnitZ;
        var places = new Vector3[rings.Length, sides];
        var lengths = new double[rings.Length];
        for (int i = 0; i < rings.Length; i++)
        {
            var along = rings[Math.Min(rings.Length - 1, i + 1)].Centre - rings[Math.Max(0, i - 1)].Centre;
            var side = Vector3.Cross(normal, along);
            if (side.LengthSquared() < 1e-5f * along.LengthSquared()) side = Vector3.Cross(Vector3.UnitX, along);
            side = Vector3.Normalize(side);
            var front = Vector3.Normalize(Vector3.Cross(along, side));
            if (i > 0) lengths[i] = lengths[i - 1] + Vector3.Distance(rings[i].Centre, rings[i - 1].Centre);
            for (int j = 0; j < sides; j++)
            {
                double angle = Math.Tau * j / sides;
                places[i, j] = rings[i].Centre
                    + side * (float)(rings[i].Width * Math.Cos(angle)) + front * (float)(rings[i].Thickness * Math.Sin(angle));
            }
        }

        var tube = new Shape().Net(rings.Length, sides + 1, (ring, side) =>
            new(places[ring, side % sides], new((float)side / sides, (float)(lengths[ring] * tiles))));
        for (int j = 0; j < sides; j++)
        {
            int next = (j + 1) % sides;
            if (!Crowd) tube.Triangle(new(rings[0].Centre), new(places[0, next]), new(places[0, j]));
            tube.Triangle(new(rings[^1].Centre), new(places[rings.Length - 1, j]), new(places[rings.Length - 1, next]));
        }
        return tube;
    }

    /// <summary>A bar of oval section bent to a closed or open ring in the xz plane: collars, straps, harness.</summary>
    /// <param name="place">Centre of the bar by angle (radians, 0 = front).</param>
    public Shape Hoop(Func<double, Vector3> place, double width, double thickness, double fromAngle = 0,
        double toAngle = Math.Tau, int steps = 14,
        int sides = 5, Vector3? flat = null)
    {
        int cuts = Crowd ? Math.Max(6, steps / 2) : steps;
        var path = new Ring[cuts + 1];
        for (int i = 0; i <= cuts; i++) path[i] = new(place(Mix(fromAngle, toAngle, (double)i / cuts)), width, thickness);
        return Sweep(path, sides, 1, flat ?? Vector3.UnitY);
    }

    /// <summary>A curve through all rings (Catmull-Rom).</summary>
    static Ring[] Smoothed(ReadOnlySpan<Ring> path, int steps)
    {
        var rings = new Ring[(path.Length - 1) * steps + 1];
        for (int i = 0; i + 1 < path.Length; i++)
        {
            var (a, b, c, d) = (path[Math.Max(0, i - 1)], path[i], path[i + 1], path[Math.Min(path.Length - 1, i + 2)]);
            for (int step = 0; step < steps; step++)
            {
                double t = (double)step / steps;
                double wa = -t * (1 - t) * (1 - t) / 2, wb = 1 + t * t * (1.5 * t - 2.5),
                    wc = t * (0.5 + t * (2 - 1.5 * t)), wd = t * t * (t - 1) / 2;
                rings[i * steps + step] = new(
                    a.Centre * (float)wa + b.Centre * (float)wb + c.Centre * (float)wc + d.Centre * (float)wd,
                    Math.Max(0.0005, a.Width * wa + b.Width * wb + c.Width * wc + d.Width * wd),
                    Math.Max(0.0005, a.Thickness * wa + b.Thickness * wb + c.Thickness * wc + d.Thickness * wd));
            }
        }
        rings[^1] = path[^1];
        return rings;
    }
}
