/*
 * Assembles the scene in one Set: Build makes it with its light and haze, gives it a sky painter,
 * then hands it to helpers that add meshes and lamps. Positions travel as Matrix4x4 values whose
 * left factor acts first, so Move(...) * place is a step inside the helper's own frame. Adit lays
 * the tunnel and track and calls Cart, while Crystals and Vein both end in Crystal. Cliff leaves
 * its gap where Build puts the adit, so those numbers belong together.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>A mine at the foot of a cliff at nightfall: rails run out of a lit adit, and veins of gems shine in the rock.</summary>
static class Mine
{
    static readonly Paint s_rock = new(Rgb(0x888484));
    static readonly SKColor s_jade = Rgb(0x40d8b0), s_amethyst = Rgb(0xa870f0), s_sapphire = Rgb(0x4ca0f8), s_ruby = Rgb(0xf85068);

    public static Set Build()
    {
        var set = new Set(new(), new()
        {
            ToSun = new(0.6f, 0.7f, 0.15f), Sun = Rgb(0x404c64), Shade = (Rgb(0x68748c), Rgb(0x484458)),
            Haze = (Rgb(0x505c80), -5, -30, 0.45), Vignette = Rgb(0x586074),
        });
        set.Sky = canvas =>
        {
            canvas.Sky(560, 0x20285c, 0x585c98, 0xc890a0);
            canvas.Motes(1600, 100, 500, 260, 70, 1.5, Rgb(0xd0d8ff));
            canvas.Range(620, 330, Rgb(0x3c447c), Rgb(0x68689c), 6, 12);
        };
        set.Ground(Rgb(0x847460), -16);
        Cliff(set);
        Adit(set, At(-0.6, 0, -8));
        foreach (var (x, y, z, size, colour) in ((double, double, double, double, SKColor)[])
                 [(-6.2, 0, -5.4, 1.5, s_jade), (5.2, 0, -5.6, 1.7, s_amethyst), (-5.6, 0, 2.4, 1.1, s_sapphire),
                     (5.7, 0, 2.2, 0.9, s_ruby)])
            Crystals(set, At(x, y, z, size: size), colour);
        Vein(set, Point(-11, 2.2, -7.1), Point(-3, 6.4, -7.8), s_sapphire);
        Vein(set, Point(2.4, 2.6, -7.2), Point(7.4, 6, -7.9), s_jade);
        for (int i = 0; i < 40; i++)
            set.Crag(At(set.Any(2.4, 10) * (i % 2 * 2 - 1), 0, set.Any(-7, 3)), s_rock, set.Any(0.08, 0.3), set.Any(0.05, 0.14));
        set.Pine(At(8.6, 2.6, -10, size: 0.8), Rgb(0x4c7868), 0.4);
        set.Veils.Add((9, canvas => canvas.Motes(960, 560, 1000, 380, 60, 2.4, Rgb(0x90e8f0))));
        return set;
    }

    /// <summary>Columns of rock in rows that step back; at the right they fall away and leave some sky.</summary>
    static void Cliff(Set set)
    {
        for (int row = 0; row < 4; row++)
            for (double x = -16; x < 13 - 2.6 * row; x += set.Any(1.3, 2))
            {
                // The 0.6 repeats the x at which Build places the adit. From x = -3.6 to 2.4 the
                // front row is left out and the second starts at 4.2, just over the lintel, whose
                // top is at 3.7 + 0.48 = 4.18.
                bool adit = Math.Abs(x + 0.6) < 3;
                if (adit && row == 0) continue;
                double foot = row == 0 ? 0 : adit && row == 1 ? 4.2 : 2.7 * row - set.Any(0, 0.8);
                set.Crag(At(x, foot, -8.6 - 0.7 * row + set.Any(-0.4, 0.4)), s_rock, set.Any(1.2, 1.7), set.Any(1.5, 2.2));
            }
        // Dark backing behind the columns. The first block ends at x = -2.9 and the second begins
        // at 1.7, which leaves open the inner width of the tunnel that runs through this depth;
        // the third closes the space above 4.
        set.Add(s_rock with { Colour = Rgb(0x403848) }, Block(-10.4, 0, -11, 15, 11, 1), Block(4.2, 0, -11, 5, 6, 1),
            Block(-0.6, 4, -11, 6, 7, 1));
    }

    static void Adit(Set set, Matrix4x4 place)
    {
        for (int i = 0; i < 5; i++)
            set.Add(Move(0, 0, 1 - 1.9 * i) * place, Timber,
                Many(2, post => Block(0, 0, 0, 0.42, 3.8, 0.42, 0.05).Turned(0, 0, 6 * post - 3).At(4 * post - 2, 0, 0)),
                Block(0, 3.7, 0, 5, 0.48, 0.55, 0.05),
                Many(2, post => Make.Rod(Point(3.7 * post - 1.85, 2.8, 0), Point(2 * post - 1, 3.75, 0), 0.11, sides: 4)));
        set.Add(place, s_rock with { Colour = Rgb(0x584030) }, Many(2, i => Block(5.2 * i - 2.6, 0, -4, 0.6, 4.4, 8)),
            Block(0, 4.2, -4, 5.6, 0.4, 8),
            Block(0, 0, -7.8, 6, 4.4, 0.2));
        set.Lamps.Add(new(Vector3.Transform(Point(0, 1.8, -3), place), Rgb(0xffa848), 3.4, 6) { Halo = 0.8 });
        set.Plaque(At(0, 3.75, 1.35, size: 0.8) * place, "藏玉");
        foreach (int side in BothSides) set.Lantern(At(2.5 * side, 2.9, 1.5, size: 0.75) * place, 0.6, 1.8, Rgb(0xe07830));
        // The turn follows the bend of Track: at i = 25 the track moves 0.512 sideways for 0.8
        // forward, about 32.6 degrees, and the sleeper is turned by 33.
        set.Add(place, DarkWood, Many(26, i => Block(0, 0, 0, 2, 0.08, 0.26).Turned(0, 2.2 * Math.Max(0, i - 10)).At(Track(i, 0))));
        set.Add(place, Iron, Many(2, rail => Make.Sweep([.. Enumerable.Range(0, 26).Select(i =>
            new Ring(Track(i, 1.3 * rail - 0.65) + Point(0, 0.12, 0), 0.05, 0.05))], 4, 1, Vector3.UnitY)));
        Cart(set, Turn(0, 22) * Move(Track(16, 0)) * place);
        set.Lamps.Add(new(Point(0, 3, 0), Firelight, 0.8, 9) { Halo = 0 });

        // Sleepers, rails and cart all take their place from here, so they stay together when the
        // curve changes. The track is straight up to sleeper 9 and then bends by a square: sleeper
        // 25 lies 0.016 * 16 * 16 = 4.096 sideways at z = 13.
        static Vector3 Track(int sleeper, double aside) =>
            Point(aside + 0.016 * Math.Pow(Math.Max(0, sleeper - 9), 2), 0, 0.8 * sleeper - 7);
    }

    static void Cart(Set set, Matrix4x4 place)
    {
        set.Add(place, Timber with { Pattern = Pattern.Planks }, Block(0, 0.45, 0, 1.2, 0.8, 1.6, taper: 1.2));
        set.Add(place, Iron, Block(0, 1.17, 0, 1.5, 0.1, 1.98),
            Many(4, i => Make.Rod(Point(-0.06, 0, 0), Point(0.06, 0, 0), 0.32, sides: 10).At(1.4 * (i % 2) - 0.7, 0.42, i / 2 - 0.5)));
        for (int i = 0; i < 12; i++)
            set.Crag(At(set.Any(-0.45, 0.45), 1.22, set.Any(-0.7, 0.7)) * place, i % 2 == 0 ? Gold : s_rock, 0.26, set.Any(0.12, 0.24));
    }

    static void Crystals(Set set, Matrix4x4 place, SKColor colour)
    {
        set.Crag(Move(0, -0.1, -0.1) * place, s_rock, 0.85, 0.22);
        for (int i = 0; i < 8; i++)
        {
            // The more a crystal leans, the shorter it gets: 1.4 at 55 degrees becomes 1.4 * (1 -
            // 55 / 130), about 0.81.
            double lean = i == 0 ? 4 : set.Any(-55, 55), length = (i == 0 ? 1.6 : set.Any(0.8, 1.4)) * (1 - Math.Abs(lean) / 130);
            Crystal(set, Scale(length) * Turn(set.Any(-10, 25), 0, lean) * Move(-lean / 110, 0.1, set.Any(-0.2, 0.4)) * place, colour);
        }
        // M22 is read as the size of the cluster, which holds while place has only a size and a
        // shift; a tilt would change it. A size of 1.5 gives 3.8 * 1.5 = 5.7 here.
        set.Lamps.Add(new(Vector3.Transform(Point(0, 0.9, 0.5), place), colour, 1.2, 3.8 * place.M22) { Halo = 0.5 * place.M22 });
    }

    /// <summary>A winding seam of small crystals across the face of the cliff.</summary>
    static void Vein(Set set, Vector3 from, Vector3 to, SKColor colour)
    {
        for (int i = 0; i < 90; i++)
        {
            var at = Vector3.Lerp(from, to, i / 90f) + Point(0, 0.5 * Math.Sin(i * 0.15) + set.Any(-0.3, 0.3), set.Any(-0.75, -0.15));
            // The tenth power is near zero except at the peaks of the sine, so the seam swells at
            // about i = 14, 43 and 71, where up to 0.75 is added to the random size.
            Crystal(set,
                Scale(set.Any(0.25, 0.5) + 0.75 * Math.Pow(Math.Sin(i * 0.11), 10)) * Turn(set.Any(20, 60), 0, set.Any(-60, 60)) * Move(at),
                colour);
            if (i % 22 == 11) set.Lamps.Add(new(at + Point(0, 0.2, 0.5), colour, 1.1, 3) { Halo = 0.35 });
        }
    }

    /// <summary>Each facet has a colour of its own, because what glows takes no light.</summary>
    static void Crystal(Set set, Matrix4x4 place, SKColor colour)
    {
        // 0.866 is the cosine of 30 degrees: the sides of a regular hexagon of side 0.15 lie 0.13
        // from its centre, so six sheets close into a prism.
        const double side = 0.15, front = 0.866 * side;
        // Drawn once for the whole crystal, since a new turn for each facet would pull the six
        // sides apart.
        double turn = set.Any(0, 60);
        for (int facet = 0; facet < 6; facet++)
        {
            var turned = Turn(0, 60 * facet + turn) * place;
            var paint =
                new Paint(facet % 3 == 0 ? colour.Lighter(0.3f) : colour.Darker(0.3f * (facet % 3 - 1))) { Shade = 0.7, Outline = 0 };
            set.Add(new(Glow: 1.25f), turned, paint, Sheet(0, 0, front, side, 1));
            set.Add(new(Glow: 1.5f), turned, paint with { Shade = 0 },
                new Shape().Triangle(new(Point(-side / 2, 1, front)), new(Point(side / 2, 1, front)), new(Point(0, 1.24, 0))));
        }
    }
}
