namespace Qingshi.Pack.Bundles;

static class LockFile
{
    const int Pause = 50, Patience = 10 * 60 * 1000; // milliseconds

    /// <summary>Waits while another program holds the file, and holds it until the result is disposed of.</summary>
    public static FileStream Hold(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        for (int waited = 0; ; waited += Pause)
        {
            try { return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) when (waited < Patience) { Thread.Sleep(Pause); }
        }
    }
}
