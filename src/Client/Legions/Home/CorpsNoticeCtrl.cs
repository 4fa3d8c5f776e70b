using Qingshi.Client.Players;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

[Screen(UIID.CorpsNotice)]
public sealed class CorpsNoticeCtrl : UICtrlBase<CorpsNoticeView>, IForMembers
{
    public override void OnOpen() => mView.desk.Open(UIID.CorpsNotice, Corps.BaseData?.Notice, Module.CorpsNotice);
}
