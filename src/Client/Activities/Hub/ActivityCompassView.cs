using JsonData;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The compass, which turns for a ticket.</summary>
public sealed class ActivityCompassView : ActivityCompassViewBase, IActivityView
{
    int _configId;

    public void InitActivity(ActivityTab row)
    {
        if (ActivityModule.GetSiongleton().Configs(ActivityType.CangBaoGe) is [.., var config])
        {
            _configId = config.Id;
            wheel.Show(config.Reward.AsItems());
        }
        ticket.SetInfo(ActivityRules.CompassTicket, 1);
        onetimes.Offer(null, new Price(ActivityRules.CompassTicket, 1));
        tentimes.Offer(null, tenprice.Show(ActivityRules.CompassTicket, ActivityRules.ManyTurns));
        onetimes.Clicked = () => ClickSendMsg(ActivityRules.OneDraw);
        tentimes.Clicked = () => ClickSendMsg(ActivityRules.TenDraws);
        ZEventSystem.Register(EventConst.LUCKYDRAW, this, nameof(LuckyDraw));
    }

    public void RefreshActivity()
    {
        NumChange();
        DisplayButton(!wheel.IsTurning);
    }

    void NumChange() => number_txt.Text = Util.Amount(Holdings.Of(ActivityRules.CompassTicket));

    void DisplayButton(bool usable) => onetimes.Hindrance = tentimes.Hindrance = usable ? null : "輪盤還在轉。";

    void ClickSendMsg(int draws) => Client.GetSiongleton().Send(MsgId.CCMD_ACTIVITY_LOTTERY, draws, 0, _configId, openWait: true);

    public void LuckyDraw(int _)
    {
        wheel.Spin(ActivityModule.GetSiongleton().cItemList, RefreshActivity);
        RefreshActivity();
    }
}
