using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Views;
using Qingshi.Protocol;

namespace Qingshi.Samples;

/// <summary>What every feature shows items with, to look at.</summary>
public static class SharedSamples
{
    [Sample("received", UIID.JourneySuccess)]
    public static void Received()
    {
        UISamples.Backdrop();
        JourneySuccessCtrl.Open(
        [
            new() { ItemID = 2001, ItemNum = 5000 }, new() { ItemID = 2000, ItemNum = 120 }, new() { ItemID = 70021, ItemNum = 3 },
            new() { ItemID = 60124, ItemNum = 1 }, new() { ItemID = 70011, ItemNum = 12 },
        ], "主公，這是第一章的賞賜。");
    }

    [Sample("received-many")]
    public static void ReceivedMany()
    {
        UISamples.Backdrop();
        int[] things = [2001, 60121, 60122, 60123, 60124, 70011, 70012, 70021, 50101, 50121, 30092];
        JourneySuccessCtrl.Open([.. things.Select((id, i) => new Item { ItemID = id, ItemNum = 1 + i * 7 })]);
    }

    [Sample("tips", UIID.Tips)]
    public static void Tips()
    {
        PlayerSamples.SignIn();
        HeroMgr.Instance.GetHeroData(11310)!.Rare = 8;
        UISamples.Backdrop();
        TipsMgr.OpenItemTip(new(-700, 380), 60124, Alignment.LT, default);
        TipsMgr.OpenHeroTip(new(-160, 380), 11310, Alignment.LT, default);
        TipsMgr.OpenTreasureTip(new(420, 380), [(2001, 5000), (2000, 120), (70021, 3)], Alignment.LT, default);
        TipsMgr.OpenSimpleTip(new(-700, -100), 1002, Alignment.LT, default, 5, 5, 5, 5, 10);
    }

    [Sample("widgets")]
    public static void Widgets() => Layouts.Make<WidgetSample>(UISamples.Backdrop()).Fill();
}

public sealed class WidgetSample : WidgetSampleBase
{
    const int Gold = 2001, Copper = 2000, FirstFace = 25501;

    public void Fill()
    {
        (Role.Instance.Cash, Role.Instance.Gold, Role.Instance.LockedGold) = (99_999, 120, 0);
        affordable.Show(Copper, 12800);
        dear.Show(Gold, 300);
        free.Show(Gold, 0);
        Countdown.Start(rest_txt, TimeMgr.GetUtcServerTime() + 5025, format: "還有 {0}");
        Countdown.Start(days_txt, TimeMgr.GetUtcServerTime() + 200000, format: "還有 {0}");
        talk_txt.Node.Get<FaceText>()!.Text = $"今晚攻許昌<quad name={FirstFace} />帶足軍糧<quad name={FirstFace + 2} />莫遲到。";
        rewards.Show(new ItemData(Gold, 300), new ItemData(60124, 2), new ItemData(70021, 12));
    }
}
