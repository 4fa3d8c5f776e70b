using System.Text;
using System.Text.Json;
using Qingshi.Art.Icons;
using Qingshi.Client.Core;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.Sound;
using Qingshi.Pack.Bundles;

namespace Qingshi.Client.Tests.Core;

public sealed class ResourceTests : IDisposable
{
    const string Common = "common_sound_common_01.uab";

    readonly string _folder = Directory.CreateTempSubdirectory("resources").FullName;
    readonly StringWriter _log = new();

    public ResourceTests()
    {
        (AppFolders.Data, AppFolders.Package) = (Path.Combine(_folder, "data"), Path.Combine(_folder, "package"));
        Preferences.Forget();
        Releases.Write(AppFolders.Package, "1.0.0",
            Releases.TablesWith(
                ("Res", Rows((1, "views/Poem", "Poems.uab"), (2, "views/None", "poems.uab"), (3, "x", "nowhere.uab"))),
                ("Sprite", Rows((1, "coin", "sprite_ui_itemicon.uab"), (2, "board", "sprite_ui_common.uab"))),
                ("Sound", Rows((7, "click", Common), (8, "song", "music.uab"), (9, "tune", "nowhere.uab")))),
            new("poems.uab", [Releases.Text("Poem", "花開")], "paper.uab"),
            new("paper.uab", []),
            new("scene_main.uab", []),
            new("music.uab", [Sound("song", 3)]),
            new(Common, [Sound("click", 1.5)]),
            new("lua.uab", [Releases.Text("main.lua", "-- 墨")]),
            new("sprite_ui_itemicon.uab", [Icon("coin")]),
            new("sprite_ui_common.uab", [Icon("board")]));
        Log.Output = _log;
        ResourceMgr.CloseAll();
        NodeTree.Reset();
        ProcessCtrl.Create();
        EDebug.EnableDebug = true;
        ResourceMgr.GamePreload(new StartView(), Assert.Fail);
        Patience.Until(() => ResourceMgr.Instance.LoadLua("main.lua") != null, () => NodeTree.Step(0));
        _log.GetStringBuilder().Clear();
    }

    public void Dispose()
    {
        EDebug.EnableDebug = false;
        Log.Output = TextWriter.Null;
        ResourceMgr.CloseAll();
        SoundMgr.Forget();
        AppFolders.Data = null!;
        Directory.Delete(_folder, true);
    }

    static string Rows(params (int Id, string Path, string Bundle)[] rows) =>
        JsonSerializer.Serialize(new
        {
            Array = rows.Select(row => new { ID = row.Id, ResourcePath = row.Path, ResourceName = row.Bundle }),
        });

    static BundleFile Icon(string name) => new(name + ".png", "1", () => IconPainter.Png("銅錢", 16));

    static BundleFile Sound(string name, double seconds) => new(name + ".wav", "1", () =>
    {
        var wave = new MemoryStream();
        var file = new BinaryWriter(wave, Encoding.ASCII);
        int bytes = (int)(seconds * 16000);
        file.Write("RIFF----WAVEfmt "u8);
        foreach (int field in (int[])[16, 1 | 1 << 16, 8000, 16000, 2 | 16 << 16]) file.Write(field);
        file.Write("data"u8);
        file.Write(bytes);
        file.Write(new byte[bytes]);
        return wave.ToArray();
    });

    static void Until(Func<bool> done)
    {
        for (int frame = 0; !done(); frame++)
        {
            Assert.True(frame < 100, "never ends");
            NodeTree.Step(0.01);
        }
    }

