using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Journey;

public sealed class JourneyEncourageView : JourneyEncourageViewBase
{
    public override void Redraw() => Refresh();

    public void Refresh()
    {
        var (tables, bought) = (JsonMgr.GetSingleton(), Role.Instance.Journey?.BuffID ?? 0);
        var changes = tables.Encouragement().attrerty
            .Select(bonus => (AttrUtil.GetAttribute((Attr)bonus.attr), Gain(bonus, bought), Gain(bonus, bought + 1)));
        boost.Offer(BattleModule.WhyNoEncouragement, changes, tables.EncouragementPrice(bought), sure_btn);
    }

    static string Gain(Pro bonus, int times) => bonus.num != 0 ? $"+{times * bonus.num}" : $"+{times * bonus.per}%";
}
