namespace Qingshi.Client.Core;

/// <summary>The game's log. Silent unless debug mode is on.</summary>
public static class EDebug
{
    public static bool EnableDebug { get; set; }

    /// <summary>Lets errors through outside debug mode too: tests and checks fail by them.</summary>
    public static bool ShowErrors { get; set; }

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

    public static void LogError(string message)
    {
        if (EnableDebug || ShowErrors) Qingshi.Engine.Log.Error(message);
    }

    public static void LogErrorFormat(string format, params object?[] args)
    {
        if (EnableDebug || ShowErrors) Qingshi.Engine.Log.Error(string.Format(format, args));
    }
}
