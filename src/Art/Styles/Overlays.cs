using Qingshi.Art.Backdrops;
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>Brush strokes that carry a few words for a moment. Let them appear from left to right.</summary>
static class Overlays
{
    static readonly TextStyle NoticeLetters = TextStyles.LacquerBody.In(Palette.Cream) with { Align = SKTextAlign.Center };
    static readonly TextStyle HeadLetters = TextStyles.Gold(42, tracking: 8) with { Align = SKTextAlign.Center };

    public static readonly Dictionary<string, Style> Table = new()
    {
        ["notice"] = new()
        {
            Ground = new(4, (canvas, area) => Brush.Band(canvas, area, Rgb(0x1a100d).At(0.94f), seed: 5, ragged: 0.07f, dryness: 0.55f)),
            Size = new(456, 56),
            Padding = new(56, 0),
            Letters = (_, _) => NoticeLetters,
        },
        // Over the band of what was received, and the great words after a battle.
        ["banner"] = new()
        {
            Ground = new(4, (canvas, area) => Brush.Band(canvas, area, Palette.Vermilion, seed: 9, ragged: 0.08f, dryness: 0.35f)),
            Size = new(380, 68),
            Padding = new(56, 0),
            Letters = (_, _) => HeadLetters,
        },
    };
}
