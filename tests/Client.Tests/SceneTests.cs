using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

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
        var faults = new List<string>();
        var unseen = UIFace.GetSingleton().Screens.Keys.ToHashSet();
        string name = "";
        Log.Written += Hear;
        try
        {
            foreach (string scene in Scenes.Names)
            {
                name = scene;
                Guarded.Call(() => Scenes.Open(scene));
                game.Driver.Wait(1); // windows have opened by then
                unseen.ExceptWith(UIFace.GetSingleton().OpenList);
                faults.AddRange(LayoutCheck.Run().Select(fault => $"{scene}: {fault}"));
            }
        }
        finally { Log.Written -= Hear; }
        faults.AddRange(unseen.Select(id => $"the screen {id} has no scene"));
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void Hear(LogLine line)
        {
            if (line.Kind is LogKind.Error or LogKind.Exception) faults.Add($"{name}: {line.Text}");
        }
    }
}
