using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Social;
using Qingshi.Client.Town;
using Qingshi.Client.UI;

namespace Qingshi.Playing;

partial class PlayWorld
{
    /// <summary>Lets the fight that is about to begin run by itself until its result stands.</summary>
    public void WatchFight()
    {
        WaitForScene(Scene.Game);
        Fights.Instance.Logic.IsAutoFight = true;
        Until(() => Fights.Instance.IsSettled, patience: 120);
    }

    public void LeaveFight()
    {
        Fights.Instance.ExitFight();
        WaitForScene(Scene.Main);
        Wait(.5);
    }

    /// <summary>Clicks the received items away, once they show.</summary>
    public void TakeReward()
    {
        Read("獲得物品");
        Click("點擊任意處繼續");
        Until(() => !IsOpen(UIID.JourneySuccess));
    }

    public ChatSystemView OpenChat()
    {
        Click(View<MainView>().chat_btn);
        return View<ChatSystemView>();
    }

    /// <summary>The server goes away under the player and comes back, changed meanwhile. The game finds it by itself.</summary>
    public void LoseLine(Action<Server.Core.Player>? meanwhile = null)
    {
        StopServer();
        Read("重新連線");
        StartServer();
        if (meanwhile != null) OnServer(meanwhile);
        Until(() => !CanvasView.Instance.IsOpenConnect && Line.IsLogin);
        Wait(.2);
    }

    public void FoundLegion(string name)
    {
        Visit(UIID.Corps);
        Click("創建軍團");
        Type("最多七個字", name);
        Click("豎旗建團");
    }
}
