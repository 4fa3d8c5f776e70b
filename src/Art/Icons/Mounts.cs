/*
 * Paints horses' heads in profile and a saddle. The horses share one drawing: Horse takes the
 * mane's colour and returns the action that Table keeps, while the coat arrives later as
 * pen.Colour. Eyes, mouth and harness have fixed colours.
 */
using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>Horses, told apart by coat and mane, which are those of their figures, and their harness.</summary>
static class Mounts
{
    public static readonly IconFamily Table = new(IconGround.Slot)
    {
        { "戰馬", Rgb(0xa8382a), Horse(Rgb(0x3a1c18)) },
        { "戰馬·黃", Rgb(0xc9974e), Horse(Rgb(0x5a3a24)) },
        { "戰馬·青", Rgb(0x8f9aa2), Horse(Rgb(0x4a545c)) },
        { "戰馬·棗", Rgb(0xb06a38), Horse(Rgb(0xe8d8b4)) },
        { "戰馬·白", Rgb(0xe9e4d8), Horse(Rgb(0xa8a294)) },
        { "戰馬·影", Rgb(0x2f2c34), Horse(Rgb(0x17161b)) },
        { "馬鞍", Lacquer, Saddle },
    };

    /// <summary>
    /// Runs once for each row, while Table is built; the returned action holds on to its mane and
    /// can draw any number of times.
    /// </summary>
    static Action<IconPen> Horse(SKColor mane) => pen =>
    {
        // The mane comes first, so that the head covers its front part.
        pen.Shape("M60 4 C76 12 88 34 88 60 C88 76 84 88 80 96 L40 96 C46 84 47 74 44 66 L48 17 L50 4 L57 14 Z", mane);
        pen.Shape(
            "M48 18 L50 4 L58 16 C70 24 74 44 72 62 C71 76 68 88 64 96 L40 96 C46 84 47 74 44 66 C40 70 34 74 28 76 C20 78 10 72 10 64 " +
            "C12 56 26 42 34 30 C38 24 42 20 48 18 Z", pen.Colour);
        pen.Spot(40, 38, 4.2f, Ink);
        pen.Spot(16, 65.5f, 2.6f, Ink);
        pen.Line("M14 71 C19 72 23 71 26 68", 2.4f, Ink);
        pen.Line("M27 48 C34 50 38 56 38 64 M50 22 C44 34 44 50 44 64", 3.2f, Gold);
    };

    static void Saddle(IconPen pen)
    {
        pen.Line("M24 60 L22 80", 4, DarkWood);
        // The arc ends 0.1 beside its start, because an arc between equal points draws nothing;
        // with radius 7 this looks like a closed ring.
        pen.Rod("M22 79 a7 7 0 1 0 0.1 0", 4, Gold);
        pen.Shape("M30 58 L70 58 L66 86 L34 86 Z", Red);
        pen.Line("M34 78 H66", 3.4f, Gold);
        pen.Shape(
            "M8 34 C18 20 28 22 34 34 C44 44 60 44 68 32 C76 16 92 18 94 34 C88 52 80 60 66 62 L34 62 C20 60 12 50 8 34 Z", pen.Colour);
    }
}
