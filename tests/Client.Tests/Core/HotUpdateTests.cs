using Qingshi.Client.Core;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Pack.Bundles;

namespace Qingshi.Client.Tests.Core;

public sealed class HotUpdateTests : IDisposable
{
    static readonly Bundle[] Old = [Poem("spring", "花開"), Poem("autumn", "葉落"), Poem("winter", "雪")];
    static readonly Bundle[] New = [Poem("spring", "花落"), Poem("autumn", "葉紅"), Poem("summer", "蟬")];

    readonly string _folder = Directory.CreateTempSubdirectory("update").FullName;
    readonly StartView _view = new();
    readonly UpdateServer _server;
    bool _ready;

    static Bundle Poem(string season, string text) => new(season + ".uab", [Releases.Text("poem", text)]);

    public HotUpdateTests()
    {
        Log.Output = TextWriter.Null;
        AppFolders.Data = Path.Combine(_folder, "data");
        AppFolders.Package = Path.Combine(_folder, "1.0.0");
        Preferences.Forget();
        Releases.Write(AppFolders.Package, "1.0.0", Old);
        Releases.Write(Path.Combine(_folder, "1.0.1"), "1.0.1", New);
        _server = new(_folder, "1.0.1");
    }

    public void Dispose()
    {
        ResourceMgr.CloseAll();
        _server.Dispose();
        PathUtil.KeepApart(null);
        AppFolders.Data = null!;
        Directory.Delete(_folder, true);
    }

    /// <summary>A start of the program, up to the login scene or until it can't go on.</summary>
    /// <param name="killed">Ends it there.</param>
    bool Start(Uri? server, Func<bool>? killed = null, string? packageVersion = null)
    {
        ResourceMgr.CloseAll();
        NodeTree.Reset();
        ProcessCtrl.Create();
        _view.Notices.Clear();
        (_view.Copied, _view.Retry) = (false, null);
        _ready = false;
        var update = new HotUpdate(_view, server, packageVersion);
        update.GameReady += () => _ready = true;
        new Node("HotUpdate", NodeTree.Scene).Add(update);
        Patience.Until(() => _ready || _view.Retry != null || killed?.Invoke() == true, GoOn);
        return _ready;
    }

    static void GoOn() => NodeTree.Step(0.25);

