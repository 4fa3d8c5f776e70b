using System.Globalization;
using System.Numerics;
using Qingshi.Engine.Drawing;
using SkiaSharp;
using static Qingshi.Engine.Drawing.Colours;
using Painter = Qingshi.Engine.UI.Painter;

namespace Qingshi.Client.Battle;

/// <summary>
/// The numbers and words of a fight. They spring up, rise and fade; a new one pushes older ones out of its way, whoever they
/// belong to, so that each can be read. Every sign is painted once and then only stamped.
/// </summary>
public sealed class FloatingTexts : Visual
{
    const float Life = 1, SpringTime = .12f, FadeTime = .25f, Rise = 56, GiveWay = 1500, Aside = 64, CriticalSize = 1.3f;
    const float WordSize = 28, Outline = 4, Margin = Outline + 2;

    static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear);
    static readonly string[] s_digits = [.. "0123456789+-".Select(digit => $"{digit}")];

    readonly record struct Sign(SKImage Image, float Width);

    sealed class Floating
    {
        public PopText Text;
        public Vector2 Place, Size;
        public float Age, Lag;
    }

    readonly Dictionary<(string, PopStyle, float Size), Sign> _signs = [];
    readonly List<Floating> _floating = [];
    readonly SKPaint _paint = new();

    public override bool TakesHits { get; set; }

    /// <summary>The oldest first.</summary>
    public IEnumerable<PopText> Shown => _floating.Select(floating => floating.Text);

    static (float Size, SKColor Light, SKColor Deep) LookOf(PopStyle style) => style switch
    {
        PopStyle.Hurt => (40, Rgb(0xffd2c2), Rgb(0xf0452e)),
        PopStyle.Hit => (40, SKColors.White, Rgb(0xffd98a)),
        PopStyle.Critical => (42, Rgb(0xfff2b0), Rgb(0xff7a1c)),
        PopStyle.Heal => (40, Rgb(0xe4ffe6), Rgb(0x4fd07a)),
        PopStyle.Vigour => (30, Rgb(0xfff0b8), Rgb(0xe0a52e)),
        PopStyle.Shield or PopStyle.Boon => (30, Rgb(0xeefaff), Rgb(0x7cc4f0)),
        _ => (30, Rgb(0xf8e8ff), Rgb(0xc08af0)),
    };

    /// <param name="foot">Where it begins, in units from the middle of the screen.</param>
    public void Add(PopText text, Vector2 foot)
    {
        var size = new Vector2(Stamp(null, text, 0), text.Amount == 0 ? WordSize + Outline : LookOf(text.Style).Size * .92f) * SizeOf(text);
        float aside = text.Dir switch { PopTextDir.LEFT => -Aside, PopTextDir.RIGHT => Aside, _ => 0 };
        float reach = (Display.Units.X - size.X) / 2;
        _floating.Add(new() { Text = text, Size = size, Place = new(Math.Clamp(foot.X + aside, -reach, reach), foot.Y + size.Y / 2) });
    }

    static float SizeOf(PopText text) => text.Dir == PopTextDir.Up ? 1 : CriticalSize;

    protected override void Frame()
    {
        for (int i = _floating.Count - 1; i >= 0; i--)
        {
            var text = _floating[i];
            text.Age += Clock.Delta;
            text.Place.Y += Rise * Clock.Delta;
            for (int newer = i + 1; newer < _floating.Count; newer++)
                if (Dodge(text, _floating[newer])) newer = i; // up there may be another
            text.Lag = Math.Max(0, text.Lag - GiveWay * Clock.Delta);
            if (text.Age >= Life) _floating.RemoveAt(i);
        }
    }

    /// <summary>Of two that touch, the older takes its place above the newer; what is seen follows within a few frames.</summary>
    static bool Dodge(Floating older, Floating newer)
    {
        var apart = (older.Size + newer.Size) / 2;
        var lap = apart - Vector2.Abs(older.Place - newer.Place);
        if (lap.X < 1 || lap.Y < 1) return false;
        float lift = newer.Place.Y + apart.Y - older.Place.Y;
        (older.Place.Y, older.Lag) = (older.Place.Y + lift, older.Lag + lift);
        return true;
    }

    /// <summary>All that float fade now: something greater is about to be seen.</summary>
    public void Hurry()
    {
        foreach (var text in _floating) text.Age = Math.Max(text.Age, Life - FadeTime / 2);
    }

    protected override void Paint(Painter painter, SKRect area)
    {
        var canvas = painter.Canvas;
        foreach (var text in _floating)
        {
            float spring = 1 + .5f * (1 - Ease.Out(Math.Min(1, text.Age / SpringTime)));
            _paint.Color = SKColors.White.At(painter.Alpha * (Life - text.Age) / FadeTime);
            canvas.Save();
            canvas.Translate(area.MidX + text.Place.X, area.MidY - text.Place.Y + text.Lag);
            canvas.Scale(spring * SizeOf(text.Text));
            Stamp(canvas, text.Text, -text.Size.X / SizeOf(text.Text) / 2);
            canvas.Restore();
        }
    }

    /// <summary>Stamps word and digits from a left edge on, and returns where they end. Without a canvas it only measures.</summary>
    float Stamp(SKCanvas? canvas, PopText text, float x)
    {
        if (text.Word != "") x += Stamp(canvas, SignOf(text.Word, text.Style, WordSize), x) + (text.Amount == 0 ? 0 : Outline);
        if (text.Amount == 0) return x;
        Span<char> digits = stackalloc char[24];
        text.Amount.TryFormat(digits, out int length, "+0;-0", CultureInfo.InvariantCulture);
        foreach (char digit in digits[..length])
            x += Stamp(canvas, SignOf(s_digits["0123456789+-".IndexOf(digit)], text.Style, LookOf(text.Style).Size), x);
        return x;
    }

    float Stamp(SKCanvas? canvas, Sign sign, float x)
    {
        float unit = (sign.Width + 2 * Margin) / sign.Image.Width, height = sign.Image.Height * unit;
        canvas?.DrawImage(sign.Image, SKRect.Create(x - Margin, -height / 2, sign.Width + 2 * Margin, height), s_smooth, _paint);
        return sign.Width;
    }

    Sign SignOf(string text, PopStyle style, float size)
    {
        if (_signs.TryGetValue((text, style, size), out var sign)) return sign;
        var letters = new TextStyle(Face.Title, size, SKColors.White);
        var (_, light, deep) = LookOf(style);
        float width = Lettering.Width(text, letters), density = Display.Scale * CriticalSize;
        var area = SKRect.Create(width + 2 * Margin, size + 2 * Margin);
        return _signs[(text, style, size)] = new(Painting.Of(area.Width * density, area.Height * density, canvas =>
        {
            canvas.Scale(density);
            canvas.Write(text, Margin, area.MidY, letters);
            using var fill = Tint.Down(area.Inset(Margin + size / 6), light, deep).Paint();
            fill.BlendMode = SKBlendMode.SrcIn;
            canvas.DrawRect(area, fill);
            using var behind = new SKPaint { BlendMode = SKBlendMode.DstOver };
            canvas.SaveLayer(behind);
            canvas.Write(text, Margin, area.MidY, letters with { Colour = Palette.Outline, Outline = Outline });
            canvas.Restore();
        }), width + 1);
    }

    protected override void Destroyed()
    {
        foreach (var sign in _signs.Values) sign.Image.Dispose();
        _paint.Dispose();
    }
}
