using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>One boss: his men, his spoils and who has hurt him. It is opened with the id of his stage.</summary>
[Screen(UIID.GroupCustoms)]
public sealed class GroupCustomsCtrl : UICtrlBase<GroupCustomsView>
{
    int _stage;

    public static void Open(int stage) => UIFace.GetSingleton().Open(UIID.GroupCustoms, stage);

    public override void SetParameters(object?[] args) => _stage = args is [int stage, ..] ? stage : JsonMgr.GetSingleton().BossStages()[0];

    public override void OnOpen() => mView.Open(_stage);
}
