using System.Collections.Concurrent;
using System.Net;
using Qingshi.Client.Core;
using Qingshi.Pack;
using Qingshi.Pack.Bundles;
using Qingshi.Pack.Tables;

namespace Qingshi.Client.Tests.Core;

/// <summary>Small complete sets of bundles, as the packer writes them.</summary>
static class Releases
{
    static readonly Dictionary<string, string> Tables = new(GameTables.Make().Texts);

    /// <param name="own">Bundles besides those that every start needs, or in their place.</param>
    public static void Write(string folder, string version, params IEnumerable<Bundle> own)
    {
        Directory.CreateDirectory(folder);
        string[] empty = ["shader.uab", "sprite_ui_common.uab", "common_sound_common_01.uab", "lua.uab",
            "view.uab", "figure.uab", .. ResourceMgr.spriteBundleNames];
        Bundle[] usual = [new("textasset.uab", [.. Tables.Select(table => Text(table.Key, table.Value))]),
            .. empty.Select(name => new Bundle(name, []))];
        BundleWriter.Write(folder, [.. own.Concat(usual).DistinctBy(bundle => bundle.Name)], version);
    }

    /// <summary>The usual tables, some with other rows.</summary>
    public static Bundle TablesWith(params (string Name, string Text)[] changed) =>
        new("textasset.uab",
            [.. changed.Concat(Tables.Select(table => (table.Key, table.Value))).DistinctBy(table => table.Item1)
                .Select(table => Text(table.Item1, table.Item2))]);

    public static BundleFile Text(string name, string text) => ContentPack.Text(name, text);

    /// <summary>The files of a set by name and content, in an order that can be compared.</summary>
    public static IEnumerable<(string, string)> Files(string folder) =>
        Directory.GetFileSystemEntries(folder).Order()
            .Select(path => (Path.GetFileName(path), File.Exists(path) ? Convert.ToBase64String(File.ReadAllBytes(path)) : "folder"));
}

/// <summary>Serves the sets of a folder, one folder for each version, on this machine alone.</summary>
sealed class UpdateServer : IDisposable
{
    readonly HttpListener _listener;
    readonly string _folder;
    readonly string _newest;

    public UpdateServer(string folder, string newest)
    {
        (_folder, _newest) = (folder, newest);
        for (int port = 20000 + Random.Shared.Next(20000); ; port++)
        {
            Address = new($"http://127.0.0.1:{port}/");
            _listener = new(); // one that has failed to start is of no further use
            _listener.Prefixes.Add(Address.AbsoluteUri);
            try
            {
                _listener.Start();
                break;
            }
            catch (HttpListenerException) { } // somebody has the port
        }
        _ = Serve();
    }

    public Uri Address { get; }

    /// <summary>Names of the files that were asked for.</summary>
    public ConcurrentQueue<string> Asked { get; } = [];

    /// <summary>May damage what is sent; null sends an error.</summary>
    public Func<string, byte[], byte[]?> Line { get; set; } = static (_, bytes) => bytes;

    /// <summary>Announces more bytes than it sends.</summary>
    public bool HangsUp { get; set; }

    async Task Serve()
    {
        while (_listener.IsListening)
        {
            try
            {
                var call = await _listener.GetContextAsync();
                string path = call.Request.Url!.AbsolutePath["/android/release/".Length..], name = Path.GetFileName(path);
                Asked.Enqueue(name);
                string file = Path.Combine(_folder, path == name ? $"{_newest}/{name}" : path);
                if (File.Exists(file) && Line(name, File.ReadAllBytes(file)) is { } bytes)
                {
                    bool cut = HangsUp && name is not ("ver.uab" or "md5file.uab");
                    call.Response.ContentLength64 = bytes.Length;
                    await call.Response.OutputStream.WriteAsync(cut ? bytes[..(bytes.Length / 2)] : bytes);
                    if (cut)
                    {
                        call.Response.Abort();
                        continue;
                    }
                }
                else call.Response.StatusCode = 404;
                call.Response.Close();
            }
            catch (Exception failure) when (failure is HttpListenerException or ObjectDisposedException or IOException) { }
        }
    }

    public void Dispose() => _listener.Close();
}

/// <summary>Remembers what the player was told.</summary>
sealed class StartView : IStartView
{
    public readonly List<string> Notices = [];
    public Action? Retry;
    public string Asked = "";
    public bool Copied;

    public void OpenUncompress() => Copied = true;
    public void SetUncompress(float progress) { }
    public void OpenCheckVer() { }
    public void OpenDownloading() { }
    public void SetDownloading(long bytes, long total, float speed) { }
    public void SetApkDownloading(long bytes, float progress, float speed) { }
    public void OpenLoading() { }
    public void SetLoading(float progress) { }
    public void AddNotice(string text, int param) => Notices.Add(text);
    public void AskRetry(string text, Action retry) => (Asked, Retry) = (text, retry);
}
