using Qingshi.Client.Heroes;

namespace Qingshi.Client.Equipment;

/// <summary>Makes one gem of any family and level out of lower ones.</summary>
[Screen(UIID.DiamondCompose)]
public sealed class DiamondComposeCtrl : UICtrlBase<DiamondComposeView, int>
{
    const int Rules = 1019;

    /// <summary>Opens it at a gem.</summary>
    public static IUICtrl? Open(int gem) => Open(UIID.DiamondCompose, gem);

    public override void OnInit()
    {
        mView.tell_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        mView.compose_btn.Clicked = () => HeroModule.GetSiongleton().OnComposeTargetDiamond(mView.target);
    }

    public override void OnOpen()
    {
        Listen(EventConst.COMPOSEDIAMOND, mView, nameof(mView.OnServer));
        mView.Choose(Arguments);
    }
}
