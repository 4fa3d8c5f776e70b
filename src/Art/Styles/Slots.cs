/*
 * Paints square slots in two passes, a ground below the picture and a cover above it, both led by
 * the same state flags and traits. For an empty slot the ground is only a hole, and the cover then
 * leaves out the rim or the shade that belongs to a filled one, so both passes must test Empty
 * alike. Most measures are shares of the width, and fills, frames and shades take their corners
 * from one radius, so that they meet at any size.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.ControlState;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>
/// Square slots for items and heroes. Ground and frame tell the rarity at sizes from 40 to 200; the icon (74 %) or the
/// portrait lies on them, then the cover.
/// </summary>
static class Slots
{
    static readonly TextStyle Large = TextStyles.OverPicture, Small = Large.Sized(22);

    public static readonly Dictionary<string, Style> Table = new()
    {
        ["slot item"] = Slot(96, new(22, Item), new(6, ItemCover)),
        ["slot hero"] = Slot(112, new(22, Silk), new(6, HeroCover)),
        // Lies over a slot whose thing is gone or taken.
        ["slot shade"] = new() { Ground = new(0, (canvas, area) => canvas.Fill(area, Palette.LacquerDeep.At(0.55f), Radius(area.Width))),
            Size = new(96, 96) },
        // A torn piece of a portrait; it cuts the picture that lies on it.
        ["fragment"] = new()
        {
            Ground = new(2, (canvas, area) => { using var shape = Fragment(area); canvas.Fill(shape, Palette.PaperLight); }),
            Cover = new(2, (canvas, area) => { using var shape = Fragment(area); canvas.Line(shape, Palette.Outline, 2.4f); }),
            Size = new(72, 72),
        },
        // Lights up behind a hero whose skill is ready.
        ["slot ready"] = new() { Ground = new(46, Ready), Size = new(136, 136) },
    };

    /// <summary>
    /// The one source for a slot's corners: 3.6 at a size of 40, 8.64 at 96. Whatever is laid over
    /// a slot needs it to cover the corners exactly.
    /// </summary>
    public static float Radius(float size) => size * 0.09f;

    /// <summary>
    /// Both slots built here are taller than 90 at their own size and get the large letters; set
    /// smaller, to 72 for instance, they change to the small ones. A press shrinks the slot to 95
    /// %.
    /// </summary>
    static Style Slot(float size, Stamp ground, Stamp cover) => new()
    {
        Ground = ground,
        Cover = cover,
        Size = new(size, size),
        Letters = (height, _) => height >= 90 ? Large : Small,
        Nudge = state => new(state.Pointer() == Pressed ? 0.95f : 1),
        IsControl = true,
    };

    static void Item(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        // Empty is tested first and ends the method, so the rarity isn't read for a slot without
        // an item.
        if (state.Has(Empty))
        {
            Hole(canvas, area, state);
            return;
        }
        // Comes before the fill, or the shadow or glow would lie on the slot instead of behind it.
        Lift(canvas, area, state);
        var colour = Palette.Of(traits.Rarity);
        // Red alone is deep, so that it can't be taken for orange in the smallest slot.
        SKColor[] wash = traits.Rarity == Rarity.Red
            ? [Rgb(0xf7c8a0), colour.Lighter(0.2f), colour.Darker(0.3f)]
            : [colour.Mix(Rgb(0xfbf1da), 0.8f), colour.Mix(Rgb(0xf3e2bf), 0.52f), colour.Mix(Rgb(0x5a3a26), 0.12f)];
        using var shape = Shapes.Rounded(area, Radius(area.Width));
        // The centre is raised by 5 % of the height. From there a lower corner lies 0.5 across and
        // 0.55 down, about 0.743 of the width, so a radius of 0.74 brings the last colour just to
        // the corners.
        canvas.Fill(shape, Tint.Round(area.MidX, area.MidY - area.Height * 0.05f, area.Width * 0.74f, wash));
        canvas.Texture(shape, Textures.Fibre, 0.9f);
        // An item's rim belongs to the ground, because the icon leaves the edge free. A portrait
        // would hide it, so HeroCover draws it for heroes.
        Rim(canvas, area, traits.Rarity);
    }

    static void ItemCover(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        // Empty is excluded because Hole has already drawn such a slot, with its own padlock if it
        // is locked.
        if (state.Has(Locked | Disabled) && !state.Has(Empty))
        {
            canvas.Fill(area, Palette.LacquerDeep.At(0.55f), Radius(area.Width));
            if (state.Has(Locked)) Marks.Padlock(canvas, area.MidX, area.MidY, area.Width * 0.34f, Palette.SilkSoft);
        }
        // Stands outside the test above, so an empty slot can be chosen too.
        if (state.Has(Selected)) Chosen(canvas, area);
    }

    /// <summary>An empty slot, pressed into the paper. A ghost of what belongs there may lie on it at 28 %.</summary>
    static void Hole(SKCanvas canvas, SKRect area, ControlState state)
    {
        // A hole has neither shadow nor glow, so the pointer shows in its depth alone: the harder
        // the touch, the darker the fill.
        float radius = Radius(area.Width), depth = state.Pointer() switch { Hover => 0.28f, Pressed => 0.36f, _ => 0.16f };
        canvas.Fill(area, Palette.PaperRule.At(depth), radius);
        canvas.Frame(area, Palette.PaperRule.At(0.42f), 1.5f, radius);
        if (state.Has(Locked)) Marks.Padlock(canvas, area.MidX, area.MidY, area.Width * 0.34f, Palette.PaperRule.At(0.7f));
    }

    /// <summary>The ground of a portrait, in the kingdom's colour. The picture fills the slot; the frame covers its corners.</summary>
    static void Silk(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        if (state.Has(Empty))
        {
            Hole(canvas, area, state);
            return;
        }
        Lift(canvas, area, state);
        var kingdom = Palette.Of(traits.Kingdom);
        using var shape = Shapes.Rounded(area, Radius(area.Width));
        // The light sits left of and above the middle. The far corner lies 0.58 across and 0.66
        // down, about 0.88 of the width, so a radius of 0.85 ends just short of it.
        canvas.Fill(shape, Tint.Round(area.Left + area.Width * 0.42f, area.Top + area.Height * 0.34f, area.Width * 0.85f,
            kingdom.Mix(Rgb(0xf8eccf), 0.74f), kingdom.Mix(Rgb(0xe8d6b0), 0.42f), kingdom.Mix(Palette.LacquerDeep, 0.38f)));
        canvas.Texture(shape, Textures.Fibre, 0.9f);
    }

    static void HeroCover(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        // The rim goes on before the shade, so that a locked slot's frame is darkened with its
        // portrait.
        if (!state.Has(Empty)) Rim(canvas, area, traits.Rarity);
        if (state.Has(Locked))
        {
            canvas.Fill(area, Palette.LacquerDeep.At(0.5f), Radius(area.Width));
            Marks.Padlock(canvas, area.MidX, area.MidY, area.Width * 0.34f, Palette.SilkSoft);
        }
        if (state.Has(Selected)) Chosen(canvas, area);
    }

    static void Ready(SKCanvas canvas, SKRect area)
    {
        // Grown by 3 on each side, the shape is 142 wide at the style's size of 136, and so stands
        // out 15 around a centred hero slot of 112.
        using var shape = Shapes.Rounded(area.Inset(-3), 14);
        canvas.Glow(shape, Rgb(0xffc84a).At(0.85f), 14);
    }

    static void Lift(SKCanvas canvas, SKRect area, ControlState state)
    {
        using var shape = Shapes.Rounded(area, Radius(area.Width));
        if (state.Pointer() == Hover) canvas.Glow(shape, Palette.Glow.At(0.75f), 7);
        else canvas.Shadow(shape, 3, 3, 0.4f);
    }

    /// <summary>Orange and red carry corner studs, red a second line of gold.</summary>
    static void Rim(SKCanvas canvas, SKRect area, Rarity rarity)
    {
        // The band is 4.5 % of the size but at least 3: 4.32 at 96, and 3 for all sizes below
        // about 67.
        float size = area.Width, radius = Radius(size), width = MathF.Max(3, size * 0.045f);
        var colour = Palette.Of(rarity);
        // A stroke lies half on each side of its path, so the inset puts the band's outer edge 1
        // inside the area, where the inner half of the outline meets it.
        canvas.Frame(area.Inset(width / 2 + 1), Tint.Slanting(area, colour.Lighter(0.45f), colour, colour.Darker(0.42f)),
            width, radius - 1);
        canvas.Frame(area, Palette.Outline, 2, radius);
        var inner = area.Inset(width + 1.8f);
        if (rarity == Rarity.Red) canvas.Frame(inner, Rgb(0xf3c65c), MathF.Max(2, size * 0.026f), radius - 2);
        else canvas.Frame(inner, Palette.Outline.At(0.55f), 1, radius - 2);
        // Relies on the order of Rarity, with red above orange. Studs have a fixed size and would
        // crowd a slot smaller than 64.
        if (rarity >= Rarity.Orange && size >= 64) Studs(canvas, area.Inset(5), rarity == Rarity.Red ? Palette.GoldLight : Rgb(0xfbd9a0));
    }

    /// <summary>
    /// Ground and cover both build the path from the area, so the line follows the fill. Points are
    /// shares of the area: (.86, .52) lies at about 62 and 37 in a piece of 72. The caller owns the
    /// path and must dispose it.
    /// </summary>
    static SKPath Fragment(SKRect area)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(area.Left, area.Top);
        foreach (var (x, y) in ((float, float)[])[(1, 0), (1, .44f), (.86f, .52f), (.92f, .66f), (.72f, .72f),
            (.74f, .9f), (.5f, .86f), (.42f, 1), (0, 1)])
            path.LineTo(area.Left + x * area.Width, area.Top + y * area.Height);
        path.Close();
        return path.Detach();
    }

    /// <summary>The ring around what is chosen.</summary>
    static void Chosen(SKCanvas canvas, SKRect area)
    {
        // The ring lies 4 outside the slot, so its radius is widened as well. The 3.4 line over
        // the 6 leaves a dark edge of 1.3 on both sides.
        var ring = area.Inset(-4);
        float radius = Radius(area.Width) + 3;
        canvas.Frame(ring, Palette.Outline, 6, radius);
        canvas.Frame(ring, Palette.Selected, 3.4f, radius);
    }

    static void Studs(SKCanvas canvas, SKRect corners, SKColor colour)
    {
        foreach (float x in new[] { corners.Left, corners.Right })
        {
            foreach (float y in new[] { corners.Top, corners.Bottom })
            {
                Marks.Diamond(canvas, x, y, 7, Palette.Outline);
                Marks.Diamond(canvas, x, y, 5, colour);
            }
        }
    }
}
