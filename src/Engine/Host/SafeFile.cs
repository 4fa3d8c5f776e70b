namespace Qingshi.Engine;

public static class SafeFile
{
    /// <summary>In milliseconds. All pauses together are twice as long.</summary>
    const int LongestPause = 256;

    /// <summary>
    /// Writes beside the file and moves into place, so that a crash leaves the old or the new text, whole. What a full disk has cut short
    /// doesn't stay.
    /// </summary>
    /// <param name="secret">Only this user may read the file.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool secret = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string aside = path + ".new";
        var how = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (secret)
        {
            File.Delete(aside); // a file that is there keeps its rights
            if (!OperatingSystem.IsWindows()) how.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }
        try
        {
            using (var file = new FileStream(aside, how))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            Move(aside, path);
        }
        finally
        {
            File.Delete(aside);
        }
    }

    /// <summary>As <see cref="Write(string, ReadOnlySpan{byte}, bool)"/>, with what another file holds.</summary>
    public static void Copy(string path, string place)
    {
        string aside = place + ".copy";
        try
        {
            File.Copy(path, aside, overwrite: true);
            Move(aside, place);
        }
        finally
        {
            File.Delete(aside);
        }
    }

    /// <summary>Puts a file into the place of another. On Windows, whoever looks through new files may hold either for a moment.</summary>
    public static void Move(string path, string place)
    {
        for (int pause = 1; ; pause *= 2)
        {
            try
            {
                File.Move(path, place, overwrite: true);
                return;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException
                && OperatingSystem.IsWindows() && pause <= LongestPause && File.Exists(path))
            {
                Thread.Sleep(pause);
            }
        }
    }

    /// <summary>A name that is free beside the file: "game.damaged-1.json".</summary>
    public static string NameForDamaged(string path) => Enumerable.Range(1, int.MaxValue)
        .Select(number => Path.ChangeExtension(path, $"damaged-{number}{Path.GetExtension(path)}")).First(name => !File.Exists(name));

    public static void Write(string path, string text, bool secret = false) =>
        Write(path, System.Text.Encoding.UTF8.GetBytes(text), secret);
}
