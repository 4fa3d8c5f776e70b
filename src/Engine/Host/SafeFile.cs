namespace Qingshi.Engine;

public static class SafeFile
{
    /// <summary>Writes beside the file and moves into place, so that a crash leaves the old or the new text, whole.</summary>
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
        using (var file = new FileStream(aside, how))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(aside, path, overwrite: true);
    }

    public static void Write(string path, string text, bool secret = false) =>
        Write(path, System.Text.Encoding.UTF8.GetBytes(text), secret);
}
