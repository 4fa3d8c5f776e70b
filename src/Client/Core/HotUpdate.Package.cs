using System.Collections;

namespace Qingshi.Client.Core;

// Fetches a new program. Installing it is up to the system's own means, which this platform has none to call.
public sealed partial class HotUpdate
{
    const string ANDROID_APK_NAME = "update.apk";

    public string AndroidPackageUrl { get; set; } = "";

    public IEnumerator DownloadApk()
    {
        if (!Uri.TryCreate(AndroidPackageUrl, UriKind.Absolute, out var address) || !IsSafe(address))
        {
            Log.Error("HotUpdate, download failed, error:no safe address");
            yield break;
        }
        File.Delete(PathUtil.BundlePath(ManifestFile)); // the next start takes the new program's bundles
        view.OpenDownloading();
        var file = new ToFileDownloadHandler(PathUtil.BundlePath(ANDROID_APK_NAME));
        using var download = new Download(address, chunk => file.ReceiveData(chunk, chunk.Length));
        long last = 0;
        while (!download.IsDone)
        {
            file.ReceiveContentLength(download.Total);
            view.SetApkDownloading(download.Received, file.GetProgress(), download.Received - last);
            last = download.Received;
            yield return ProcessCtrl.Instance.WatiForOneSecond;
        }
        if (download.Error == null)
        {
            file.CompleteContent();
            install();
        }
        else
        {
            file.Cancel();
            Log.Error($"HotUpdate, download failed, error:{download.Error}");
        }
    }

    public static bool install()
    {
        Log.Info($"The new program lies at {PathUtil.CheckPath(ANDROID_APK_NAME)}");
        return false;
    }
}
