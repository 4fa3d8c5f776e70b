namespace Qingshi.Client.War;

/// <summary>The team has won so many duels in a row that it rides home.</summary>
[Screen(UIID.WarFightCombol)]
public sealed class WarCombolCtrl() : WarVerdictCtrl<UIWarCombolView, bool>(UIID.WarFightCombol, isVictory: true)
{
    bool isAttack => Arguments;

    protected override Button CloseButton => mView.close_btn;

    public static void Open(bool isAttack) => Open(UIID.WarFightCombol, isAttack);

    public override void OnOpen()
    {
        base.OnOpen();
        (mView.attack_img.Node.Active, mView.defend_img.Node.Active) = (isAttack, !isAttack);
    }
}
