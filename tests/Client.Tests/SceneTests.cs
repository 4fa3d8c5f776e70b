using Qingshi.Client.UI;
using Qingshi.Pack.Check;

namespace Qingshi.Client.Tests;

/// <summary>Every screen with its made-up data, as a player would first see it.</summary>
public sealed class SceneTests
{
    public static TheoryData<string> All => [.. Scenes.Names];

    [Theory]
    [MemberData(nameof(All))]
    public void The_scene_looks_whole(string scene)
    {
        using var game = new GameWorld();
        None(SceneCheck.Run(scene));
    }

    [Fact]
    public void Every_screen_has_a_scene()
    {
        using var game = new GameWorld();
        None(SceneCheck.Unseen(() => game.Restart()));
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

    static void None(IEnumerable<string> faults)
    {
        string lines = string.Join('\n', faults);
        Assert.True(lines == "", lines);
    }
}
