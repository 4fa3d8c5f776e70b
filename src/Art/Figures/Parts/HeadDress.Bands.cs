/*
 * Builds headbands, combs, pins and flowers, with positions measured from the middle of the head.
 * The methods stand alone, apart from Blossoms, which places three flowers through Blossom. Fixed
 * pieces go through Add, while feathers and hanging beads go through AddLoose.
 */
using Qingshi.Art.Models;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Headbands and hair ornaments.</summary>
partial class HeadDress
{
    void HeadBand()
    {
        Add(Outfit.Plume, Band(0.12, 0.24, 0.38));
        Add(Outfit.Metal, Shapes.Ball(0, 0.185, 0.375, 0.055, 0.055, 0.03));
        Tails(Outfit.Plume, 0.18);
    }

    /// <summary>Fur and two boar's tusks: a chief of the southern hills.</summary>
    void TuskBand()
    {
        Add(Outfit.TigerSkin, Band(0.11, 0.25, 0.385));
        foreach (int side in BothSides)
            Add(Outfit.Ivory with { Outline = 1 }, Shapes.Sweep(
                [(side * 0.03, 0.15, 0.40, 0.035, 0.035), (side * 0.15, 0.17, 0.42, 0.042, 0.042), (side * 0.25, 0.28, 0.36, 0.034, 0.034),
                 (side * 0.28, 0.44, 0.29, 0.004, 0.004)], 8, 3));
        Add(Outfit.Ruby, Shapes.Ball(0, 0.17, 0.41, 0.05, 0.055, 0.03));
        // The ring lies flat against the side of the head. Its top, at -0.19 + 0.075 = -0.115,
        // meets the lower end of the ear that Head builds.
        foreach (int side in BothSides)
            Add(Paint.Gold, Shapes.Hoop(angle => Point(side * 0.385, -0.19 - 0.075 * Math.Cos(angle), 0.075 * Math.Sin(angle)),
                0.014, 0.014, steps: 12,
                flat: Vector3.UnitX));
    }

    /// <summary>Long feathers stuck into the band behind the left ear.</summary>
    void FeatherBand()
    {
        Add(Outfit.Trim with { Outline = 1 }, Band(0.13, 0.225, 0.38));
        Add(Outfit.Metal, Shapes.Ball(0, 0.18, 0.375, 0.045, 0.05, 0.03));
        // The three feathers share a root and fan out by their lean. The blade is shaped upright,
        // then turned, and moved last, so that it pivots on its root.
        foreach (var (lean, length) in ((double, double)[])[(-4, 0.66), (17, 0.80), (38, 0.62)])
            AddLoose(Outfit.Plume with { Shade = 0.35, Gloss = -1, Crease = 30 }, Shapes.Blade(
                    [(0, -0.012, 0.012, 0.012), (0.35 * length, -0.055, 0.055, 0.016),
                        (0.8 * length, -0.062, 0.062, 0.014), (length, -0.006, 0.006, 0.003)])
                .Turned(0, 70).Turned(-24, 0, -lean).At(0.27, 0.18, -0.20));
    }

    /// <summary>A golden comb over the brow with a ruby.</summary>
    void BrowComb()
    {
        Add(Outfit.Metal, Shapes.Plate([(0.352, 0.205), (0.350, 0.24), (0.33, 0.275)], -0.42, 0.42, 0.02, 6));
        Add(Outfit.Ruby, Shapes.Ball(0, 0.245, 0.362, 0.032, 0.036, 0.02));
    }

    void SwingingPins()
    {
        foreach (int side in BothSides)
        {
            Add(Outfit.Metal, Shapes.Rod(Point(side * 0.08, 0.36, 0.02), Point(side * 0.40, 0.435, 0.05), 0.015),
                Shapes.Ball(side * 0.40, 0.435, 0.05, 0.045));
            // The beads hang at 0.35, 0.275 and 0.20 below the end of the pin, and the last is the
            // ruby.
            for (int bead = 0; bead < 3; bead++)
                AddLoose((bead == 2 ? Outfit.Ruby : Outfit.Metal) with { Outline = 0.6 },
                    Shapes.Ball(side * 0.41, 0.35 - bead * 0.075, 0.05, 0.022, 0.032, 0.022, 6));
        }
    }

    void Blossoms()
    {
        // The yaw grows with the distance from the middle, so the flowers face outwards as the
        // head curves away.
        Blossom(0.26, 0.30, 0.18, 0.115, 40);
        Blossom(0.34, 0.15, 0.10, 0.085, 62);
        Blossom(0.13, 0.385, 0.17, 0.085, 20);
        Add(new(Rgb(0x6f9a62)) { Crease = 30 },
            Shapes.Blade([(0, -0.01, 0.01, 0.01), (0.08, -0.045, 0.045, 0.012), (0.18, 0, 0, 0.002)])
                .Turned(0, 90, -75).At(0.36, 0.24, 0.10));
    }

    void Blossom(double x, double y, double z, double size, double yaw)
    {
        // Tips the flower from upright to face forwards, swings it sideways, and then moves it;
        // the petals and the heart share this place so that they stay together.
        var place = Turn(62, yaw) * Move(x, y, z);
        // The cosine of 2.5 times the angle, without its sign, peaks five times in a full turn and
        // so cuts five petals. The radius swings between 0.80 and 1.08 of the profile.
        Add(new(Rgb(0xf2b6b0)) { Shade = 0.25, Gloss = -1, Outline = 0.8, Crease = 75 }, Shapes.Lathe(
            [(0.4 * size, -0.02), (size, 0.03), (0.55 * size, 0.035), (0, 0.015)],
            20, wave: (angle, _) => 0.80 + 0.28 * Math.Abs(Math.Cos(2.5 * angle))).By(place));
        Add(Outfit.Metal, Shapes.Ball(0, 0.035, 0, 0.03).By(place));
    }
}
