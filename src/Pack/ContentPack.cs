using System.Text;
using System.Xml.Linq;
using Qingshi.Art.Backdrops;
using Qingshi.Art.Figures;
using Qingshi.Art.Sounds;
using Qingshi.Engine;
using Qingshi.Engine.Drawing;
using Qingshi.Pack.Bundles;
using Qingshi.Pack.Check;
using Qingshi.Pack.Tables;

namespace Qingshi.Pack;

/// <param name="Written">The bundles that were written; none when nothing had changed.</param>
/// <param name="StandIns">Pictures that nobody has drawn yet.</param>
public sealed record PackResult(IReadOnlyList<string> Written, IReadOnlyList<string> StandIns);

/// <summary>Packs everything below the folder "content" into the bundles that the game loads.</summary>
public static class ContentPack
{
    const string Inputs = "inputs.txt", StandIns = "standins.txt";

    /// <summary>Bundles that are loaded at every start and must exist, empty or not.</summary>
    static readonly string[] Constant =
    [
        "shader.uab", "sprite_ui_common.uab", "sprite_ui_icon_common.uab", "sprite_ui_head.uab",
        "sprite_ui_heorcard.uab", "sprite_ui_skillicon.uab",
        "sprite_ui_itemicon.uab", "sprite_ui_dialog.uab", "sprite_ui_totemicon.uab", "sprite_ui_newcommon.uab", "sprite_ui_hero.uab",
        "sprite_ui_journey.uab", "sprite_ui_rule.uab", "scene_login.uab", "scene_main.uab", "scene_game.uab",
        "scene_journeyscene.uab", "scene_klotski.uab", "view.uab", "font.uab",
    ];

    /// <summary>Packs what has changed, and lets this program run on the result.</summary>
    public static void Prepare()
    {
        Pack();
        AppFolders.Package = ContentFolder.Packed;
    }

    static bool IsCurrent(string folder, string stamp) =>
        Path.Combine(folder, Inputs) is var inputs && File.Exists(inputs) && File.ReadAllText(inputs) == stamp;

    /// <summary>Brings a folder of bundles up to date; takes some milliseconds when it is.</summary>
    /// <exception cref="ContentException">A content file has a mistake; the message says where.</exception>
    public static PackResult Pack(string? folder = null)
    {
        folder = Directory.CreateDirectory(folder ?? ContentFolder.Packed).FullName;
        using var alone = LockFile.Hold(Path.Combine(folder, "Packing"));
        string inputs = Path.Combine(folder, Inputs), standIns = Path.Combine(folder, StandIns);
        string stamp = StampOfInputs();
        if (IsCurrent(folder, stamp)) return new([], File.ReadAllLines(standIns));

        Console.WriteLine("Packing the content …");
        var bundles = Bundles();
        Check(bundles);
        string version = File.ReadAllText(Path.Combine(ContentFolder.Path, "version.txt")).Trim();
        File.Delete(inputs);
        var result = new PackResult(BundleWriter.Write(folder, bundles, version),
            [.. bundles.SelectMany(b => b.Files.Where(f => f.Missing != null).Select(f => $"{b.Name} {f.Name} {f.Missing}"))
                .Order(StringComparer.Ordinal)]);
        SafeFile.Write(standIns, string.Concat(result.StandIns.Select(s => s + "\n")));
        SafeFile.Write(inputs, stamp);
        MadeFiles.DropOld();
        return result;
    }

    /// <summary>The content files by name, size and time, and the programs that pack them.</summary>
    static string StampOfInputs() => Fingerprint.Of(
    [
        .. new DirectoryInfo(ContentFolder.Path).EnumerateFiles("*", SearchOption.AllDirectories)
            .Select(f => $"{f.FullName} {f.Length} {f.LastWriteTimeUtc.Ticks}").Order(StringComparer.Ordinal),
        .. new[] { typeof(ContentPack), typeof(SafeFile), typeof(Qingshi.Tables.JsonMgr) }.Select(t => t.Module.ModuleVersionId.ToString()),
    ]);

    static List<Bundle> Bundles()
    {
        var tables = GameTables.Make();
        var files = Constant.ToDictionary(name => name, _ => new List<BundleFile>());

        foreach (var (name, text) in tables.Texts) Add("textasset.uab", Text(name, text));
        foreach (string script in Directory.GetFiles(Path.Combine(ContentFolder.Path, "lua"), "*.lua", SearchOption.AllDirectories))
            Add("lua.uab", Text(Path.GetFileName(script), File.ReadAllText(script)));

        foreach (var sound in SoundBook.All) Add(SoundTable.BundleOf(sound), Recipes.File(sound));

        foreach (var picture in tables.Pictures) Add(picture.Bundle, Recipes.File(picture.Name, picture.Drawing));

        foreach (string table in Cast.TableNames) Add("figure.uab", Text(table, Cast.Source(table)));
        // What layouts describe is theirs; the rest is built by the game's own code.
        foreach (var (bundle, path) in tables.Assets.Where(asset => asset.Bundle != "view.uab")
            .Select(asset => (asset.Bundle, asset.Path)).Distinct())
            Add(bundle, new(path + ".node", "", static () => []));

        // For players whose system lacks them.
        foreach (var face in Enum.GetValues<Face>().Where(Typefaces.IsInstalled)) Add("font.uab", Font(face));

        string[] layouts = Directory.GetFiles(Path.Combine(ContentFolder.Path, "layouts"), "*.xml", SearchOption.AllDirectories);
        foreach (string layout in layouts)
            Add("view.uab", new(Path.GetFileName(layout), Fingerprint.Of(File.ReadAllBytes(layout)), () => File.ReadAllBytes(layout)));
        foreach (string drawing in layouts.SelectMany(PicturesOf).Concat(Landscapes.All.Keys.Select(name => "backdrop " + name)).Distinct())
            Add("sprite_ui_common.uab", Recipes.File(drawing, drawing));
        return [.. files.Select(b => new Bundle(b.Key, b.Value))];

        void Add(string bundle, BundleFile file)
        {
            if (!files.TryGetValue(bundle, out var list)) files[bundle] = list = [];
            list.Add(file);
        }
    }

    internal static BundleFile Font(Face face)
    {
        var typeface = Typefaces.Of(face);
        return new(face + ".font", Fingerprint.Of(typeface.FamilyName, $"{typeface.FontWeight}", $"{typeface.GlyphCount}"), () =>
        {
            using var file = typeface.OpenStream(out int index);
            var bytes = new byte[file.Length];
            file.Read(bytes, bytes.Length);
            return [(byte)index, .. bytes];
        });
    }

    static IEnumerable<string> PicturesOf(string layout) =>
        XDocument.Load(layout).Descendants().Attributes().Where(LayoutNames.IsPicture).Select(attribute => attribute.Value);

    internal static BundleFile Text(string name, string text) =>
        new(name + ".txt", Fingerprint.Of(text), () => Encoding.UTF8.GetBytes(text));

    /// <summary>The game finds sprites by name in all sprite bundles at once, and the rest in their bundle.</summary>
    static void Check(IEnumerable<Bundle> bundles)
    {
        var repeated = bundles.GroupBy(b => b.Name.StartsWith("sprite_", StringComparison.Ordinal) ? "the sprite bundles" : b.Name)
            .SelectMany(group => group.SelectMany(b => b.Files).GroupBy(f => Path.GetFileNameWithoutExtension(f.Name))
                .Where(same => same.Count() > 1).Select(same => $"{same.Key} stands {same.Count()} times in {group.Key}")).ToArray();
        if (repeated.Length > 0) throw new ContentException("bundles", "names", string.Join("; ", repeated));
    }
}
