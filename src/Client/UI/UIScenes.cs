using Qingshi.Art.Figures;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.UI;

/// <summary>The root canvas's own signs and the windows that every feature shares, to look at.</summary>
public static class UIScenes
{
    static CanvasView Canvas => CanvasView.Instance;

    [Scene("question")]
    public static void Question()
    {
        Backdrop();
        TipCtrl.Ask(37, null);
    }

    [Scene("rules")]
    public static void Rules()
    {
        Backdrop();
        UIFace.GetSingleton().Open(UIID.ArenaRule, 1001);
    }

    [Scene("rank-change")]
    public static void RankChange()
    {
        Backdrop();
        UIFace.GetSingleton().Open(UIID.ArenaChange, 100, 50);
    }

    [Scene("notices")]
    public static void Notices()
    {
        Backdrop();
        Canvas.AddNotice(ErrorConst.陣容保存成功);
        Canvas.AddNotice("劉備 加入了隊伍", 0);
        Canvas.AddNotice("伺服器拒絕了這個請求", 1);
    }

    [Scene("loading")]
    public static void Loading()
    {
        Canvas.OpenLoading();
        Canvas.SetLoading(.62f);
    }

    [Scene("waiting")]
    public static void Waiting()
    {
        Backdrop();
        Canvas.OpenWaiting(1);
    }

    [Scene("reconnect")]
    public static void Reconnect()
    {
        Backdrop();
        Canvas.OpenConnect(true);
    }

    [Scene("envelope")]
    public static void Envelope()
    {
        Backdrop();
        Canvas.OpenEnvolope(true);
    }

    [Scene("fight-power")]
    public static void FightPower()
    {
        Backdrop();
        PlayerScenes.SignIn();
        Canvas.OnHeroFightPowerChange(128400, 131950);
    }

    [Scene("long-list")]
    public static void LongList()
    {
        var list = Layouts.Make<ListSample>(Backdrop());
        list.names_obj.Get<ScrollRectView>()!.AsyncData(Enumerable.Range(1, 1000).Cast<object>());
    }

    [Scene("received")]
    public static void Received()
    {
        Backdrop();
        UIFace.GetSingleton().Open(UIID.JourneySuccess, new List<Item>
        {
            new() { ItemID = 2001, ItemNum = 5000 }, new() { ItemID = 2000, ItemNum = 120 }, new() { ItemID = 70021, ItemNum = 3 },
            new() { ItemID = 60124, ItemNum = 1 }, new() { ItemID = 70011, ItemNum = 12 },
        }, "主公，這是第一章的賞賜。");
    }

    [Scene("tips")]
    public static void Tips()
    {
        Backdrop();
        TipsMgr.OpenItemTip(new(-700, 380), 60124, Alignment.LT, default);
        TipsMgr.OpenHeroTip(new(-160, 380), 11310, Alignment.LT, default);
        TipsMgr.OpenTreasureTip(new(420, 380), [(2001, 5000), (2000, 120), (70021, 3)], Alignment.LT, default);
        TipsMgr.OpenSimpleTip(new(-700, -100), 1002, Alignment.LT, default, 5, 5, 5, 5, 10);
    }

    [Scene("figure-stand")]
    public static void Stands()
    {
        var row = new Node("stands", Backdrop());
        row.Box.Size = new(1500, 700);
        row.Add(new Row { Gap = 20 });
        foreach (string name in new[] { "關羽", "諸葛亮", "大喬" })
        {
            var stand = new Node(name, row);
            stand.Box.Size = new(480, 700);
            stand.Add<FigureStand>().Show(Cast.Find(name));
        }
    }

    [Scene("widgets")]
    public static void Widgets() => Layouts.Make<WidgetSample>(Backdrop()).Fill();

    /// <summary>Hills at dusk, for what has no scene of its own behind it.</summary>
    public static Node Backdrop()
    {
        var ground = new Node("ground", new Node("ui", World.Scene).Add<Canvas>().Node);
        ground.Box.Fill();
        ground.Add(new Surface { Style = Styles.Get("backdrop dusk") });
        return ground.Parent!;
    }
}

public sealed class ListSample : ListSampleBase;

public sealed class ListSampleRow : ListSampleRowBase
{
    public override void SetInfo(object? data) => (name_txt.Text, number_txt.Text) = ($"第 {data} 號", $"{data}");
}

public sealed class WidgetSample : WidgetSampleBase
{
    const int Gold = 2001, Copper = 2000, FirstFace = 25501;

    public void Fill()
    {
        affordable.Show(Copper, 12800, 99999);
        dear.Show(Gold, 300, 120);
        free.Show(Gold, 0, 120);
        Countdown.Start(rest_txt, TimeMgr.GetUtcServerTime() + 5025, format: "還有 {0}");
        Countdown.Start(days_txt, TimeMgr.GetUtcServerTime() + 200000, format: "還有 {0}");
        talk_txt.Node.Get<FaceText>()!.Text = $"今晚攻許昌<quad name={FirstFace} />帶足軍糧<quad name={FirstFace + 2} />莫遲到。";
        rewards.Show(new ItemData(Gold, 300), new ItemData(60124, 2), new ItemData(70021, 12));
    }
}
