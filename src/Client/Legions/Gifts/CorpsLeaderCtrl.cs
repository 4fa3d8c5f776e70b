/*
 * Asks for the worship state and lets the leader collect his tribute. Collect sends the request
 * and closes the screen straight away, so an answer that comes later finds it already shut.
 */
using Qingshi.Client.Players;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

/// <summary>The leader collects what the worship brought him.</summary>
[Screen(UIID.GetWorship)]
public sealed class CorpsLeaderCtrl : UICtrlBase<CorpsLeaderView>, IForMembers
{
    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.GetWorship);
        mView.get_btn.Clicked = Collect;
    }

    public override void Ask() => Module.CorpsWorshipState();

    static void Collect()
    {
        Module.CorpsWorship(WorshipKind.Collect);
        UIFace.GetSingleton().Close(UIID.GetWorship);
    }
}
