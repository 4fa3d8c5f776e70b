using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.Rendering;

/// <summary>A scenery, its middle at the node. A camera shows the one that woke last.</summary>
public sealed class SceneryModel : Component
{
    static readonly List<SceneryModel> s_all = [];

    internal static List<SceneryModel> All => s_all; // a list, so that walking it every frame takes no memory

    public Scenery? Scenery { get; set; }

    /// <summary>In place of the scenery's own.</summary>
    public Light? Light { get; set; }

    /// <summary>Builds and paints on other processors what is about to be shown. Nothing is built where nothing is drawn.</summary>
    public static void Prepare(Func<Scenery> build)
    {
        if (Studio.IsWatched) Task.Run(() => build().Prepare());
    }

    protected override void Enabled()
    {
        s_all.Add(this);
        if (Studio.IsWatched) Scenery?.Prepare();
    }

    protected override void Disabled() => s_all.Remove(this);
}
