/*
 * Paints five kinds of fortified place from shared pieces: Wall, Gate, Tower and Flag here, and
 * Roof from Parts. Each method paints from back to front, since later pieces hide the feet of
 * earlier ones; a changed order would leave poles and towers standing in front of the wall. Roofs
 * and flags take pen.Colour, while masonry and halls keep their own colours.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>Cities of the war map by rank. The main colour is that of the kingdom that holds them.</summary>
public static class Places
{
    public static readonly IconFamily Table = new(IconGround.Bare)
    {
        { "帝都", Rgb(0xd9a441), ImperialCity },
        { "王城", Blue, Capital },
        { "州城", Green, ProvincialCity },
        { "縣城", Rgb(0x8a7aa0), CountyTown },
        { "關隘", Red, Pass },
    };

    static void ImperialCity(IconPen pen)
    {
        pen.Box(30, 34, 40, 30, Red, 1);
        pen.Roof(50, 18, 58, 20, pen.Colour);
        pen.Roof(50, 4, 34, 17, pen.Colour);
        // The tower is given for the left side only; the mirror turns its middle from 16 into 84.
        // The wall that follows hides its foot.
        pen.OnBothSides(() => Tower(pen, 16, 40, 24, pen.Colour));
        Wall(pen, 4, 92, 62);
        Gate(pen, 50, 92);
        // This roof ends at 64 and so lies over the battlements, which begin at 62.
        pen.Roof(50, 44, 64, 20, pen.Colour);
    }

    static void Capital(IconPen pen)
    {
        pen.Box(32, 30, 36, 28, Red, 1);
        pen.Roof(50, 12, 58, 22, pen.Colour);
        pen.OnBothSides(() => Tower(pen, 17, 44, 24, pen.Colour));
        Wall(pen, 6, 92, 62);
        Gate(pen, 50, 92);
    }

    static void ProvincialCity(IconPen pen)
    {
        Flag(pen, 50, 4);
        pen.Box(34, 38, 32, 22, Red, 1);
        pen.Roof(50, 22, 56, 20, pen.Colour);
        Wall(pen, 8, 92, 58);
        Gate(pen, 50, 92);
    }

    static void CountyTown(IconPen pen)
    {
        Flag(pen, 50, 18);
        Wall(pen, 16, 92, 62);
        pen.Roof(50, 38, 50, 18, pen.Colour);
        Gate(pen, 50, 92);
    }

    static void Pass(IconPen pen)
    {
        Flag(pen, 50, 8);
        pen.Box(28, 46, 44, 48, Stone, 1);
        pen.Roof(50, 26, 58, 22, pen.Colour);
        Gate(pen, 50, 92);
        var rock = Rgb(0x6f8378);
        // The rocks come last and overlap both sides of the keep, but stop short of the gate
        // between 39 and 61.
        pen.Shape("M2 94 L4 56 L12 50 L14 34 L24 30 L28 48 L36 60 L34 94 Z", rock);
        pen.Shape("M98 94 L97 48 L90 42 L86 26 L76 34 L74 52 L65 62 L67 94 Z", rock);
        pen.Line("M14 50 L18 70 M26 50 L24 82 M84 40 L80 60 M90 56 L86 84", 3, rock.Darker(0.4f));
    }

    static void Wall(IconPen pen, float left, float bottom, float top)
    {
        const int battlements = 5;
        // The wall is centred on 50. Five merlons have four gaps between them, which makes nine
        // equal steps: with left at 4 the wall is 92 wide and a step about 10.2.
        float right = 100 - left, pitch = (right - left) / (2 * battlements - 1);
        var merlons = Enumerable.Repeat($"h{pitch}", battlements);
        pen.Shape($"M{left} {bottom} V{top} {string.Join($" v6 h{pitch} v-6 ", merlons)} V{bottom} Z", Stone);
    }

    /// <summary>
    /// A flat patch, without shade or ink. With bottom at 92 the sides rise to 78 and the arch to
    /// 69, as a curve stays below its control points at 66.
    /// </summary>
    static void Gate(IconPen pen, float x, float bottom) =>
        pen.Patch(
            $"M{x - 11} {bottom} V{bottom - 14} C{x - 11} {bottom - 26} {x + 11} {bottom - 26} {x + 11} {bottom - 14} V{bottom} Z", Hollow);

    static void Tower(IconPen pen, float x, float top, float width, SKColor roof)
    {
        pen.Box(x - width * 0.3f, top + 8, width * 0.6f, 20, Red, 1);
        // The roof ends at top + 11 and covers the first three units of the box.
        pen.Roof(x, top - 4, width, 15, roof);
    }

    static void Flag(IconPen pen, float x, float top)
    {
        // The pole is 26 long. Callers paint a roof 18 or 20 below its top afterwards, which hides
        // the foot.
        pen.Rod($"M{x} {top} v26", 2, DarkWood);
        pen.Shape($"M{x + 2} {top} l22 6 l-22 8 Z", pen.Colour);
    }
}
