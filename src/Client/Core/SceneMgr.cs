using System.Collections;
using System.Reflection;
using Qingshi.Engine.Rendering;
using Qingshi.Protocol;

namespace Qingshi.Client.Core;

/// <summary>The five places of the game.</summary>
public enum Scene { None, Login, Main, Game, JourneyScene, Klotski }

/// <summary>Marks the static method that builds what stands in a scene below the given node, its camera included.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BuildsAttribute(Scene scene) : Attribute
{
    public Scene Scene => scene;
}

/// <summary>
/// Changes from one scene to another: ends everything that belongs to the old one, loads what the new one needs behind the
/// loading bar, builds it and opens its first screen. A change always completes.
/// </summary>
public sealed class SceneMgr : Singleton<SceneMgr>
{
    public const int TitleMusic = 100001, CityMusic = 100002, FeastMusic = 100003;

    static readonly Dictionary<Scene, Action<Node>> s_builders = FindBuilders();

    SceneCamera? _main;
    Scene sceneToLoad, _next;

    public ISceneScreens Screens { get; set; } = null!;

    /// <summary>Where the player is; none until the first change has ended.</summary>
    public Scene SceneName { get; private set; }
    public bool IsLoadingScene { get; private set; }
    public int SceneMusic { get; private set; }

    /// <summary>Screens that open once the next scene stands, the second over the first.</summary>
    public UIID UIToOpen, UIToOpen2;
    public object? UIToOpenobj, UIToOpenobj2;

    IReadOnlyList<OpenScreen> _wayToOpen = [];

    /// <summary>What was heard when the player left his city.</summary>
    int _musicOfWay = CityMusic;

    /// <summary>The login scene is entered: what belongs to a player is forgotten.</summary>
    public event Action? PlayerLeft;

    public SceneCamera? Main
    {
        get => _main.Exists() ? _main : _main = NodeTree.Scene.GetAll<SceneCamera>().Find(camera => !camera.OffScreen);
        set => _main = value;
    }

    /// <summary>A change that runs already goes on and this one is refused, but for the way back to the login: that follows it.</summary>
    public void LoadScene(Scene scene, bool hideLoading = false)
    {
        if (IsLoadingScene)
        {
            EDebug.Log("当前正在加载其它场景..请求加载失败" + scene);
            if (scene == Scene.Login && sceneToLoad != scene) _next = scene;
            return;
        }
        IsLoadingScene = true;
        (sceneToLoad, _next) = (scene, Scene.None);
        var process = ProcessCtrl.Instance;
        if (!hideLoading) Screens.OpenLoading();
        process.KillAllCoroutine();
        if (SceneName == Scene.Main) _musicOfWay = SceneMusic;
        Screens.Clear(forgetsWay: scene == Scene.Login);
        SoundMgr.Instance.Clear();
        ResourceMgr.Instance.Clear();
        LuaMgr.Instance.CollectGarbage();
        if (hideLoading)
        {
            Screens.OpenWaiting((int)ModuleId.MODULESTART);
            Enter(scene);
            return;
        }
        ZEventSystem.Dispatch(EventConst.ONSCENEPRELOAD, scene);
        Guarded.Call(() => ResourceMgr.Instance.PreloadScene($"{scene}", PreloadMgr.Instance.GetPreloadList(scene)));
        ResourceMgr.Instance.StratLoading();
        process.GoCoroutine("LoadingSceneRun", LoadingSceneRun(scene));
    }

    /// <summary>Leads to the main city, and there along this way: to its last screen, and from there back to the others.</summary>
    public void ReturnToCity(params IEnumerable<OpenScreen> way)
    {
        if (IsLoadingScene) return;
        _wayToOpen = [.. way];
        LoadScene(Scene.Main);
    }

    IEnumerator LoadingSceneRun(Scene scene)
    {
        do
        {
            Screens.SetLoading(ResourceMgr.Instance.Progress * .9f + .1f);
            yield return null;
        } while (!ResourceMgr.Instance.isLoaded);
        ZEventSystem.Dispatch(EventConst.ONPRELOAD, scene);
        Enter(scene);
    }

    void Enter(Scene scene)
    {
        var root = NodeTree.OpenScene($"{scene}");
        if (s_builders.TryGetValue(scene, out var build)) Guarded.Call(() => build(root));
        _main = null;
        IsLoadingScene = false;
        SceneName = scene;
        if (_next != Scene.None) LoadScene(_next);
        else OnSceneLoaded(scene);
    }

