using Qingshi.Client.Activities;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Client.Town;
using static Qingshi.Samples.PlayerSamples;

namespace Qingshi.Samples;

/// <summary>The screens of this folder.</summary>
public static class TownSamples
{
    [Sample("main-city", UIID.Main)]
    public static void MainCity()
    {
        SignIn();
        Role.Instance.isFirstLogin = true;
        Role.Instance.OnLine = true;
        Role.Instance.isRecover = 1;
        OnLineMgr.Instance.SyncOnLineList([new() { Id = 2, Value = 0 }]);
        ShopMgr.Instance.OpenWesternTips();
        foreach (string dot in new[] { "task_btn", "Sevendays", "RecruitList", "Corps", "add_btn" })
            NotifyMgr.Instance.CreateNotifyTree(dot).NotifyState = true;
        TownScene.Build(NodeTree.Scene);
        UIFace.GetSingleton().ForceOpen(UIID.Main);
        Say("臥龍先生", 2, "第三隊缺一盾，來者速入。");
        Say("江東小霸王", 3, "今晚八點攻許昌！");
    }

    [Sample("officer", UIID.MainFunction)]
    public static void Officer()
    {
        SignIn();
        MainFunctionCtrl.Open(TownPlan.Diviner);
    }

    [Sample("officer-early", UIID.MainFunction)]
    public static void EarlyOfficer()
    {
        SignIn();
        Role.Instance.Level = 24;
        MainFunctionCtrl.Open(TownPlan.Drillmaster);
    }

    [Sample("buy-stamina", UIID.PurchaseEnergy)]
    public static void BuyStamina()
    {
        SignIn();
        PurchaseEnergyCtrl.Open(Energy.Power);
    }

    [Sample("level-up", UIID.TeamUpgrade)]
    public static void LevelUp()
    {
        SignIn();
        TeamUpgradeCtrl.Open(before: 11, after: 12);
    }

    [Sample("player", UIID.Majesty)]
    public static void Player() => Open(UIID.Majesty);

    [Sample("player-name", UIID.Majesty)]
    public static void Name()
    {
        Player();
        CanvasView.CanvasRoot.GetBelow<MajestyView>()!.ChangeName_btn.Click();
    }

    [Sample("player-frames", UIID.Majesty)]
    public static void Frames()
    {
        Player();
        CanvasView.CanvasRoot.GetBelow<MajestyView>()!.ChangeCircle_btn.Click();
    }

    [Sample("player-portraits", UIID.Majesty)]
    public static void Portraits()
    {
        Player();
        CanvasView.CanvasRoot.GetBelow<MajestyView>()!.ChangePortrait_btn.Click();
    }

    [Sample("player-settings", UIID.Majesty)]
    public static void Settings()
    {
        Player();
        CanvasView.CanvasRoot.GetBelow<MajestyView>()!.Settings_btn.Click();
    }

    [Sample("vip", UIID.VIP)]
    public static void Vip() => Open(UIID.VIP);

    [Sample("stronger", UIID.Stronger)]
    public static void Stronger() => Open(UIID.Stronger);

    [Sample("service", UIID.CustomerService)]
    public static void Service() => Open(UIID.CustomerService);

    static void Open(UIID screen)
    {
        SignIn();
        UIFace.GetSingleton().Open(screen);
    }
}
