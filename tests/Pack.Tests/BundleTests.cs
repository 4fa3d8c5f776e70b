/*
 * Writes three small text bundles into a temporary folder and checks that a further run makes only
 * what changed, that AssetBundle and BundleManifest read back what BundleWriter wrote, and that
 * Releases refuses other bytes under a version it already holds. Content supplies the bundles, and
 * the tests vary the poem, the version or the number of bundles. A text notes its name in made
 * when its bytes are asked for, so a test can tell work done from work saved. xUnit creates a new
 * instance for each test, so folder and made start empty.
 */
using System.Text;
using Qingshi.Engine.Assets;
using Qingshi.Pack.Bundles;
using Qingshi.Sheets;

namespace Qingshi.Pack;

public sealed class BundleTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pack").FullName;
    readonly List<string> made = [];

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>
    /// The fingerprint is known at once, while the bytes come from the delegate; a writer that
    /// finds the fingerprint unchanged need not run it.
    /// </summary>
    BundleFile Text(string name, string text) => new(name + ".txt", Fingerprint.Of(text), () =>
    {
        // The lock keeps the list whole if delegates run on several threads.
        lock (made) made.Add(name);
        return Encoding.UTF8.GetBytes(text);
    });

    /// <summary>
    /// The bundles form a chain: poems names paper, and paper names ink, so poems needs ink without
    /// naming it.
    /// </summary>
    Bundle[] Content(string poem) =>
    [
        new("poems.uab", [Text("spring", poem), Text("autumn", "葉落")], "paper.uab"),
        new("paper.uab", [Text("sheet", "宣紙")], "ink.uab"),
        new("ink.uab", [Text("main.lua", "-- 墨")]),
    ];

    Dictionary<string, byte[]> Files() => Directory.GetFiles(folder).ToDictionary(f => Path.GetFileName(f), File.ReadAllBytes);

    [Fact]
    public void Only_what_changed_is_made_again_and_the_bytes_depend_on_nothing_else()
    {
        Assert.Equal(4, BundleWriter.Write(folder, Content("花開"), "1.0.0").Count);
        var first = Files();
        Assert.Empty(BundleWriter.Write(folder, Content("花開"), "1.0.0"));

        made.Clear();
        Assert.Equal(["poems.uab"], BundleWriter.Write(folder, Content("花落"), "1.0.1"));
        // The text autumn lies in the same bundle and yet isn't made again, so reuse goes down to
        // the single file.
        Assert.Equal(["spring"], made);
        var second = Files();
        // Looking up each first name in second also fails the test if a file has vanished between
        // the runs.
        Assert.Equal(["md5file.uab", "poems.uab", "ver.uab"], first.Keys.Where(name => !first[name].SequenceEqual(second[name])).Order());
        Assert.Equal("1.0.1", Encoding.ASCII.GetString(second["ver.uab"]));

        // A run that was cut off has left new bundles and no manifest; one bundle is damaged.
        File.Delete(Path.Combine(folder, "md5file.uab"));
        File.WriteAllBytes(Path.Combine(folder, "ink.uab"), second["ink.uab"][..20]);
        BundleWriter.Write(folder, Content("花開"), "1.0.0");
        // Names and bytes of the whole folder must match the first run, whatever lay there before.
        Assert.Equal(first, Files());

        // The slice drops poems.uab from the content, and the writer must then delete its old
        // file.
        BundleWriter.Write(folder, Content("花開")[1..], "1.0.0");
        Assert.False(File.Exists(Path.Combine(folder, "poems.uab")));
    }

    [Fact]
    public void The_game_finds_assets_by_name_and_what_a_bundle_needs()
    {
        BundleWriter.Write(folder, Content("花開"), "1.0.0");
        using var index = new AssetBundle(Path.Combine(folder, BundleManifest.File));
        var manifest = new BundleManifest(index.Load<string>(BundleManifest.Asset)!);
        Assert.Equal(["poems.uab", "paper.uab", "ink.uab"], manifest.AllBundles);
        Assert.Equal(["ink.uab", "paper.uab"], manifest.DependenciesOf("poems.uab"));

        using var poems = new AssetBundle(Path.Combine(folder, "poems.uab"));
        Assert.Equal("花開", poems.Load<string>("spring"));
        // An unknown name gives null, not an exception.
        Assert.Null(poems.Load("winter"));
        using var ink = new AssetBundle(Path.Combine(folder, "ink.uab"));
        Assert.Equal([("main.lua", "-- 墨")], ink.LoadAll<string>());
        Assert.Throws<InvalidDataException>(() => new AssetBundle(new MemoryStream("no zip"u8.ToArray())));
    }

    [Fact]
    public void A_version_that_is_out_keeps_its_bundles()
    {
        string given = Path.Combine(folder, "out"), content = Directory.CreateDirectory(Path.Combine(folder, "content")).FullName;
        BundleWriter.Write(content, Content("花開"), "1.0.0");
        Assert.Equal("1.0.0", Releases.Add(content, given));
        // Adding the same bytes under the same version again is allowed; the changed poem under
        // 1.0.0 below is what throws.
        Releases.Add(content, given);
        BundleWriter.Write(content, Content("花落"), "1.0.0");
        Assert.Throws<ContentException>(() => Releases.Add(content, given));
        BundleWriter.Write(content, Content("花落"), "1.0.1");
        Releases.Add(content, given);
        byte[] poems = File.ReadAllBytes(Path.Combine(content, "poems.uab"));
        foreach (string channel in new[] { "release", "debug" }.Select(mode => Path.Combine(given, "android", mode)))
        {
            Assert.Equal("1.0.1", File.ReadAllText(Path.Combine(channel, "ver.uab")));
            Assert.Equal(["1.0.0", "1.0.1"], Directory.GetDirectories(channel).Select(Path.GetFileName).Order());
            Assert.Equal(poems, File.ReadAllBytes(Path.Combine(channel, "1.0.1", "poems.uab")));
        }
    }
}
