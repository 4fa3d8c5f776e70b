using Qingshi.Client.UI;

namespace Qingshi.Client.Tests;

/// <summary>Every screen with its made-up data, as a player would first see it.</summary>
public sealed class SceneTests
{
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1280, 720)]
    [InlineData(1440, 1080)]
    public void Every_screen_has_a_scene_and_looks_whole(int width, int height)
    {
        using var game = new GameWorld(width, height);
        var faults = SceneCheck.Run(game.Driver);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
