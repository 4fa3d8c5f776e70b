/*
 * Draws small signs that sit on other things, such as news dots, stars, seals and the marks of
 * fighters. Most painters read the area for size and the traits for count or kingdom, and build
 * borders by laying smaller shapes over larger ones, so the order of their calls matters. Diamond
 * and Padlock take a point and a size instead of an area, which lets other styles use them inside
 * their own painting, as the headings do with Diamond.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.ControlState;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Art;

/// <summary>Small signs that are put onto other things.</summary>
static class Marks
{
    static readonly TextStyle LevelLetters = TextStyles.LacquerName with { Align = SKTextAlign.Center };
    static readonly TextStyle NewsLetters = new(Face.Strong, 22, Palette.Cream);

    public static readonly Dictionary<string, Style> Table = new()
    {
        // Something new waits here; with a count it becomes a pill. Its middle stands on the upper right corner, 5 inside.
        ["dot"] = new() { Ground = new(24, News), Size = new(22, 22) },
        // Unearned when empty.
        ["star"] = new() { Ground = new(8, (canvas, area, state) => Star(canvas, area.MidX, area.MidY, area.Width / 2, !state.Has(Empty))),
            Size = new(32, 32) },
        // As many as are earned, in a centred row.
        ["stars"] = new() { Ground = new(8, Stars), Size = new(0, 20) },
        ["padlock"] = new() { Ground = new(0, (canvas, area) => Padlock(canvas, area.MidX, area.MidY, area.Height, Palette.SilkSoft)),
            Size = new(32, 32) },
        ["diamond"] = new() { Ground = new(0, (canvas, area) => Diamond(canvas, area.MidX, area.MidY, area.Width / 2, Palette.Vermilion)),
            Size = new(18, 18) },
        // The kingdom's character on a small square seal.
        // One unit of a side in a fight: in the side's colour, hollow when it has fallen.
        ["life"] = new() { Ground = new(2, Life), Size = new(24, 24) },
        ["seal"] = new() { Ground = new(0, Seal), Size = new(30, 30) },
        // A hero who still stands in battle, or has fallen.
        ["standing"] = new() { Ground = new(0, Standing), Size = new(28, 28) },
        ["level"] = new() { Ground = new(2, Level), Size = new(48, 48), Letters = (_, _) => LevelLetters },
    };

    public static void Diamond(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        using var shape = Shapes.Diamond(x, y, radius);
        canvas.Fill(shape, colour);
    }

    /// <summary>
    /// Laid out in units of the size around (x, y), so the widths and the corner radius scale with
    /// it: at 32 the body is 26.9 wide. The shackle comes first and the body covers its lower ends;
    /// the keyhole comes last.
    /// </summary>
    public static void Padlock(SKCanvas canvas, float x, float y, float size, SKColor colour)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        canvas.Line("M-0.25 -0.06 L-0.25 -0.25 A0.25 0.25 0 0 1 0.25 -0.25 L0.25 -0.06", colour, 0.15f);
        canvas.Fill(new SKRect(-0.42f, -0.08f, 0.42f, 0.52f), colour, 0.1f);
        canvas.Disc(0, 0.2f, 0.09f, Palette.LacquerDeep);
        canvas.Restore();
    }

    static void News(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        float x = area.MidX, y = area.MidY;
        // A count of 0 or less means news without a number. This dot has fixed radii and takes
        // only its middle from the area.
        if (traits.Count <= 0)
        {
            canvas.Disc(x, y, 11, Palette.Silk);
            canvas.Disc(x, y, 8.5f, Palette.Alert);
            canvas.Disc(x - 2.6f, y - 2.8f, 2.4f, Rgb(0xff9c84).At(0.9f));
            return;
        }
        string text = traits.Count > 99 ? "99+" : traits.Count.ToString();
        // The pill is as wide as its text plus 16, but at least 30, so a single digit sits in a
        // circle. A text 20 wide gives 36. It grows evenly from the middle and may pass the area's
        // edges.
        var pill = Area.Around(x, y, MathF.Max(30, Lettering.Width(text, NewsLetters) + 16), 30);
        // Grown by 2.5 on each side and drawn first, this leaves a light rim around the pill.
        canvas.Fill(pill.Inset(-2.5f), Palette.Silk, 17);
        canvas.Fill(pill, Palette.Alert, 15);
        canvas.WriteCentred(text, x, y - 0.5f, NewsLetters);
    }

    static void Stars(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        // The stars stand a little closer than their full width: in an area 20 high the radius is
        // 10 and the pitch 18.2.
        float radius = area.Height / 2, pitch = radius / 0.55f;
        // Offsets run evenly around the middle: three stars stand at -1, 0 and 1 pitches, two at
        // -0.5 and 0.5. The division has to be by 2f, since whole numbers would push even rows off
        // centre. A count of 0 draws nothing.
        for (int i = 0; i < traits.Count; i++)
            Star(canvas, area.MidX + (i - (traits.Count - 1) / 2f) * pitch, area.MidY, radius, earned: true);
    }

    static void Star(SKCanvas canvas, float x, float y, float radius, bool earned)
    {
        using var shape = Shapes.Star(x, y, radius);
        // The outline comes first and the fill covers its inner half, so about 0.21 of the radius
        // shows outside the star.
        canvas.Line(shape, Palette.Outline, radius * 0.42f);
        canvas.Fill(shape, earned ? Tint.Down(Area.Around(x, y, 0, 2 * radius), Rgb(0xffe9a0), Rgb(0xe0962e)) : Rgb(0x6a5a4a));
    }

    /// <summary>
    /// Three diamonds, the largest first: at 24 wide their radii are 14, 12 and 9, for outline,
    /// gold edge and colour. The outline thus reaches 2 beyond the area. Fallen is read from Empty
    /// here, but from Disabled in Standing.
    /// </summary>
    static void Life(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        bool fallen = state.Has(ControlState.Empty);
        Diamond(canvas, area.MidX, area.MidY, area.Width / 2 + 2, Palette.Outline);
        Diamond(canvas, area.MidX, area.MidY, area.Width / 2, fallen ? Palette.GoldShade : Palette.GoldLight);
        Diamond(canvas, area.MidX, area.MidY, area.Width / 2 - 3, fallen ? Palette.Hollow : Palette.Of(traits.Kingdom));
    }

    /// <summary>
    /// Corners and letters follow the width: a seal of 30 has corners of 5 and a character of size
    /// 21.6.
    /// </summary>
    static void Seal(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        canvas.Fill(area, Palette.Of(traits.Kingdom), area.Width / 6);
        canvas.WriteCentred(traits.Kingdom.Sign(), area.MidX, area.MidY, new TextStyle(Face.Title, area.Width * 0.72f, Palette.Silk));
    }

    /// <summary>
    /// Like Life but without the dark outline, so it stays within its area: at 28 wide the radii
    /// are 14 and 11.
    /// </summary>
    static void Standing(SKCanvas canvas, SKRect area, ControlState state, Traits traits)
    {
        bool fallen = state.Has(Disabled);
        Diamond(canvas, area.MidX, area.MidY, area.Width / 2, fallen ? Palette.GoldShade : Palette.GoldLight);
        Diamond(canvas, area.MidX, area.MidY, area.Width / 2 - 3, fallen ? Palette.LacquerWarm : Palette.Of(traits.Kingdom));
    }

    /// <summary>
    /// Paints only the disc and its ring. The ring is centred on the edge, so half of its 2.4 lies
    /// outside the area.
    /// </summary>
    static void Level(SKCanvas canvas, SKRect area)
    {
        canvas.Disc(area.MidX, area.MidY, area.Width / 2, Tint.Down(area, Palette.LacquerBright, Palette.Lacquer));
        canvas.Ring(area.MidX, area.MidY, area.Width / 2, Palette.Gold, 2.4f);
    }
}
