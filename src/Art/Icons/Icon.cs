using System.Text;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art.Icons;

/// <summary>
/// An icon that was found by its name: a drawing, its main colour, perhaps a character written on it. Change colour or
/// character with <c>with</c>. A name may end with a dot and a colour ("虎符·銀") or a character ("虎符·殘"), unless a
/// drawing has that whole name ("頭盔·布").
/// </summary>
public sealed record Icon(IconDrawing Drawing, SKColor Colour, string Character = "")
{
    public static readonly IReadOnlyList<IconFamily> Families =
    [
        Currencies.Table, Documents.Table, Goods.Table, Provisions.Table, Treasures.Table, Jewels.Table, Weapons.Table,
        Armour.Table, Mounts.Table, WarGear.Table, Totems.Table, Places.Table, Functions.Table, Skills.Table,
    ];

    static readonly Dictionary<string, IconDrawing> Drawings = Families.SelectMany(family => family).ToDictionary(drawing => drawing.Name);

    static readonly Dictionary<string, SKColor> Colours = new()
    {
        ["白"] = Rgb(0xe9dfcb),
        ["粉"] = Rgb(0xd8829c),
        ["紅"] = Rgb(0xc5392c),
        ["金紅"] = Rgb(0xd9622e),
        ["金"] = Rgb(0xe3b34c),
        ["黃"] = Rgb(0xd3a054),
        ["褐"] = Rgb(0x9a6b47),
        ["綠"] = Rgb(0x5d9f5b),
        ["青"] = Rgb(0x6f9d97),
        ["青白"] = Rgb(0xb7d3c8),
        ["玉"] = Rgb(0xa9d8bb),
        ["藍"] = Rgb(0x4a86c4),
        ["紫"] = Rgb(0x9468b4),
        ["銀"] = Rgb(0xc3cbd1),
        ["銅"] = Rgb(0xb8793f),
        ["烏"] = Rgb(0x5b4a42),
        ["影"] = Rgb(0x4b5068),
    };

    /// <summary>Never fails: a name without a drawing gives a blank tally with its first character.</summary>
    public static Icon Find(string name)
    {
        if (Drawings.TryGetValue(name, out var whole)) return new(whole, whole.Colour);
        int dot = name.LastIndexOf('·');
        string[] parts = dot < 0 ? [name] : [name[..dot], name[(dot + 1)..]];
        if (!Drawings.TryGetValue(parts[0], out var drawing))
        {
            return new(StandIn, StandIn.Colour, name.EnumerateRunes().FirstOrDefault(new Rune('？')).ToString());
        }
        if (parts.Length == 1) return new(drawing, drawing.Colour);
        return Colours.TryGetValue(parts[1], out var colour) ? new(drawing, colour) : new(drawing, drawing.Colour, parts[1]);
    }

    public static void Draw(SKCanvas canvas, string name, float x, float y, float size, float opacity = 1) =>
        Find(name).Draw(canvas, x, y, size, opacity);

    public bool IsStandIn => Drawing == StandIn;

    /// <summary>Draws the icon around the given middle.</summary>
    public void Draw(SKCanvas canvas, float x, float y, float size, float opacity = 1, IconStep step = IconStep.Inked)
    {
        float outline = size switch { < 60 => 4.6f, <= 200 => 3.6f, _ => 2.3f }; // small icons need stronger lines
        canvas.Faded(opacity, () =>
        {
            canvas.Translate(x - size / 2, y - size / 2);
            canvas.Scale(size / 100);
            var pen = new IconPen(canvas, Colour, Character, outline, step);
            Drawing.Draw(pen);
            if (pen.OwesCharacter) Seal(pen);
        });
    }

    /// <summary>Where a drawing has no room for a character, it hangs on as a small seal.</summary>
    static void Seal(IconPen pen)
    {
        pen.Box(0, 54, 44, 44, Palette.Vermilion, 6);
        pen.Write("", 22, 76, 36, Palette.Cream);
    }

    static readonly IconDrawing StandIn = new("", Rgb(0xd9b27a), pen =>
    {
        pen.Line("M50 4 V16", 4, Pigments.Red);
        pen.Shape("M30 12 L70 12 L82 24 L82 94 L18 94 L18 24 Z", pen.Colour);
        pen.Spot(50, 22, 4, Pigments.Ink);
        pen.Write("", 50, 60, 46, Rgb(0x4a2d20));
    });
}
