/*
 * Models the beard chosen in the figure's spec out of a few building blocks. Build picks the style
 * and combines Moustache, Jaw, Lock and Pair, while Long and Bristle have methods of their own. X
 * is 0 in the middle of the face, y falls towards the chest and z grows forwards. For a crowd
 * several styles use fewer pieces.
 */
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Beards: a moustache, a mass round the jaw, and locks that hang from it.</summary>
sealed class BeardShape(Workshop shop) : HeadPart(shop)
{
    public void Build()
    {
        // A beard without a case here adds nothing to the head.
        switch (Spec.Beard)
        {
            case Beard.Moustache: Moustache(0.15, 0.03, 0.028); break;
            case Beard.Goatee:
                Moustache(0.12, 0.05, 0.022);
                Lock((0, -0.255, 0.262), (0, -0.50, 0.31), 0.046, 0.035);
                break;
            case Beard.ThreeStrands:
                Moustache(0.12, 0.20, 0.022);
                Lock((0, -0.255, 0.262), (0, -0.62, 0.33), 0.046, 0.035);
                break;
            case Beard.Pointed:
                Moustache(0.15, 0.02, 0.026);
                // In a crowd this lock is wider, 0.12 instead of 0.085, to make up for the side
                // locks left out below.
                Lock((0, -0.26, 0.30), (0, -0.56, 0.38), Crowd ? 0.12 : 0.085, 0.03);
                if (!Crowd) Pair(0.13, (-0.24, 0.27), 0.06, (-0.42, 0.33), 0.05, 0.02);
                break;
            case Beard.Full:
                Jaw(0.315, 0.185, -0.235);
                Moustache(0.16, 0.05, 0.035);
                Lock((0, -0.32, 0.30), (0, -0.60, 0.34), 0.15, 0.03, 0.05);
                if (!Crowd) Pair(0.15, (-0.30, 0.24), 0.13, (-0.50, 0.30), 0.09, 0.02);
                break;
            case Beard.Long: Long(); break;
            case Beard.Bristle: Bristle(); break;
            case Beard.Forked:
                Jaw(0.30, 0.16, -0.245);
                Moustache(0.17, 0.10, 0.03);
                // The locks start 0.07 from the middle and end 0.17 from it, so they spread into a
                // fork; the other styles let theirs draw together. No middle lock may fill the
                // gap.
                Pair(0.07, (-0.30, 0.29), 0.17, (-0.70, 0.36), 0.085, 0.04);
                break;
            case Beard.Whiskers:
                Moustache(0.16, 0.03, 0.03);
                foreach (int side in BothSides)
                    Add(Outfit.Beard, Shapes.Sweep(
                        [(side * 0.33, 0.02, 0.10, 0.03, 0.05), (side * 0.34, -0.16, 0.12, 0.05, 0.085),
                            (side * 0.28, -0.30, 0.17, 0.05, 0.07),
                         (side * 0.25, -0.42, 0.20, 0.004, 0.004)],
                        7, 3));
                break;
            case Beard.Short:
                Jaw(0.305, 0.155, -0.215);
                break;
        }
    }

    /// <summary>
    /// Each half runs outwards from the middle, and drop lowers its end: a length of 0.15 with a
    /// drop of 0.24 puts the tip at x 0.18, y -0.38.
    /// </summary>
    void Moustache(double length, double drop, double width)
    {
        foreach (int side in BothSides)
            Add(Outfit.Beard with { Outline = 0.71 }, Shapes.Sweep(
            [
                (side * 0.012, -0.125, 0.345, width * 0.8, 0.02), (side * length * 0.5, -0.14, 0.345, width, 0.022),
                (side * length, -0.14 - drop * 0.5, 0.315, width * 0.6, 0.018), (side * (length + 0.03), -0.14 - drop, 0.31, 0.003, 0.003),
            ], 6, 2));
    }

    /// <summary>Hair round chin and cheeks.</summary>
    void Jaw(double width, double height, double y) =>
        Add(Outfit.Beard with { Outline = 1 }, Shapes.Ball(0, y, 0.065, width, height, 0.28, 16));

