namespace Qingshi.Client.UI;

/// <summary>The rules of a feature.</summary>
[Screen(UIID.ArenaRule)]
public sealed class ArenaRuleCtrl : UICtrlBase<ArenaRuleView, int>
{
    int ruleId => Arguments;

    /// <param name="rules">The number of their row.</param>
    public static void Open(int rules) => Open(UIID.ArenaRule, rules);

    public override void OnOpen()
    {
        mView.rule_close_btn.Closes(UIID.ArenaRule);
        mView.OpenRule(ruleId);
    }
}
