using Qingshi.Engine.Drawing;
using Qingshi.Engine.Figures;
using Qingshi.Engine.Rendering;

namespace Qingshi.Pack.Pictures;

/// <summary>Pictures of the game's own figures.</summary>
static class People
{
    /// <summary>Who stands behind the counters, by shop.</summary>
    static readonly Dictionary<string, int> Keepers = new()
    {
        ["巔峰"] = 10206, ["競技"] = 10205, ["軍團"] = 10207, ["普通"] = 10202, ["過關"] = 10204, ["西域"] = 10201, ["貴賓"] = 10203, ["限時"] = 10204,
    };

    static readonly Dictionary<string, Func<FigureSpec, SKImage>> Poses = new()
    {
        ["head"] = spec => Portraits.Head(spec, 160),
        ["half"] = spec => Portraits.Bust(spec, 480, 480),
        ["keeper"] = spec => Portraits.Bust(spec, 480, 560),
        // At the banquet, behind the table.
        ["guest"] = spec => Portraits.Bust(spec, 240, 240),
        ["card"] = Card,
    };

    public static readonly Dictionary<string, Func<string, SKImage>> Table =
        Poses.ToDictionary(pose => pose.Key, pose => (Func<string, SKImage>)(words => pose.Value(Cast.Find(Id(pose.Key, words)))));

    static readonly Lazy<Dictionary<string, string>> Lines = new(() => Cast.TableNames.SelectMany(table => Cast.Source(table).Split('\n'))
        .DistinctBy(Key).ToDictionary(Key));

    static string Key(string line) => line.Split('\t')[0];

    static int Id(string kind, string words) => kind == "keeper" ? Keepers.GetValueOrDefault(words, 10201) : int.TryParse(words, out int id) ? id : 0;

    /// <summary>The line that describes who is drawn; null when the drawing shows nobody.</summary>
    public static string? LineOf(string kind, string words) => Poses.ContainsKey(kind) ? Lines.Value.GetValueOrDefault($"{Id(kind, words)}", "") : null;

    /// <summary>The hero on silk in his kingdom's colour. Frame, name and stars are laid over it.</summary>
    static SKImage Card(FigureSpec spec) => Painting.Of(320, 400, canvas =>
    {
        var area = Area.At(0, 0, 320, 400);
        var colour = Palette.Of(spec.Kingdom);
        canvas.Fill(area, Tint.Down(area, Palette.PaperLight, Palette.PaperShade), 12);
        canvas.Texture(area, Textures.Fibre, 0.8f);
        canvas.Disc(160, 148, 122, colour.At(0.22f));
        canvas.Picture(Portraits.Bust(spec, 320, 380), Area.At(0, 20, 320, 380));
        var floor = Area.At(0, 300, 320, 100);
        canvas.Fill(floor, Tint.Down(floor, Palette.LacquerDeep.At(0), Palette.LacquerDeep.At(0.92f)), 12);
    });
}