    void AssertSet(string version)
    {
        var expected = Releases.Files(Path.Combine(_folder, version));
        Assert.Equal(expected, Releases.Files(AppFolders.Data).Where(file => !file.Item1.EndsWith(".new")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_program_is_kept_only_when_all_of_it_has_arrived(bool hangsUp)
    {
        Assert.True(Start(null));
        File.WriteAllText(Path.Combine(_folder, "1.0.1", "program"), "a whole new program");
        _server.HangsUp = hangsUp;
        HotUpdate.Instance.AndroidPackageUrl = $"{_server.Address}android/release/program";
        var fetching = HotUpdate.Instance.Run(HotUpdate.Instance.DownloadApk());
        Patience.Until(() => fetching.IsDone, GoOn);
        string kept = PathUtil.BundlePath("update.apk");
        Assert.Equal(hangsUp ? null : "a whole new program", File.Exists(kept) ? File.ReadAllText(kept) : null);
    }

    [Fact]
    public void Starts_without_a_network_and_copies_its_bundles_once()
    {
        Assert.True(Start(null));
        Assert.True(_view.Copied);
        AssertSet("1.0.0");
        _server.Dispose();
        Assert.True(Start(_server.Address));
        Assert.False(_view.Copied);
        AssertSet("1.0.0");
    }

    [Theory]
    [InlineData("winter.uab", "PK")]
    [InlineData(HotUpdate.ManifestFile, "")]
    public void A_file_that_was_cut_short_is_put_back_from_the_package(string file, string rest)
    {
        Assert.True(Start(null));
        ResourceMgr.CloseAll();
        File.WriteAllText(PathUtil.BundlePath(file), rest);
        Assert.True(Start(null));
        AssertSet("1.0.0");
    }

    [Fact]
    public void Fetches_only_changed_bundles_and_drops_those_that_are_gone()
    {
        Assert.True(Start(_server.Address));
        AssertSet("1.0.1");
        Assert.Equal(["BundleIndex", "autumn.uab", "md5file.uab", "spring.uab", "summer.uab", "ver.uab"],
            _server.Asked.Order(StringComparer.Ordinal));
        Assert.Equal(1000001, HotUpdate.Instance.GetClientVerInt());
        _server.Asked.Clear();
        Assert.True(Start(_server.Address));
        Assert.Equal(["ver.uab"], _server.Asked);
        Assert.Equal(AppFolders.Data, Path.GetDirectoryName(PathUtil.CheckPath("summer.uab")));
    }

    [Fact]
    public void A_release_without_any_change_is_neither_fetched_nor_copied()
    {
        Releases.Write(Path.Combine(_folder, "1.0.2"), "1.0.2", Old);
        using var server = new UpdateServer(_folder, "1.0.2");
        Start(null);
        for (int i = 0; i < 2; i++)
        {
            Assert.True(Start(server.Address));
            Assert.Equal((false, 1000002), (_view.Copied, HotUpdate.Instance.GetClientVerInt()));
        }
        Assert.Equal(["md5file.uab", "md5file.uab", "ver.uab", "ver.uab"], server.Asked.Order());
    }

    public enum Trouble { FlippedByte, CutOff, NotThere, DiskFull }

    [Theory]
    [InlineData(Trouble.FlippedByte, 5)]
    [InlineData(Trouble.CutOff, 5)]
    [InlineData(Trouble.NotThere, 5)]
    [InlineData(Trouble.DiskFull, 1)]
    public void A_bundle_that_never_arrives_leaves_the_old_set_and_the_next_start_goes_on(Trouble trouble, int tries)
    {
        string blocked = Path.Combine(AppFolders.Data, "autumn.uab.new");
        if (trouble == Trouble.DiskFull) Directory.CreateDirectory(blocked); // nothing can be written there
        else if (trouble == Trouble.CutOff) _server.HangsUp = true;
        else _server.Line = (name, bytes) =>
        {
            if (name != "autumn.uab") return bytes;
            bytes[^1] ^= 1;
            return trouble == Trouble.FlippedByte ? bytes : null;
        };
        Assert.True(Start(_server.Address));
        Assert.Single(_view.Notices);
        Assert.Equal(tries, _server.Asked.GroupBy(name => name).Max(asked => asked.Count()));
        if (trouble == Trouble.DiskFull) Directory.Delete(blocked);
        AssertSet("1.0.0");

        (_server.HangsUp, _server.Line) = (false, static (_, bytes) => bytes);
        Assert.True(Start(_server.Address));
        AssertSet("1.0.1");
        Assert.Empty(_view.Notices);
    }

    [Fact]
    public void Killed_while_it_fetches_it_keeps_what_has_arrived()
    {
        Start(_server.Address, killed: () => File.Exists(Path.Combine(AppFolders.Data, "spring.uab.new")));
        AssertSet("1.0.0");
        Assert.True(Start(null));
        AssertSet("1.0.0");
        Assert.True(Start(_server.Address));
        AssertSet("1.0.1");
        Assert.Single(_server.Asked, "spring.uab");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void Killed_while_it_changes_over_it_finishes_at_the_next_start(int moved)
    {
        Start(null);
        string fresh = Path.Combine(_folder, "1.0.1");
        string[] names = ["BundleIndex", "spring.uab", "autumn.uab", "summer.uab", "md5file.uab", "ver.uab"];
        for (int i = 0; i < names.Length; i++)
            File.Copy(Path.Combine(fresh, names[i]), Path.Combine(AppFolders.Data, i < moved ? names[i] : names[i] + ".new"), true);
        if (moved > 4) File.Delete(Path.Combine(AppFolders.Data, "winter.uab"));
        File.WriteAllText(Path.Combine(AppFolders.Data, "update.ready"), "");
        Assert.True(Start(null));
        AssertSet("1.0.1");
    }

    [Fact]
    public void A_server_with_updates_of_its_own_leaves_the_others_their_content()
    {
        Assert.True(Start(null));
        PathUtil.KeepApart(_server.Address);
        Assert.True(Start(_server.Address));
        Assert.Equal("花落", Text());
        PathUtil.KeepApart(null);
        Assert.True(Start(null));
        Assert.Equal("花開", Text());

        static string? Text()
        {
            using var poems = new Qingshi.Engine.Assets.AssetBundle(PathUtil.CheckPath("spring.uab"));
            return poems.Load<string>("poem");
        }
    }

    [Fact]
    public void A_list_that_can_t_be_read_changes_nothing()
    {
        _server.Line = (name, bytes) => name == "md5file.uab" ? [.. bytes, .. "../stolen.uab|0|1"u8] : bytes;
        Assert.True(Start(_server.Address));
        AssertSet("1.0.0");
        Assert.Equal(["md5file.uab", "ver.uab"], _server.Asked.Order());
    }

    [Fact]
    public void A_newer_program_brings_its_bundles_once_and_an_older_one_says_so_until_the_player_leaves()
    {
        Start(null);
        Releases.Write(Path.Combine(_folder, "1.1.2"), "1.1.2", New);
        using var server = new UpdateServer(_folder, "1.1.2");
        Assert.False(Start(server.Address));
        Assert.Equal("發現新版本1.1.0，請前往平臺進行更新", _view.Asked);

        // The program says 1.1.0 and still holds the bundles of 1.0.0.
        Assert.False(Start(server.Address, packageVersion: "1.1.0"));
        Assert.True(_view.Copied);

        Releases.Write(Path.Combine(_folder, "1.1.0"), "1.1.0", Old);
        AppFolders.Package = Path.Combine(_folder, "1.1.0");
        Assert.True(Start(server.Address));
        AssertSet("1.1.2");
    }

    [Theory]
    [InlineData("view.uab"), InlineData("winter.uab"), InlineData("BundleIndex")]
    [InlineData(HotUpdate.ManifestFile), InlineData(HotUpdate.VersionFile)]
    public void One_changed_bit_is_found_and_the_bundles_are_put_back(string damaged)
    {
        Start(null);
        ResourceMgr.CloseAll();
        byte[] bytes = File.ReadAllBytes(PathUtil.BundlePath(damaged));
        bytes[^2] ^= 2;
        File.WriteAllBytes(PathUtil.BundlePath(damaged), bytes);
        Assert.True(Start(null));
        AssertSet("1.0.0");
    }

    [Fact]
    public void Without_room_for_the_bundles_the_player_reads_why_and_may_try_again()
    {
        string blocked = Directory.CreateDirectory(Path.Combine(AppFolders.Data, "winter.uab.copy")).FullName;
        Assert.False(Start(null));
        Assert.Contains("磁碟空間", _view.Asked);
        Directory.Delete(blocked);
        _view.Retry!();
        Patience.Until(() => _ready, GoOn);
        AssertSet("1.0.0");
    }

    [Theory]
    [InlineData("https://game.example/", "https://game.example/android/release/")]
    [InlineData("http://game.example/", "")]
    [InlineData("http://127.0.0.1:1/", "http://127.0.0.1:1/android/release/")]
    public void Updates_come_over_a_safe_line_or_from_this_machine(string server, string root)
    {
        Start(new(server), killed: () => true);
        NodeTree.Step(0);
        Assert.Equal(root, HotUpdate.RemoteRes);
    }
}

public sealed class UpdateFileTests
{
    [Theory]
    [InlineData("../stolen.uab|0|1")]
    [InlineData("preferences.json|0|1")]
    [InlineData("md5file.uab|0|1")]
    [InlineData("a/b.uab|0|1")]
    [InlineData("spring.uab|0|1\nspring.uab|0|1")]
    [InlineData("spring.uab|0|-1")]
    [InlineData("spring.uab|0|4294967296")]
    [InlineData("spring.uab|0")]
    public void One_wrong_line_makes_the_list_unreadable(string lines) => Assert.Throws<FormatException>(() => HotUpdate.getResList(lines));

    [Fact]
    public void Lines_are_read_and_written_alike()
    {
        const string Line = "spring.uab|c0ffee|4294967295\n";
        Assert.Equal(Line, HotUpdate.resData2Line(Assert.Single(HotUpdate.getResList($"\n{Line}\n")).Value));
    }

    [Theory]
    [InlineData("1.2.3", "1.2.5", 1, "1.2.5")]
    [InlineData("1.2.5", "1.2.5", 0, "1.2.5")]
    [InlineData("1.3.0", "1.2.9", 0, "1.3.0")]
    [InlineData("1.2.3", "1.3.1", -1, "1.3.0")]
    [InlineData("1.2.3", "2.0.0", -1, "2.0.0")]
    [InlineData(null, "0.0.4", 1, "0.0.4")]
    [InlineData("1.2", "1.2.1\n", 1, "1.2.1")]
    [InlineData("1.2.x", "../../x", 0, "1.2.x")]
    public void The_version_decides_what_is_needed(string? own, string remote, int code, string moveTo)
    {
        Assert.Equal(code, HotUpdate.checkVer(own, remote, out string updateVer));
        Assert.Equal(moveTo, updateVer);
    }
}