    /// <summary>
    /// Sweeps a lock through four points: root, a middle pushed forwards by the bulge, a narrower
    /// point a fifth of the way back up from the end, and a tip of almost no width. From y -0.255
    /// to -0.62 that third point lies at -0.547. The share of from.X bows side locks outwards and
    /// leaves one at x 0 straight.
    /// </summary>
    void Lock((double X, double Y, double Z) from, (double X, double Y, double Z) to, double width,
        double bulge, double thickness = 0.03) =>
        Add(Outfit.Beard, Shapes.Sweep(
        [
            (from.X, from.Y, from.Z, width * 0.75, thickness),
            (Mix(from.X, to.X, 0.5) + from.X * 0.2, Mix(from.Y, to.Y, 0.5), Mix(from.Z, to.Z, 0.5) + bulge, width, thickness),
            (to.X * 0.98, Mix(to.Y, from.Y, 0.2), to.Z + bulge * 0.4, width * 0.55, thickness * 0.7),
            (to.X, to.Y, to.Z, 0.004, 0.004),
        ], 7, 3, tiles: 2));

    void Pair(double x, (double Y, double Z) from, double toX, (double Y, double Z) to, double width, double bulge)
    {
        foreach (int side in BothSides) Lock((side * x, from.Y, from.Z), (side * toX, to.Y, to.Z), width, bulge, 0.045);
    }

    /// <summary>Down to the belt, in five locks.</summary>
    void Long()
    {
        Moustache(0.15, 0.24, 0.028);
        if (Crowd)
        {
            // One broad lock, twice as wide as the middle one below, stands in for the jaw and all
            // five locks.
            Lock((0, -0.19, 0.27), (0, -0.965, 0.46), 0.25, 0.09, 0.08);
            return;
        }
        Jaw(0.285, 0.155, -0.245);
        Lock((0, -0.26, 0.31), (0, -0.965, 0.46), 0.125, 0.09, 0.05);
        // Each pair further out starts higher and ends sooner, at -0.835 and then -0.665, so the
        // beard narrows towards the middle lock's tip.
        Pair(0.12, (-0.24, 0.28), 0.10, (-0.835, 0.43), 0.085, 0.08);
        Pair(0.22, (-0.16, 0.21), 0.20, (-0.665, 0.36), 0.06, 0.07);
    }

    /// <summary>Stands out like a brush.</summary>
    void Bristle()
    {
        Jaw(0.335, 0.20, -0.225);
        for (int row = 0; row < (Crowd ? 1 : 2); row++)
        {
            // Two rows of 11 and 8 tufts, or a single row of 7 in a crowd.
            int tufts = row == 1 ? 8 : Crowd ? 7 : 11;
            for (int i = 0; i < tufts; i++)
            {
                // Spreads the tufts evenly from -1.375 to 1.375 radians in the first row and over
                // 1.05 either way in the second, with 0 at the chin. The 1.0 keeps the division
                // from being cut to whole numbers.
                double angle = (i / (tufts - 1.0) - 0.5) * (row == 0 ? 2.75 : 2.1);
                // The roots follow the jaw: at the chin of the first row this gives y -0.25 and z
                // 0.295, while towards the ears they sit higher and further back.
                var root = Point(Math.Sin(angle) * 0.28, -0.19 - row * 0.085 - 0.06 * Math.Cos(angle), 0.05 + 0.245 * Math.Cos(angle));
                // The second row points more steeply down, so it does not lie along the first.
                var away = Vector3.Normalize(Point(Math.Sin(angle) * 1.05, -0.55 - row * 0.45, Math.Cos(angle) * 0.75));
                Add(Outfit.Beard, Shapes.Sweep(
                    [new(root, 0.062, 0.05), new(root + away * 0.09f, 0.05, 0.04),
                        new(root + away * (0.20f + 0.03f * (i % 2)), 0.003, 0.003)],
                    5, 1, Vector3.UnitY));
            }
        }
        // Three hairs a side replace the usual moustache and fan out: their tips lie at y -0.08,
        // -0.145 and -0.21, the first above its root and the last below.
        foreach (int side in BothSides)
            for (int i = 0; i < 3; i++)
                Add(Outfit.Beard, Shapes.Sweep(
                [
                    (side * 0.02, -0.125 - i * 0.01, 0.35, 0.028, 0.02), (side * 0.12, -0.15 + i * 0.02, 0.35, 0.03, 0.02),
                    (side * (0.24 - i * 0.02), -0.08 - i * 0.065, 0.33, 0.003, 0.003),
                ], 5, 1));
    }
}
