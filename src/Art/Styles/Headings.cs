/*
 * Draws the ornaments of headings, not their words. Section puts a diamond before the text and a
 * line after it; Caption sets the same ornament on both sides of a centred text. Both place their
 * parts by traits.Written, the width of the text, so that must be set before Draw, or the lines
 * start as if there were no words.
 */
using Qingshi.Engine.Drawing;

namespace Qingshi.Art;

/// <summary>Ornaments beside the words of a heading. Tell them the width of the text.</summary>
static class Headings
{
    static readonly TextStyle OnLacquer = TextStyles.Section.In(Palette.Highlight);
    static readonly TextStyle WindowTitle = TextStyles.Find("caption");

    public static readonly Dictionary<string, Style> Table = new()
    {
        ["section"] = new Section(Palette.Paper, Palette.PaperRule) { Size = new(0, 40), Padding = new(28, 0, 0, 0),
            Letters = (_, _) => TextStyles.Section },
        ["section lacquer"] = new Section(Palette.Lacquer, Palette.Gold)
        {
            Size = new(0, 40),
            Padding = new(28, 0, 0, 0),
            Letters = (_, _) => OnLacquer,
        },
        // The title of a window, centred 44 below its upper edge.
        ["caption"] = new Caption { Size = new(0, 56), Letters = (_, _) => WindowTitle },
    };

    /// <summary>A vermilion diamond, the words, a line that fades out.</summary>
    sealed class Section(SKColor ground, SKColor rule) : Style
    {
        /// <summary>
        /// The small diamond in the colour of the ground makes the large one look hollow. Nothing
        /// is cut out, so ground has to match the surface behind the heading.
        /// </summary>
        readonly Stamp _diamond = new(0, (canvas, area) =>
        {
            Marks.Diamond(canvas, area.MidX, area.MidY, 9, Palette.Vermilion);
            Marks.Diamond(canvas, area.MidX, area.MidY, 4, ground);
        });

        readonly Stamp _line = new(0, (canvas, area) => canvas.Fill(area, Tint.Across(area, rule.At(0.8f), rule.At(0.05f))));

        public override void Draw(SKCanvas canvas, SKRect area, ControlState state = default, Traits traits = default, float opacity = 1)
        {
            _diamond.Draw(canvas, Area.Square(area.Left + 9, area.MidY, 18), state, traits, opacity);
            // The line starts 16 after the words, which begin at the left padding: with a padding
            // of 28 and a text of 120 that is 164 from the left edge.
            float from = area.Left + Padding.Left + traits.Written + 16;
            // A text that reaches the right edge leaves no room, and the line is dropped instead
            // of getting a negative width.
            if (area.Right > from) _line.Draw(canvas, new(from, area.MidY - 0.75f, area.Right, area.MidY + 0.75f), state, traits, opacity);
        }
    }

    /// <summary>On either side a diamond and a gold line that fades outwards.</summary>
    sealed class Caption : Style
    {
        /// <summary>
        /// Covers what Side paints: the line begins at 22 and is 150 long.
        /// </summary>
        const float Length = 172;

        static readonly Stamp Side = new(0, (canvas, area) =>
        {
            var line = Area.At(area.Left + 22, area.MidY - 1, 150, 2);
            canvas.Fill(line, Tint.Across(line, Palette.Gold.At(0.9f), Palette.Gold.At(0)));
            Marks.Diamond(canvas, area.Left + 14, area.MidY, 6, Palette.Gold);
        });

        public override void Draw(SKCanvas canvas, SKRect area, ControlState state = default, Traits traits = default, float opacity = 1)
        {
            // Begins 14 after the right end of the centred text: a text of 200 puts it 114 from
            // the middle.
            var right = Area.At(area.MidX + traits.Written / 2 + 14, area.MidY - 8, Length, 16);
            Side.Draw(canvas, right, state, traits, opacity);
            canvas.Save();
            // Flips the canvas about the middle of the area, so the same rectangle lands on the
            // left and its line fades outwards there too. Restore must follow, or later drawing
            // would be mirrored.
            canvas.Scale(-1, 1, area.MidX, 0);
            Side.Draw(canvas, right, state, traits, opacity);
            canvas.Restore();
        }
    }
}
