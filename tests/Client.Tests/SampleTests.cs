using Qingshi.Pack.Check;

namespace Qingshi.Client.Tests;

/// <summary>Every screen with its made-up data, as a player would first see it.</summary>
public sealed class SampleTests
{
    public static TheoryData<string> All => [.. Sample.Names];

    [Theory]
    [MemberData(nameof(All))]
    public void The_sample_looks_whole(string sample)
    {
        using var game = new GameWorld();
        Faults.None(SampleCheck.Run(sample));
    }

    [Fact]
    public void Every_screen_has_a_sample()
    {
        using var game = new GameWorld();
        Faults.None(SampleCheck.Unseen());
    }

    [Fact]
    public void No_resource_is_an_empty_node_without_a_known_reason()
    {
        using var game = new GameWorld();
        Faults.None(SampleCheck.EmptyResources(BuiltByCode.Resources, BuiltByCode.Unbuilt));
        Assert.Equal(
            ["the resource 7 castle_air loads as an empty node", "film_home is no empty node: take its row out of unbuilt.tsv"],
            SampleCheck.EmptyResources([(7, "castle_air"), (8, "castle_sand"), (9, "film_home")], ["castle_sand", "film_home"]));
    }
}
