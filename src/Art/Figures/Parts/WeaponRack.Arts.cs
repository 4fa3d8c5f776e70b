/*
 * Models the things of peace that a figure can carry, one method to an object. Most methods pass
 * painted shapes to Hold, which takes the side as an optional first argument; the sack is worn on
 * the chest instead, and Scroll only returns its shape and leaves paint and placing to the caller.
 * Held objects are measured from a point near the grip, with y along the handle. Objects of
 * several pieces are built so that the pieces overlap slightly, so changing one height usually
 * means changing its neighbour too.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>What counsellors, healers, musicians and ladies carry.</summary>
partial class WeaponRack
{
    static readonly Paint Bamboo = new(Rgb(0xdcc48a)) { Shade = 0.15, Pattern = Pattern.Planks };
    static readonly Paint GourdSkin = new(Rgb(0xc98a3c)) { Shade = 0.3, Gloss = 0.3 };
    /// <summary>
    /// Shared by several objects; those that need another pattern or crease take a changed copy
    /// through a with expression.
    /// </summary>
    static readonly Paint WhiteCloth = new(Rgb(0xf4efe2)) { Shade = 0.15, Gloss = -1 };

    /// <summary>Crane feathers, spread like a hand of cards.</summary>
    void Fan()
    {
        Hold(Outfit.Wood, Shapes.Rod(Point(0, -0.10, 0), Point(0, 0.12, 0), 0.02, 0.024));
        // Nine feathers, or five in a crowd. Both steps starting from -4 reach 0 and 4, so the fan
        // stays symmetrical; the five are all even and thus all of the paler colour.
        for (int feather = -4; feather <= 4; feather += Crowd ? 2 : 1)
        {
            // The middle feather is 0.50 long and the outermost 0.50 - 0.072 = 0.428, which rounds
            // the fan. The fewer feathers of a crowd are wider to close the gaps between them.
            double length = 0.50 - 0.018 * Math.Abs(feather), half = Crowd ? 0.115 : 0.066;
            Hold(new(Rgb(feather % 2 == 0 ? 0xfbf7eau : 0xe9e2cfu)) { Shade = 0.06, Gloss = -1, Outline = 0.75 }, Shapes.Blade(
                    [(0.02, -0.015, 0.015, 0.008), (length * 0.45, -half, half, 0.012),
                        (length * 0.8, -half, half, 0.012), (length, -0.012, 0.012, 0.003)])
                .Turned(feather * 19).At(0.004 * feather, 0.13, 0));
        }
        // The jade disc is turned on its side and covers the point where the feathers meet.
        Hold(Outfit.Jade, Shapes.Lathe([(0.10, -0.02), (0.10, 0.02), (0, 0.035)], 12).Turned(0, 0, 90).At(0.01, 0.14, 0));
        Hold(Outfit.Jade, Tassel(0, -0.11, 0, 0.22));
    }

    /// <summary>White horsehair on a short handle: it sweeps away the dust of the world.</summary>
    void Whisk()
    {
        Hold(Outfit.Wood, Shapes.Rod(Point(0, -0.16, 0), Point(0, 0.34, 0), 0.022));
        Hold(Paint.Gold, Shapes.Ball(0, 0.36, 0, 0.045, 0.05, 0.045));
        // The path rises from inside the gold knob, bends forwards and drops below the hand, so
        // the hair hangs over in a curve.
        Hold(WhiteCloth with { Pattern = Pattern.Hair }, Shapes.Sweep(
            [(0, 0.38, 0, 0.04, 0.04), (0, 0.52, 0.05, 0.075, 0.07), (0, 0.48, 0.20, 0.09, 0.08),
                (0, 0.24, 0.30, 0.085, 0.07), (0, -0.10, 0.32, 0.04, 0.03)],
            8, 3, Vector3.UnitX, 2));
    }

    void Gourd()
    {
        // The lower ball ends at 0.105 and the upper begins at 0.06, so they merge into a waist;
        // the red cord sits there, from 0.075 to 0.105.
        Hold(GourdSkin, Shapes.Ball(0, -0.04, 0.06, 0.15, 0.145, 0.15, 12), Shapes.Ball(0, 0.16, 0.06, 0.10, 0.10, 0.10, 10));
        Hold(Outfit.RedTuft, Shapes.Lathe([(0.075, 0.075), (0.075, 0.105)], 10).At(0, 0, 0.06), Tassel(0.08, 0.08, 0.10, 0.26));
        Hold(Outfit.Wood, Shapes.Rod(Point(0, 0.24, 0.06), Point(0, 0.31, 0.06), 0.032));
    }

    void Lotus()
    {
        Hold(new(Rgb(0x6f9a62)), Shapes.Sweep([(0, -0.45, 0, 0.016, 0.016), (0, 0, 0, 0.018, 0.018), (0, 0.40, 0.05, 0.018, 0.018)], 5));
        for (int petal = 0; petal < 12; petal++)
        {
            bool inner = petal % 2 == 0;
            // The order of the moves matters: the petal is leaned out, by 22 degrees in the inner
            // ring or 52 in the outer, then spun to its place around the upright axis, and only
            // then lifted to the stem's end. Lifted first, it would circle around the wrong axis,
            // because the stem ends off centre at z 0.05.
            Hold(new(Rgb(inner ? 0xf6c8c4u : 0xeea6a8u)) { Shade = 0.3, Gloss = -1 }, Shapes.Blade(
                    [(0, -0.02, 0.02, 0.012), (0.11, -0.062, 0.062, 0.018), (0.19, -0.035, 0.035, 0.012), (0.25, 0, 0, 0.002)])
                .Turned(0, 90).Turned(inner ? 22 : 52).At(0, 0, 0.02).Turned(0, 30 * petal).At(0, 0.40, 0.05));
        }
        Hold(Paint.Gold, Shapes.Ball(0, 0.47, 0.05, 0.05, 0.04, 0.05));
    }

    /// <summary>A small flag that sends regiments left or right.</summary>
    void SignalFlag()
    {
        Hold(Outfit.Wood, Shapes.Rod(Point(0, -0.20, 0), Point(0, 0.86, 0), 0.02));
        Hold(Paint.Gold, Shapes.Ball(0, 0.89, 0, 0.035, 0.055, 0.035));
        // The second net is the same cloth with its columns reversed. That turns its faces the
        // other way, so the flag has a front and a back.
        Hold(Outfit.Ruby with { Gloss = 0, Shade = 0.2 }, new Shape().Net(2, 6, Cloth).Net(2, 6, (row, column) => Cloth(row, 5 - column)));
        Hold(Paint.Gold with { Gloss = 0 }, Shapes.Box(0, 0.53, 0.17, 0.03, 0.09, 0.12, 0.01));

        // Row 0 starts at 0.28 and the other row at 0.84; both run to 0.50 at column 5, which
        // makes a pennant with its point at z 0.55. The sine ripples the cloth but is 0 at column
        // 0, where it meets the pole.
        static Corner Cloth(int row, int column) =>
            new(Point(0.035 * Math.Sin(1.5 * column), Mix(row == 0 ? 0.28 : 0.84, 0.50, column / 5.0), 0.11 * column));
    }

    void Cup()
    {
        // The last point of the profile turns inwards and down, which gives the rim a lip.
        Hold(Paint.Gold,
            Shapes.Lathe([(0.07, 0.02), (0.035, 0.05), (0.035, 0.09), (0.10, 0.14), (0.12, 0.24), (0.10, 0.235)], 12).At(0, 0.02, 0.05));
        foreach (int side in (int[])[-1, 1]) Hold(Paint.Gold, Shapes.Box(side * 0.14, 0.245, 0.05, 0.08, 0.025, 0.12, 0.01));
    }

    /// <summary>A paper lantern that swings from a stick.</summary>
    void Lantern()
    {
        Hold(Outfit.Wood, Shapes.Sweep([(0, -0.20, -0.05, 0.018, 0.018), (0, 0.25, 0.08, 0.018, 0.018), (0, 0.52, 0.34, 0.014, 0.014)], 5));
        // The cord drops from the stick's end to 0.36, exactly the top of the red cap, so stick,
        // cord and lantern have to move together.
        Hold(Outfit.Dark with { Outline = 0.5 }, Shapes.Rod(Point(0, 0.52, 0.34), Point(0, 0.36, 0.34), 0.007, sides: 4));
        Hold(new(Rgb(0xf0a04a)) { Shade = 0.05, Gloss = -1, Pattern = Pattern.Folds }, Shapes.Ball(0, 0.18, 0.34, 0.155, 0.165, 0.155, 14));
        Hold(Outfit.Ruby with { Gloss = 0 }, Shapes.Lathe([(0.075, 0.32), (0.075, 0.36)], 10).At(0, 0, 0.34),
            Shapes.Lathe([(0.075, 0), (0.075, 0.04)], 10).At(0, 0, 0.34), Tassel(0, 0, 0.34, 0.20));
    }

    /// <summary>Links that once tied a fleet together; the end swings forwards.</summary>
    void Chain()
    {
        const int links = 9;
        // Every second link is turned by 90 degrees, as in a real chain, and the lean grows from 0
        // to about 53 degrees along the curve.
        for (int link = 0; link < links; link++)
            Hold(Outfit.Steel with { Colour = Rgb(0x7a7f88), Vital = true, Outline = 0.75 }, Shapes.Hoop(
                angle => Point(0.052 * Math.Sin(angle), 0.075 * Math.Cos(angle), 0), 0.018, 0.018, steps: 10, sides: 6, flat: Vector3.UnitZ)
                .Turned(60.0 * link / links, link % 2 * 90).At(On(link)));
        // The weight sits past the last link, which is number 8, at 9.4 on the same curve: about
        // 0.66 down and 0.71 forwards.
        Hold(Outfit.Dark, Shapes.Ball(0, 0, 0, 0.10, 12).At(On(links + 0.4)));

        // Takes a double so that the divisions keep their fractions; with whole numbers nearly all
        // links would land on the first point.
        static Vector3 On(double link) => Point(0, -0.66 * Math.Sin(1.5 * link / links), 0.66 * Math.Pow(link / links, 1.7));
    }

    /// <summary>A bowl of stones in the left hand, the next move between two fingers of the right.</summary>
    void GoBowl()
    {
        // The profile climbs the outside, folds over the rim and returns to the middle at 0.14,
        // which closes the bowl below its rim. The dark heap rests on that floor and rises
        // slightly above the rim.
        Hold(Side.Left, Outfit.Wood,
            Shapes.Lathe([(0.07, -0.01), (0.13, 0.05), (0.135, 0.12), (0.105, 0.165), (0.10, 0.14), (0, 0.14)], 12, open: true)
            .At(0, 0.05, 0.06));
        Hold(Side.Left, Outfit.Dark, Shapes.Ball(0.02, 0.20, 0.07, 0.085, 0.035, 0.085, 10));
        Hold(Outfit.Ivory, Shapes.Ball(0, 0.12, 0.07, 0.045, 0.045, 0.022, 10));
    }

    /// <summary>Bamboo strips, half unrolled.</summary>
    Shape Scroll() =>
        Shapes.Rod(Point(0, -0.17, 0.05), Point(0, 0.21, 0.05), 0.06, sides: 10).With(Shapes.Box(0, 0.02, 0.19, 0.022, 0.36, 0.24, 0.006));

    /// <summary>Lies across both arms; the right hand carries it.</summary>
    void Zither()
    {
        // The zither is drawn upright and laid across by this one turn, so y below is its length
        // and x its thickness. Pieces added without it would stand on end.
        var body = Turn(0, 0, 90);
        Hold(new(Rgb(0x6a3a26)) { Shade = 0.2, Gloss = 0.35 }, Shapes.Box(0, -0.30, 0.10, 0.07, 1.16, 0.27, 0.025, 0.86).By(body));
        // Five strings run 0.01 above the wood, whose face is at 0.035, and draw closer together
        // towards the narrow end.
        for (int cord = -2; cord <= 2; cord++)
            Hold(new(Palette.Paper) { Outline = 0.3 },
                Shapes.Rod(Point(0.045, -0.84, 0.10 + cord * 0.04), Point(0.045, 0.22, 0.10 + cord * 0.035), 0.005, sides: 4).By(body));
        Hold(Paint.Gold, Shapes.Box(0.03, -0.78, 0.10, 0.06, 0.03, 0.25, 0.01).By(body),
            Shapes.Box(0.03, 0.19, 0.10, 0.06, 0.03, 0.22, 0.01).By(body));
    }

    void Flute()
    {
        Hold(new(Rgb(0x8fae7a)) { Shade = 0.15, Gloss = 0.4 }, Shapes.Rod(Point(0, -0.30, 0), Point(0, 0.45, 0), 0.03, sides: 8));
        Hold(Paint.Gold, Shapes.Rod(Point(0, 0.37, 0), Point(0, 0.41, 0), 0.037),
            Shapes.Rod(Point(0, -0.29, 0), Point(0, -0.25, 0), 0.037));
        Hold(Outfit.RedTuft, Tassel(0, -0.28, 0, 0.22));
    }

    /// <summary>A child, wrapped up, asleep in both arms.</summary>
    void Bundle()
    {
        Hold(Outfit.Ruby with { Gloss = 0, Shade = 0.2, Pattern = Pattern.Flowers }, Shapes.Sweep(
            [(-0.06, 0.02, 0.08, 0.07, 0.06), (0.10, 0.05, 0.12, 0.15, 0.13), (0.32, 0.09, 0.12, 0.15, 0.14),
                (0.47, 0.13, 0.10, 0.10, 0.10)],
            10, 3, Vector3.UnitZ, 2));
        Hold(new(Tones.Skin) { Gloss = -1 }, Shapes.Ball(0.50, 0.17, 0.14, 0.105, 0.105, 0.10, 12));
        // The hood is larger than the face but set further back: it ends at z 0.19 and the face at
        // 0.24, so the face looks out of it.
        Hold(WhiteCloth, Shapes.Ball(0.525, 0.175, 0.10, 0.125, 0.125, 0.09, 12));
        // The eyes are only 0.006 high, which makes them closed lids, and their heights differ
        // because the head lies at a slant.
        foreach (int eye in (int[])[-1, 1]) Hold(Outfit.Dark with { Outline = 0 },
            Shapes.Ball(0.485 + 0.04 * eye, 0.175 + 0.02 * eye, 0.238, 0.018, 0.006, 0.008, 6));
    }

    /// <summary>Carried on the right shoulder, its neck tied with a rope.</summary>
    void RiceSack()
    {
        // Taken from the rig, so the sack stays over the shoulder whatever the figure's width. It
        // is worn on the chest, and a swing of the arm does not carry it along.
        double x = Rig[Joint.RightArm].X + 0.01;
        Wear(Joint.Chest, Matrix4x4.Identity, new(Rgb(0xdcc9a0)) { Shade = 0.25, Pattern = Pattern.Folds }, Shapes.Sweep(
        [
            (x, 1.50, 0.47, 0.085, 0.07), (x, 1.51, 0.39, 0.04, 0.04), (x - 0.02, 1.53, 0.24, 0.17, 0.14),
            (x - 0.02, 1.55, -0.04, 0.21, 0.17), (x, 1.51, -0.28, 0.17, 0.14), (x, 1.46, -0.38, 0.05, 0.05),
        ], 10, 3, Vector3.UnitY));
        // Sits at the sack's neck, where the sweep narrows to 0.04; at 0.055 it stands out as a
        // rope.
        Wear(Joint.Chest, Matrix4x4.Identity, new(Rgb(0x8a6a3a)), Shapes.Ball(x, 1.51, 0.39, 0.055, 0.055, 0.025, 10));
    }

    /// <summary>A dancer's white silk, twice as long as her arms; it falls in one soft wave.</summary>
    void LongSleeves()
    {
        foreach (var side in Side.Both)
        {
            // Multiplies each sideways offset, so both sleeves drift away from the body as mirror
            // images.
            int away = side.Sign;
            Hold(side, WhiteCloth with { Crease = 70 }, Shapes.Sweep(
            [
                (0, 0.08, -0.02, 0.085, 0.085), (away * 0.02, -0.06, 0.05, 0.095, 0.07), (away * 0.10, -0.24, 0.10, 0.09, 0.045),
                (away * 0.25, -0.36, 0.09, 0.085, 0.035), (away * 0.38, -0.52, 0.04, 0.09, 0.03), (away * 0.40, -0.74, 0, 0.10, 0.026),
                (away * 0.50, -0.90, -0.02, 0.105, 0.02), (away * 0.66, -0.93, -0.02, 0.08, 0.014),
            ], 8, 4));
        }
    }

    /// <summary>In its sheath, point on the ground, both hands on the pommel.</summary>
    void PlantedSword()
    {
        Hold(Outfit.Dark, Shapes.Rod(Point(0, -0.12, 0), Point(0, 0.06, 0), 0.03));
        Hold(Paint.Gold, Shapes.Ball(0, 0.09, 0, 0.045), Shapes.Box(0, -0.14, 0, 0.055, 0.05, 0.20, 0.015),
            Shapes.Box(0, -0.93, 0, 0.06, 0.09, 0.10, 0.015));
        // The sheath runs from -0.90 to -0.16 and tucks into the guard above and the gold tip
        // below. It hides the blade, so none is modelled.
        Hold(Outfit.Wood with { Colour = Rgb(0x7a2a24) }, Shapes.Box(0, -0.53, 0, 0.05, 0.74, 0.085, 0.015));
        Hold(Outfit.Jade, Shapes.Box(0, -0.30, 0, 0.06, 0.06, 0.095, 0.01));
    }
}
