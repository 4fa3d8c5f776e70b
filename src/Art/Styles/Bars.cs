/*
 * Paints the bars in layers: a framed track, then, 3 inside it, the part that was just lost and
 * the part that is left. The entries of Table share the Bar class and differ in colour, height and
 * direction. Draw cuts the traits down to a kingdom and a flag for weakness, and the filled stamp
 * passes these to the entry's colour function when it is painted.
 */
using System.Collections.Concurrent;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>Progress, health and skill bars. Mirrored ones fill from the right.</summary>
static class Bars
{
    const float WeakBelow = 0.4f;

    static readonly SKColor Weak = Rgb(0xd0882e);

    /// <summary>
    /// Keyed by the height cut to a whole number, so 16.2 and 16.9 share one style. The least size
    /// of 22 holds up to a height of 33; at 34 the letters get 22.44.
    /// </summary>
    static readonly ConcurrentDictionary<int, TextStyle> Sizes = new();

    public static readonly Dictionary<string, Style> Table = new()
    {
        ["bar experience"] = new Bar(_ => Palette.Jade) { Size = new(0, 14), Letters = Letters },
        // In the kingdom's colour, orange when little is left.
        ["bar health"] = new Bar(Health) { Size = new(0, 16), Letters = Letters },
        ["bar health mirrored"] = new Bar(Health, mirrored: true) { Size = new(0, 34), Letters = Letters },
        ["bar skill"] = new Bar(_ => Rgb(0xe0a52e)) { Size = new(0, 16), Letters = Letters },
        ["bar loading"] = new Bar(_ => Rgb(0xd39a3c)) { Size = new(0, 18), Letters = Letters },
    };

    static SKColor Health(Traits traits) => traits.Count == 1 ? Weak : Palette.Of(traits.Kingdom);

    /// <summary>Letters that stay readable over full and empty parts.</summary>
    static TextStyle Letters(float height, ControlState state) => Sizes.GetOrAdd((int)height, static high =>
        TextStyles.OverPicture.Sized(MathF.Max(22, high * 0.66f)) with { Outline = 2.6f, Align = SKTextAlign.Center });

    sealed class Bar(Func<Traits, SKColor> colourOf, bool mirrored = false) : Style
    {
        static readonly Stamp Track = new(1, (canvas, area) =>
        {
            float radius = MathF.Min(area.Height / 2, 5);
            canvas.Fill(area, Palette.Hollow.At(0.92f), radius);
            canvas.Frame(area, Palette.GoldShade, 1.5f, radius);
        });

        static readonly Stamp Lost = new(0, (canvas, area) => Fill(canvas, area, Rgb(0xf0d9a0), Rgb(0xc9a870)));

        readonly Stamp _filled = new(0, (canvas, area, _, traits) => Fill(canvas, area, colourOf(traits), colourOf(traits).Darker(0.3f)));

        public override void Draw(SKCanvas canvas, SKRect area, ControlState state = default, Traits traits = default, float opacity = 1)
        {
            Track.Draw(canvas, area, default, traits, opacity);
            var inside = area.Inset(3);
            float share = Math.Clamp(traits.Share, 0, 1), before = Math.Clamp(traits.Before, 0, 1);
            // Count is a flag here: 1 below a share of 0.4, else 0, which Health reads back to
            // pick its colour. A painter that wants another trait must have it copied here.
            var look = new Traits { Kingdom = traits.Kingdom, Count = share < WeakBelow ? 1 : 0 };
            if (before > share) Part(Lost, share, before);
            Part(_filled, 0, share);

            // Mirroring reflects the span and swaps its ends: 0 to 0.3 becomes 0.7 to 1, so the
            // first bound stays the lower one.
            void Part(Stamp stamp, float from, float to) =>
                stamp.Draw(canvas, inside, default, look, opacity, mirrored ? 1 - to : from, mirrored ? 1 - from : to);
        }

        static void Fill(SKCanvas canvas, SKRect area, SKColor top, SKColor bottom) =>
            canvas.Fill(area, Tint.Down(area, [top.Lighter(0.35f), top, bottom], [0, 0.4f, 1]), 2);
    }
}
