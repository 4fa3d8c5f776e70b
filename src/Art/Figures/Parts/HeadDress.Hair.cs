using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Hair on the skull, and what it is made up to.</summary>
partial class HeadDress
{
    /// <summary>Where this ball cuts the head is the hairline; a lock hangs before each ear.</summary>
    void Skull()
    {
        if (!(Crowd && NeckCovered))
            Add(Outfit.Hair, Shapes.Ball(0, Covered ? 0.02 : 0.06, -0.022, 0.357, Covered ? 0.31 : 0.36, 0.345, 24, 0.95));
        foreach (int side in BothSides)
            Add(Outfit.Hair with { Outline = 0.6 }, Shapes.Sweep(
                [(side * 0.325, 0.12, 0.09, 0.026, 0.07), (side * 0.345, -0.02, 0.085, 0.022, 0.048),
                    (side * 0.330, -0.15, 0.10, 0.006, 0.010)], 6, 2));
    }

    /// <summary>A lady's hair, parted in the middle; a second strand on each side closes the gap to the temple.</summary>
    void Parting()
    {
        double width = Crowd ? 1.35 : 1; // coarse shapes need more overlap
        foreach (int side in BothSides)
            Add(Outfit.Hair,
                Shapes.Sweep(
                [
                    (side * 0.01, 0.315, 0.185, 0.05 * width, 0.03), (side * 0.12, 0.225, 0.30, 0.07 * width, 0.03),
                    (side * 0.235, 0.09, 0.27, 0.05 * width, 0.025), (side * 0.305, -0.06, 0.185, 0.004, 0.004),
                ], 7, 3, tiles: 2),
                Shapes.Sweep(
                [
                    (side * 0.05, 0.345, 0.12, 0.06 * width, 0.04), (side * 0.185, 0.265, 0.20, 0.09 * width, 0.05),
                    (side * 0.29, 0.11, 0.175, 0.065 * width, 0.05), (side * 0.345, -0.08, 0.09, 0.01, 0.02),
                ], 7, 3, tiles: 2));
    }

    /// <summary>Down to the shoulder blades, with a long lock on each side of the face.</summary>
    void LongHair()
    {
        Add(Outfit.Hair, Shapes.Plate(
            [(0.30, -0.745), (0.335, -0.515), (0.35, -0.265), (0.345, 0.015)], 1.75, 4.53, 0.06, 10, depth: 0.9, tilesAround: 3,
            wave: (angle, height) => 1 + 0.03 * (1 - height) * Math.Cos(9 * angle)));
        SideLocks(-0.435);
    }

    void SideLocks(double end)
    {
        foreach (int side in BothSides)
            Add(Outfit.Hair, Shapes.Sweep(
            [
                (side * 0.325, 0.075, 0.10, 0.02, 0.05), (side * 0.352, -0.105, 0.115, 0.018, 0.058),
                (side * 0.335, Mix(-0.105, end, 0.5), 0.14, 0.016, 0.042), (side * 0.315, end, 0.17, 0.003, 0.006),
            ], 6));
    }

    void Knot() => Add(Outfit.Hair, Shapes.Ball(0, 0.46, -0.06, 0.12, 0.115, 0.12, 10));

    /// <summary>A gold ring round the knot, a band with a boss, two long ribbons behind.</summary>
    void KnotRibbons()
    {
        Add(Outfit.Metal, Shapes.Lathe([(0.125, -0.045), (0.115, 0), (0.135, 0.075)], 10, open: true).At(0, 0.40, -0.06));
        Add(Outfit.Plume, Band(0.16, 0.23));
        Add(Outfit.Metal, Shapes.Ball(0, 0.195, 0.365, 0.045, 0.05, 0.025));
        foreach (int side in BothSides)
            AddLoose(Outfit.Plume, Shapes.Sweep(
            [
                (side * 0.03, 0.42, -0.16, 0.03, 0.01), (side * 0.16, 0.35, -0.42, 0.045, 0.01),
                (side * 0.24, 0.10, -0.60, 0.05, 0.01), (side * 0.36, -0.18, -0.70, 0.04, 0.01),
            ], 4));
    }

    /// <summary>A scholar's knot in a cloth, with a long wooden pin.</summary>
    void PinBun()
    {
        Add(Outfit.Trim with { Gloss = 0, Outline = 1 },
            Shapes.Lathe([(0.17, 0.36), (0.155, 0.42), (0.165, 0.52), (0.12, 0.60), (0, 0.61)], 12, depth: 0.9).At(0, 0, -0.06));
        Pin(0.34, 0.45, -0.06, Outfit.Wood);
    }

    void Buns()
    {
        foreach (int side in BothSides)
        {
            Add(Outfit.Hair, Shapes.Ball(side * 0.235, 0.335, -0.04, 0.135, 0.135, 0.13, 12));
            Add(Outfit.Metal, Shapes.Lathe([(0.115, -0.03), (0.115, 0.03)], 10).Turned(0, 0, -side * 36).At(side * 0.185, 0.265, -0.04));
            AddLoose(Outfit.Plume, Shapes.Sweep(
            [
                (side * 0.30, 0.25, -0.08, 0.03, 0.01), (side * 0.40, 0.06, -0.10, 0.04, 0.01),
                (side * 0.42, -0.20, -0.08, 0.045, 0.01), (side * 0.46, -0.42, -0.10, 0.035, 0.01),
            ], 4));
        }
        BrowComb();
    }

