using Qingshi.Art.Maps;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Pictures;

/// <summary>The painted maps, and what screens put on them. Cities and stages have their place in the middle of their picture.</summary>
public static class Atlas
{
    /// <summary>Kept, because the realms are cut from it.</summary>
    public static readonly Lazy<SKImage> Land = new(() => MapPainter.Paint(Charts.Of(Charts.Land)));

    public static readonly Dictionary<string, Func<string, SKImage>> Table = new()
    {
        ["map"] = id => id == Charts.Land ? Land.Value : MapPainter.Paint(Charts.Of(id)),
        ["stronghold"] = words => Stronghold(words[..^2], Landmarks.ColourOf(words[^1..])),
        ["mapflag"] = Banner,
        ["cityplate"] = Plate,
        ["mapfire"] = _ => Painting.Of(160, 170, canvas => canvas.Placed(new(96, 160), 0.8f, () => Fire.Flames(canvas, new(3)))),
        ["stage"] = words => Stage(words.StartsWith("large", StringComparison.Ordinal), words[(words.IndexOf(' ') + 1)..]),
    };

    /// <summary>The first word for "stronghold". Of the lowest rank, those named after a ferry or a river's mouth are fords.</summary>
    public static string EmblemOf(int rank, string name) => rank switch
    {
        1 => "imperium",
        2 => "capital",
        3 => "city",
        4 => "town",
        _ => name[^1] is '津' or '口' ? "ford" : "pass",
    };

    static SKImage Stronghold(string emblem, SKColor roof) =>
        Painting.Of(380, 300, canvas => canvas.Placed(new(190, 150), 1.15f, () => Landmarks.Draw(emblem, canvas, roof)));

    /// <summary>A standard with a flame-edged cloth and a red tuft. Its foot is 12 from the left edge.</summary>
    static SKImage Banner(string holder) => Painting.Of(88, 128, canvas =>
    {
        var colour = Landmarks.ColourOf(holder);
        canvas.Line(12, 125, 12, 12, Palette.Outline, 5);
        canvas.Line(12, 125, 12, 12, Rgb(0xb98a52), 2.4f);
        canvas.Inked(
            Shapes.Svg(
                "M60 20 L84 19 L73 29 L86 34 L73 42 L85 50 L72 55 L82 66 L68 67 L72 80 L58 74 L54 85 L45 74 L37 82 L31 71 L22 78 L14 68 Z"),
                Palette.GoldLight, 1.3f);
        canvas.Inked(Shapes.Svg("M14 19 C32 12 48 26 70 20 C67 36 69 52 65 69 C46 75 32 62 14 69 Z"),
            Tint.Across(Area.At(14, 0, 56, 1), colour.Darker(0.2f), colour.Lighter(0.14f), colour.Darker(0.18f), colour), 1.5f);
        canvas.WriteCentred(holder, 41, 44, new(Face.Title, 35, Palette.Cream) { Outline = 2.4f, OutlineColour = colour.Darker(0.6f) });
        canvas.Inked(Shapes.Svg("M12 10 Q19 14 18 23 L12 20 L6 23 Q5 14 12 10 Z"), Palette.Alert, 1);
        canvas.Inked(Shapes.Svg("M12 1 L16 9 L12 13 L8 9 Z"), Palette.GoldLight, 1);
    });

    static SKImage Plate(string name) => Painting.Of(31 * name.Length + 52, 56, canvas =>
    {
        var area = Area.At(8, 4, 31 * name.Length + 36, 42);
        using SKPath tablet = Shapes.Tablet(area, 8), line = Shapes.Tablet(area.Inset(3.5f), 7);
        canvas.Shadow(tablet, 3, 2.5f, 0.45f);
        canvas.Fill(tablet, Tint.Down(area, Palette.LacquerLight, Palette.LacquerDeep));
        canvas.Line(tablet, Palette.Night, 1.5f);
        canvas.Line(line, Palette.GoldLine(area), 1.5f);
        canvas.WriteCentred(name, area.MidX, area.MidY, new(Face.Title, 27, Palette.Highlight) { Tracking = 4 });
    });

    /// <summary>A gate or a tent on a lacquer dais, like a piece of a board game: grey ahead, vermilion when open, gold when won.</summary>
    static SKImage Stage(bool large, string state) => Painting.Of(large ? 180 : 112, large ? 220 : 150, canvas =>
    {
        var colour = state switch { "won" => Rgb(0xdca838), "open" => Rgb(0xc93c28), _ => Rgb(0x7d7a74) };
        var draft = new Draft(canvas);
        float width = large ? 116 : 76;
        canvas.Translate(large ? 90 : 56, large ? 110 : 75);
        canvas.Haze(0, 12, width * 1.36f, width * 0.7f, state == "open" ? Palette.Selected : Palette.Night.At(0.6f));
        canvas.Dab(0, 9, width, width * 0.42f, Palette.LacquerDeep);
        canvas.Inked(Shapes.Oval(Area.Around(0, 2, width, width * 0.42f)),
            Tint.Down(Area.Square(0, 2, width * 0.42f), colour.Darker(0.45f), colour.Darker(0.05f)), 1.6f);
        using var rim = Shapes.Oval(Area.Around(0, 2, width - 8, width * 0.42f - 6));
        canvas.Line(rim, state == "ahead" ? Palette.SilkSoft : Palette.GoldLight, 1.6f);
        canvas.Scale(large ? 1.4f : 1.75f);
        draft.Pennant(large ? 23 : 10, 4, 0, colour, large ? 52 : 28);
        if (large)
        {
            draft.Wall(-1, 0, 50, 18, 18);
            draft.Gate(-1, -9, 12, 14);
            draft.Hall(-1, 0, 18, 29, colour, 2);
        }
        else Camps.Tent(draft, colour);
    });
}
