using JsonData;
using Qingshi.Client.Heroes;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Competition;

/// <summary>One of the five places for a held point: how long it has been dug, and the gems that a click collects.</summary>
public sealed class VeinStubView : VeinStubViewBase
{
    const int EmptyMine = 21110, NoPoint = 2338, IdsPerType = 10_000;

    VeinView _screen = null!;
    mineralVeinObj? Data;
    MineData? mineData;
    long _shownAt;

    /// <param name="slot">From 1 on.</param>
    /// <param name="screen">Turns to the page of the point at a click.</param>
    public void Init(int slot, VeinView screen)
    {
        _screen = screen;
        Node.GetOrAdd<Button>().Clicked = Collect;
        free.Node.Get<UINotifyView>()!.NotifyName = $"Challenge_Mine_Stub_{slot}";
        ready.Node.Get<UINotifyView>()!.NotifyName = $"Challenge_Mine_Stub_{slot}{slot}";
    }

    public void SetVeinStubUI(mineralVeinObj? point)
    {
        (Data, mineData) = (point, point == null ? null : JsonMgr.GetSingleton().GetMineDataByID((int)point.MineralId));
        icon_img.Show(mineData?.resource ?? EmptyMine);
        (notoccupy.Node.Active, title_txt.Text, describe.Text) = (point == null, mineData?.name ?? "", "");
        progress.Node.Active = point != null;
        ShowOutput();
    }

    protected override void Frame()
    {
        if (Data != null && _shownAt != TimeMgr.GetUtcServerTime()) ShowOutput();
    }

    void ShowOutput()
    {
        _shownAt = TimeMgr.GetUtcServerTime();
        int units = Data == null ? 0 : VeinMgr.OutputOf(Data);
        (diamond.Node.Active, icon_img.Node.Active) = (units > 0, units == 0);
        if (Data == null || mineData == null) return;

        long elapsed = _shownAt - (long)Data.TimeReceive;
        bool isMax = units >= JsonMgr.GetSingleton().MineCapacity();
        describe.Text = isMax ? "已達上限" : $"已採 {TimeMgr.Seconds2DayString(elapsed)}";
        progress.Share = isMax ? 1 : mineData.per > 0 ? (float)(elapsed % mineData.per) / mineData.per : 0;
        if (units == 0) return;
        diamond.SetInfo(mineData.gemstone, units * mineData.production);
        (diamond.isShow, diamond.itemlevelbg_btn.Clicked) = (false, Collect);
    }

    void Collect()
    {
        if (Data is not { } point)
        {
            CanvasView.Instance.AddNotice(NoPoint);
            return;
        }
        _screen.Switchover((int)point.MineralId / IdsPerType, JsonMgr.GetMinePage((int)point.MineralId));
        if (VeinMgr.OutputOf(point) == 0) CanvasView.Instance.AddNotice(ErrorConst.礦石還在開採);
        else Client.GetSiongleton().Send(MsgId.CCMD_MINING_POINTS_RECEIVE, param1: point.MineralId);
    }
}
