using static Qingshi.Art.Icons.Pigments;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>Parts that several icons share.</summary>
static class Parts
{
    public static void Tassel(this IconPen pen, float x, float y, float length)
    {
        pen.Circle(x, y, 4.2f, Gold);
        pen.Shape($"M{x - 4} {y + 4} h8 l2 {length - 4} h-12 Z", Red);
    }

    /// <summary>An upright sword, point up, in the middle of the box.</summary>
    public static void Sword(this IconPen pen, SKColor grip)
    {
        pen.Shape("M50 4 L57 13 L56 64 L44 64 L43 13 Z", Steel);
        pen.Patch("M50 7 L56 14 L55 62 L50 62 Z", Rgb(0x8d9aa3));
        pen.Box(35, 62, 30, 8, Gold, 3);
        pen.Box(45.5f, 70, 9, 17, grip);
        pen.Circle(50, 90, 6, Gold);
    }

    public static void Shaft(this IconPen pen, float x, float top, float bottom, float width = 6) =>
        pen.Box(x - width / 2, top, width, bottom - top, Wood);

    /// <summary>A flame with two paler flames inside it.</summary>
    public static void Flame(this IconPen pen, SKColor outer, SKColor middle, SKColor inner)
    {
        pen.Shape(
            "M50 6 C58 24 82 36 80 62 C79 82 66 94 50 94 C34 94 20 82 20 62 C20 48 30 42 32 28 C38 32 41 37 42 43 C49 34 52 20 50 6 Z",
            outer);
        pen.Patch("M51 40 C55 50 68 56 67 70 C66 82 59 88 50 88 C41 88 33 82 33 71 C33 62 40 58 42 51 C45 53 46 55 47 58 " +
            "C51 53 52 47 51 40 Z", middle);
        pen.Patch("M50 64 C53 69 58 72 57 78 C56 84 53 86 50 86 C46 86 42 83 43 77 C44 72 49 70 50 64 Z", inner);
    }

    /// <summary>The roof of a hall, seen from the front, with raised corners.</summary>
    public static void Roof(this IconPen pen, float x, float top, float width, float height, SKColor colour)
    {
        // Written as for a roof 100 wide and 30 high.
        string At(float right, float down) => $"{x + right * width / 100} {top + down * height / 30} ";
        string right = $"L{At(27, 0)}Q{At(31, 21)}{At(50, 21.5f)}L{At(47, 30)}",
            left = $"L{At(-47, 30)}L{At(-50, 21.5f)}Q{At(-31, 21)}{At(-27, 0)}";
        pen.Shape($"M{At(-27, 0)}{right}{left}Z", colour);
    }
}