    [Fact]
    public void Finds_things_by_id_and_says_what_is_missing()
    {
        var resources = ResourceMgr.Instance;
        Assert.Equal("花開", resources.LoadResource(1));
        Assert.Equal(16, resources.LoadSprite(1)!.Size.X);
        Assert.Equal((1.5f, 3f), (resources.LoadSound(7)!.Length, resources.LoadSound(8)!.Length));
        Assert.Equal("", _log.ToString());

        (Func<object?> Ask, string Logged)[] missing =
        [
            (() => resources.LoadResource(2), "AssetBundle.LoadAsset failed, no name:None. "),
            (() => resources.LoadResource(3), "No AssetBundle Names:nowhere.uab. Please check res json or BundleIndex"),
            (() => resources.LoadResource(4), "LoadResource failed, no such resid:4"),
            (() => resources.LoadSprite(2), "LoadSprite failed，no such sprite name:board or the bundle has not been loaded."),
            (() => resources.LoadSprite(3), "LoadSprite failed, no such spriteid:3"),
            (() => resources.LoadSound(9), "Load Resource tune failed, no assetbundle nowhere.uab"),
            (() => resources.LoadLua("x.lua"), "Load x.lua from assetbundle failed"),
        ];
        foreach (var (ask, logged) in missing)
        {
            Assert.Null(ask());
            Assert.Contains(logged, _log.ToString());
        }
        _log.GetStringBuilder().Clear();
        Assert.Null(resources.LoadSound(10));
        Assert.Equal("", _log.ToString());
    }

    [Fact]
    public void A_scene_keeps_what_it_needs_and_closes_the_rest()
    {
        var resources = ResourceMgr.Instance;
        Assert.Equal(1, resources.Progress);
        Load(1, 8);
        var song = resources.LoadSound(8);
        Load(8, 3, 99);
        Assert.Same(song, resources.LoadSound(8));
        Assert.Contains("resId:99", _log.ToString());
        Load();
        Assert.NotSame(song, resources.LoadSound(8));
        Assert.Equal(1, resources.Progress);

        void Load(params int[] ids)
        {
            resources.Clear();
            resources.PreloadScene("Main", ids);
            Assert.Equal((false, 0f), (resources.isLoaded, resources.Progress));
            resources.StratLoading();
            Until(() => resources.isLoaded);
        }
    }

    public sealed class Ear
    {
        public readonly List<bool> Heard = [];
        public void Hear(bool muted) => Heard.Add(muted);
    }

    [Fact]
    public void Sounds_use_players_again_and_obey_their_switches()
    {
        var sounds = SoundMgr.Instance;
        var ear = new Ear();
        ZEventSystem.Register(EventConst.ONMUSICMUTE, ear, nameof(Ear.Hear));
        sounds.PlayMusic(8);
        sounds.PlaySound(7, volumn: 0.8f);
        sounds.PlaySound(7);
        var players = NodeTree.Scene.GetAll<SoundSource>();
        Assert.Equal([0.5f, 0.8f, 1f], players.Select(player => player.Volume));

        sounds.MuteMusic = sounds.MuteMusic = true;
        Assert.Equal([true], ear.Heard);
        Assert.Equal([true, false, false], players.Select(player => player.Mute));
        Preferences.Forget();
        Assert.True(sounds.MuteMusic);

        Pass(2.9);
        sounds.PlaySound(7); // the first two are busy for twice their length
        Assert.Equal(4, NodeTree.Scene.GetAll<SoundSource>().Count);
        Pass(0.2);
        sounds.PlaySound(7);
        Assert.Equal(4, NodeTree.Scene.GetAll<SoundSource>().Count);
        sounds.Stop(7);
        Assert.Equal([true, false, false, false], NodeTree.Scene.GetAll<SoundSource>().Select(player => player.IsPlaying));

        NodeTree.OpenScene("next");
        sounds.MuteMusic = false;
        sounds.Clear();
        sounds.PlaySound(7);
        Assert.Single(NodeTree.Scene.GetAll<SoundSource>());
    }

    [Fact]
    public void An_effect_sounds_each_time_it_appears()
    {
        var effect = new Node("effect", NodeTree.Scene).Add(new EffectSound { Sounds = [new(7, 0.5f), new(7), new(0)] });
        for (int time = 1; time <= 2; time++)
        {
            NodeTree.Step(0.01);
            Assert.Equal(2 * time - 1, Playing());
            Pass(0.6);
            Assert.Equal(2 * time, Playing());
            effect.Node.Active = false;
            effect.Node.Active = true;
        }
        static int Playing() => NodeTree.Scene.GetAll<SoundSource>().Count;
    }

    static void Pass(double seconds)
    {
        for (; seconds > 0.001; seconds -= 0.1) NodeTree.Step(Math.Min(seconds, 0.1));
    }
}
