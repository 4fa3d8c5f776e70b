using System.Collections;
using System.Text;

namespace Qingshi.Client.Core;

/// <summary>
/// The first thing that runs: makes sure that the data folder holds a complete set of bundles, brings it up to date when
/// there is an address to ask, and loads what the game always needs. Whatever goes wrong, the set is the old one or the
/// new one, never a mix.
/// </summary>
/// <param name="server">Where updates come from; null for none.</param>
/// <param name="packageVersion">The version of the installed program; that of its bundles unless given.</param>
public sealed partial class HotUpdate(IStartView view, Uri? server = null, string? packageVersion = null) : Component
{
    /// <summary>Takes the text, or an empty one and what went wrong.</summary>
    public delegate void OnLoadData(string data, string error);

    string? _clientVer, _serverVer;
    string _updateVer = "";
    bool _seededAgain;

    public static HotUpdate Instance { get; private set; } = null!;

    /// <summary>What follows when everything is loaded: the login scene.</summary>
    public event Action? GameReady;

    protected override void Started()
    {
        Instance = this;
        RemoteRes = CheckedRoot(server);
        ZEventSystem.Register(EventConst.ONGAMEPRELOADED, this, nameof(OnGamePreloaded));
        Run(CheckUpdate());
    }

    protected override void Destroyed() => ZEventSystem.DeRegister(EventConst.ONGAMEPRELOADED, this);

    public void OnGamePreloaded() => GameReady?.Invoke();

    public IEnumerator CheckUpdate()
    {
        if ((Attempt(FinishUpdate) ?? Attempt(DropDamagedSet)) is { } failure)
        {
            Fail(failure);
            yield break;
        }
        if (!File.Exists(PathUtil.BundlePath(ManifestFile))) yield return startUncompress();
        if (!File.Exists(PathUtil.BundlePath(ManifestFile))) yield break;

        view.OpenCheckVer();
        yield return null;
        yield return LoadUpdateConfig(PathUtil.BundlePath(VersionFile), true,
            (data, error) => _clientVer = Heard(data, error, "local ver.uab"));
        if (RemoteRes != "")
        {
            _updateVer = "";
            yield return LoadUpdateConfig(getRemotePath(VersionFile), false,
                (data, error) => _serverVer = Heard(data, error, "remote ver.uab"));
        }
        int code = checkVer(_clientVer, _serverVer, out _updateVer);
        EDebug.LogFormat("UpdateVersion {0} UpdateCode {1}", _updateVer, code);
        if (code == 1) yield return CheckUpdateList();
        else if (code == 0) GamePreload();
        else if (PackageVersion == _updateVer && !_seededAgain)
        {
            // The program is new enough, its bundles were never taken over.
            _seededAgain = true;
            File.Delete(PathUtil.BundlePath(ManifestFile));
            yield return CheckUpdate();
        }
        else
        {
            // Nothing can be fetched here: the player looks for the new program himself, and leaves or tries again.
            view.AskRetry($"發現新版本{_updateVer}，請前往平臺進行更新", () => Run(CheckUpdate()));
        }
    }

    string PackageVersion
    {
        get
        {
            if (packageVersion != null) return packageVersion;
            string file = PathUtil.GetPackageAssetsPath(VersionFile);
            int[] ver = getVerArr(File.Exists(file) ? File.ReadAllText(file) : null);
            return $"{ver[0]}.{ver[1]}.0";
        }
    }

    /// <summary>Reads a text from a file or from the server.</summary>
    public static IEnumerator LoadUpdateConfig(string address, bool isLocal, OnLoadData loaded)
    {
        EDebug.Log("LoadUpdateConfig " + address);
        byte[]? bytes = null;
        if (isLocal)
        {
            if (Attempt(() => bytes = File.ReadAllBytes(address)) is { } failure) Log.Error(failure);
        }
        else
        {
            using var download = new Download(new(address));
            yield return download;
            if (download.Error == null) bytes = download.Body;
            else Log.Error(download.Error);
        }
        if (bytes == null) loaded("", $"Load client www error, path:{address}");
        else loaded(Encoding.ASCII.GetString(bytes), "");
    }

    static string? Heard(string data, string error, string what)
    {
        if (error == "") return data;
        Log.Error($"CheckUpdate:Load {what} failed, err:{error}");
        return null;
    }

    void GamePreload() => ResourceMgr.GamePreload(view, Fail);

    /// <summary>Without its bundles the game can't go on. Another try begins with those that came with the program.</summary>
    void Fail(string failure)
    {
        Log.Error($"The game can't start: {failure}");
        view.AskRetry($"遊戲資源準備失敗，請確認磁碟空間充足後重試。\n{failure}", () =>
        {
            if (Attempt(() =>
                {
                    ResourceMgr.CloseAll();
                    File.Delete(PathUtil.BundlePath(UpdateReady));
                    File.Delete(PathUtil.BundlePath(ManifestFile));
                }) is { } again) Fail(again);
            else Run(CheckUpdate());
        });
    }

    /// <summary>What went wrong with files or their content; null when nothing did.</summary>
    static string? Attempt(Action action)
    {
        try
        {
            action();
            return null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException or FormatException)
        {
            return failure.Message;
        }
    }
}
