using Qingshi.Engine;

namespace Qingshi.Play;

/// <summary>Another process has the data folder.</summary>
sealed class FolderTakenException(string message) : InvalidOperationException(message);

/// <summary>Two games or two servers on one data folder would lose each other's progress. A lock ends with its process.</summary>
static class FolderLock
{
    /// <summary>What the systems say of a file that another process has.</summary>
    const int LinuxHeld = 11, MacHeld = 35, WindowsHeld = 32, WindowsLocked = 33;

    /// <param name="what">"game" or "server".</param>
    /// <param name="holder">Who may have it already.</param>
    /// <exception cref="FolderTakenException"/>
    public static IDisposable Take(string what, string holder) => TryTake(what) ?? throw new FolderTakenException(
        $"{AppFolders.Data} is in use by {holder}. Close that first, or name another folder in QINGSHI_DATA.");

    /// <summary>Null when another process has it.</summary>
    public static IDisposable? TryTake(string what)
    {
        string file = Path.Combine(AppFolders.Data, what + ".lock");
        try { return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException failure) when ((failure.HResult & 0xFFFF) is LinuxHeld or MacHeld or WindowsHeld or WindowsLocked)
        {
            return null;
        }
    }
}
