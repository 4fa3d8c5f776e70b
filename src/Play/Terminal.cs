using System.Runtime.InteropServices;
using Qingshi.Engine;

namespace Qingshi.Play;

/// <summary>
/// Who starts the program reads here what it has to say before its window is open. Windows gives a program with a window no
/// terminal, not even the one that it was called from.
/// </summary>
static class Terminal
{
    const int Output = -11, Errors = -12, Caller = -1, Disk = 1, Pipe = 3;

    static bool s_isRead = !OperatingSystem.IsWindows() || IsLed(Errors);

    /// <summary>
    /// Writes to the terminal that the program was called from. What was led into a file or to another program goes on there.
    /// </summary>
    public static void Join()
    {
        if (!OperatingSystem.IsWindows()) return;
        var led = new[] { Output, Errors }.Where(IsLed).Select(stream => (stream, GetStdHandle(stream))).ToArray();
        s_isRead |= AttachConsole(Caller);
        foreach (var (stream, handle) in led) SetStdHandle(stream, handle);
    }

    /// <summary>
    /// A server that was called from no terminal gets one of its own, by which it is seen and closed. It vanishes with the program,
    /// so it is no place for complaints.
    /// </summary>
    public static void Open()
    {
        if (!s_isRead) AllocConsole();
    }

    /// <summary>Says what is wrong with the command: where nobody reads the terminal, in a box of the system.</summary>
    public static void Complain(string reason)
    {
        if (s_isRead) Console.Error.WriteLine(reason);
        else SystemBox.Show(Launcher.Title, reason);
    }

    static bool IsLed(int stream) => GetFileType(GetStdHandle(stream)) is Disk or Pipe;

    [DllImport("kernel32")]
    static extern nint GetStdHandle(int stream);

    [DllImport("kernel32")]
    static extern bool SetStdHandle(int stream, nint handle);

    [DllImport("kernel32")]
    static extern int GetFileType(nint handle);

    [DllImport("kernel32")]
    static extern bool AttachConsole(int process);

    [DllImport("kernel32")]
    static extern bool AllocConsole();
}
