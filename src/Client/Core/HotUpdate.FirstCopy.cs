using System.Collections;
using Qingshi.Engine.Assets;

namespace Qingshi.Client.Core;

// The first start copies the bundles that came with the program into the data folder.
public sealed partial class HotUpdate
{
    static Copying? s_begun;

    /// <summary>While the window opens, other processors begin to copy at a first start, and to check the bundles at any other.</summary>
    public static void Prepare()
    {
        if (File.Exists(PathUtil.BundlePath(UpdateReady))) return;
        if (File.Exists(PathUtil.BundlePath(ManifestFile))) s_checking = CheckSet();
        else s_begun = new();
    }

    /// <summary>The list comes last: it says that the set is complete.</summary>
    IEnumerator startUncompress()
    {
        EDebug.Log("startUncompress");
        view.OpenUncompress();
        var copying = Interlocked.Exchange(ref s_begun, null) ?? new();
        while (!copying.IsDone)
        {
            view.SetUncompress(copying.Progress);
            yield return null;
        }
        if ((copying.Failure ?? Attempt(static () => uncompressAsset(ManifestFile))) is { } failure) Fail(failure);
    }

    static void uncompressAsset(string name) => SafeFile.Copy(PathUtil.GetPackageAssetsPath(name), PathUtil.BundlePath(name));

    /// <summary>Other processors copy, several files at once: they are hundreds of megabytes.</summary>
    sealed class Copying
    {
        readonly Task<string?> _whole;
        string[] filesToUncompress = [];
        int _copied;

        public Copying() => _whole = Task.Run(Copy);

        public bool IsDone => _whole.IsCompleted;

        public string? Failure => _whole.Result;

        public float Progress => _copied / (float)Math.Max(1, filesToUncompress.Length);

        async Task<string?> Copy()
        {
            if (Attempt(List) is { } failure)
            {
                Log.Error("加载Manifest失败");
                return failure;
            }
            string?[] failures = await Task.WhenAll(filesToUncompress.Select(name => Task.Run(() => Copy(name))));
            return Array.Find(failures, static one => one != null);
        }

        void List()
        {
            // An old index in the data folder would hide the new bundles.
            File.Delete(PathUtil.BundlePath(BundleManifest.File));
            using var index = new AssetBundle(PathUtil.GetPackageAssetsPath(BundleManifest.File));
            var manifest = new BundleManifest(index.Load<string>(BundleManifest.Asset) ?? "");
            filesToUncompress = [.. manifest.AllBundles, BundleManifest.File, VersionFile];
        }

        string? Copy(string name)
        {
            string? failure = Attempt(() => uncompressAsset(name));
            Interlocked.Increment(ref _copied);
            return failure;
        }
    }
}
