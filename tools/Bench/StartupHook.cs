using System.Runtime.Loader;
using Qingshi.Bench;

/// <summary>The runtime calls this, by its name, before the game's own first line: the game needs no door for a visitor.</summary>
static class StartupHook
{
    static readonly string s_folder = Path.GetDirectoryName(typeof(StartupHook).Assembly.Location)!;

    public static void Initialize()
    {
        // What the visitor brings along lies beside him, not beside the game.
        AssemblyLoadContext.Default.Resolving += (context, name) =>
            Path.Combine(s_folder, $"{name.Name}.dll") is var file && File.Exists(file) ? context.LoadFromAssemblyPath(file) : null;
        Invite();
    }

    static void Invite()
    {
        var visitor = Type.GetType(Environment.GetEnvironmentVariable(Visitor.Setting)!)!;
        ((Visitor)Activator.CreateInstance(visitor)!).SitDown();
    }
}
