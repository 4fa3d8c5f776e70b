namespace Qingshi.Client.Campaign;

/// <summary>The chapters that open on certain weekdays; today's come first.</summary>
[Screen(UIID.ActivityBattle)]
public sealed class ActivityBattleCtrl : UICtrlBase<ActivityBattleView>;
