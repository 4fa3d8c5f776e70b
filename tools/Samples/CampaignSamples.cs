using Qingshi.Client.Campaign;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Samples;

public static class CampaignSamples
{
    static BattleMgr Campaign => BattleMgr.GetBattle();

    [Sample("chapter", UIID.BattleNew)]
    public static void Chapter() => Open(10408, UIID.BattleNew, 104);

    [Sample("chapter-elite", UIID.BattleNew)]
    public static void Elite() => Open(20307, UIID.BattleNew, 203);

    [Sample("chapter-walk", UIID.Battle)]
    public static void Walk()
    {
        WinUpTo(10604);
        Campaign.isNext = true;
        UIFace.GetSingleton().Open(UIID.Battle, 106);
    }

    [Sample("chapter-intro", UIID.BattleShade)]
    public static void Intro()
    {
        Chapter();
        UIFace.GetSingleton().Open(UIID.BattleShade, 104);
    }

    [Sample("stage", UIID.Customs)]
    public static void Stage()
    {
        Chapter();
        Campaign.OpenCustoms(10404);
    }

    [Sample("stage-first", UIID.Customs)]
    public static void FirstTime()
    {
        Open(10109, UIID.BattleNew, 101);
        Campaign.OpenCustoms(10110);
    }

    [Sample("stage-attempts", UIID.Customs)]
    public static void Attempts()
    {
        Elite();
        Campaign.GetorReduce(20301, 3);
        Campaign.OpenCustoms(20301);
        CanvasView.CanvasRoot.GetBelow<CustomsPassView>()!.buy_btn.Click();
    }

    [Sample("sweep", UIID.Sweep)]
    public static void Sweep()
    {
        Chapter();
        int[][] drops = [[60122, 30098, 70011], [], [60154]];
        var entries = drops.Select(items => new Msg.PVEFightResponse
        {
            Exp = 60, PoolExp = 240, Cash = 1_296, Items = { items.Select(item => new Item { ItemID = item, ItemNum = 2 }) },
        });
        UIFace.GetSingleton().Open(UIID.Sweep, new Msg.sweep_list { Objs = { entries } });
        CanvasView.CanvasRoot.GetBelow<SweepView>()!.Rapid_btn.Click();
    }

    [Sample("sweep-tower", UIID.Sweep)]
    public static void SweepTower()
    {
        TrialSamples.Middle();
        var tiers = Enumerable.Range(1, 3).Select(tier => new Msg.PVEFightResponse { Cash = 960 + 64 * tier, HeroExp = 320 + 16 * tier });
        UIFace.GetSingleton().Open(UIID.Sweep, new Msg.sweep_list { Objs = { tiers } }, SweepKind.Tower);
    }

    [Sample("weekdays", UIID.ActivityBattle)]
    public static void Weekdays() => Open(40102, UIID.ActivityBattle);

    [Sample("weekdays-difficulty", UIID.AelecttheDifficulty)]
    public static void Difficulty()
    {
        Weekdays();
        UIFace.GetSingleton().Open(UIID.AelecttheDifficulty, 401);
    }

    static void Open(int won, UIID screen, params object[] args)
    {
        WinUpTo(won);
        UIFace.GetSingleton().Open(screen, args);
    }

    public static void WinUpTo(int last)
    {
        FormationSamples.SignIn();
        Campaign.Clear();
        var road = JsonMgr.GetSingleton().GetTypeBattle(BattleMgr.getTpe(last)).SelectMany(chapter => chapter.section);
        foreach (int stage in road.TakeWhile(stage => stage <= last)) Campaign.Refresh(stage, stage % 3 == 1 ? 2 : 3);
    }
}
