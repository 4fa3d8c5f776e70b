using Qingshi.Bench;
using Qingshi.Engine.Nodes;

/// <summary>The runtime calls this, by its name, before the game's own first line: the game needs no door for a visitor.</summary>
static class StartupHook
{
    public static void Initialize()
    {
        var visitor = Type.GetType(Environment.GetEnvironmentVariable(Visitor.Setting)!)!;
        new Node(visitor.Name, NodeTree.Lasting).Add((Visitor)Activator.CreateInstance(visitor)!);
    }
}
