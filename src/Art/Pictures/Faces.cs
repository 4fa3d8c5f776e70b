/*
 * Draws a 64 by 64 picture for a word. The single entry of Table looks the word up in Drawn; if it
 * is there, Face paints a disc and then the strokes, otherwise IconPainter draws the icon whose
 * name Things gives, or the word itself if Things has none. The strokes are SVG paths in a square
 * of 100 units, joined from shared constants for eyes and mouths.
 */
using Qingshi.Art.Icons;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Pictures;

/// <summary>The signs that players put into their messages: round faces, and a few things.</summary>
static class Faces
{
    /// <summary>
    /// Each constant begins with an absolute M, so two can be joined without a blank: in Shut +
    /// Smile the "74 44" is followed directly by "M34 62", and the mouth starts at its own place.
    /// </summary>
    const string Open = "M33 40 V48 M67 40 V48", Shut = "M26 44 Q33 38 40 44 M60 44 Q67 38 74 44",
        Asleep = "M26 44 Q33 50 40 44 M60 44 Q67 50 74 44",
        Cross = "M25 33 L41 41 M75 33 L59 41 M33 44 V49 M67 44 V49", Smile = "M34 62 Q50 78 66 62",
        Sad = "M36 72 Q50 58 64 72", Flat = "M38 67 H62";

    /// <summary>Eyes and mouth, and what is added in another colour.</summary>
    static readonly Dictionary<string, (string Lines, string Added, uint Colour)> Drawn = new()
    {
        ["笑"] = (Shut + Smile, "", 0),
        ["怒"] = (Cross + Sad, "", 0),
        ["哭"] = (Asleep + Sad, "M33 50 V70 M67 50 V70", 0x4a90cc),
        ["驚"] = ("M33 38 V48 M67 38 V48 M50 62 A7 8 0 1 0 50.1 62", "", 0),
        ["壞笑"] = ("M26 38 L40 43 M60 43 L74 38 M36 64 Q56 74 68 58", "", 0),
        ["羞"] = (Shut + "M42 65 Q50 70 58 65", "M24 56 H34 M66 56 H76", 0xd9604a),
        ["睡"] = (Asleep + Flat, "M70 18 H82 L70 30 H82", 0x4a6fa0),
        ["流汗"] = (Open + Flat, "M80 26 Q74 38 80 40 Q86 38 80 26", 0x4a90cc),
        ["傲"] = ("M26 42 H40 M60 42 H74 M40 66 Q54 70 64 60", "", 0),
        ["怯"] = (Open + "M36 68 L42 63 L48 68 L54 63 L60 68", "", 0),
        ["吐舌"] = (Shut + "M36 60 H64", "M46 63 V72 Q50 78 54 72 V63", 0xd9604a),
        ["愛心"] = (Smile, "M26 40 L33 48 L40 40 M60 40 L67 48 L74 40", 0xcc3a2c),
        ["點頭"] = (Shut + Smile, "M50 8 V20 M44 15 L50 21 L56 15", 0x3f8a55),
        ["搖頭"] = (Asleep + Flat, "M12 30 L22 24 M88 30 L78 24", 0xb5382a),
        ["攤手"] = (Open + Flat, "M8 72 L20 62 M92 72 L80 62", 0x7a5230),
        ["鼓掌"] = (Shut + Smile, "M40 84 L50 76 L60 84 M44 92 L50 86 L56 92", 0xa8702c),
        ["抱拳"] = (Open + Smile, "M36 88 H64 M42 82 H58", 0x7a5230),
        ["舉杯"] = (Shut + Smile, "M74 60 H90 L87 74 H77 Z", 0x8a6a2b),
    };

    /// <summary>Things have icons.</summary>
    static readonly Dictionary<string, string> Things = new() { ["刀"] = "大刀", ["旗"] = "軍旗", ["火"] = "烈火", ["酒"] = "酒罈" };

    public static readonly Dictionary<string, Func<string, SKImage>> Table = new()
    {
        ["face"] = name => Drawn.TryGetValue(name, out var face) ? Face(face) : IconPainter.Draw(Things.GetValueOrDefault(name, name), 64),
    };

    static SKImage Face((string Lines, string Added, uint Colour) face) => Painting.Of(64, 64, canvas =>
    {
        // Maps the 100 units of the paths onto 64, so it has to come before the drawing; the
        // radius of 45 becomes 28.8.
        canvas.Scale(0.64f);
        canvas.Disc(50, 50, 45, Palette.Outline);
        // Four units smaller than the disc beneath, which is left showing as a rim.
        canvas.Disc(50, 50, 41, Tint.Round(40, 34, 70, Rgb(0xffe7b0), Rgb(0xe8ae52)));
        canvas.Line(face.Lines, Palette.Ink, 6);
        // Empty strokes mean that nothing is added, and the 0 beside them in Drawn is then not
        // read.
        if (face.Added != "") canvas.Line(face.Added, Rgb(face.Colour), 6);
    });
}
