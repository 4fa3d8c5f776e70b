/*
 * Paints a reference sheet of icons: a strip on top shows how an icon is built up and which ground
 * goes with which family, and a grid below shows the basic shapes in two sizes. SheetPainter.Sheet
 * calls the private Draw with a painter and the area to fill. Show picks the frame from the ground
 * of a family, and both the grid and Grounds rely on it.
 */
using Qingshi.Art;
using Qingshi.Art.Icons;
using Qingshi.Engine;
using Qingshi.Engine.Drawing;
using SkiaSharp;

namespace Qingshi.Look.Pictures;

/// <summary>How icons are made, and every basic shape at 94 and 48 pixels.</summary>
static class IconSheet
{
    const int Columns = 12;

    public static void Draw(SKCanvas canvas, int width, int height) => SheetPainter.Sheet(canvas, width, height, Draw);

    static void Draw(SheetPainter painter, SKRect screen)
    {
        painter.Canvas.Fill(screen, Palette.Paper);
        painter.Canvas.Texture(screen, Textures.Fibre);
        painter.Put("top-bar", Area.At(0, 0, screen.Width, 124));
        painter.Write("圖示作法", 32, 40, "title 36");
        painter.Write("一形、三階、一框、一字", 32, 82, "note lacquer");
        Steps(painter, 368, 44);
        Grounds(painter, 1322, 44);

        // Names with a "·" are variants of a basic shape, such as the one Steps builds with "·佳",
        // and are left out.
        var shapes = Icon.Families.Where(family => family != Places.Table)
            .SelectMany(family => family.Where(drawing => !drawing.Name.Contains('·')).Select(drawing => (drawing.Name, family.Ground)));
        // The count runs on across the families, so a new one does not start a new row. Shape 13
        // comes to column 1 of row 1, at left 183 and top 238.
        foreach (var (i, (name, ground)) in shapes.Index())
        {
            float left = 26 + i % Columns * 157, top = 133 + i / Columns * 105;
            Show(painter, Area.At(left, top, 94, 94), name, ground, i);
            Show(painter, Area.At(left + 99, top, 48, 48), name, ground, i);
            painter.Write(name, left + 123, top + 72, "note main centred");
        }
    }

    /// <summary>An icon on the ground of its family.</summary>
    static void Show(SheetPainter painter, SKRect area, string name, IconGround ground, int index)
    {
        // Gives neighbours different rarities: indexes 0 to 5 yield 1, 6, 5, 4, 3, 2, and then the
        // cycle repeats. The sum is never 0.
        if (ground == IconGround.Slot) painter.Slot(area, name, (Rarity)(1 + index * 5 % 6));
        else if (ground == IconGround.Dish) painter.Put("dish", area, icon: name);
        else painter.Icon(name, area.MidX, area.MidY, area.Width);
    }

    static void Steps(SheetPainter painter, float x, float y)
    {
        const string icon = "酒罈";
        // Zip stops at the shorter side, so a step added to the enum needs a caption here or it is
        // not shown.
        foreach (var (step, caption) in Enum.GetValues<IconStep>().Zip(["剪影", "平塗", "三階明暗", "墨線"]))
        {
            Icon.Find(icon).Draw(painter.Canvas, x, y, 72, step: step);
            Next(caption);
        }
        painter.Slot(Area.Square(x, y, 72), icon, Rarity.Violet);
        Next("絹底與框");
        painter.Slot(Area.Square(x, y, 72), icon + "·佳", Rarity.Violet);
        Next("一字");
        painter.Slot(Area.Square(x, y, 72), icon + "·佳", Rarity.Violet, "24");
        painter.Write("數量", x, y + 50, "note lacquer centred");

        // Moves the x that the drawing calls use, so it has to follow the drawing it labels. The
        // last stage writes its caption directly, because no arrow should come after it.
        void Next(string caption)
        {
            painter.Write(caption, x, y + 50, "note lacquer centred");
            painter.Put("arrow link lacquer", Area.Square(x + 66, y, 20));
            x += 132;
        }
    }

    static void Grounds(SheetPainter painter, float x, float y)
    {
        foreach (var (icon, caption) in new[] { ("元寶", "錢幣無框"), ("長劍", "物品絹框"), ("武將", "功能漆盤"), ("烈火", "技能圓章") })
        {
            // The ground is looked up by the icon's name, and First throws if no family has such
            // an icon.
            var ground = Icon.Families.First(family => family.Any(drawing => drawing.Name == icon)).Ground;
            Show(painter, Area.Square(x, y, 72), icon, ground, 3);
            painter.Write(caption, x, y + 50, "note lacquer centred");
            x += 126;
        }
        var slot = Area.Square(x, y, 72);
        // The darker patch has to lie beneath the empty slot, so it is filled first.
        painter.Canvas.Fill(slot, Palette.PaperShade, 7);
        painter.Slot(slot, "玉佩", Rarity.None, state: ControlState.Empty);
        painter.Write("空格凹紋", x, y + 50, "note lacquer centred");
    }
}
