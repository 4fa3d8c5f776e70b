/*
 * Turns the text of a figure table into specs, one for each line of the sheet. Read unifies the
 * line ends and splits the text, then Figure asks a Row for each value by its column's name. A
 * missing column and an empty cell both leave Row.Text as null, and all defaults rest on that. A
 * kind or colour that can't be read throws a ContentException, upon which Cast goes on without the
 * whole table.
 */
using Qingshi.Sheets;

namespace Qingshi.Art.Figures;

/// <summary>Reads figures from a sheet, which may lack some columns and have others. An empty cell leaves the usual value.</summary>
static class CastFile
{
    /// <param name="name">What mistakes are reported under.</param>
    public static FigureSpec[] Read(string name, string text) =>
        [.. new Sheet(name, text.ReplaceLineEndings("\n").Split('\n')).Lines.Select(line => Figure(new(line)))];

    static FigureSpec Figure(Row row)
    {
        // Carries the defaults that FigureSpec sets itself, for the cells that are empty below.
        var usual = new FigureSpec { Name = row.Text("name") ?? "" };
        // Of two words the first colours the coat and the last the mane; a single word is both
        // first and last, so it colours both. Without a cell the horse's colour stays null, which
        // means on foot.
        var horse = row.Text("horse")?.Split(' ');
        // No robe makes a captain; Cast gives those among the troops a soldier's colours. The army
        // is read where no kingdom is given, and an unlisted one becomes Qun.
        return usual with
        {
            Id = (int)row.Number("id", 0),
            Kingdom = (row.Text("kingdom") ?? row.Text("army")) switch { "魏" => Kingdom.Wei, "蜀" => Kingdom.Shu,
                "吳" => Kingdom.Wu, _ => Kingdom.Qun },
            Woman = row.Text("sex") == "女",
            Captain = row.Text("robe") == null,
            Build = row.Number("build", usual.Build),
            Height = row.Number("height", usual.Height),
            SkinColour = row.Colour("skin") ?? usual.SkinColour,
            HairColour = row.Colour("hair") ?? usual.HairColour,
            Eyes = row.Kind<Eyes>("eyes"),
            Brow = row.Kind<Brow>("brow"),
            Mouth = row.Kind<Mouth>("mouth"),
            Blush = row.Has("mark", "blush"),
            BrowMark = row.Has("mark", "browmark"),
            Scar = row.Has("mark", "scar"),
            Patch = row.Has("mark", "patch"),
            RobeColour = row.Colour("robe") ?? usual.RobeColour,
            TrimColour = row.Colour("trim") ?? usual.TrimColour,
            ArmourColour = row.Colour("armour_colour"),
            CapeColour = row.Colour("cape"),
            LongRobe = row.Text("cut") == "long",
            Armour = row.Kind<Armour>("armour"),
            Shoulder = row.Kind<Shoulder>("shoulder"),
            Head = row.Kind<HeadStyle>("head"),
            PlumeColour = row.Colour("plume"),
            Beard = row.Kind<Beard>("beard"),
            Weapon = row.Kind<Weapon>("weapon"),
            OffHand = row.Kind<OffHand>("offhand"),
            FurCollar = row.Has("extra", "furcollar"),
            LongHair = row.Has("extra", "longhair"),
            Riderless = row.Has("extra", "riderless"),
            HorseColour = row.Colour("horse", horse?[0]),
            ManeColour = row.Colour("horse", horse?[^1]) ?? usual.ManeColour,
        };
    }

    readonly struct Row(Line line)
    {
        public string? Text(string column) => line.Has(column) && line[column] is { Length: > 0 } text ? text : null;

        public double Number(string column, double usual) => Text(column) is { } text ? line.ToNumber(text) : usual;

        /// <summary>The first kind is the usual one.</summary>
        public T Kind<T>(string column) where T : struct, Enum =>
            Text(column) is not { } text ? default
            : Enum.TryParse(text, true, out T kind) ? kind
            : throw Wrong(column, text, $"one of {string.Join(", ", Enum.GetNames<T>())}");

        public SKColor? Colour(string column) => Colour(column, Text(column));

        /// <summary>
        /// The column only serves the message. Null stays null, so that the caller can choose
        /// between a usual colour and none, as for the cape.
        /// </summary>
        public SKColor? Colour(string column, string? text) =>
            text is null ? null : SKColor.TryParse(text, out var colour) ? colour : throw Wrong(column, text, "a colour");

        /// <summary>Whether a list of words names something.</summary>
        public bool Has(string column, string word) => Text(column)?.Split(' ').Contains(word) == true;

        /// <summary>
        /// Returns the exception instead of throwing it, so that callers can throw it within an
        /// expression.
        /// </summary>
        ContentException Wrong(string column, string text, string wanted) => line.Error($"{column}: “{text}” is not {wanted}");
    }
}
