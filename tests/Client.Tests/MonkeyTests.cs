using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests;

/// <summary>A rich player is led to one function after the other and clicks there at random.</summary>
public sealed class MonkeyTests
{
    const int ClicksInEach = 25, Level = 80;

    /// <summary>They end the test's world, not a function.</summary>
    static readonly string[] s_waysOut = ["登出", "切換帳號", "離開遊戲", "退出遊戲"];

    /// <summary><c>MONKEY_SEEDS=100 ./test Monkey</c> lets him play longer.</summary>
    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, int.Parse(Environment.GetEnvironmentVariable("MONKEY_SEEDS") ?? "1"))];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void No_click_logs_an_error_or_leaves_a_waiting_sign(int seed)
    {
        using var game = PlayWorld.InCity(Level, (ItemID.Cash, 50_000_000), (ItemID.Gold, 100_000), (ItemID.ExpPool, 5_000_000),
            (ItemID.Medal, 50_000), (ItemID.Honor, 50_000), (51310, 1), (51320, 1), (51350, 1), (31414, 2), (50103, 9), (70093, 2));
        var random = new Random(seed);
        var functions = JsonMgr.GetSingleton().OpenFuncArray().Select(row => (UIID)row.forward).Where(Enum.IsDefined).Distinct().ToArray();
        random.Shuffle(functions);
        HashSet<UIID> seen = [];
        foreach (var screen in functions.Where(screen => screen != UIID.None))
        {
            GoHome(game);
            UIFace.GetSingleton().Open(screen);
            for (int i = 0; i < ClicksInEach; i++)
            {
                game.Until(() => !CanvasView.Instance.IsWaiting && !SceneMgr.Instance.IsLoadingScene);
                var controls = World.Lasting.GetAll<Control>().Where(IsOffered).ToArray();
                if (controls.Length > 0) game.Driver.Click(controls[random.Next(controls.Length)].Node);
                game.Wait(.1);
                seen.UnionWith(UIFace.GetSingleton().OpenList);
            }
        }
        Assert.True(seen.Count > functions.Length, $"He has seen only {seen.Count} screens.");
    }

    static bool IsOffered(Control control) =>
        control.Running && control.Node.Layer != Layers.HideUI && !s_waysOut.Contains(control.Node.GetBelow<Label>()?.Text)
        && control.Node.GetAbove<UIViewBase>()?.config.ID == (int)UIFace.GetSingleton().OpenList.LastOrDefault(id => id != UIID.Navicat);

    static void GoHome(PlayWorld game)
    {
        game.Until(() => !SceneMgr.Instance.IsLoadingScene);
        UIFace.GetSingleton().GoHome();
        game.WaitForScene(Scene.Main);
    }
}
