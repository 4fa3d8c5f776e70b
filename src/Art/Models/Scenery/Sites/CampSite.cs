/*
 * Sets up a camp at dusk: a far view painted in pixels, a trodden floor, and tents and gear in
 * scene units. Furnish places most pairs by multiplying x and yaw by a side of -1 or 1, which
 * mirrors them and turns the tents inwards. Marquee builds the large tent in its own space, and
 * the painted carpet is measured to run out from under it.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>Inside a fortified camp at nightfall.</summary>
sealed class CampSite(MeshBuilder mesh) : Site(mesh)
{
    protected override SKColor Haze => Rgb(0xb47c68);

    protected override (uint Top, uint Middle, uint Horizon) Sky => (0x54486c, 0xd8845c, 0xf4b870);

    protected override float Repeat => 42;

    protected override Orb? Orb => new(1150, 118, 40, 0xffe0a0, 0xffb060);

    protected override void PaintDistance(SKCanvas canvas)
    {
        // Painted from far to near: the pale, half-clear range first, then the darker one over it,
        // then the smoke.
        canvas.Haze(90, 110, Rgb(0x6c4c6c).At(0.55), 14);
        canvas.Range(290, 190, Rgb(0x6c4c64).At(0.75), Rgb(0xb8786c).At(0.6), 21, 8, 0.07, 1.6);
        canvas.Range(360, 150, Rgb(0x40344c), Rgb(0x7c5458), 14, 7, 0.08);
        foreach (int x in (int[])[420, 1500]) canvas.Smoke(x, 290, 220, Rgb(0x382c38).At(0.3));
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        floor.Ground((-12, 0x5c4844), (-6, 0x987458), (0, 0xbc9870), (5, 0x987858), (11, 0x544440));
        floor.Patches(Rgb(0x4c3430).At(0.22), 70, -10, 10);
        floor.Patches(Rgb(0xf0c080).At(0.25), 26, -4, 4, 4);
        floor.Streaks(Rgb(0x5c4030).At(0.35), 80, -4, 5, 4.5, 0.08);
        floor.Litter(Rgb(0xe0bc70).At(0.55), 520, -9, 10, 0.4, 0.035);
        // The carpet starts at z = -9, hidden under the marquee, whose front stands at -8.7. The
        // gold frame is 0.15 inside the sides and front but flush at that hidden back edge.
        floor.Canvas.Bar(-1.1, -9, 2.2, 3, Rgb(0x8c2c20));
        floor.Canvas.Frame(-0.95, -9, 1.9, 2.85, Palette.Gold, 0.07);
    }

    protected override void Furnish()
    {
        Works.Palisade(-21, 21, -12.4, 2.2);
        Marquee(Place(0, -10.2));
        Shade(0, -9.6, 4.6);
        // Things stand at z = -5.6 and further back, or from 6.4 forward, so the ground between
        // stays open.
        foreach (int side in BothSides)
        {
            Works.Watchtower(10.4 * side, -11, 3.3, Rgb(0x8c7448));
            Camp.Tent(6.8 * side, -9.8, -12 * side, 1.05, Rgb(0xd8c0a0), ColourOf(1));
            Camp.Tent(13.8 * side, -8, -30 * side, 1.15, Rgb(0xd0b898), ColourOf(1));
            Shade(6.8 * side, -9.6, 2.5);
            Shade(13.8 * side, -7.8, 2.8);
            Works.Brazier(2.4 * side, -7);
            Works.Brazier(11.6 * side, -5.6);
            // The -0.5 is not mirrored, so the banners stand at x = -4.7 and 3.7.
            Hang(Banner.Build(ColourOf(1), side, Battleground.RightSign), Place(4.2 * side - 0.5, -9.2, 0, 1.45));
            Works.Barricade(7.8 * side, 7.1, -10 * side, 5);
        }
        Works.Drum(-5.4, -7.2, 52);
        Works.SpearRack(5.4, -7.2, -8);
        Camp.StrawMan(-8.9, -7.4);
        foreach (var (x, z, jar) in ((double, double, bool)[])[(8.6, -7.4, false), (9.4, -7.7, false),
            (9.2, -6.8, true), (-9.9, -7.9, true)])
            Landmarks.Barrel(x, z, jar);
        Camp.LostShield(-2.6, 6.4);
    }

    /// <summary>The commander's tent, lit from within.</summary>
    void Marquee(Matrix4x4 place)
    {
        var felt = new Paint(Rgb(0xe8d4b0)) { Shade = 0.25, Crease = 25 };
        Add(place, felt, Shapes.Box(0, 1, 0, 5.6, 2, 3, 0.1, 0.95));
        // The eaves reach 3.3 to the sides against 2.8 for the walls, so the roof overhangs. The
        // red band is 0.04 wider still, so it covers the edge without sharing its surface.
        Add(place, felt, Shapes.Lathe([(3.3, 2), (1.7, 2.65), (0.1, 3.8)], 10, depth: 0.62, square: 0.55));
        Add(place, new(Palette.Vermilion), Shapes.Lathe([(3.34, 1.68), (3.34, 2.04)], 10, depth: 0.62, square: 0.55, open: true));
        Add(place, Paint.Gold, Shapes.Ball(0, 3.9, 0, 0.18, 0.26, 0.18, 8));
        // Centred on the front wall at z = 1.5, so half its thickness, 0.04, stands out and can be
        // seen.
        Add(place, new(Rgb(0xffc468)) { Gloss = -1, Shade = -0.1 }, Shapes.Box(0, 0.85, 1.5, 1.9, 1.7, 0.08));
        // A curtain is narrow at height 0.6, as if tied, and wide at the top: 0.55 less 0.6 passes
        // the middle, so the two meet above the doorway.
        foreach (int side in BothSides)
            Add(place, new(Palette.Vermilion) { Shade = 0.3 },
                Shapes.Sweep(
                    [(1.05 * side, 0, 1.6, 0.22, 0.08), (1.05 * side, 0.6, 1.6, 0.12, 0.08), (0.55 * side, 1.75, 1.6, 0.6, 0.08)], 6));
    }
}
