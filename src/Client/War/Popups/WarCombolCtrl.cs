namespace Qingshi.Client.War;

/// <summary>The team has won so many duels in a row that it rides home.</summary>
[Screen(UIID.WarFightCombol)]
public sealed class WarCombolCtrl() : WarVerdictCtrl<UIWarCombolView>(UIID.WarFightCombol, isVictory: true)
{
    bool isAttack;

    protected override Button CloseButton => mView.close_btn;

    public static void Open(bool isAttack) => UIFace.GetSingleton().Open(UIID.WarFightCombol, isAttack);

    public override void SetParameters(object?[] args) => isAttack = args is [true, ..];

    public override void OnOpen()
    {
        base.OnOpen();
        (mView.attack_img.Node.Active, mView.defend_img.Node.Active) = (isAttack, !isAttack);
    }
}
