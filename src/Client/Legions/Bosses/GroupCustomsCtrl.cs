using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>One boss: his men, his spoils and who has hurt him. It is opened with the id of his stage.</summary>
[Screen(UIID.GroupCustoms)]
public sealed class GroupCustomsCtrl() : UICtrlBase<GroupCustomsView, int>(0), IForMembers
{
    public static void Open(int stage) => Open(UIID.GroupCustoms, stage);

    public override void OnOpen() => mView.Open(Arguments != 0 ? Arguments : JsonMgr.GetSingleton().BossStages()[0]);
}
