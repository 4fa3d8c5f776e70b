using System.Globalization;
using System.Reflection;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>
/// Reads a sheet whose columns are the fields of a row type. Lists are split by blanks, texts in lists by "|", things
/// with a count are written "2002*5", and "2:2002*5" when they are for one kingdom.
/// </summary>
static class FieldSheet
{
    public static T[] Read<T>(SheetSet sheets, string name) where T : new() =>
        [.. sheets.Sheet(name).Select(line => Row<T>(line))];

    /// <summary>Columns without a field are remarks for the reader of the sheet.</summary>
    public static T Row<T>(Line line) where T : new()
    {
        var row = new T();
        foreach (var field in typeof(T).GetFields())
            if (line.Has(field.Name) && line[field.Name] != "") field.SetValue(row, Value(line, field));
        return row;
    }

    static object Value(Line line, FieldInfo field)
    {
        var (type, name) = (field.FieldType, field.Name);
        if (type == typeof(int)) return line.Int(name);
        if (type == typeof(long)) return (long)line.Number(name);
        if (type == typeof(float)) return line.Number(name);
        if (type == typeof(string)) return line[name];
        if (type == typeof(bool)) return line.Int(name) != 0;
        if (type == typeof(int[])) return line.Ints(name);
        if (type == typeof(float[])) return line.Numbers(name);
        if (type == typeof(string[])) return line[name].Split('|', StringSplitOptions.TrimEntries);
        if (type == typeof(Pro[])) return line.Attributes(name);
        if (type == typeof(TweenConfig[])) return line[name].Split('|').Select(tween => Tween(line, tween)).ToArray();
        return Things(line, name, type.GetElementType() ?? throw line.Error($"the field {name} can't be written in a sheet"));
    }

    static TweenConfig Tween(Line line, string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var kind, var a, var b, var c]
        && float.TryParse(a, CultureInfo.InvariantCulture, out float from) && float.TryParse(b, CultureInfo.InvariantCulture, out float to)
        && float.TryParse(c, CultureInfo.InvariantCulture, out float seconds)
            ? new() { tween = kind, from = from, to = to, duration = seconds }
            : throw line.Error($"a tween is a kind, a start, an end and its seconds, not \"{text}\"");

    static Array Things(Line line, string name, Type element)
    {
        var things = line.Items(name).ToArray();
        var rows = Array.CreateInstance(element, things.Length);
        foreach (var (i, thing) in things.Index())
        {
            var row = Activator.CreateInstance(element)!;
            element.GetField("item")!.SetValue(row, thing.Item);
            element.GetField("num")!.SetValue(row, thing.Count);
            element.GetField("camp")?.SetValue(row, thing.Kingdom);
            rows.SetValue(row, i);
        }
        return rows;
    }
}
