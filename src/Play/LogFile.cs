using System.Text;
using Qingshi.Engine;

namespace Qingshi.Play;

/// <summary>Writes the log to the terminal and to a file in the data folder. That of the start before is kept beside it.</summary>
sealed class LogFile : TextWriter
{
    /// <summary>An error in every frame must not fill the disk.</summary>
    const long MostBytes = 8 << 20;

    readonly StreamWriter _file;

    LogFile(string path) => _file = new(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read)) { AutoFlush = true };

    public override Encoding Encoding => Encoding.UTF8;

    /// <param name="name">Of the program that holds the folder's lock of this name.</param>
    public static void Begin(string name)
    {
        string path = Path.Combine(AppFolders.Data, name + ".log");
        if (File.Exists(path)) File.Move(path, Path.ChangeExtension(path, ".before.log"), overwrite: true);
        Log.Output = new LogFile(path);
        AppDomain.CurrentDomain.UnhandledException += (_, end) => Log.Failure("the program ends", (Exception)end.ExceptionObject);
    }

    public override void WriteLine(string? value)
    {
        Console.Error.WriteLine(value);
        try
        {
            if (_file.BaseStream.Position < MostBytes) _file.WriteLine($"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {value}");
        }
        catch (IOException) { } // a full disk is no reason to stop playing
    }
}
