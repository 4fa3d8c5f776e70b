/*
 * Builds the tent as seen from inside, without a sky: Tent raises the shell, Seat the dais with
 * the commander's place, and Build sets the rest round the carpet, much of it mirrored by side.
 * Radius, Eaves and the local function Round give wall, bands, poles and roof one geometry, so
 * they change together, while the furniture has fixed places of its own. Firelight comes from
 * added lamps, daylight through the hole that the roof pieces leave open.
 */
using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>
/// The legion's great tent: a carpet runs between braziers to the commander's seat; daylight falls through the smoke hole.
/// </summary>
static class GreatTent
{
    const double Radius = 13, Eaves = 6.4;

    static readonly SKColor s_felt = Rgb(0xc8b088), s_red = Rgb(0x983428);

    public static Set Build()
    {
        var set = new Set(new(), new()
        {
            ToSun = new(-0.1f, 1, 0.18f), Sun = Rgb(0xa08c60), Shade = (Rgb(0x908c98), Rgb(0x947c6c)),
            Haze = (Rgb(0x70503c), 0, -16, 0.3), Vignette = Rgb(0x706478), Beams = 0.026, Shadows = 18,
        });
        Tent(set);
        Seat(set);
        set.Rug(Turn(0, 90) * At(0, 0, 0.6), 12, 5.2, s_red);
        foreach (int side in BothSides)
        {
            set.Brazier(At(4.5 * side, 0, -2.4), 1.5, 1.3);
            set.Column(At(6.9 * side, 0, -1), 10, DarkWood, 0.28);
            set.Shield(At(6.9 * side, 4, -0.66), Rgb(0xa86a34));
            set.Streamer(At(4.9 * side, 6.2, -8.6), side < 0 ? "同袍" : "同澤", 1.4, 3.8, Rgb(0x34343c), Palette.BrightGold);
            set.Curtain(At(8.3 * side, 7.8, 1), -3.6 * side, 7.8, s_red);
            set.Table(At(5 * side, 0, 1.4, -70 * side));
            set.Mat(At(6.2 * side, 0, 1, -70 * side), Teal);
            set.Vase(At(5 * side, Furniture.TableTop, 1, size: 0.55));
            set.Lamps.Add(new(Point(7.5 * side, 3, -3.5), Firelight, 0.8, 8) { Halo = 0 });
        }
        set.Lamps.Add(new(Point(0, 4.5, 3), Firelight, 1, 12) { Halo = 0 });
        set.Swags(At(0, 7.1, 1.3), 17, 5, s_red, 1.3);
        set.Rack(At(-7.4, 0, -6.4, 30, 1.15), 6);
        set.Drum(At(7.5, 0, -6, -32, 1.1));
        set.Veils.Add((0, canvas => canvas.Motes(940, 420, 260, 340, 70, 1.8, Rgb(0xffe0a0))));
        return set;
    }

