using Qingshi.Client.Players;

namespace Qingshi.Client.Town;

// What a held stamina or vigour counter tells.
partial class NavigationView
{
    Energy? _told;
    long _toldAt;

    void ShowTip(Energy energy, Node counter)
    {
        (_told, _toldAt) = (energy, 0);
        float x = ItemParent_trf.Box.Position.X - ItemParent_trf.Box.Width + counter.Box.Width + (counter.Order * (counter.Box.Width + 30));
        refreshtime_obj.Box.Position = refreshtime_obj.Box.Position with { X = x };
        fullPower_obj.Box.Position = fullPower_obj.Box.Position with { X = x };

        string unit = energy.Name;
        expendPowerNum_txt.Text = expendNum_txt.Text = $"{energy.Spent}";
        (buyType_txt.Text, buyTypePower_txt.Text) = ($"已買{unit}次數:", $"已購買{unit}數:");
        buyPowerTimes_txt.Text = buyTimes_txt.Text = $"{energy.Bought}/{energy.MayBuy}";
        nextPoint_txt.Text = $"下點{unit}恢復:";
        restore_txt.Text = $"恢復全部{unit}:";
        cost_txt.Text = costNum_txt.Text = $"已消耗{unit}數:";
        interval_txt.Text = intervalPower_txt.Text = $"{energy.Period / 60}分鐘";
        fullNum_txt.Text = $"已恢復滿值{unit}";
        Tick();
    }

    void HideTip()
    {
        _told = null;
        refreshtime_obj.Active = fullPower_obj.Active = false;
    }

    protected override void Frame()
    {
        if (_told != null) Tick();
    }

    void Tick()
    {
        long now = TimeMgr.GetUtcServerTime();
        if (_toldAt == now) return;
        _toldAt = now;
        var clock = _told!.Clock;
        (refreshtime_obj.Active, fullPower_obj.Active) = (!clock.IsFull, clock.IsFull);
        curTime_txt.Text = cur_txt.Text = $"{TimeMgr.GetServerTime():HH:mm:ss}";
        if (clock.IsFull) return;
        nextPower_txt.Text = TimeMgr.Seconds2String(clock.UntilNext(now));
        restorePower_txt.Text = TimeMgr.Seconds2String(clock.UntilFull(now));
    }
}
