using Qingshi.Tables;
using static Qingshi.Client.Legion.Tent;

namespace Qingshi.Client.Legion;

[Screen(UIID.FlagSelect)]
public sealed class FlagSelectCtrl : UICtrlBase<FlagSelectView>;

public sealed class FlagSelectView : FlagSelectViewBase
{
    public override void OnCreate()
    {
        close_btn.Closes(UIID.FlagSelect);
        new RowPool<FlagNode>(flagnode).Show(Enumerable.Range(LegionRules.FirstFlag, LegionRules.Flags), (node, flag) => node.Offer(flag));
    }
}

public sealed class FlagNode : FlagNodeBase
{
    public void Offer(int flag)
    {
        Node.Name = $"flagnode_{flag}";
        flag_img.Show(flag);
        Node.Get<Button>()!.Clicked = () => Choose(flag);
    }

    static void Choose(int flag)
    {
        ZEventSystem.Dispatch(EventConst.ONSELECTFLAG, flag);
        Screens.Close(UIID.FlagSelect);
    }
}