    /// <summary>Seen from within. The roof has its hole where the light must come from to fall on the seat.</summary>
    static void Tent(Set set)
    {
        var place = Move(0, 0, 0.5);
        set.Boards(30, -13, Timber with { Colour = Rgb(0x84684c) }, 0.2f);
        // Across runs along the half circle, down from the eaves to the floor. The sine gives the
        // felt some 37 folds, with about four of the 150 steps to each; far fewer steps would lose
        // them.
        set.Add(place, Fabric(s_felt),
            Cloth(150, 2, (across, down) => Round(across, Radius + 0.12 * Math.Sin(across * 230), Eaves * (1 - down))));
        // At radius 12.8 the band stays clear of the felt, whose folds come in to 12.88.
        set.Add(place, Fabric(Teal, Pattern.Lozenges),
            Cloth(40, 2, (across, down) => Round(across, Radius - 0.2, 1.5 - 0.9 * down), 40, 0.75));
        set.Add(place, Fabric(s_red, Pattern.Roundels),
            Cloth(120, 2, (across, down) =>
                Round(across, Radius - 0.3, Eaves - down * (0.8 + 0.3 * Math.Abs(Math.Sin(across * 30 * Math.PI)))), 30, 0.6));
        // Sixteen gaps need 17 poles, one at each end. They stand at the shares where the roof's
        // gores meet.
        set.Add(place, DarkWood, Many(17, i => Make.Rod(Round(i / 16.0, Radius - 0.4, 0), Round(i / 16.0, Radius - 0.4, Eaves), 0.11)));
        for (int i = 0; i < 32; i++)
        {
            // A for loop has one i for all its rounds, and a lambda captures the variable, not its
            // value; the copy keeps each gore's number whenever the lambda is called.
            int gore = i;
            // A gore runs from the hole's edge to just past the wall. The hole is 12 up, 3 in
            // radius, round x -1.1, z -4.2. Followed down against ToSun, its middle lands near x
            // 0, z -6.2 on the dais, so the light reaches back to about -9.2, past the seat at
            // -8.8.
            set.Add(Fabric(i % 2 == 0 ? s_felt : s_felt.Darker(0.2f)), Cloth(1, 1, (across, down) =>
                Vector3.Lerp(Round((gore + across) / 16, 3, 12) + Point(-1.1, 0, -4.2),
                    Round((gore + across) / 16, Radius + 0.2, Eaves) + place.Translation,
                    (float)down)));
        }

        // Share 0 is the left end, 0.5 the back and 1 the right end. Beyond 1 it goes on round the
        // front, as the 32 gores of the roof need; the wall stops at 1.
        static Vector3 Round(double share, double radius, double y) =>
            Point(-radius * Math.Cos(share * Math.PI), y, -radius * Math.Sin(share * Math.PI));
    }

    static void Seat(Set set)
    {
        const double top = 0.72;
        set.Stairs(At(0, 0, -5.4), 7, 3, DarkWood);
        set.Add(DarkWood, Block(0, 0, -8.6, 8.6, top, 4));
        set.Add(Gold, Block(0, top - 0.1, -8.6, 8.7, 0.06, 4.1));
        set.Screen(At(0, top, -9.6), 3.8, 3.8, Motifs.Rosette(Palette.Gold.At(0.75)), new(Rgb(0x7c2820)));
        foreach (int side in BothSides)
        {
            set.Screen(At(3 * side, top, -9.2, -22 * side), 1.5, 3.1, Patterns.Paint(Pattern.Clouds), new(Rgb(0x34343c)));
            set.LampTree(At(2.7 * side, top, -7.4, size: 0.9), 0.6);
        }
        set.Plaque(At(0, 5.2, -9.4), "中軍帳");
        set.Add(Fabric(Rgb(0xa86830), Pattern.Tiger),
            Make.Ball(0, top + 0.7, -8.8, 0.85, 0.95, 0.2, square: 0.7).Projected(default, Vector3.UnitX, 2.4),
            Make.Ball(0, top + 0.3, -8.3, 1.05, 0.3, 0.6, square: 0.6));
        // Angle 0 is the top. Stopping 2 radians to either side leaves the hoop open below, with
        // its ends 0.12 above the dais.
        set.Add(Gold, Make.Hoop(angle => Point(1.05 * Math.Sin(angle), top + 0.6 + 1.15 * Math.Cos(angle), -8.8),
            0.07, 0.07, -2, 2, flat: Vector3.UnitZ));
        set.Table(At(0, top, -7.2), 3.2);
        set.Add(At(-1, top + Furniture.TableTop, -7.2), Gold, Block(0, 0, 0, 0.42, 0.3, 0.42), Make.Ball(0, 0.36, 0, 0.12));
        set.Add(At(1, top + Furniture.TableTop, -7.2), Bronze, Pole(0, 0, 0, 0.4, 0.16));
        set.Add(At(1, top + Furniture.TableTop, -7.2), Lacquer,
            Many(4, i => Block(0, 0.2, 0, 0.08, 0.66, 0.02, 0).Turned(0, 0, 11 * i - 16)));
    }
}
