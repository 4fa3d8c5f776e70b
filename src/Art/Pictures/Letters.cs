/*
 * Makes pictures of words, mostly measured first, since the size of a picture has to be known
 * before it is painted. Table leads each kind to its helper: Line sets letters on clear ground,
 * Styled sets them on a surface of the interface, and Errand and Choice build on Styled. Poem and
 * Sign lay out their own rows and columns, and the brush kinds are left to Calligraphy.
 */
using Qingshi.Art.Backdrops;
using Qingshi.Art.Icons;
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Pictures;

/// <summary>Words that are pictures: titles, signs, verses, written buttons.</summary>
static class Letters
{
    public static readonly Dictionary<string, Func<string, SKImage>> Table = new()
    {
        ["title"] = text => Line(text, TextStyles.Gold(44, 4)),
        ["poem"] = text => Poem(text),
        // Great upright characters beside a figure.
        ["verse"] = text => Line(text, new(Face.Title, 56, Palette.Cream) { Upright = 66, Outline = 5 }),
        ["brush"] = text => Calligraphy.Write(text, 72, Palette.Cream),
        ["headline"] = text => Calligraphy.Write(text, 128, Palette.Cream, tracking: 12),
        ["maparrow"] = _ => Painting.Of(48, 44, canvas =>
        {
            using var arrow = Shapes.Svg("M4 4 L24 13 L44 4 L24 39 Z");
            canvas.Fill(arrow, Palette.Selected);
            canvas.Line(arrow, Palette.Outline, 3);
        }),
        ["finger"] = _ => Pointers.Finger(),
        ["halo"] = _ => Pointers.Halo(),
        // The game's name as it stands on the first screen, with the seal beside it.
        ["logo"] = text => Painting.Of(1190, 320, canvas =>
        {
            // The letters become a picture of their own, so that its width and height can centre
            // them on 595, 160, the middle of the whole.
            using var letters = Calligraphy.Write(text, 232, Colours.Rgb(0x1a1412), tracking: 18);
            canvas.Picture(letters, Area.Around(595, 160, letters.Width, letters.Height));
            Calligraphy.Seal(canvas, 1145, 254, 74, "漢末英雄");
        }),
        ["board"] = Sign,
        ["plate"] = text => Styled("plate solid", text, 44, TextStyles.LacquerName.Sized(26), default, 22),
        ["button"] = text => Styled("button dark", text, 68, null, default, 34),
        ["pressed"] = text => Styled("button dark", text, 68, null, ControlState.Pressed, 34),
        // What an officer has to offer: its name and its icon.
        ["errand"] = words => Errand(words, default),
        ["errandpressed"] = words => Errand(words, ControlState.Pressed),
        ["tab"] = text => Choice(text, chosen: false),
        ["chosen"] = text => Choice(text, chosen: true),
    };

    static SKImage Line(string text, TextStyle style)
    {
        // An Upright above 0 sets the text in a column with that step from character to character.
        // Four characters of "verse" need 56 by 264, and the margin of 8 on each side makes 72 by
        // 280.
        float width = style.Upright > 0 ? style.Size : Lettering.Width(text, style),
            height = style.Upright > 0 ? style.Upright * text.Length : style.Size * 1.3f;
        // For a column the y is the middle of the first character, not of the whole text.
        return Painting.Of(width + 16, height + 16, canvas =>
            canvas.WriteCentred(text, width / 2 + 8, style.Upright > 0 ? 8 + style.Upright / 2 : height / 2 + 8, style));
    }

    /// <summary>Each sentence part stands on a line of its own.</summary>
    static SKImage Poem(string text)
    {
        const float width = 440, height = 110, pitch = 46;
        var style = TextStyles.LacquerBody.In(Palette.Highlight).Sized(32);
        // The marks are dropped, and so is the empty piece after a closing one, which would
        // otherwise push the lines up.
        string[] lines = text.Split(['，', '、', '；', '。'], StringSplitOptions.RemoveEmptyEntries);
        // Centres the block: two lines stand at 32 and 78, a single one at 55.
        float first = (height - pitch * (lines.Length - 1)) / 2;
        return Painting.Of(width, height, canvas =>
        {
            for (int i = 0; i < lines.Length; i++) canvas.WriteCentred(lines[i], width / 2, first + pitch * i, style);
        });
    }

    static SKImage Errand(string words, ControlState state)
    {
        string[] parts = words.Split(' ');
        using var button = Styled("button dark", parts[0], 84, null, state, 0, 380);
        return Painting.Of(button.Width, button.Height, canvas =>
        {
            canvas.Picture(button, Area.At(0, 0, button.Width, button.Height));
            // Goes down by 2 when pressed, as Styled does with the letters, so that both move
            // together.
            Icon.Draw(canvas, parts[1], 62, state == ControlState.Pressed ? 48 : 46, 62);
        });
    }

    /// <summary>The wooden sign over a roof of the city.</summary>
    static SKImage Sign(string text)
    {
        var style = Styles.Get("sign place");
        var letters = style.Letters(0, default);
        // The sign grows by one Upright for each character, and the upper padding is used below as
        // well.
        float height = letters.Upright * text.Length + 2 * style.Padding.Top;
        return Painting.Of(66, height + 26, canvas =>
        {
            var area = Area.At(8, 6, 50, height);
            style.Draw(canvas, area);
            canvas.WriteCentred(text, area.MidX, area.Top + style.Padding.Top + letters.Upright / 2, letters);
        });
    }

    static SKImage Choice(string text, bool chosen)
    {
        // A tab can also be marked by its words: the ending " chosen" has 7 characters and is cut
        // off before the rest is written.
        if (text.EndsWith(" chosen", StringComparison.Ordinal)) (text, chosen) = (text[..^7], true);
        return Styled(chosen ? "button paper" : "button dark", text, 68, null, default, 0, 232);
    }

    /// <summary>Words on a surface of the interface, as wide as they need unless a width is given.</summary>
    static SKImage Styled(string name, string text, float height, TextStyle? letters, ControlState state, float padding, float width = 0)
    {
        var style = Styles.Get(name);
        // Has to come before the width, which is measured with these letters.
        letters ??= style.Letters(height, state);
        if (width == 0) width = Lettering.Width(text, letters) + 2 * padding;
        return Painting.Of(width + 12, height + 14, canvas =>
        {
            var area = Area.At(6, 4, width, height);
            style.Draw(canvas, area, state);
            canvas.WriteCentred(text, area.MidX, area.MidY + (state == ControlState.Pressed ? 2 : 0), letters);
        });
    }
}
