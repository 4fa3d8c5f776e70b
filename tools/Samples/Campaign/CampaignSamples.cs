using Qingshi.Client.Campaign;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Samples;

public static class CampaignSamples
{
    static BattleMgr Campaign => BattleMgr.Instance;

    [Sample("chapter", UIID.BattleNew)]
    public static void Chapter()
    {
        OpenChapter(10408);
        Role.Instance.Level = 26; // the next stage waits for another level
    }

    [Sample("chapter-elite", UIID.BattleNew)]
    public static void Elite() => OpenChapter(20307);

    [Sample("chapter-walk", UIID.Battle)]
    public static void Walk()
    {
        WinUpTo(10604);
        Campaign.isNext = true;
        UIFace.GetSingleton().Open(UIID.Battle);
    }

    [Sample("chapter-intro", UIID.BattleShade)]
    public static void Intro()
    {
        Chapter();
        BattleShadeCtrl.Open(104);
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
        OpenChapter(10109);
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
        SweepCtrl.Open(new() { Objs = { entries } }, SweepKind.Stage);
        CanvasView.CanvasRoot.GetBelow<SweepView>()!.Rapid_btn.Click();
    }

    [Sample("sweep-tower", UIID.Sweep)]
    public static void SweepTower()
    {
        TowerSamples.Middle();
        var tiers = Enumerable.Range(1, 3).Select(tier => new Msg.PVEFightResponse { Cash = 960 + 64 * tier, HeroExp = 320 + 16 * tier });
        SweepCtrl.Open(new() { Objs = { tiers } }, SweepKind.Tower);
    }

    [Sample("weekdays", UIID.ActivityBattle)]
    public static void Weekdays()
    {
        WinUpTo(40102);
        UIFace.GetSingleton().Open(UIID.ActivityBattle);
    }

    [Sample("weekdays-difficulty", UIID.AelecttheDifficulty)]
    public static void Difficulty()
    {
        Weekdays();
        AelecttheDifficultyCtrl.Open(401);
    }

    static void OpenChapter(int won)
    {
        WinUpTo(won);
        BattleCtrl.Open(BattleMgr.getChapter(won));
    }

    public static void WinUpTo(int last)
    {
        FormationSamples.SignIn();
        Campaign.Clear();
        var road = JsonMgr.GetSingleton().GetTypeBattle(BattleMgr.getTpe(last)).SelectMany(chapter => chapter.section);
        foreach (int stage in road.TakeWhile(stage => stage <= last)) Campaign.Refresh(stage, stage % 3 == 1 ? 2 : 3);
    }
}
