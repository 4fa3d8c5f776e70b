/*
 * Loads the sheets that several tables need when the set is made and keeps their lines, so the
 * table makers share one reading. Sheets that are asked for by name through Sheet or SheetOf are
 * made anew at each call and not kept. Scale, Number, Power and HeroNamed answer from the lines
 * held here.
 */
namespace Qingshi.Pack.Tables;

/// <summary>The sheets that several tables are made from.</summary>
sealed class SheetSet(string folder)
{
    public string Folder { get; } = folder;
    public Line[] Heroes { get; } = new Sheet(folder, "heroes").Lines;
    public Line[] Monsters { get; } = new Sheet(folder, "monsters").Lines;
    public Line[] Skills { get; } = new Sheet(folder, "skills").Lines;
    public Line[] Buffs { get; } = new Sheet(folder, "buffs").Lines;
    public Line[] Stages { get; } = new Sheet(folder, "stages").Lines;
    public Line[] Chapters { get; } = new Sheet(folder, "chapters").Lines;
    public Line[] Items { get; } = new Sheet(folder, "items").Lines;
    public Line[] Equipment { get; } = new Sheet(folder, "equipment").Lines;
    public Line[] Gems { get; } = new Sheet(folder, "gems").Lines;
    public Line[] Totems { get; } = new Sheet(folder, "totems").Lines;
    public Line[] Relations { get; } = new Sheet(folder, "relations").Lines;
    public Line[] Texts { get; } = new Sheet(folder, "texts").Lines;
    public Line[] Tips { get; } = new Sheet(folder, "tips").Lines;

    /// <summary>
    /// Keyed by place, so two lines with one id stop the making of the set.
    /// </summary>
    readonly Dictionary<int, int> _powers = new Sheet(folder, "powers").Lines.ToDictionary(line => line.Id, line => line.Int("power"));
    readonly Line[] _scales = new Sheet(folder, "scales").Lines;

    public Line[] Sheet(string name) => new Sheet(Folder, name).Lines;

    /// <summary>A sheet of another folder of the same content.</summary>
    public Line[] SheetOf(string folder, string name) => new Sheet(Path.Combine(Folder, "..", folder), name).Lines;

    public int[] Scale(string name) => ScaleLine(name).Ints("values");

    /// <summary>
    /// Reads the same column as Scale, for lines that hold one value instead of a list.
    /// </summary>
    public float Number(string name) => ScaleLine(name).Number("values");

    /// <summary>The recommended power of a stage, or of a tier of the tower; 0 until it has been found.</summary>
    public int Power(int place) => _powers.GetValueOrDefault(place);

    Line ScaleLine(string name) => _scales.FirstOrDefault(line => line["name"] == name)
        ?? throw new ContentException("scales.tsv", name, "the line is missing");

    /// <summary>
    /// The calling line is passed in so that an unknown name is reported where it was written, not
    /// in the hero sheet.
    /// </summary>
    public int HeroNamed(Line line, string name) =>
        Heroes.FirstOrDefault(hero => hero["name"] == name)?.Id ?? throw line.Error($"there is no hero {name}");
}
