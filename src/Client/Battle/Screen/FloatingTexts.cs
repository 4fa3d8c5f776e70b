using System.Globalization;
using System.Numerics;
using Qingshi.Battle;
using Qingshi.Engine.Drawing;
using Qingshi.Tables;
using SkiaSharp;
using static Qingshi.Engine.Drawing.Colours;
using Painter = Qingshi.Engine.UI.Painter;

namespace Qingshi.Client.Battle;

/// <summary>
/// The numbers and words of a fight. They spring up, rise and fade, each in a lane of its own. Every sign is painted once and
/// then only stamped.
/// </summary>
public sealed class FloatingTexts : Visual
{
    const float SpringTime = .14f, SpringsFrom = .55f, Aside = 64, CriticalSize = 1.25f;
    const float WordSize = 28, Outline = 4, Margin = Outline + 2;
    const string Digits = "0123456789+-";

    /// <summary>What two texts keep between them, so that two numbers in a line are not read as one.</summary>
    static readonly Vector2 s_gap = new(22, 2);
    static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear);
    static readonly string[] s_digits = [.. Digits.Select(digit => $"{digit}")];

    readonly record struct Sign(SKImage Image, float Width);

    readonly Dictionary<(string, PopStyle, float Size), Sign> _signs = [];
    readonly SKPaint _paint = new();

    public override bool TakesHits { get; set; }

    internal PopLanes Lanes { get; } = new();

    static (float Size, SKColor Light, SKColor Deep) LookOf(PopStyle style) => style switch
    {
        PopStyle.Hurt => (36, Rgb(0xffe4d8), Rgb(0xff6444)),
        PopStyle.Hit => (36, SKColors.White, Rgb(0xffd98a)),
        PopStyle.Critical => (38, Rgb(0xfff2b0), Rgb(0xff7a1c)),
        PopStyle.Heal => (36, Rgb(0xe4ffe6), Rgb(0x4fd07a)),
        PopStyle.Vigour => (30, Rgb(0xfff0b8), Rgb(0xe0a52e)),
        PopStyle.Shield or PopStyle.Boon => (30, Rgb(0xeefaff), Rgb(0x7cc4f0)),
        _ => (30, Rgb(0xf8e8ff), Rgb(0xc08af0)),
    };

    /// <summary>Paints the signs of blows and cures while the fight loads.</summary>
    public void Prepare()
    {
        const long AllDigits = 1_234_567_890;
        Pop[] usual = [new(EffectState.None, -AllDigits), new(EffectState.Crit, -AllDigits), new(EffectState.Heal, AllDigits)];
        foreach (var pop in usual)
            foreach (bool isEnemy in (bool[])[false, true])
                if (PopText.Of(pop, isEnemy) is { } text) TryAdd(new(), text, default);
    }

    /// <summary>False while there is no room for it.</summary>
    /// <param name="foot">Where it would like to begin, in units from the middle of the screen.</param>
    public bool TryAdd(PopText text, Vector2 foot) => TryAdd(Lanes, text, foot);

    bool TryAdd(PopLanes lanes, PopText text, Vector2 foot)
    {
        var size = new Vector2(Stamp(null, text, 0), text.Amount == 0 ? WordSize + Outline : LookOf(text.Style).Size) * SizeOf(text);
        float aside = text.Dir switch { PopTextDir.LEFT => -Aside, PopTextDir.RIGHT => Aside, _ => 0 };
        return lanes.TryAdd(new(text, size + s_gap, foot + new Vector2(aside, 0)));
    }

    static float SizeOf(PopText text) => text.Dir == PopTextDir.Up ? 1 : CriticalSize;

    protected override void Paint(Painter painter, SKRect area)
    {
        var canvas = painter.Canvas;
        for (int i = 0; i < Lanes.Texts.Count; i++)
        {
            var text = Lanes.Texts[i];
            float spring = float.Lerp(SpringsFrom, 1, Ease.Overshoot(Math.Min(1, text.Age / SpringTime)));
            _paint.Color = SKColors.White.At(painter.Alpha * (PopLanes.Life - text.Age) / PopLanes.FadeTime);
            canvas.Save();
            canvas.Translate(area.MidX + text.Place.X, area.MidY - text.Place.Y);
            canvas.Scale(spring * SizeOf(text.Text));
            Stamp(canvas, text.Text, (s_gap.X - text.Size.X) / SizeOf(text.Text) / 2);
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
            x += Stamp(canvas, SignOf(s_digits[Digits.IndexOf(digit)], text.Style, LookOf(text.Style).Size), x);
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
