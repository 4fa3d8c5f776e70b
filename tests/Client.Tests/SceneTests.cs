using Qingshi.Client.UI;
using Qingshi.Pack.Check;

namespace Qingshi.Client.Tests;

/// <summary>Every screen with its made-up data, as a player would first see it.</summary>
public sealed class SceneTests
{
    /// <summary>Each scene is opened once, in a world of its own, whichever test asks first.</summary>
    static readonly Dictionary<string, SceneReport> s_reports = [];

    public static TheoryData<string> All => [.. Scenes.Names];

    [Theory]
    [MemberData(nameof(All))]
    public void The_scene_looks_whole(string scene) => None(Report(scene).Faults);

    [Fact]
    public void Every_screen_has_a_scene()
    {
        var reports = Scenes.Names.Select(Report).ToArray();
        using var game = new GameWorld();
        None(SceneCheck.Unseen(reports));
    }

    [Fact]
    public void No_resource_is_an_empty_node_without_a_known_reason()
    {
        using var game = new GameWorld();
        None(SceneCheck.EmptyResources(BuiltByCode.Resources, BuiltByCode.Unbuilt));
        Assert.Equal(
            ["the resource 7 castle_air loads as an empty node", "film_home is no empty node: take its row out of unbuilt.tsv"],
            SceneCheck.EmptyResources([(7, "castle_air"), (8, "castle_sand"), (9, "film_home")], ["castle_sand", "film_home"]));
    }

    static SceneReport Report(string scene)
    {
        if (s_reports.TryGetValue(scene, out var known)) return known;
        using var game = new GameWorld();
        return s_reports[scene] = SceneCheck.Run(scene);
    }

    static void None(IEnumerable<string> faults)
    {
        string lines = string.Join('\n', faults);
        Assert.True(lines == "", lines);
    }
}
