/*
 * Draws styled things on a sample sheet without building any interface nodes. Sheet sets the scale
 * and density, then hands a painter to the callback, which calls Put, Slot, Write and Icon. Put
 * and Slot share one order: the style's ground, then icon and text, then the style's cover, all
 * within a saved canvas state that carries the nudge of the control's state.
 */
using Qingshi.Art;
using Qingshi.Engine;
using Qingshi.Engine.Drawing;
using SkiaSharp;

namespace Qingshi.Look.Pictures;

/// <summary>Puts styled things onto a sample sheet the way that screens do: ground, content, cover.</summary>
sealed class SheetPainter(SKCanvas canvas)
{
    public SKCanvas Canvas => canvas;

    /// <summary>Draws a sheet that is laid out for a height of 1080.</summary>
    public static void Sheet(SKCanvas canvas, int width, int height, Action<SheetPainter, SKRect> draw)
    {
        // One unit is height / 1080 pixels both ways, so the screen's width follows the ratio:
        // 2560 by 1440 gives 1920 units. Density is shared by all users of Styles, so it is set
        // before the callback and put back afterwards.
        float scale = height / 1080f, before = Styles.Density;
        Styles.Density = scale;
        canvas.Scale(scale);
        draw(new(canvas), Area.At(0, 0, width / scale, 1080));
        Styles.Density = before;
    }

    public void Put(string style, SKRect area, ControlState state = default, Traits traits = default, string text = "", string icon = "")
    {
        var look = Styles.Get(style);
        var letters = look.Letters(area.Height, state);
        var nudge = look.Nudge(state);
        canvas.Save();
        canvas.Translate(0, nudge.Down);
        canvas.Scale(nudge.Scale, nudge.Scale, area.MidX, area.MidY);
        // The style is told how wide the text is, and zero if there is none; this replaces a
        // Written that the caller set.
        look.Draw(canvas, area, state, traits with { Written = text == "" ? 0 : Lettering.Width(text, letters) });
        if (icon != "") Icon(icon, area.MidX, area.MidY, area.Width * 0.74f);
        // Text that is not centred begins at the left padding. Unequal paddings move its middle by
        // half their difference: 10 above and 4 below put it 3 units lower.
        if (text != "") canvas.Write(text, letters.Align == SKTextAlign.Center ? area.MidX : area.Left + look.Padding.Left,
            area.MidY + (look.Padding.Top - look.Padding.Bottom) / 2, letters);
        look.DrawOver(canvas, area, state, traits);
        canvas.Restore();
    }

    public void Slot(SKRect area, string icon, Rarity rarity, string count = "", ControlState state = default)
    {
        var look = Styles.Get("slot item");
        var letters = look.Letters(area.Height, state);
        var traits = new Traits { Rarity = rarity };
        // A slot takes only the scale of the nudge and does not move down as Put does.
        float size = area.Width, scale = look.Nudge(state).Scale;
        canvas.Save();
        canvas.Scale(scale, scale, area.MidX, area.MidY);
        look.Draw(canvas, area, state, traits);
        // A count lifts the icon by 3.5 percent of the width, about 3 units on a slot of 96, to
        // make room below. An empty slot shows a smaller, faint icon.
        Icon(icon, area.MidX, area.MidY - (count == "" ? 0 : size * 0.035f),
            size * (state.HasFlag(ControlState.Empty) ? 0.6f : 0.74f), state.HasFlag(ControlState.Empty) ? 0.28f : 1);
        if (count != "") canvas.WriteRight(count, area.Right - 7, area.Bottom - size * 0.145f, letters);
        look.DrawOver(canvas, area, state, traits);
        canvas.Restore();
    }

    public float Write(string text, float x, float middle, string style) => canvas.Write(text, x, middle, Styles.Text(style));

    public void Icon(string name, float x, float y, float size, float opacity = 1) =>
        Art.Icons.Icon.Draw(canvas, name, x, y, size, opacity);
}
