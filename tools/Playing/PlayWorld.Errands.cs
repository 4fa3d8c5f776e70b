using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Social;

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

    public ChatSystemView OpenChat()
    {
        Click(View<MainView>().chat_btn);
        return View<ChatSystemView>();
    }

    public void FoundLegion(string name)
    {
        Visit(UIID.Corps);
        Click("創建軍團");
        Type("最多七個字", name);
        Click("豎旗建團");
    }
}
