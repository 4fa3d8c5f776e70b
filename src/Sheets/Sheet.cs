using System.Globalization;

namespace Qingshi.Sheets;

/// <summary>A mistake in a content file, with the place where it stands.</summary>
public sealed class ContentException(string file, string row, string problem) : Exception($"{file} {row}: {problem}")
{
    public string File => file;
    public string Row => row;
    public string Problem => problem;
}

/// <summary>
/// A tab-separated text file: a line of column names, then one line for each thing. "-" stands for nothing, "\n" for a
/// line break inside a text, and a line that begins with "#" is a remark. A first column "id" names each line at most once.
/// </summary>
public sealed class Sheet
{
    public string File { get; }
    public string[] Columns { get; }
    public Line[] Lines { get; }

    public Sheet(string folder, string name) : this(name, System.IO.File.ReadAllLines(Path.Combine(folder, name + ".tsv"))) { }

    public Sheet(string name, string[] texts)
    {
        File = name + ".tsv";
        Columns = texts[0].Split('\t');
        Lines = [.. texts.Select((text, i) => (text, i)).Skip(1)
            .Where(line => line.text.Length > 0 && line.text[0] != '#')
            .Select(line => new Line(this, line.i + 1, line.text.Split('\t')))];
        if (Columns[0].Equals("id", StringComparison.OrdinalIgnoreCase)) RefuseRepeatedIds();
    }

    void RefuseRepeatedIds()
    {
        var seen = new HashSet<string>();
        foreach (var line in Lines)
            if (line[Columns[0]] is { Length: > 0 } id && !seen.Add(id)) throw line.Error($"the id {id} stands further up already");
    }
}

/// <summary>A line of a sheet, read by column name.</summary>
public sealed class Line
{
    readonly Sheet _sheet;
    readonly int _number;
    readonly string[] _cells;

    public Line(Sheet sheet, int number, string[] cells)
    {
        (_sheet, _number, _cells) = (sheet, number, cells);
        if (cells.Length != sheet.Columns.Length)
            throw Error($"{cells.Length} cells stand under {sheet.Columns.Length} columns");
    }

    public int Id => Int("id");

    public bool Has(string column) => Array.IndexOf(_sheet.Columns, column) >= 0;

    public string this[string column]
    {
        get
        {
            int place = Array.IndexOf(_sheet.Columns, column);
            if (place < 0) throw Error($"the column \"{column}\" is missing");
            return _cells[place] == "-" ? "" : _cells[place].Replace("\\n", "\n");
        }
    }

    public int Int(string column, int otherwise = 0) => (int)Number(column, otherwise);

    public float Number(string column, float otherwise = 0) =>
        this[column] is { Length: > 0 } text ? ToNumber(text) : otherwise;

    public string[] Words(string column) => this[column].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public int[] Ints(string column) => [.. Words(column).Select(word => (int)ToNumber(word))];

    public float[] Numbers(string column) => [.. Words(column).Select(ToNumber)];

    public float ToNumber(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            ? value : throw Error($"\"{text}\" is no number");

    public ContentException Error(string what) => new(_sheet.File, $"line {_number}", what);
}
