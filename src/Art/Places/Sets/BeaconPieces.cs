/*
 * Paints one named piece of the tower or of its backdrop per call. Solid pieces go through Cut,
 * which builds a fresh Set, photographs it and crops it, while clouds and skies are painted
 * straight on a canvas. Cut keeps one lens, one light and one floor row, so that the crops fit
 * when stacked. Balcony, Room and Bowl serve several pieces, FireAside holds bowls and flames
 * together, and Seam joins the gradients of the skies.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>
/// The beacon tower from close by, in pieces that a screen stacks, and the skies that it climbs through. A unit is 100 pixels;
/// a piece's floor lies 60 pixels above its lower edge, the foot's 300.
/// </summary>
public static class BeaconPieces
{
    /// <summary>
    /// Pixels of the full photograph: a crop spans x 560 to 1360, and Floor is the row on which a
    /// piece's own floor lies.
    /// </summary>
    const int Floor = 780, Left = 560, Width = 800;
    const double FireAside = 2.45;

    /// <summary>The colour in which one sky meets the next.</summary>
    const uint Seam = 0x7c6490;

    static readonly SKColor s_tiles = Rgb(0x5c747c), s_lit = Rgb(0xffe0b4), s_cloud = Rgb(0xd49c98);

    /// <summary>
    /// Names must match exactly, case included; anything else, null too, ends in the
    /// ArgumentException.
    /// </summary>
    public static SKImage Paint(string piece) => piece switch
    {
        "foot" => Cut(Foot, above: 340, below: 300),
        "storey" => Cut(Storey, above: 330),
        "summit" => Cut(Summit, above: 620),
        "fires" => Cut(Fires, above: 330),
        "clouds" => Painting.Of(Lens.Across, 260, Clouds),
        "low sky" => Painting.Of(Lens.Across, Lens.Down, LowSky),
        "middle sky" => Painting.Of(Lens.Across, Lens.Down, MiddleSky),
        "high sky" => Painting.Of(Lens.Across, Lens.Down, HighSky),
        _ => throw new ArgumentException($"The tower has no {piece}."),
    };

    /// <summary>
    /// Above and below count pixels from the floor row: the storey is cut from rows 450 to 840, the
    /// foot from 440 to 1080.
    /// </summary>
    static SKImage Cut(Action<Set> build, int above, int below = 60)
    {
        var set = new Set(new(3.4, 16, 440), new()
        {
            ToSun = new(-0.7f, 0.3f, 0.65f), Sun = Rgb(0xb08050), Shade = (Rgb(0x9890b4), Rgb(0xa88088)),
            Haze = (Rgb(0xc89498), -8, -110, 0.8), Vignette = SKColors.White, Shadows = 10, Windows = 1.2,
        });
        build(set);
        return Photograph.Cutout(set, SKRectI.Create(Left, Floor - above, Width, above + below));
    }

    static void Storey(Set set)
    {
        Balcony(set, 0.3);
        Room(set, roof: 0.95, s_tiles);
    }

    static void Summit(Set set)
    {
        Balcony(set, 0.5);
        Room(set, roof: 0.95, Rgb(0xd0a048));
        set.Masonry(At(0, 2.1, -1.5), 2.6, 0.75, 2.2, Stone);
        set.Brazier(At(0, 3, -2.4, size: 1.35), 1.2, 0.6);
        foreach (int side in BothSides) set.Flag(At(2.3 * side - 0.4, 1.9, -2.4, size: 0.5), side < 0 ? "登" : "峰", Crimson, 6.4);
    }

    static void Foot(Set set)
    {
        var walls = new Landmarks(set.Mesh);
        // The masonry starts at -3.2, lower than the 300 pixels, or 3 units, that are kept under
        // the foot's floor, so its lower end falls outside the crop.
        set.Masonry(At(0, -3.2, 0.6), 7, 3.02, 6, Stone);
        walls.Wall(At(0, 0, -2.9), 0, 6.4, 2.35, 4.2);
        walls.Arch(At(0, 0, -2.9, size: 0.72), 2.96);
        set.Add(Stone, Block(0, 2.3, -3, 4.8, 0.8, 3));
        foreach (int side in BothSides) Bowl(set, side);
    }

    /// <summary>The figure stands in the middle, so the rail leaves it open.</summary>
    static void Balcony(Set set, double thickness)
    {
        set.Add(Timber with { Pattern = Pattern.Planks }, Block(0, -0.1, -1.9, 5.8, 0.1, 4.8));
        // The beam fills the space from -thickness up to the underside of the boards at -0.1, so
        // thickness must be more than 0.1.
        set.Add(Lacquer, Block(0, -thickness, -1.9, 5.5, thickness - 0.1, 4.6, taper: 1.04));
        set.Add(Gold, Many(11, i => Block(0.5 * (i - 5), -0.24, 0.48, 0.14, 0.1, 0.06)));
        foreach (int side in BothSides)
        {
            // At half size this rail is 1.6 long and covers 1.2 to 2.8 on its side, which leaves
            // 2.4 free in the middle.
            set.Rail(At(2 * side, 0, 0.4, size: 0.5), 3.2, Lacquer, 0.9);
            set.Rail(At(2.8 * side, 0, -1.9, 90, 0.5), 9, Lacquer, 0.9);
            Bowl(set, side);
        }
    }

    static void Room(Set set, double roof, SKColor tiles)
    {
        var hall = new Hall(4.5, 2.6, 1.55, 3) { RoofHeight = roof, Eaves = 1, RoofColour = tiles };
        new Halls(set.Mesh).Build(hall, At(0, 0, -2.4));
        foreach (int side in BothSides) set.Lantern(At(3.3 * side, 1.45, -0.2, size: 0.42), 0.4, 0);
    }

    /// <summary>
    /// The rim lies at 0.83 and Fires puts its flame at 0.8, at the same FireAside; a bowl of
    /// another height needs another flame.
    /// </summary>
    static void Bowl(Set set, int side) => set.Add(At(FireAside * side, 0, -0.05), Bronze,
        Make.Lathe([(0.2, 0), (0.07, 0.12), (0.06, 0.55), (0.24, 0.66), (0.32, 0.82), (0.24, 0.83)], 10));

    /// <summary>Laid over a piece whose bowls burn.</summary>
    static void Fires(Set set)
    {
        // Adds flames and light but no bowls. As crops share their left edge and floor row, the
        // fires cover a storey exactly; on the foot they start 10 pixels below its upper edge, on
        // the summit 290.
        foreach (int side in BothSides)
        {
            set.Flame(At(FireAside * side, 0.8, 0, size: 0.72));
            set.Lamps.Add(new(Point(FireAside * side, 1.1, 0), Firelight, 1, 3) { Halo = 0.3 });
        }
    }

    static void Clouds(SKCanvas canvas)
    {
        // The cloud colour goes from no opacity at row 90 to full at 190. Both ends have the same
        // hue, so the fade does not pass through another colour.
        using var depth = Wash.Run(new(0, 90), new(0, 190), (0, s_cloud.At(0)), (1, s_cloud));
        canvas.DrawPaint(depth);
        canvas.Billows(-200, 2100, 140, 62, s_lit, s_cloud, 4);
        canvas.Billows(-200, 2100, 250, 80, Rgb(0xf4c4ac), Rgb(0xac84a0), 5);
    }

    static void LowSky(SKCanvas canvas)
    {
        canvas.Sky(1080, Seam, 0xb88088, 0xe89880, 0xf8c890, 0xd8a098, 0xc89098);
        canvas.Orb(190, 520, 62, Rgb(0xfff4d0), Rgb(0xffb870));
        canvas.Streak(240, 400, 620, Rgb(0xfcc8a0).At(0.7));
        canvas.Streak(1260, 240, 520, Rgb(0xe8b0a0).At(0.6));
        canvas.Range(800, 330, Rgb(0x94789c), Rgb(0xd8a0a0), 17, 7);
        canvas.Billows(-100, 2000, 790, 34, s_lit, Rgb(0xe8b098), 1);
        canvas.Range(960, 300, Rgb(0x5c4c70), Rgb(0xb8849c), 6, 6);
        canvas.Billows(-100, 2000, 930, 54, s_lit, s_cloud, 2);
    }

    static void MiddleSky(SKCanvas canvas)
    {
        // Seam opens and closes this gradient; LowSky's opens with it and HighSky's closes with
        // it, so the three join through that one constant.
        canvas.Sky(1080, Seam, 0x9c7490, 0xd89088, 0xf0b48c, 0xb88494, Seam);
        canvas.Orb(190, 560, 54, Rgb(0xfff4d0), Rgb(0xffb870));
        canvas.Streak(260, 300, 560, Rgb(0xf0b8a0).At(0.6));
        canvas.Streak(1240, 190, 480, Rgb(0xd89c9c).At(0.6));
        canvas.Range(790, 210, Rgb(0x84688c), Rgb(0xc8909c), 23, 6);
        canvas.Billows(-100, 2000, 780, 36, s_lit, Rgb(0xe0a498), 3);
        canvas.Billows(-100, 2000, 880, 56, s_lit, s_cloud, 7);
        canvas.Billows(940, 1480, 460, 30, s_lit.At(0.85), s_cloud.At(0.8), 8);
        canvas.Billows(-40, 380, 650, 26, s_lit.At(0.85), s_cloud.At(0.8), 9);
    }

    static void HighSky(SKCanvas canvas)
    {
        canvas.Sky(1080, 0x141838, 0x202860, 0x343c70, 0x585084, Seam);
        canvas.Motes(960, 240, 1700, 620, 600, 1.7, Rgb(0xc8dcff));
        canvas.Moon(200, 300, 74);
        canvas.Streak(300, 380, 520, Rgb(0x9890c0).At(0.5));
        canvas.Billows(-100, 2000, 880, 50, Rgb(0xc8b4d0), Rgb(0x8870a0), 6);
    }
}
