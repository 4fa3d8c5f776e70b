using System.Text;

namespace Qingshi.Engine;

/// <summary>
/// Writes the log to the terminal and to a file in the data folder. That of the start before is kept beside it. A fault that returns
/// in every frame is written the 1st, 2nd, 4th, 8th … time, so that others find room beside it.
/// </summary>
public sealed class LogFile : TextWriter
{
    const long MostBytes = 8 << 20;
    const int MostFaults = 1000;

    readonly StreamWriter _file;
    readonly TerminalLines _terminal = new();

    /// <summary>How often each fault came.</summary>
    readonly Dictionary<string, int> _faults = [];

    LogFile(string path)
    {
        Place = path;
        _file = new(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read)) { AutoFlush = true };
    }

    public string Place { get; }

    public override Encoding Encoding => Encoding.UTF8;

    /// <param name="name">Of the program that holds the folder's lock of this name.</param>
    public static LogFile Begin(string name)
    {
        string path = Path.Combine(AppFolders.Data, name + ".log");
        if (File.Exists(path)) SafeFile.Move(path, Path.ChangeExtension(path, ".before.log"));
        var log = new LogFile(path);
        Log.Output = log;
        return log;
    }

    public override void WriteLine(string? value)
    {
        if (value == null) return;
        int times = TimesOf(value);
        if (!int.IsPow2(times)) return;
        if (times > 1) value += $"\n({times} times by now)";
        _terminal.Add(value);
        try
        {
            if (_file.BaseStream.Position < MostBytes) _file.WriteLine($"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {value}");
        }
        catch (IOException) { } // a full disk is no reason to stop playing
    }

    int TimesOf(string line)
    {
        if (!line.StartsWith($"{LogKind.Error}:") && !line.StartsWith($"{LogKind.Exception}:")) return 1;
        if (_faults.Count == MostFaults) _faults.Clear();
        return _faults[line] = _faults.GetValueOrDefault(line) + 1;
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            _terminal.Dispose();
            _file.Dispose();
        }
        base.Dispose(disposing);
    }
}
