using System.Collections.Concurrent;

namespace Qingshi.Engine;

public enum LogKind { Info, Warning, Error, Exception }

public readonly record struct LogLine(LogKind Kind, string Text, string Trace);

/// <summary>The program's log. Any thread may write; <see cref="Written"/> hears the lines on the game thread.</summary>
public static class Log
{
    static readonly ConcurrentQueue<LogLine> s_lines = new();

    /// <summary>Where lines go besides the listeners: the standard error stream unless a test or host says otherwise.</summary>
    public static TextWriter Output { get; set; } = Console.Error;

    /// <summary>Only the listeners hear of what matters less.</summary>
    public static LogKind Least { get; set; }

    public static event Action<LogLine>? Written;

    public static void Info(string text) => Write(LogKind.Info, text);
    public static void Warning(string text) => Write(LogKind.Warning, text);
    public static void Error(string text) => Write(LogKind.Error, text);

    public static void Failure(string where, Exception failure) =>
        Write(LogKind.Exception, $"{where}: {failure.GetType().Name}: {failure.Message}", failure.StackTrace ?? "");

    static void Write(LogKind kind, string text, string trace = "")
    {
        if (kind >= Least)
            lock (s_lines) Output.WriteLine(trace == "" ? $"{kind}: {text}" : $"{kind}: {text}\n{trace}");
        if (s_lines.Count < 1000) s_lines.Enqueue(new(kind, text, trace));
    }

    internal static void Deliver()
    {
        while (s_lines.TryDequeue(out var line))
        {
            try { Written?.Invoke(line); }
            catch (Exception failure) { Output.WriteLine($"log listener: {failure}"); }
        }
    }
}
