/*
 * Shapes hats that keep their own form, mostly a round shell with trim and ornaments fitted to it
 * by matching coordinates. Build picks one of them after the hair is laid. Parts of one hat share
 * numbers but not variables, except for the bend in CageHat and the board's placement in
 * BeadBoard, so moving a shell means moving what sits on it. ConeHat borrows its tuft from the
 * helmets, and RidgeHat and BeadBoard take their brow band from Band.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Stiff hats: straw, fur, and the black gauze of officials.</summary>
partial class HeadDress
{
    void ConeHat()
    {
        Add(new(Rgb(0xcfa864)) { Shade = 0.2, Pattern = Pattern.Folds }, Shapes.Lathe(
            [(0.56, 0), (0.565, 0.02), (0.30, 0.19), (0.05, 0.34), (0.02, 0.36)], 18, tilesAround: 6, tilesUp: 3).At(0, 0.12, 0));
        // The straw's tip lies at 0.12 + 0.36 = 0.48, and the tuft takes root there.
        Tuft(0.48, 0.7);
    }

    /// <summary>A leather point, a thick brim of fur and a fox's tail.</summary>
    void FurHat()
    {
        var fur = new Paint(Rgb(0xb07a48)) { Shade = 0.3, Pattern = Pattern.Fur, Crease = 70 };
        // The height passed to the shift runs from 0 at the foot to 1 at the tip, so the point
        // leans back by 0.06 in all. The metal ball below uses the same -0.06 to stay on the tip.
        Add(Outfit.Plume, Shapes.Lathe([(0.35, 0.14), (0.33, 0.26), (0.22, 0.42), (0.08, 0.54), (0, 0.56)],
            16, shift: (_, height) => Point(0, 0, -0.06 * height)));
        // The brim dips to 0.13 at the brow and climbs to 0.19 at the back.
        Add(fur, Shapes.Hoop(angle => Point(Math.Sin(angle) * 0.35, 0.16 - 0.03 * Math.Cos(angle), Math.Cos(angle) * 0.345),
            0.085, 0.10, steps: 18, sides: 9));
        Add(Outfit.Metal, Shapes.Ball(0, 0.57, -0.06, 0.045));
        AddLoose(fur, Shapes.Sweep(
            [(0.24, 0.12, -0.30, 0.05, 0.05), (0.34, -0.12, -0.42, 0.10, 0.10), (0.36, -0.42, -0.42, 0.095, 0.095),
                (0.34, -0.66, -0.34, 0.005, 0.005)], 8, 3));
    }

    /// <summary>The hat of a civil official: a sloping crown with three golden ridges and a long pin.</summary>
    void RidgeHat()
    {
        Add(Outfit.Gauze, Shapes.Lathe([(0.366, -0.03), (0.37, 0.06), (0.33, 0.14), (0.20, 0.22)], 18, depth: 0.97).At(0, 0.16, -0.02));
        Add(Outfit.Trim with { Outline = 1 }, Band(0.115, 0.19, 0.381, 0.02));
        // Both corner lists go front left, front right, back right, back left. The walls join
        // equal indices, so a change of order in one list alone would twist them.
        Vector3[] foot = [Point(-0.23, 0.24, 0.27), Point(0.23, 0.24, 0.27), Point(0.23, 0.24, -0.28), Point(-0.23, 0.24, -0.28)];
        // The front edge is at 0.64 and the back edge at 0.48, which gives the crown its slope.
        Vector3[] top = [Point(-0.19, 0.64, 0.10), Point(0.19, 0.64, 0.10), Point(0.19, 0.48, -0.30), Point(-0.19, 0.48, -0.30)];
        var crown = new Shape().Picture(top[0], top[1], top[2], top[3]);
        // The remainder closes the ring: for i = 3 the wall runs from the back left corner to the
        // front left one.
        for (int i = 0; i < 4; i++) crown.Picture(foot[i], foot[(i + 1) % 4], top[(i + 1) % 4], top[i]);
        Add(Outfit.Gauze with { Crease = 20 }, crown);
        for (int ridge = -1; ridge <= 1; ridge++)
            Add(Paint.Gold with { Outline = 0.6 }, Shapes.Sweep(
                [(ridge * 0.125, 0.27, 0.268, 0.014, 0.014), (ridge * 0.105, 0.64, 0.105, 0.014, 0.014),
                    (ridge * 0.105, 0.50, -0.29, 0.014, 0.014)],
                5, 1, Vector3.UnitX));
        Add(Outfit.Metal, Shapes.Box(0, 0.20, 0.365, 0.12, 0.12, 0.04));
        Add(Outfit.Metal, Shapes.Rod(Point(-0.46, 0.27, -0.10), Point(0.46, 0.27, -0.10), 0.016));
    }

    /// <summary>The hat of a military official: a box of lacquered gauze over a cap, reaching down over the ears.</summary>
    void CageHat()
    {
        // High before the brow, low at the sides.
        static Vector3 Ears(double angle, double height) => Point(0, (1 - height) * 0.11 * Math.Cos(2 * angle), 0);
        Add(Outfit.Gauze, Shapes.Lathe([(0.368, 0.11), (0.37, 0.20), (0.31, 0.30), (0, 0.34)], 18, depth: 0.97));
        // Ears adds 0.11 at front and back and takes 0.11 off at the sides, fading to nothing at
        // the top. The lower edge so lies at 0.185 before the brow and -0.035 over the ears, while
        // the upper edge stays level.
        Add(Outfit.Gauze with { Colour = Rgb(0x342b33), Pattern = Pattern.Lozenges, Crease = 45 }, Shapes.Lathe(
            [(0.425, 0.075), (0.43, 0.16), (0.415, 0.50), (0.37, 0.56)], 24, depth: 0.93, square: 0.68,
            tilesAround: 6, tilesUp: 2, shift: Ears));
        // Height 0 is passed for both edges, so the whole trim takes the full bend of the box's
        // foot; with its own height the upper edge would run level.
        Add(Outfit.Trim with { Outline = 0.9 },
            Shapes.Lathe([(0.434, 0.06), (0.44, 0.10)], 24, depth: 0.93, square: 0.68, open: true, shift: (angle, _) => Ears(angle, 0)));
        Add(Outfit.Metal, Shapes.Blade([(0.17, 0.385, 0.40, 0.004), (0.27, 0.385, 0.43, 0.07), (0.40, 0.375, 0.395, 0.004)]));
        // Both halves of the cord end at the same point with x = 0, below the chin, and so meet
        // without a gap.
        foreach (int side in BothSides)
            Add(Outfit.Ruby with { Gloss = 0, Outline = 0.5 },
                Shapes.Sweep([(side * 0.375, -0.04, 0.06, 0.012, 0.012), (side * 0.27, -0.30, 0.15, 0.012, 0.012),
                    (0, -0.375, 0.22, 0.012, 0.012)], 4, 2));
    }

    /// <summary>The ruler's flat board with strings of beads before and behind.</summary>
    void BeadBoard()
    {
        Add(Outfit.Gauze, Shapes.Lathe([(0.362, -0.03), (0.365, 0.05), (0.33, 0.10), (0.30, 0.235)], 18, depth: 0.97).At(0, 0.17, -0.02));
        Add(Outfit.Trim with { Outline = 1 }, Band(0.13, 0.205, 0.377, 0.02));
        // Tilt first, then lift. The board, its trim and the bead strings use this one placement
        // and stay together when it changes.
        var board = Turn(7) * Move(0, 0.44, 0.04);
        Add(Outfit.Gauze, Shapes.Box(0, 0, 0, 0.60, 0.055, 1.0).By(board));
        Add(Outfit.Trim, Shapes.Box(0, -0.025, 0, 0.63, 0.03, 1.03, 0.01).By(board));
        // Only the point where a string is tied goes through the board's tilt. The drop of 0,
        // 0.055, 0.11 or 0.165 is applied to the bead before that move, so the strings hang
        // straight down from a sloping board.
        foreach (int end in BothSides)
            for (int cord = -2; cord <= 2; cord++)
                for (int bead = 0; bead < 4; bead++)
                    Add(new(bead % 2 == 0 ? Palette.Silk : Palette.Vermilion) { Shade = 0.05, Gloss = 0.3, Outline = 0.45 },
                        Shapes.Ball(0, -0.055 * bead, 0, 0.024, 0.027, 0.024, 5)
                            .At(Vector3.Transform(Point(cord * 0.125, -0.055, end * 0.485), board)));
        Pin(0.40, 0.30, -0.02, Outfit.Metal);
    }
}
