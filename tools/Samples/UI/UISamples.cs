using Qingshi.Art.Figures;
using Qingshi.Client.Views;
using Qingshi.Tables;

namespace Qingshi.Samples;

/// <summary>The root canvas's own signs and the windows that every feature shares, to look at.</summary>
public static class UISamples
{
    static CanvasView Canvas => CanvasView.Instance;

    [Sample("question", UIID.Tip)]
    public static void Question()
    {
        Backdrop();
        TipCtrl.Ask(37, null);
    }

    [Sample("rules", UIID.ArenaRule)]
    public static void Rules()
    {
        Backdrop();
        ArenaRuleCtrl.Open(1008);
    }

    [Sample("notices")]
    public static void Notices()
    {
        Backdrop();
        Canvas.AddNotice(ErrorConst.陣容保存成功);
        Canvas.AddNotice("劉備 加入了隊伍", 0);
        Canvas.AddNotice("伺服器拒絕了這個請求", 1);
    }

    [Sample("loading")]
    public static void Loading()
    {
        Canvas.OpenLoading();
        Canvas.SetLoading(.62f);
    }

    [Sample("update")]
    public static void Update()
    {
        Canvas.OpenCheckVer();
        Canvas.OpenUpdate(true, "86.4");
    }

    [Sample("waiting")]
    public static void Waiting()
    {
        Backdrop();
        Canvas.OpenWaiting(1);
    }

    [Sample("reconnect")]
    public static void Reconnect()
    {
        Backdrop();
        Canvas.OpenConnect(true);
    }

    [Sample("envelope")]
    public static void Envelope()
    {
        Backdrop();
        Canvas.OpenEnvolope(true);
    }

    [Sample("fight-power")]
    public static void FightPower()
    {
        Backdrop();
        Canvas.ShowFightPowerChange(128400, 131950);
    }

    [Sample("long-list")]
    public static void LongList()
    {
        var list = Layouts.Make<ListSample>(Backdrop());
        list.names_obj.Get<ScrollRectView>()!.AsyncData(Enumerable.Range(1, 1000).Cast<object>());
    }

    [Sample("figure-stand")]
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

    /// <summary>Hills at dusk, for what has no scene of its own behind it.</summary>
    public static Node Backdrop()
    {
        var ground = new Node("ground", new Node("ui", NodeTree.Scene).Add<Canvas>().Node);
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
