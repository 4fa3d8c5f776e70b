using Qingshi.Client.Players;

namespace Qingshi.Client.Legions;

/// <summary>The bracket of eight, and the rules.</summary>
[Screen(UIID.CorpsBattleState)]
public sealed class UICorpsStateCtrl : UICtrlBase<UICorpsStateView>, IForMembers
{
    public override void OnInit()
    {
        mView.state_close_btn.Closes(UIID.CorpsBattleState);
        mView.battle_rule_btn.Clicked = () => openRule(true);
        mView.rule_close_btn.Clicked = () => openRule(false);
    }

    void openRule(bool open) => (mView.rules_obj.Active, mView.state_obj.Active) = (open, !open);
}
