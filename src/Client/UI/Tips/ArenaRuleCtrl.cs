namespace Qingshi.Client.UI;

/// <summary>The rules of a feature.</summary>
[Screen(UIID.ArenaRule)]
public sealed class ArenaRuleCtrl : UICtrlBase<ArenaRuleView>
{
    int ruleId;

    /// <param name="rules">The number of their row.</param>
    public static void Open(int rules) => UIFace.GetSingleton().Open(UIID.ArenaRule, rules);

    public override void SetParameters(object?[] args)
    {
        if (args.Length > 0) ruleId = (int)args[0]!;
    }

    public override void OnOpen()
    {
        mView.rule_close_btn.Closes(UIID.ArenaRule);
        mView.OpenRule(ruleId);
    }
}
