using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Qingshi.Engine;
using Qingshi.Engine.Assets;

namespace Qingshi.Pack.Bundles;

/// <summary>
/// Brings a folder of bundles up to date. Each file keeps its stamp in the bundle, so that only what has changed is
/// made again, and a bundle in which nothing has changed is left alone.
/// </summary>
static class BundleWriter
{
    const int FilesBetweenReports = 200;

    static readonly DateTimeOffset Epoch = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>Pictures and sounds don't get smaller, and open faster as they are.</summary>
    static readonly HashSet<string> Packed = [".txt", ".font"];

    /// <returns>The names of the bundles that were written.</returns>
    public static IReadOnlyList<string> Write(string folder, IReadOnlyList<Bundle> bundles, string version)
    {
        string index = BundleManifest.Write(bundles.Select(b => (b.Name, b.Needs.AsEnumerable())));
        var all = bundles.Append(new(BundleManifest.File,
            [new(BundleManifest.Asset + ".txt", Fingerprint.Of(index), () => Encoding.UTF8.GetBytes(index))])).ToArray();

        var lines = File.Exists(Path.Combine(folder, BundleManifest.DigestFile))
            ? File.ReadAllLines(Path.Combine(folder, BundleManifest.DigestFile)).ToDictionary(line => line.Split('|')[0])
            : [];
        var changed = all.Where(b => !lines.ContainsKey(b.Name) || !IsCurrent(Path.Combine(folder, b.Name), b)).ToArray();
        // Without a manifest the next run looks at every bundle: an interrupted one leaves nothing half done.
        if (changed.Length > 0) File.Delete(Path.Combine(folder, BundleManifest.DigestFile));
        var contents = Make(folder, changed);
        Parallel.ForEach(changed, bundle => SafeFile.Write(Path.Combine(folder, bundle.Name), Zip(bundle, contents)));
        foreach (var bundle in changed) lines[bundle.Name] = Line(folder, bundle.Name);

        SafeFile.Write(Path.Combine(folder, BundleManifest.DigestFile), string.Concat(all.Select(b => lines[b.Name] + "\n")));
        SafeFile.Write(Path.Combine(folder, BundleManifest.VersionFile), version);
        foreach (string old in lines.Keys.Except(all.Select(b => b.Name))) File.Delete(Path.Combine(folder, old));
        return [.. changed.Select(b => b.Name)];
    }

    static string Line(string folder, string name)
    {
        using var file = File.OpenRead(Path.Combine(folder, name));
        return $"{name}|{Convert.ToHexStringLower(MD5.HashData(file))}|{file.Length}";
    }

    static bool IsCurrent(string path, Bundle bundle)
    {
        using var zip = Open(path);
        return zip != null && zip.Entries.Select(e => (e.Name, e.Comment)).SequenceEqual(Sorted(bundle).Select(f => (f.Name, f.Stamp)));
    }

    static IEnumerable<BundleFile> Sorted(Bundle bundle) => bundle.Files.OrderBy(f => f.Name, StringComparer.Ordinal);

    static ZipArchive? Open(string path)
    {
        if (!File.Exists(path)) return null;
        try { return ZipFile.OpenRead(path); }
        catch (InvalidDataException) { return null; }
    }

    /// <summary>The bytes of all files of the bundles: from the old bundles where the stamp is the same, else made now.</summary>
    static ConcurrentDictionary<BundleFile, byte[]> Make(string folder, Bundle[] bundles)
    {
        var contents = new ConcurrentDictionary<BundleFile, byte[]>(ReferenceEqualityComparer.Instance);
        foreach (var bundle in bundles)
        {
            using var old = Open(Path.Combine(folder, bundle.Name));
            if (old == null) continue;
            var kept = old.Entries.ToLookup(e => (e.Name, e.Comment));
            foreach (var file in bundle.Files)
            {
                if (kept[(file.Name, file.Stamp)].FirstOrDefault() is not { } entry) continue;
                using var content = entry.Open();
                var bytes = new byte[entry.Length];
                content.ReadExactly(bytes);
                contents[file] = bytes;
            }
        }
        // By name, the pictures of one figure follow each other, and its body is built once.
        var missing = new ConcurrentQueue<BundleFile>(
            bundles.SelectMany(b => b.Files).Where(f => !contents.ContainsKey(f)).OrderBy(f => f.Name, StringComparer.Ordinal));
        int wanted = missing.Count, made = 0;
        // On threads of their own: drawing and playing share their work out over the pool and would wait for each other.
        Task.WaitAll(
            Enumerable.Range(0, Environment.ProcessorCount).Select(_ => Task.Factory.StartNew(MakeNext, TaskCreationOptions.LongRunning)));
        return contents;

        void MakeNext()
        {
            while (missing.TryDequeue(out var file))
            {
                contents[file] = MadeFiles.Get(file);
                if (Interlocked.Increment(ref made) is var count && count % FilesBetweenReports == 0)
                    Console.WriteLine($"  {count} of {wanted} files");
            }
        }
    }

    static byte[] Zip(Bundle bundle, ConcurrentDictionary<BundleFile, byte[]> contents)
    {
        var memory = new MemoryStream();
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var file in Sorted(bundle))
            {
                var entry = zip.CreateEntry(file.Name,
                    Packed.Contains(Path.GetExtension(file.Name)) ? CompressionLevel.Optimal : CompressionLevel.NoCompression);
                entry.LastWriteTime = Epoch;
                entry.Comment = file.Stamp;
                using var target = entry.Open();
                target.Write(contents[file]);
            }
        }
        return memory.ToArray();
    }
}
