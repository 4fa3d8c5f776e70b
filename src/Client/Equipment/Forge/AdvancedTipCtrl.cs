namespace Qingshi.Client.Equipment;

/// <summary>
/// Lets the player pick what a piece becomes. The forge reads the choice from the preferences.
/// </summary>
[Screen(UIID.AdvancedTipCtrl)]
public sealed class AdvancedTipCtrl : UICtrlBase<AdvancedTipView, int[]?>
{
    /// <summary>The preference that holds the last choice, for all pieces.</summary>
    public const string Choice = "advancedtarget";

    public static void Open(int[] targets) => Open(UIID.AdvancedTipCtrl, targets);

    public override void OnInit() => mView.close_btn.Clicked = Close;

    public override void OnOpen() => mView.Open(Arguments ?? [], Pick);

    static void Close() => UIFace.GetSingleton().Close(UIID.AdvancedTipCtrl);

    /// <param name="target">0 for none.</param>
    public static void Choose(int target) => Preferences.Set(Choice, target);

    static void Pick(int target)
    {
        Choose(target);
        Close();
    }
}
