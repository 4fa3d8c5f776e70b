namespace Qingshi.Client.Core;

/// <summary>What only developers want to follow: silent unless debug mode is on. Faults go to the log itself, always.</summary>
public static class EDebug
{
    public static bool EnableDebug { get; set; }

    public static void Log(object? message)
    {
        if (EnableDebug) Qingshi.Engine.Log.Info($"{message}");
    }

    public static void LogFormat(string format, params object?[] args)
    {
        if (EnableDebug) Qingshi.Engine.Log.Info(string.Format(format, args));
    }

    public static void LogWarning(string message)
    {
        if (EnableDebug) Qingshi.Engine.Log.Warning(message);
    }

    public static void LogWarningFormat(string format, params object?[] args)
    {
        if (EnableDebug) Qingshi.Engine.Log.Warning(string.Format(format, args));
    }
}