    /// <summary>Two tall loops, the hair of a fairy, with swinging pins.</summary>
    void Loops()
    {
        foreach (int side in BothSides)
            Add(Outfit.Hair, Shapes.Hoop(
                angle =>
                    Point(side * (0.15 + 0.05 * (1 - Math.Cos(angle))) + 0.105 * Math.Sin(angle), 0.535 - 0.20 * Math.Cos(angle), -0.07),
                0.048, 0.055, steps: 16, sides: 8, flat: Vector3.UnitZ));
        Add(Outfit.Metal, Shapes.Lathe([(0.17, -0.03), (0.16, 0.03)], 14).At(0, 0.375, -0.06));
        BrowComb();
        SwingingPins();
    }

    /// <summary>A tower of two coils; the rest rolled up in the neck.</summary>
    void HighBun()
    {
        Add(Outfit.Hair, Shapes.Ball(0, 0.45, -0.07, 0.185, 0.13, 0.17, 14), Shapes.Ball(0, 0.625, -0.10, 0.13, 0.12, 0.125, 12));
        Add(Outfit.Hair, Shapes.Ball(0, -0.20, -0.30, 0.19, 0.11, 0.12, 12));
        Add(Outfit.Metal, Shapes.Lathe([(0.135, -0.022), (0.13, 0.022)], 12).At(0, 0.54, -0.085));
    }

    /// <summary>A heavy coil that has slipped to one side, with blossoms on the other.</summary>
    void SideBun()
    {
        Add(Outfit.Hair, Shapes.Sweep(
            [(0.10, 0.36, -0.05, 0.12, 0.10), (-0.10, 0.47, -0.05, 0.13, 0.12), (-0.31, 0.42, -0.04, 0.13, 0.13),
                (-0.43, 0.24, -0.03, 0.10, 0.11),
             (-0.42, 0.10, -0.02, 0.03, 0.03)],
            10, 3, Vector3.UnitZ, 2));
        Add(Outfit.Metal, Shapes.Ball(-0.20, 0.475, 0.06, 0.045, 0.045, 0.03));
        SideLocks(-0.28);
        Blossoms();
    }

    /// <summary>High on the crown, falling behind the left shoulder.</summary>
    void Ponytail()
    {
        AddLoose(Outfit.Hair, Shapes.Sweep(
        [
            (0, 0.36, -0.10, 0.06, 0.06), (0.03, 0.56, -0.20, 0.11, 0.11), (0.18, 0.50, -0.42, 0.135, 0.12),
            (0.30, 0.14, -0.52, 0.125, 0.10), (0.36, -0.22, -0.48, 0.09, 0.07), (0.38, -0.48, -0.42, 0.005, 0.005),
        ], 8, 3, Vector3.UnitX, 2));
        Add(Outfit.Metal, Shapes.Lathe([(0.105, -0.03), (0.095, 0.035)], 12).Turned(-20).At(0.005, 0.415, -0.125));
        Add(Outfit.Plume, Band(0.165, 0.225));
    }

    /// <summary>Never combed: uneven locks down to the shoulders.</summary>
    void LooseHair()
    {
        const int locks = 11;
        for (int i = 0; i < locks; i++)
        {
            double angle = Mix(0.95, Math.Tau - 0.95, i / (locks - 1.0)), length = 0.40 + 0.10 * (i * 7 % 3);
            Vector3 On(double radius, double y) => Point(radius * Math.Sin(angle), y, radius * Math.Cos(angle) - 0.02);
            Add(Outfit.Hair, Shapes.Sweep(
                [new(On(0.24, 0.31), 0.09, 0.05), new(On(0.37, 0.10), 0.11, 0.06), new(On(0.40, -0.17), 0.10, 0.055),
                 new(On(0.46, 0.05 - length), 0.006, 0.006)],
                7, 3, On(1, 0), 2));
        }
    }

    void Spikes()
    {
        int spikes = Crowd ? 8 : 15;
        for (int i = 0; i < spikes; i++)
        {
            double angle = i * Math.Tau * 0.382, height = 0.25 + 1.25 * i / spikes;
            var away = Vector3.Normalize(Point(
                Math.Sin(angle) * Math.Cos(height), Math.Sin(height) + 0.25, Math.Cos(angle) * Math.Cos(height) - 0.25));
            if (away.Z > 0.45f) continue; // keeps the brow free
            var root = Point(0, 0.09, -0.03) + away * 0.27f;
            Add(Outfit.Hair, Shapes.Sweep(
                [new(root, 0.10, 0.09), new(root + away * 0.13f, 0.085, 0.07),
                    new(root + away * 0.285f + Point(0, -0.02, -0.05), 0.004, 0.004)],
                5, 1, Vector3.UnitY));
        }
    }
}
