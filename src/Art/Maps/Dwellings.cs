/*
 * Paints one place at a time through the Draft it is given, with the origin as the middle of the
 * site. The caller moves and scales the canvas first, as Countryside does for its hamlets. Each
 * method keeps to an order in which nearer things cover farther ones, so its lines cannot be
 * rearranged freely. Hamlet alone varies by chance; the others look the same for the same
 * arguments.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Maps;

/// <summary>Peaceful and holy places, around the origin.</summary>
static class Dwellings
{
    public static void Hamlet(Draft draft, Random chance)
    {
        draft.Canvas.Haze(0, 0, 150, 60, Rgb(0xeadcb0).At(0.8f));
        // The sites are listed from the farthest to the nearest, and only x is shifted by chance,
        // so the order holds. Each house is missing one time in five.
        foreach (var (x, depth) in new[] { (-16f, 24f), (18, 18), (-30, -2), (6, -8), (38, -14) })
            if (chance.Next(5) > 0)
                draft.House(x + chance.Spread(4), depth, chance.Between(16, 25), chance.Next(3) == 0 ? Draft.Slate : Draft.Thatch);
    }

    /// <summary>A scholar's thatched cottage behind a brushwood gate, with a lamp in the window.</summary>
    public static void Cottage(Draft draft)
    {
        draft.Shade(80, 44);
        // The fence is painted in two parts, this one before the cottage and the other after it,
        // so that the cottage stands inside.
        Camps.Fence(draft, 50, 34, 6, behind: true);
        draft.House(-26, 14, 16, Draft.Thatch);
        draft.Block(6, 8, 0, 36, 18, 14, Draft.Plaster.Mix(Draft.Thatch, 0.5f));
        // These lie at depth -1, the front of a block 18 deep around 8. The middle one reaches the
        // floor as a door, while the others start at 4 as windows.
        foreach (float x in new[] { -5f, 6, 17 })
            draft.Face(Rgb(0xffc45c), Draft.At(x - 3, -1, x == 6 ? 0 : 4), Draft.At(x + 3, -1, x == 6 ? 0 : 4),
                Draft.At(x + 3, -1, 10), Draft.At(x - 3, -1, 10));
        draft.Roof(6, 8, 14, 48, 26, 13, Draft.Thatch);
        // The glow comes after the walls and the roof so that its light falls on them.
        draft.Canvas.Haze(6, 2, 60, 24, Rgb(0xffb040).At(0.45f));
        Camps.Fence(draft, 50, 34, 6, behind: false);
        foreach (float x in new[] { -7f, 7 }) draft.Block(x, -34, 0, 1.6f, 1.6f, 11, Draft.Timber);
        draft.Roof(0, -34, 11, 22, 8, 4, Draft.Thatch);
    }

    /// <summary>Three terraces with a tripod on top and pennants at the corners.</summary>
    public static void Altar(Draft draft, SKColor colour)
    {
        draft.Shade(90, 64);
        for (int tier = 0; tier < 3; tier++)
        {
            // The halves are 42, 30 and 18, and each terrace starts at the height where the one
            // below ends.
            float half = 42 - 12 * tier, deep = half * 0.8f, z = 9 * tier;
            draft.Block(0, 0, z, 2 * half, 2 * deep, 9, Rgb(0xd2b27a), 1.5f);
            // The stair is one sloping face from 8 before the terrace's foot to just inside its
            // upper edge, which the batter has drawn back.
            draft.Face(Draft.Plaster, Draft.At(-6, -deep - 8, z), Draft.At(6, -deep - 8, z),
                Draft.At(6, -deep + 1, z + 9), Draft.At(-6, -deep + 1, z + 9));
            // The rear pennants come first, and the next terrace is painted over them.
            foreach (var (x, depth) in new[] { (-1, 1), (1, 1), (-1, -1), (1, -1) })
                draft.Pennant(x * (half - 4), depth * (deep - 4), z + 9, colour, 20 + 3 * tier);
        }
        // The tripod stands at 27, the top of three terraces of 9.
        draft.Canvas.Placed(Draft.At(0, 0, 27), 1,
            () => draft.Canvas.Inked(Shapes.Svg(
                "M-6 0 L-5 -5 C-9 -8 -8 -12 -8 -16 H-5 V-13 H5 V-16 H8 C8 -12 9 -8 5 -5 L6 0 H4 L2 -4 H-2 L-4 0 Z"), Rgb(0x3f6f60)));
    }

    public static void Tower(Draft draft, SKColor roof)
    {
        draft.Shade(56, 40);
        // The numbers hang together: the gate stands at -18, half the wall's depth, and the hall
        // starts at 14, the wall's height.
        draft.Wall(0, 0, 54, 36, 14);
        draft.Gate(0, -18, 9, 10);
        draft.Hall(0, 0, 14, 32, roof, 3);
    }

    /// <summary>Two rings of cairns: the maze of the eight formations.</summary>
    public static void Cairns(Draft draft)
    {
        // The first 8 stand 45 degrees apart at radius 26; the other 16 stand 22.5 degrees apart
        // at 54 and fill the circle although they begin at half a turn.
        var places = Enumerable.Range(0, 24).Select(i => (Angle: i * MathF.Tau / (i < 8 ? 8 : 16), Radius: i < 8 ? 26 : 54));
        foreach (var (x, depth) in places.Select(p => (p.Radius * MathF.Cos(p.Angle), p.Radius * MathF.Sin(p.Angle)))
            .OrderByDescending(p => p.Item2))
            for (int stone = 0; stone < 3; stone++)
                draft.Block(x, depth, 4.5f * stone, 10 - 2.6f * stone, 8 - 2 * stone, 4.5f, Rgb(0xa9aca0), 1);
    }

    /// <summary>A general's tent, and before it seven lamps set out as the Dipper.</summary>
    public static void Lamps(Draft draft)
    {
        draft.Canvas.Placed(Draft.At(-8, 26), 1.7f, () => Camps.Tent(draft, Palette.Of(Kingdom.Shu)));
        // These are points of the canvas, not places for At, so y runs downwards. The line joins
        // them in this order and is drawn before the lamps, which cover its bends.
        SKPoint[] dipper = [new(-46, 4), new(-30, -1), new(-16, 3), new(0, 8), new(6, 19), new(30, 20), new(36, 7)];
        draft.Canvas.Trace(dipper, Palette.GoldLight.At(0.7f), 0.7f);
        foreach (var lamp in dipper)
        {
            draft.Canvas.Haze(lamp.X, lamp.Y - 5, 26, 22, Rgb(0xffd070).At(0.8f));
            draft.Canvas.Line(lamp.X, lamp.Y, lamp.X, lamp.Y - 4, Palette.LacquerLight, 1.6f);
            draft.Canvas.Dab(lamp.X, lamp.Y - 6.5f, 3, 5, Palette.Cream);
        }
    }
}
