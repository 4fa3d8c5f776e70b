using System.Collections;
using System.Security.Cryptography;

namespace Qingshi.Client.Core;

// Fetches changed bundles beside the old ones and changes over when all of them are there.
public sealed partial class HotUpdate
{
    const int Tries = 5;

    /// <summary>Present from the moment when all files of an update lie there until the last one is in its place.</summary>
    const string UpdateReady = "update.ready";

    readonly List<string> _updateList = [];
    long totalByte, downloadByte, lastCurTotalByte;
    double lastUpdateTime;

    static string Aside(string name) => PathUtil.BundlePath(name + ".new");

    /// <summary>Compares the lists of bundles, fetches what differs and goes on to the game.</summary>
    public IEnumerator CheckUpdateList()
    {
        var _clientList = ReadLocalList();
        Dictionary<string, ResData>? _serverList = null;
        string _serverMd5Data = "";
        yield return LoadUpdateConfig(getRemotePath(ManifestFile), false, (data, error) =>
        {
            if (error == "") error = Attempt(() => _serverList = getResList(data)) ?? "";
            _serverMd5Data = Heard(data, error, "remote md5file.uab") ?? "";
        });
        if (_serverList == null)
        {
            GamePreload();
            yield break;
        }
        if (IsSame(_serverMd5Data, PathUtil.BundlePath(ManifestFile)))
        {
            // Nothing is kept of it: a set with the program's own list has the program's own version, or it counts as damaged.
            _clientVer = _updateVer;
            GamePreload();
            yield break;
        }
        _updateList.Clear();
        _updateList.AddRange(_serverList.Values
            .Where(remote =>
                _clientList.GetValueOrDefault(remote.ABName)?.MD5 != remote.MD5 || !File.Exists(PathUtil.BundlePath(remote.ABName)))
            .Select(remote => remote.ABName));
        totalByte = _updateList.Sum(name => _serverList[name].Size);
        (downloadByte, lastCurTotalByte, lastUpdateTime) = (0, 0, Clock.RealNow);

        // An earlier update that never ended may have left bundles that are no longer wanted.
        foreach (string old in Directory.GetFiles(PathUtil.Bundles, "*.new").Except(_updateList.Select(Aside))) File.Delete(old);

        if (_updateList.Count > 0) view.OpenDownloading();
        while (_updateList.Count > 0)
        {
            var remote = _serverList[_updateList[0]];
            if (!IsThere(remote)) yield return Fetch(remote);
            if (!IsThere(remote))
            {
                // What has arrived stays for the next start.
                view.AddNotice("更新未能完成，先以現有版本進入遊戲", 0);
                GamePreload();
                yield break;
            }
            downloadByte += remote.Size;
            _updateList.RemoveAt(0);
        }
        OnUpdateOver(_serverMd5Data);
    }

    static Dictionary<string, ResData> ReadLocalList()
    {
        Dictionary<string, ResData> list = [];
        if (Attempt(() => list = getResList(File.ReadAllText(PathUtil.BundlePath(ManifestFile)))) is { } failure)
            Log.Error("CheckUpdate:Load local md5file.uab failed, err:" + failure);
        return list;
    }

    static bool IsThere(ResData remote) => IsWhole(Aside(remote.ABName), remote);

    static bool HasDigest(byte[] digest, ResData remote) =>
        Convert.ToHexString(digest).Equals(remote.MD5, StringComparison.OrdinalIgnoreCase);

    IEnumerator Fetch(ResData remote)
    {
        for (int tried = 1; tried <= Tries; tried++)
        {
            using var download = new Download(new(getRemotePath(remote.ABName)));
            while (!download.IsDone)
            {
                ReportProgress(download.Received);
                yield return null;
            }
            string? error = download.Error;
            if (error == null)
            {
                byte[] body = download.Body;
                if (HasDigest(MD5.HashData(body), remote))
                {
                    if (Attempt(() => SafeFile.Write(Aside(remote.ABName), body)) is { } failure)
                        Log.Error($"HotUpdate, {remote.ABName} can't be kept: {failure}");
                    yield break;
                }
                error = $"{remote.ABName} has another digest than its list says";
            }
            Log.Error($"HotUpdate, download failed, error:{error}");
            if (tried < Tries) yield return new RealWait(1 << (tried - 1));
        }
    }

    /// <summary>At most once a second.</summary>
    void ReportProgress(long curByte)
    {
        double passed = Clock.RealNow - lastUpdateTime;
        if (passed < 1) return;
        long bytes = downloadByte + curByte;
        view.SetDownloading(bytes, totalByte, (float)Math.Max(0, (bytes - lastCurTotalByte) / passed));
        (lastUpdateTime, lastCurTotalByte) = (Clock.RealNow, bytes);
    }

    /// <summary>All new bundles are there: from here on the update only renames files and needs no space.</summary>
    void OnUpdateOver(string newList)
    {
        var failure = Attempt(() =>
        {
            SafeFile.Write(Aside(ManifestFile), newList);
            SafeFile.Write(Aside(VersionFile), _updateVer);
            SafeFile.Write(PathUtil.BundlePath(UpdateReady), "");
        });
        if (failure != null) Log.Error($"HotUpdate, the update waits for the next start: {failure}");
        else if (Attempt(FinishUpdate) is { } cutOff)
        {
            Fail(cutOff);
            return;
        }
        else _clientVer = _updateVer;
        GamePreload();
    }

    /// <summary>Moves a complete update into place; one that was cut off here goes on at the next start.</summary>
    static void FinishUpdate()
    {
        if (!File.Exists(PathUtil.BundlePath(UpdateReady))) return;
        if (File.Exists(Aside(ManifestFile)))
        {
            var list = getResList(File.ReadAllText(Aside(ManifestFile)));
            foreach (string name in list.Keys) MoveIntoPlace(name);
            foreach (string dropped in ReadLocalList().Keys.Except(list.Keys)) File.Delete(PathUtil.BundlePath(dropped));
            MoveIntoPlace(ManifestFile);
        }
        MoveIntoPlace(VersionFile);
        File.Delete(PathUtil.BundlePath(UpdateReady));
    }

    static void MoveIntoPlace(string name)
    {
        if (File.Exists(Aside(name))) SafeFile.Move(Aside(name), PathUtil.BundlePath(name));
    }
}
