/*
 * Paints the controls that are dragged or switched, and the disc shown while waiting. Switch and
 * CheckBox are plain painters that depend on state alone, while Slider, ScrollBar and WaitingDisc
 * override Draw because traits such as Share move their parts. These three draw stamps in order
 * from back to front and place or turn them anew on each call. Slider, Switch and WaitingDisc
 * share JadeDisc for the disc with its hole.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.ControlState;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>Everything that is dragged or switched. The knob is always a jade disc with its hole. Selected is on.</summary>
static class Knobs
{
    static readonly SKColor Dead = Rgb(0x75695e);

    public static readonly Dictionary<string, Style> Table = new()
    {
        ["slider"] = new Slider { Size = new(190, 38), IsControl = true },
        ["switch"] = new() { Ground = new(8, Switch), Size = new(84, 40), IsControl = true },
        ["check"] = new() { Ground = new(1, (canvas, area, state) => CheckBox(canvas, area, state, onPaper: true)),
            Size = new(36, 36), IsControl = true },
        ["check lacquer"] = new() { Ground = new(1, (canvas, area, state) => CheckBox(canvas, area, state, onPaper: false)),
            Size = new(36, 36), IsControl = true },
        ["scroll"] = new ScrollBar(Palette.PaperRule.At(0.28f), Palette.PaperRule) { Size = new(8, 0), IsControl = true },
        ["scroll light"] = new ScrollBar(Palette.Night.At(0.6f), Palette.Gold) { Size = new(8, 0), IsControl = true },
        ["waiting"] = new WaitingDisc { Size = new(92, 92) },
    };

    sealed class Slider : Style
    {
        static readonly Stamp Track = new(1, (canvas, area) =>
        {
            canvas.Fill(area, Palette.Hollow, 5);
            canvas.Frame(area, Palette.GoldShade, 1.2f, 5);
        });

        static readonly Stamp Filled = new(0, (canvas, area, state) => canvas.Fill(area, state.Has(Disabled)
            ? Tint.Down(area, Rgb(0x6b5f54), Rgb(0x4d433b))
            : Tint.Down(area, Rgb(0xe2bd66), Rgb(0xa87a2c)), 3));

        /// <summary>
        /// The halo lies under the disc and reaches 1.4 times its radius, so 7.6 beyond an area 38
        /// high. A pressed knob shrinks while its halo grows stronger.
        /// </summary>
        static readonly Stamp Knob = new(16, (canvas, area, state) =>
        {
            float radius = area.Height / 2;
            var pointer = state.Pointer();
            if (pointer is Hover or Pressed)
                canvas.Disc(area.MidX, area.MidY, radius * 1.4f, Palette.GoldLight.At(pointer == Pressed ? 0.34f : 0.2f));
            JadeDisc(canvas, area.MidX, area.MidY, pointer == Pressed ? radius * 0.9f : radius,
                pointer == Disabled ? Dead : Palette.JadeLight);
        });

        /// <summary>The disc is as high as the area.</summary>
        public override void Draw(SKCanvas canvas, SKRect area, ControlState state = default, Traits traits = default, float opacity = 1)
        {
            float share = Math.Clamp(traits.Share, 0, 1);
            var track = Area.Around(area.MidX, area.MidY, area.Width, area.Height * 0.26f);
            Track.Draw(canvas, track, state, traits, opacity);
            Filled.Draw(canvas, track.Inset(2), state, traits, opacity, 0, share);
            // The middle of the knob follows the share over the full track: at 190 wide, a share
            // of 0.25 puts it 47.5 from the left. At 0 and 1 half of the disc therefore stands out
            // beyond the area.
            Knob.Draw(canvas, Area.Square(track.Left + track.Width * share, area.MidY, area.Height), state, traits, opacity);
        }
    }

    static void Switch(SKCanvas canvas, SKRect area, ControlState state)
    {
        bool on = state.Has(Selected);
        var pointer = state.Pointer();
        // The opacity goes into the ground and the frame alone. The disc stays solid when disabled
        // and shows it by the Dead colour.
        float radius = area.Height / 2, opacity = pointer == Disabled ? 0.45f : 1;
        canvas.Fill(area, on
            ? Tint.Down(area, Rgb(0x356a53).At(opacity), Palette.Jade.At(opacity))
            : Tint.Down(area, Palette.LacquerDeep.At(opacity), Palette.LacquerWarm.At(opacity)), radius);
        canvas.Frame(area, (pointer == Hover ? Palette.GoldLight : Palette.GoldShade).At(opacity), 2, radius);
        var disc = pointer == Disabled ? Dead : on ? Rgb(0xd6ecdc) : Rgb(0xb9a890);
        // The disc's middle lies one radius from the end, which is the centre of the rounded cap:
        // in 84 by 40 at 20 when off and 64 when on. Its own radius is 17, or 15.6 when pressed.
        JadeDisc(canvas, on ? area.Right - radius : area.Left + radius, area.MidY, radius * (pointer == Pressed ? 0.78f : 0.85f), disc);
    }

    /// <summary>On paper its tick is vermilion, on lacquer gold.</summary>
    static void CheckBox(SKCanvas canvas, SKRect area, ControlState state, bool onPaper) =>
        canvas.Faded(state.Has(Disabled) ? 0.45f : 1, () =>
    {
        var ground = onPaper ? Palette.FieldPaper : Palette.ButtonOutline;
        canvas.Fill(area, state.Pointer() == Pressed ? ground.Mix(Palette.PaperRule, 0.3f) : ground, 5);
        canvas.Frame(area, state.Pointer() == Hover ? Palette.GoldLight : onPaper ? Palette.PaperRule : Palette.Gold, 2, 5);
        if (!state.Has(Selected)) return;
        // The tick is laid out for a box of 36, where the unit is 1: it goes from (8, 18) down to
        // (15, 26) and up to (29, 9). Larger boxes scale its points and its width alike.
        float unit = area.Width / 36;
        string tick = $"M{area.Left + 8 * unit} {area.Top + 18 * unit} l{7 * unit} {8 * unit} l{14 * unit} {-17 * unit}";
        canvas.Line(tick, onPaper ? Palette.Vermilion : Rgb(0xf0c766), 5 * unit);
    });

    /// <summary>Shows which part of a list is in view.</summary>
    sealed class ScrollBar(SKColor track, SKColor thumb) : Style
    {
        /// <summary>
        /// Keeps the thumb large enough to grasp in a long list. A bar shorter than this gets a
        /// thumb of its own full height.
        /// </summary>
        const float LeastThumb = 48;

        readonly Stamp _track = new(0, (canvas, area) => canvas.Fill(area, track, area.Width / 2));
        readonly Stamp _thumb = new(0, (canvas, area) => canvas.Fill(area, thumb, area.Width / 2));

        public override void Draw(SKCanvas canvas, SKRect area, ControlState state = default, Traits traits = default, float opacity = 1)
        {
            _track.Draw(canvas, area, state, traits, opacity);
            // Disabled leaves the bare track.
            if (!state.Has(Disabled)) _thumb.Draw(canvas, Thumb(area, state, traits), state, traits, opacity);
        }

        /// <summary>
        /// Turns Visible, the part of the list in view, and Share, the part above it, into the
        /// thumb's place. With a height of 400, Visible 0.25 and Share 0.3 the thumb is 100 high,
        /// its place is 0.3 / 0.75 = 0.4, and it starts 120 below the top. Under the pointer it
        /// widens by half around the same middle.
        /// </summary>
        static SKRect Thumb(SKRect area, ControlState state, in Traits traits)
        {
            float width = state.Pointer() is Hover or Pressed ? area.Width * 1.5f : area.Width;
            float height = MathF.Min(area.Height, MathF.Max(LeastThumb, area.Height * traits.Visible));
            // Share can reach only 1 - Visible, so dividing by that stretches it to 0 to 1 and
            // lets the thumb touch the lower end. When all is in view the rest is 0, and the place
            // is set to 0 instead of dividing by it.
            float rest = 1 - traits.Visible, place = rest <= 0 ? 0 : Math.Clamp(traits.Share / rest, 0, 1);
            return Area.At(area.MidX - width / 2, area.Top + (area.Height - height) * place, width, height);
        }
    }

    /// <summary>A great disc with twelve grains; the share is the part of a turn that it has made.</summary>
    sealed class WaitingDisc : Style
    {
        static readonly Stamp Disc = new(8, (canvas, area) => JadeDisc(canvas, area.MidX, area.MidY, area.Width / 2, Palette.JadeLight));

        /// <summary>
        /// Twelve grains, 30 degrees apart, each more opaque than the one before, from 0.25 to
        /// 0.91. This trail is what makes the turning visible.
        /// </summary>
        static readonly Stamp Grains = new(0, (canvas, area) =>
        {
            float radius = area.Width / 2;
            for (int i = 0; i < 12; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / 6);
                var colour = Palette.JadeLight.Darker(0.55f).At(0.25f + 0.06f * i);
                canvas.Disc(area.MidX + radius * 0.68f * cos, area.MidY + radius * 0.68f * sin, radius * 0.09f, colour);
            }
        });

        public override void Draw(SKCanvas canvas, SKRect area, ControlState state = default, Traits traits = default, float opacity = 1)
        {
            Disc.Draw(canvas, area, state, traits, opacity);
            canvas.Save();
            // Only the grains turn. The disc is drawn before the rotation, so its light and shadow
            // stay where they are. A share of 0.25 is 90 degrees.
            canvas.RotateDegrees(traits.Share * 360, area.MidX, area.MidY);
            Grains.Draw(canvas, area, state, traits, opacity);
            canvas.Restore();
        }
    }

    /// <summary>
    /// Draws shadow, body, outline, hole and the ring around the hole, in that order. The hole is a
    /// spot of lacquer colour and not an opening, so it looks the same on paper. Shade and ring are
    /// derived from the one colour given, which is how callers show on, off and disabled.
    /// </summary>
    static void JadeDisc(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        using var shape = Shapes.Circle(x, y, radius);
        canvas.Shadow(shape, 2, 2, 0.5f);
        canvas.Fill(shape,
            Tint.Round(x - radius * 0.3f, y - radius * 0.4f, radius * 1.5f, colour.Lighter(0.5f), colour, colour.Darker(0.4f)));
        canvas.Line(shape, Palette.Outline, 2);
        canvas.Disc(x, y, radius * 0.32f, Palette.Lacquer);
        canvas.Ring(x, y, radius * 0.36f, colour.Darker(0.5f).At(0.8f), 1.5f);
    }
}