    void OnSceneLoaded(Scene scene)
    {
        Guarded.Call(ResourceMgr.Instance.FixScene);
        ZEventSystem.Dispatch(EventConst.SCENELOADED, scene);
        switch (scene)
        {
            case Scene.Login:
                PlayBackGroundMusic(TitleMusic);
                ForgetPlayer();
                if (PlayerLeft != null) Guarded.Call(PlayerLeft);
                Go("CoroutineOpenLogin", null, () => Screens.ForceOpen(UIID.Login));
                break;
            case Scene.Main:
                PlayBackGroundMusic(_wayToOpen.Count > 0 ? _musicOfWay : CityMusic);
                Guarded.Call(() => Screens.ForceOpen(UIID.Main));
                break;
            case Scene.Game:
                // The battle's own screen ends the loading once the fight is ready.
                Guarded.Call(() =>
                {
                    if (!Screens.ForceOpen(UIID.Match)) Screens.CloseLoading();
                });
                break;
            case Scene.JourneyScene:
                PlayBackGroundMusic(CityMusic);
                Go("CoroutineOpenUI", ProcessCtrl.Instance.WaitForMoment, () => Screens.Open(UIID.Journey));
                break;
            case Scene.Klotski:
                PlayBackGroundMusic(CityMusic);
                Go("CoroutineOpenUI", ProcessCtrl.Instance.WaitForMoment, () => Screens.Open(UIID.KlotskiGame));
                return; // the puzzle's own screen ends the loading
        }
        Go("CoroutineOpenUIOnSceneOver", null, OpenUIOnSceneOver);
    }

    void OpenUIOnSceneOver()
    {
        var way = _wayToOpen;
        _wayToOpen = [];
        if (SceneName == Scene.Main) Guarded.Call(() => Screens.Return(way));
        if (UIToOpen != UIID.None)
        {
            var (first, firstArg, second, secondArg) = (UIToOpen, UIToOpenobj, UIToOpen2, UIToOpenobj2);
            ForgetScreensToOpen();
            Guarded.Call(() => OpenWith(first, firstArg));
            if (second != UIID.None) Guarded.Call(() => OpenWith(second, secondArg));
        }
        if (SceneName != Scene.Game) Screens.CloseLoading();

        void OpenWith(UIID id, object? arg) => Screens.Open(id, arg == null ? [] : [arg]);
    }

    void ForgetScreensToOpen() => (UIToOpen, UIToOpen2, UIToOpenobj, UIToOpenobj2) = (UIID.None, UIID.None, null, null);

    void ForgetPlayer()
    {
        ForgetScreensToOpen();
        _wayToOpen = [];
    }

    /// <summary>Plays a piece from a moment later on, so that the old one has ended.</summary>
    public void PlayBackGroundMusic(int id)
    {
        SceneMusic = id;
        Go("PlayBackgroundSound", ProcessCtrl.Instance.WaitForMoment, () => SoundMgr.Instance.PlayMusic(SceneMusic));
    }

    public void StopBackGroundMusic()
    {
        if (SceneMusic != 0) SoundMgr.Instance.Stop(SceneMusic);
        SceneMusic = 0;
    }

    /// <summary>Plays another piece in place of the present one, whose id it gives: to return to it later.</summary>
    public int ChangeMusic(int id)
    {
        int before = SceneMusic;
        StopBackGroundMusic();
        if (id != 0) PlayBackGroundMusic(id);
        return before;
    }

    static void Go(string name, Wait? wait, Action action)
    {
        ProcessCtrl.Instance.GoCoroutine(name, Steps());
        IEnumerator Steps()
        {
            yield return wait;
            action();
        }
    }

    static Dictionary<Scene, Action<Node>> FindBuilders()
    {
        const BindingFlags AnyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        return typeof(SceneMgr).Assembly.GetTypes().SelectMany(type => type.GetMethods(AnyStatic))
            .Select(method => (method, mark: method.GetCustomAttribute<BuildsAttribute>())).Where(found => found.mark != null)
            .ToDictionary(found => found.mark!.Scene, found => found.method.CreateDelegate<Action<Node>>());
    }
}
