using Qingshi.Art.Backdrops;
using Qingshi.Engine.Assets;
using Qingshi.Engine.Sound;
using Qingshi.Tables;

namespace Qingshi.Client.Core;

/// <summary>
/// Owns all bundles and answers every request for pictures, templates, sounds and scripts by the ids of the tables.
/// What is missing is logged and answered with null.
/// </summary>
public sealed partial class ResourceMgr : Singleton<ResourceMgr>
{
    readonly BundleManifest _mainFeast;

    /// <summary>Kept until the end; null for those whose content was taken out at once.</summary>
    readonly Dictionary<string, AssetBundle?> _constAssetBundle = [];

    /// <summary>Of the present scene, or loaded when they were asked for.</summary>
    readonly Dictionary<string, AssetBundle> _allAssetBundles = [];

    /// <summary>Where each picture lies. It is read when a screen first asks for it: there are thousands.</summary>
    readonly Dictionary<string, AssetBundle> _constSprite = [];

    Dictionary<string, SoundClip> _constAudioClips = [];
    Dictionary<string, string> _allLua = [];

    static ResourceMgr() => AssetBundle.AddKind(".node", static (name, _) => Templates.Make(name));

    public ResourceMgr()
    {
        using var index = new AssetBundle(PathUtil.CheckPath(BundleManifest.File));
        _mainFeast = new(index.Load<string>(BundleManifest.Asset) ?? throw new InvalidDataException("The index of the bundles is empty."));
    }

    /// <summary>Any kind of asset by the id of the resource table.</summary>
    public object? LoadResource(int id)
    {
        if (JsonMgr.GetSingleton().GetResArrayByID(id) is not { } row) return Missing("LoadResource failed, no such resid:{0}", id);
        string bundleName = row.ResourceName.ToLowerInvariant(), name = AssetName(row.ResourcePath);
        // A layout may change while somebody works on it.
        if (bundleName == viewBundleName && Layouts.Exists(name)) return Fixed(Layouts.Template(name));
        if (_loadAssetBundle(bundleName) is not { } bundle)
            return Missing("No AssetBundle Names:{0}. Please check res json or BundleIndex", bundleName);
        return Fixed(Take(bundle, name)) ?? Missing("AssetBundle.LoadAsset failed, no name:{0}. ", name);
    }

    /// <summary>Puts a copy of a template below this node.</summary>
    public Node? Place(int id, Node parent) => (LoadResource(id) as Node)?.Clone(parent);

    /// <summary>For patches: sees every template before it is handed out.</summary>
    public void FixShader(Node template) { }

    /// <summary>For patches: a new scene stands.</summary>
    public void FixScene() { }

    // Apart, because a method that uses PathUtil gets no patch slot.
    static string AssetName(string path) => PathUtil.GetName(path);

    object? Fixed(object? asset)
    {
        if (asset is Node template) FixShader(template);
        return asset;
    }

    /// <summary>A picture of the bundles that are loaded at the start.</summary>
    public Sprite? LoadSprite(int id)
    {
        if (JsonMgr.GetSingleton().GetSpriteArrayByID(id) is not { } row)
            return Missing("LoadSprite failed, no such spriteid:{0}", id) as Sprite;
        return SpriteNamed(row.ResourcePath)
            ?? Missing("LoadSprite failed，no such sprite name:{0} or the bundle has not been loaded.", row.ResourcePath) as Sprite;
    }

    /// <summary>For a picture that may well be missing, such as one asked for while the bundles are still being loaded.</summary>
    public Sprite? FindSprite(int id) => JsonMgr.GetSingleton().GetSpriteArrayByID(id) is { } row ? SpriteNamed(row.ResourcePath) : null;

    // Players can write any number: without a picture the place stays empty.
    Sprite? PictureInText(string name) => int.TryParse(name, out int id) ? FindSprite(id) : null;

    Sprite? SpriteNamed(string name) => _constSprite.GetValueOrDefault(name)?.Load<Sprite>(name);

    /// <summary>A sound without a row is none and no mistake: most figures have no voice.</summary>
    public SoundClip? LoadSound(int id)
    {
        if (JsonMgr.GetSingleton().GetSoundArrayByID(id) is not { } row) return null;
        if (_constAudioClips.TryGetValue(row.ResourcePath, out var clip)) return clip;
        if (_loadAssetBundle(row.ResourceName.ToLowerInvariant()) is { } bundle) return Take(bundle, row.ResourcePath) as SoundClip;
        Log.Error($"Load Resource {row.ResourcePath} failed, no assetbundle {row.ResourceName}");
        return null;
    }

    /// <summary>A film is a scene that plays by itself.</summary>
    public Node? LoadVideo(int resId) => LoadResource(resId) as Node;

    /// <summary>A script by its name with the ending ".lua"; null if it is missing: whoever needs it complains.</summary>
    public string? LoadLua(string name)
    {
        if (_allLua.TryGetValue(name, out string? script)) return script;
        EDebug.LogWarning($"Load {name} from assetbundle failed");
        return null;
    }

    /// <summary>Lets go of what nothing uses any more.</summary>
    public void ReleaseMemory() => NativeMemory.Collect();

    static object? Missing(string format, object what)
    {
        Log.Error(string.Format(format, what));
        return null;
    }

    static object? Take(AssetBundle bundle, string name)
    {
        try { return bundle.Load(name); }
        catch (InvalidDataException failure)
        {
            Log.Error(failure.Message);
            return null;
        }
    }

    AssetBundle? _getAssetBundle(string name) => _allAssetBundles.GetValueOrDefault(name) ?? _constAssetBundle.GetValueOrDefault(name);

    /// <summary>Opens a bundle after those that it needs.</summary>
    AssetBundle? _loadAssetBundle(string name)
    {
        if (_getAssetBundle(name) is { } loaded) return loaded;
        foreach (string need in _mainFeast.DependenciesOf(name)) _loadAssetBundleWithoutDependence(need);
        return _loadAssetBundleWithoutDependence(name);
    }

    AssetBundle? _loadAssetBundleWithoutDependence(string name)
    {
        if (_getAssetBundle(name) is { } loaded) return loaded;
        string path = PathUtil.CheckPath(name);
        if (!File.Exists(path))
        {
            Log.Error($"ResourceMgr._coroutineLoadAssetBundle failed, invalid path:{path}");
            return null;
        }
        try { return _allAssetBundles[name] = new(path); }
        catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"Load From Bundle failed, assetBundlePath {path}");
            return null;
        }
    }

    /// <summary>Closes everything, so that the files can be replaced; the next use begins anew.</summary>
    public static void CloseAll()
    {
        if (!Exists) return;
        foreach (var bundle in Instance._constAssetBundle.Values.Concat(Instance._allAssetBundles.Values)) bundle?.Dispose();
        (Layouts.Sprites, Landscapes.Source, Paragraph.PictureOf) = (static _ => null, static _ => null, static _ => null);
        Forget();
    }
}
