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
        Plates.Table, Marks.Table, Headings.Table, Overlays.Table, Backgrounds.Table,
    }.SelectMany(table => table);

    public IEnumerable<string> TextKinds => TextStyles.Names;

    public TextStyle PlainText => TextStyles.Body;

    public TextStyle Text(string words) => TextStyles.Find(words);

    /// <summary>The title of a window and that of a section have lines beside them.</summary>
    public string? Ornament(string words) => words.Split(' ') switch
    {
        ["caption", ..] => "caption",
        ["section", .. var rest] => rest.Contains("lacquer") ? "section lacquer" : "section",
        _ => null,
    };
}
