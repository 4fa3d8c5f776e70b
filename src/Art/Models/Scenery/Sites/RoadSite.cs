/*
 * Paints the backdrop and floor for a gate scene that takes its look from the land given to the
 * constructor. The land selects one Climate, and sky, haze, ranges, ground, road and walls draw
 * their colours from it. PaintDistance and PaintFloor share one course of steps with a few
 * exceptions by land, such as dunes for the desert and a pool for the valley and the oasis. A new
 * land needs a climate here and a case in Furnish, or it falls to the snowy defaults.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Models;

/// <summary>A gate on the road west: its sky, its distance and its ground. What stands there is in RoadSite.Props.cs.</summary>
sealed partial class RoadSite(MeshBuilder mesh, Land land) : Site(mesh)
{
    /// <summary>Where the floor begins in the picture, in pixels.</summary>
    const int Horizon = 500;

    sealed record Climate((uint Top, uint Middle, uint Horizon) Sky, uint Far, uint Near, uint Ground, uint Front, uint Road, uint Wall);

    /// <summary>
    /// The colours are positional, and six of the same type follow the sky, so swapping two
    /// compiles without complaint. Keep the order of the record: Far, Near, Ground, Front, Road,
    /// Wall.
    /// </summary>
    readonly Climate _climate = land switch
    {
        Land.Valley => new((0xa8c8c8, 0xe4e8d0, 0xf0ecd0), 0x7c9ca4, 0x44747c, 0xa8b878, 0x7c9860, 0xe0d0a4, 0x98907c),
        Land.Gorge => new((0xc0b0a0, 0xecd4ac, 0xf0dcb8), 0x9c8c88, 0x98604c, 0xb8946c, 0x8c6c4c, 0xdcc098, 0x8c8478),
        Land.Steppe => new((0x78a8d0, 0xc0dce4, 0xe8ecd8), 0xf4f8fc, 0x68889c, 0xbcbc74, 0x98a058, 0xdcc898, 0xc0a070),
        Land.Desert => new((0xd88858, 0xf4bc80, 0xf8dca4), 0xc88860, 0xc07c48, 0xe8c080, 0xcc9858, 0xf4dcac, 0xc49460),
        Land.Oasis => new((0x68a0b8, 0xd0e0cc, 0xf8e4b0), 0xf0ece8, 0xb88460, 0xd8bc78, 0xa8a058, 0xf0dcb0, 0xdcbc8c),
        _ => new((0x687c9c, 0xa8b8cc, 0xdce2e8), 0xf8fafc, 0x54687c, 0xeef2f6, 0xc4d0e0, 0xbcb8b8, 0x78808c),
    };

    /// <summary>
    /// Haze equals the sky at the horizon, and the farthest floor colour is the same, so floor,
    /// hills and sky run into each other.
    /// </summary>
    protected override SKColor Haze => Rgb(_climate.Sky.Horizon);

    protected override (uint Top, uint Middle, uint Horizon) Sky => _climate.Sky;

    protected override View Home => WestRoad.View;

    protected override Orb? Orb =>
        land == Land.Snow ? new(1400, 210, 40, 0xfaf4e8, 0xf0ece8) : new(1400, 220, 50, 0xd4583c, 0xf8d4a0);

    protected override void PaintDistance(SKCanvas canvas)
    {
        // Gives each land its own outline of hills. It rests on the numeric value of Land, so
        // reordering the enum reshapes the ranges.
        int seed = 11 * (int)land;
        if (land == Land.Desert) PaintDunes(canvas);
        else
        {
            canvas.Range(Horizon - 50, 330, Rgb(_climate.Far).Mix(Haze, 0.2f), Haze.Mix(Rgb(_climate.Near), 0.25f), seed + 5, 9, 0.06, 1.4);
            canvas.Range(Horizon + 30, 230, Rgb(_climate.Near).At(0.85), Haze.Mix(Rgb(_climate.Near), 0.4f), seed + 9, 8, 0.06);
        }
        canvas.Haze(Horizon + 10, 50, Haze.At(0.8));
        if (land == Land.Snow) canvas.Specks(SKColors.White, 620, 4, Horizon + 40);
        else canvas.Geese(560, 250);
    }

    static void PaintDunes(SKCanvas canvas)
    {
        canvas.Save();
        // Moves the dunes down by 115 pixels, so that what DesertSite draws at 385 lands on this
        // site's horizon at 500. The restore keeps the shift away from the haze and geese drawn
        // afterwards.
        canvas.Translate(0, Horizon - 385);
        DesertSite.PaintDunes(canvas, caravan: 1500);
        canvas.Restore();
    }

    protected override void PaintFloor(FloorBrush floor)
    {
        SKColor ground = Rgb(_climate.Ground), road = Rgb(_climate.Road), rut = road.Darker(0.35f);
        floor.Ground((-15, _climate.Sky.Horizon), (-10, _climate.Ground), (0, _climate.Ground), (9, _climate.Front));
        floor.Patches(Rgb(_climate.Front).Darker(0.15f).At(0.35), 90, -12, 9);
        floor.Patches(ground.Lighter(0.5f).At(0.4), 50, -10, 7);
        floor.Streaks(ground.Darker(0.3f).At(0.35), 260, -12, 9, 2.4, 0.08, 0.25);
        // The pool is laid before the road, so the road and its verge win wherever they meet.
        if (land is Land.Valley or Land.Oasis) PaintPool(floor);
        // The road leaves the gate 3 wide, swells to 14.8 at z 0.5 and narrows to 8.8 at the near
        // end.
        using var way = Engine.Drawing.Shapes.Svg(
            "M-1.5,-9 H1.5 C1.8,-5 7.4,-4 7.4,0.5 C7.4,4 4,5 4.4,12 H-4.4 C-4,5 -7.4,4 -7.4,0.5 C-7.4,-4 -1.8,-5 -1.5,-9 Z");
        // Two half-clear lines along the outline. The road later hides their inner halves, leaving
        // a verge 0.6 wide that is denser in the 0.3 next to the road.
        foreach (float verge in (float[])[1.2f, 0.6f]) floor.Canvas.Line(way, road.At(0.35), verge);
        floor.Within(way, () =>
        {
            // DrawColor fills whatever the clip allows, so it is right only inside Within;
            // elsewhere it would wipe the ground painted before.
            floor.Canvas.DrawColor(road);
            floor.Patches(rut.At(0.18), 110, -9, 9, 2);
            floor.Streaks(rut.At(0.3), 200, -8, 9, 1.6, 0.06, 0.15);
            floor.Canvas.Path("M-0.6,-9 C-0.5,-4 -1.5,2 -1.1,12 M0.6,-9 C0.7,-4 0.2,2 0.7,12", rut.At(0.3), 0.14);
        });
        floor.Pebbles(road.Darker(0.12f), 420, -8, 9, 0.11);
        if (land == Land.Oasis) floor.Litter(Rgb(0xe0a020), 700, -8, 8, 0.18, 0.13);
    }

    static void PaintPool(FloorBrush floor)
    {
        using var pool = Engine.Drawing.Shapes.Svg("M-25,-7.4 H-8 C-4.6,-7.4 -5.4,-5 -7.4,-4.2 C-9.4,-3.2 -8.6,-0.6 -12,0 L-25,2 Z");
        // The muddy rim comes before the water, which covers its inner half, and the pale line at
        // the end goes over the finished edge.
        floor.Canvas.Line(pool, Rgb(0x7c7458).At(0.35), 0.7f);
        floor.Within(pool, () =>
        {
            floor.Ground((-8, 0x94c0b8), (0, 0x5c9ca4));
            floor.Streaks(SKColors.White.At(0.7), 260, -8, 1, 1.6, 0.09, 0.2);
        });
        floor.Canvas.Line(pool, Rgb(0xfcfcf0), 0.12f);
    }
}
