using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

partial class Solids
{
    /// <summary>
    /// Turns a profile, given from bottom to top, about the y axis. Angles count from the front towards the
    /// figure's left, heights from 0 to 1.
    /// </summary>
    /// <param name="width">Stretches along x, <paramref name="depth"/> along z.</param>
    /// <param name="square">Below 1 the section gets boxier.</param>
    /// <param name="open">No lids.</param>
    /// <param name="tilesAround">Tiles of the pattern round the shape; <paramref name="tilesUp"/>: per unit upwards.</param>
    /// <param name="wave">Factor on the radius by angle and height.</param>
    /// <param name="shift">Moves a point, by angle and height.</param>
    public Shape Lathe(
        ReadOnlySpan<(double Radius, double Y)> profile, int sides = 16, double width = 1, double depth = 1, double square = 1,
        bool open = false, double tilesAround = 1, double tilesUp = 1,
        Func<double, double, double>? wave = null, Func<double, double, Vector3>? shift = null)
    {
        var rings = Crowd ? Simplified(profile) : [.. profile];
        if (!open && rings[0].Radius > 0 && !Crowd) rings.Insert(0, (0, rings[0].Y));
        if (!open && rings[^1].Radius > 0) rings.Add((0, rings[^1].Y));
        return Turned([.. rings], Sides(sides), width, depth, square, tilesAround, tilesUp, wave, shift);
    }

    static Shape Turned(
        (double Radius, double Y)[] rings, int sides, double width = 1, double depth = 1, double square = 1,
        double tilesAround = 1, double tilesUp = 1, Func<double, double, double>? wave = null, Func<double, double, Vector3>? shift = null)
    {
        double[] lengths = Lengths(rings);
        return new Shape().Net(rings.Length, sides + 1, (ring, side) =>
        {
            double angle = Math.Tau * (side % sides) / sides, height = lengths[ring] / lengths[^1];
            double radius = rings[ring].Radius * (wave?.Invoke(angle, height) ?? 1);
            var place = Point(
                radius * width * Power(Math.Sin(angle), square), rings[ring].Y, radius * depth * Power(Math.Cos(angle), square));
            if (shift != null) place += shift(angle, height);
            return new(place, new((float)(tilesAround * side / sides), (float)(-lengths[ring] * tilesUp)));
        });
    }

    /// <summary>Leaves out the rings that the outline would hardly miss.</summary>
    static List<(double Radius, double Y)> Simplified(ReadOnlySpan<(double Radius, double Y)> profile)
    {
        const double tolerance = 0.030;
        List<(double Radius, double Y)> rings = [.. profile];
        for (int i = rings.Count - 2; i > 0; i--)
        {
            var (below, ring, above) = (rings[i - 1], rings[i], rings[i + 1]);
            double r = above.Radius - below.Radius, y = above.Y - below.Y;
            double distance = Math.Abs((ring.Radius - below.Radius) * y - (ring.Y - below.Y) * r) / (Math.Sqrt(r * r + y * y) + 1e-6);
            if (distance < tolerance) rings.RemoveAt(i);
        }
        return rings;
    }

    /// <summary>The way along the profile from its start to each ring.</summary>
    static double[] Lengths((double Radius, double Y)[] rings)
    {
        var lengths = new double[rings.Length];
        for (int i = 1; i < rings.Length; i++)
            lengths[i] = lengths[i - 1] + double.Hypot(rings[i].Radius - rings[i - 1].Radius, rings[i].Y - rings[i - 1].Y);
        return lengths;
    }

    /// <summary>
    /// A bent plate with thickness, part of a lathe shape between two angles (radians, 0 = front): armour skirt,
    /// cape, neck guard.
    /// </summary>
    /// <inheritdoc cref="Lathe"/>
    public Shape Plate(
        ReadOnlySpan<(double Radius, double Y)> profile, double fromAngle, double toAngle, double thickness, int sides = 6,
        double width = 1, double depth = 1, double tilesAround = 1, double tilesUp = 1,
        Func<double, double, double>? wave = null, Func<double, double, Vector3>? shift = null)
    {
        bool cloth = shift != null, thin = Crowd && !cloth;
        (double Radius, double Y)[] rings = [.. profile];
        if (Crowd && !cloth && rings.Length > 3) rings = [rings[0], rings[rings.Length / 2], rings[^1]];
        if (Crowd && cloth && rings.Length > 4) rings = [rings[0], rings[2], rings[^2], rings[^1]];
        sides = Crowd ? Math.Clamp(sides / 2, 2, cloth ? 4 : 3) : Math.Max(3, (int)Math.Round(sides * _fineness));
        double[] lengths = Lengths(rings);

        var plate = new Shape().Net(rings.Length, sides + 1, (ring, side) => Corner(ring, side, 0));
        if (thin) return plate;
        return plate
            .Net(rings.Length, sides + 1, (ring, side) => Corner(ring, sides - side, thickness))
            .Net(rings.Length, 2, (ring, rim) => Corner(ring, 0, rim == 0 ? thickness : 0))
            .Net(rings.Length, 2, (ring, rim) => Corner(ring, sides, rim == 0 ? 0 : thickness))
            .Net(2, sides + 1, (rim, side) => Corner(0, side, rim == 0 ? thickness : 0))
            .Net(2, sides + 1, (rim, side) => Corner(rings.Length - 1, side, rim == 0 ? 0 : thickness));

        Corner Corner(int ring, int side, double inwards)
        {
            double angle = Mix(fromAngle, toAngle, (double)side / sides), height = lengths[ring] / lengths[^1];
            double radius = rings[ring].Radius * (wave?.Invoke(angle, height) ?? 1) - inwards;
            var place = Point(radius * width * Math.Sin(angle), rings[ring].Y, radius * depth * Math.Cos(angle));
            if (shift != null) place += shift(angle, height);
            return new(place, new((float)(tilesAround * side / sides), (float)(-lengths[ring] * tilesUp)));
        }
    }
}
