using System.Collections;
using System.Text;
using Qingshi.Art.Backdrops;
using Qingshi.Art.Figures;
using Qingshi.Engine.Assets;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Sound;
using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Client.Core;

// What is loaded at the start for good, and what a scene needs before it opens.
public sealed partial class ResourceMgr
{
    const string shaderBundleName = "shader.uab", commonBundleName = "sprite_ui_common.uab",
        newCommonBundleName = "sprite_ui_newcommon.uab",
        soundBundleName = "common_sound_common_01.uab", luaBundleName = "lua.uab", dataBundleName = "textasset.uab",
        viewBundleName = "view.uab", figureBundleName = "figure.uab", fontBundleName = "font.uab";

    /// <summary>Their pictures are found by name at any time.</summary>
    public static readonly IReadOnlyList<string> spriteBundleNames =
    [
        "sprite_ui_icon_common.uab", "sprite_ui_head.uab", "sprite_ui_heorcard.uab", "sprite_ui_skillicon.uab", "sprite_ui_itemicon.uab",
        "sprite_ui_dialog.uab", "sprite_ui_totemicon.uab", newCommonBundleName, "sprite_ui_hero.uab",
        "sprite_ui_journey.uab", "sprite_ui_rule.uab",
    ];

    /// <summary>Bundles that are opened in one frame.</summary>
    const int Workers = 10;

    /// <summary>The bundles that the scene wants, each with the first id that named it.</summary>
    readonly OrderedDictionary<string, int> _preloadDic = [];

    readonly List<string> _loadList = [];
    float count;
    int cur;

    /// <summary>Whether all bundles of the scene are in.</summary>
    public bool isLoaded { get; private set; }

    /// <summary>The part of the scene's bundles that is in, 0 to 1.</summary>
    public float Progress => count == 0 ? 1 : cur / count;

    /// <summary>The landscape behind the first loading bar is wanted before any bundle is in its place: the program's own serves.</summary>
    public static void PrepareBackdrop() => Landscapes.Prepare("morning", static name =>
    {
        using var common = new AssetBundle(PathUtil.GetPackageAssetsPath(commonBundleName));
        return LandscapeIn(common, name);
    });

    /// <summary>Loads what the game always needs and then tells everybody with "ONGAMEPRELOADED".</summary>
    /// <param name="failed">Takes what went wrong; nothing more happens then.</param>
    public static void GamePreload(IStartView view, Action<string> failed) =>
        ProcessCtrl.Instance.GoCoroutine("GamePreload", Guarded(view, failed));

    static IEnumerator Guarded(IStartView view, Action<string> failed)
    {
        IEnumerator? steps = null;
        while (true)
        {
            try
            {
                steps ??= Instance.Preload(view);
                if (!steps.MoveNext()) yield break;
            }
            catch (Exception failure)
            {
                Log.Failure("GamePreload", failure);
                failed(failure.Message);
                yield break;
            }
            yield return steps.Current;
        }
    }

    IEnumerator Preload(IStartView view)
    {
        // Other processors read the tables and the sounds while the first frames are drawn.
        var sounds = Task.Run(() => TakeOut<SoundClip>(soundBundleName));
        var reading = Task.WhenAll(Task.Run(LoadTables), sounds);
        try { LoadSources(); }
        catch
        {
            Task.WaitAny(reading); // another try replaces the files that they have open
            throw;
        }
        while (!reading.IsCompleted) yield return null;
        reading.GetAwaiter().GetResult();
        view.OpenLoading();
        (float, string)[] kept = [(0.01f, shaderBundleName), (0.02f, commonBundleName), (0.03f, newCommonBundleName)];
        foreach (var (progress, name) in kept)
        {
            view.SetLoading(progress);
            _loadConstBundle(name);
        }
        foreach (string name in spriteBundleNames)
        {
            var bundle = _loadConstBundle(name);
            foreach (string sprite in bundle.Names) _constSprite[sprite] = bundle;
        }
        view.SetLoading(0.08f);
        (_constAudioClips, _constAssetBundle[soundBundleName]) = (sounds.Result, null);
        view.SetLoading(0.09f);
        (_allLua, _constAssetBundle[luaBundleName]) = (TakeOut<string>(luaBundleName), null);
        view.SetLoading(0.1f);
        ZEventSystem.Dispatch(EventConst.ONGAMEPRELOADED);
    }

