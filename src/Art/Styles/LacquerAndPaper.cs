using Qingshi.Engine.Drawing;

namespace Qingshi.Art;

/// <summary>The game's interface: lacquer boards frame, paper sheets carry, gold marks what matters.</summary>
public sealed class LacquerAndPaper : IStyleBook
{
    /// <summary>Gives the engine's widgets these looks.</summary>
    public static void Use() => Styles.Use(new LacquerAndPaper());

    IEnumerable<KeyValuePair<string, Style>> IStyleBook.Surfaces => new[]
    {
        Surfaces.Table, Buttons.Table, Tabs.Table, Rows.Table, Slots.Table, Bars.Table, Fields.Table, Knobs.Table, Dishes.Table,
        Plates.Table, Marks.Table, Headings.Table, Overlays.Table, Backgrounds.Table, Papers.Table,
    }.SelectMany(table => table);

    public IEnumerable<string> TextKinds => TextStyles.Names;

    public TextStyle PlainText => TextStyles.Body;

    public TextStyle Text(string words) => TextStyles.Find(words);

    /// <summary>The glaring colours that some texts ask for are broken with the ink or the cream of the letters around them.</summary>
    public SKColor Tone(SKColor asked, TextStyle letters)
    {
        const int glaring = 220;
        int spread = Math.Max(asked.Red, Math.Max(asked.Green, asked.Blue)) - Math.Min(asked.Red, Math.Min(asked.Green, asked.Blue));
        if (spread < glaring) return asked;
        bool onPaper = letters.Colour.Green < byte.MaxValue / 2;
        return (onPaper ? asked.Mix(Palette.Ink, 0.42f) : asked.Mix(Palette.SilkSoft, 0.5f).Lighter(0.12f)).WithAlpha(asked.Alpha);
    }

    /// <summary>The title of a window and that of a section have lines beside them.</summary>
    public string? Ornament(string words) => words.Split(' ') switch
    {
        ["caption", ..] => "caption",
        ["section", .. var rest] => rest.Contains("lacquer") ? "section lacquer" : "section",
        _ => null,
    };
}
