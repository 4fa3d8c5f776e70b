/*
 * Paints the five stones of Table, whose rows tie a name to a main colour and to the method that
 * draws it with an IconPen. The faceted stones lay down the whole cut first, then flat facets in
 * lighter and darker tones of pen.Colour, and at last repeat the outline. The patches of the drop
 * and the pearl stay clear of the edge, so those two need no second outline.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>Cut stones. Each family has a shape of its own, so that colour is never the only difference.</summary>
static class Jewels
{
    public static readonly IconFamily Table = new(IconGround.Slot)
    {
        { "紅玉", Rgb(0xcf3a34), RedJade },
        { "藍玉", Rgb(0x3d78bf), BlueJade },
        { "翠玉", Rgb(0x3f9a5e), GreenJade },
        { "黃玉", Rgb(0xe5ac30), YellowJade },
        { "明珠", Rgb(0xcfe0ea), Pearl },
    };

    /// <summary>
    /// Neighbouring facets share their corners, so no gap opens between them. They leave the
    /// rectangle from 36, 38 to 64, 62 bare, and the plain main colour shows there.
    /// </summary>
    static void RedJade(IconPen pen)
    {
        const string cut = "M50 6 L84 26 L84 70 L50 94 L16 70 L16 26 Z";
        pen.Shape(cut, pen.Colour);
        pen.Patch("M50 6 L84 26 L64 38 L36 38 L16 26 Z", pen.Colour.Lighter(0.5f));
        pen.Patch("M16 26 L36 38 L36 62 L16 70 Z", pen.Colour.Lighter(0.2f));
        pen.Patch("M84 26 L84 70 L64 62 L64 38 Z", pen.Colour.Darker(0.24f));
        pen.Patch("M16 70 L36 62 L64 62 L84 70 L50 94 Z", pen.Colour.Darker(0.4f));
        // The facets reach the edge of the cut and cover the inner part of its ink, so the outline
        // has to come after them.
        pen.Outline(cut);
    }

    static void BlueJade(IconPen pen)
    {
        pen.Shape("M50 4 C62 28 84 46 84 66 C84 84 68 95 50 95 C32 95 16 84 16 66 C16 46 38 28 50 4 Z", pen.Colour);
        pen.Patch("M30 64 C30 52 38 44 44 38 C42 50 38 58 40 72 C34 74 30 70 30 64 Z", pen.Colour.Lighter(0.75f));
    }

    /// <summary>
    /// The facet at the lower left and the hexagon in the middle have no patch and keep the main
    /// colour.
    /// </summary>
    static void GreenJade(IconPen pen)
    {
        const string cut = "M24 14 L76 14 L88 50 L76 86 L24 86 L12 50 Z";
        pen.Shape(cut, pen.Colour);
        pen.Patch("M24 14 L76 14 L64 30 L36 30 Z", pen.Colour.Lighter(0.55f));
        pen.Patch("M24 14 L36 30 L28 50 L12 50 Z", pen.Colour.Lighter(0.3f));
        pen.Patch("M76 14 L88 50 L72 50 L64 30 Z", pen.Colour.Darker(0.2f));
        pen.Patch("M88 50 L76 86 L64 70 L72 50 Z", pen.Colour.Darker(0.45f));
        pen.Patch("M24 86 L36 70 L64 70 L76 86 Z", pen.Colour.Darker(0.34f));
        pen.Outline(cut);
    }

    static void YellowJade(IconPen pen)
    {
        const string cut = "M50 6 L92 50 L50 94 L8 50 Z";
        pen.Shape(cut, pen.Colour);
        pen.Patch("M50 6 L66 50 L34 50 Z", pen.Colour.Lighter(0.6f));
        pen.Patch("M50 6 L34 50 L8 50 Z", pen.Colour.Lighter(0.25f));
        pen.Patch("M50 6 L92 50 L66 50 Z", pen.Colour.Darker(0.12f));
        pen.Patch("M8 50 L34 50 L50 94 Z", pen.Colour.Darker(0.2f));
        pen.Patch("M92 50 L50 94 L66 50 Z", pen.Colour.Darker(0.42f));
        pen.Outline(cut);
    }

    static void Pearl(IconPen pen)
    {
        pen.Circle(50, 46, 32, pen.Colour);
        pen.Patch("M34 32 C40 24 50 22 56 25 C48 28 41 34 38 42 Z", White);
        pen.Shape("M14 70 C30 86 70 86 86 70 L78 92 L22 92 Z", Gold);
    }
}