    static void LoadTables()
    {
        AssetBundle? texts = null;
        JsonMgr.Source = name => (texts ??= new(PathUtil.CheckPath(dataBundleName))).Load<string>(name);
        try { JsonMgr.GetSingleton(); }
        finally
        {
            // The few texts that are read later open the bundle again.
            texts?.Dispose();
            texts = null;
        }
    }

    /// <summary>Opens what the engine's own builders read: layouts, figures, great pictures.</summary>
    void LoadSources()
    {
        var common = _loadConstBundle(commonBundleName);
        Layouts.Sprites = common.Load<Sprite>;
        Paragraph.PictureOf = PictureInText;
        Landscapes.Source = name => LandscapeIn(common, name);

        var views = _loadConstBundle(viewBundleName);
        foreach (string name in views.Names) Layouts.Add(name, Encoding.UTF8.GetString(views.Read(name)!));

        var figures = _loadConstBundle(figureBundleName);
        if (figures.Names.Contains(Cast.TableNames[0])) Cast.Source = table => figures.Load<string>(table) ?? "";

        foreach (var face in Enum.GetValues<Face>())
            if (!Typefaces.IsInstalled(face) && _loadConstBundle(fontBundleName).Load<SKTypeface>($"{face}") is { } font)
                Typefaces.Use(face, font);
    }

    static SKImage? LandscapeIn(AssetBundle bundle, string name) =>
        bundle.Read("backdrop " + name) is { } picture ? SKImage.FromEncodedData(picture) : null;

    AssetBundle _loadConstBundle(string name)
    {
        if (_getAssetBundle(name) is { } loaded) return loaded;
        var bundle = new AssetBundle(PathUtil.CheckPath(name));
        _constAssetBundle[name] = bundle;
        return bundle;
    }

    static Dictionary<string, T> TakeOut<T>(string name) where T : class
    {
        using var bundle = new AssetBundle(PathUtil.CheckPath(name));
        return bundle.LoadAll<T>().ToDictionary();
    }

    /// <summary>Lists the bundles of the scene that comes next and closes those that it doesn't need.</summary>
    /// <param name="scene">Its name; its own bundle is found by it.</param>
    /// <param name="resources">Ids of the resource or the sound table.</param>
    public void PreloadScene(string scene, IEnumerable<int> resources)
    {
        _preloadDic.Clear();
        var tables = JsonMgr.GetSingleton();
        foreach (int id in resources)
        {
            if ((tables.GetResArrayByID(id) ?? tables.GetSoundArrayByID(id)) is not { } row)
                Log.Error($"_coroutinePreLoad GetResJson failed, resId:{id}");
            else _preloadDic.TryAdd(row.ResourceName.ToLowerInvariant(), id);
        }
        string[] names = [$"scene_{scene.ToLowerInvariant()}.uab", .. _preloadDic.Keys];
        _loadList.Clear();
        _loadList.AddRange(names.SelectMany(name => _mainFeast.DependenciesOf(name).Append(name)).Distinct());
        ClearAssetBundle(_loadList);
        (count, cur, isLoaded) = (_loadList.Count, 0, false);
    }

    /// <summary>Closes the bundles of the last scene but these; what is always needed stays.</summary>
    public void ClearAssetBundle(IEnumerable<string> kept)
    {
        foreach (string old in _allAssetBundles.Keys.Except(kept).ToArray())
        {
            _allAssetBundles[old].Dispose();
            _allAssetBundles.Remove(old);
        }
    }

    /// <summary>Uses the first resource that the scene wants of a bundle once, so that its first real use doesn't stall.</summary>
    public void loadObjectWhilePreloading(string bundleName)
    {
        if (!_preloadDic.TryGetValue(bundleName, out int id)) return;
        if (JsonMgr.GetSingleton().GetResArrayByID(id) == null) LoadSound(id);
        else Place(id, NodeTree.Scene)?.DestroyNow();
    }

    /// <summary>Opens the listed bundles, some in each frame. Those that are missing are logged and left out.</summary>
    public void StratLoading() => ProcessCtrl.Instance.GoCoroutine("StartLoadNextAssetBundle", LoadList());

    IEnumerator LoadList()
    {
        foreach (string name in _loadList.ToArray())
        {
            if (!_constAssetBundle.ContainsKey(name)) _loadAssetBundleWithoutDependence(name);
            if (++cur % Workers == 0) yield return null;
        }
        _loadList.Clear();
        isLoaded = true;
        count = 0;
    }

    /// <summary>Forgets the list of the last scene.</summary>
    public void Clear()
    {
        _loadList.Clear();
        ReleaseMemory();
    }
}
