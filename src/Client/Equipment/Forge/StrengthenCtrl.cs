/*
 * Opens the forge on a piece and a tab, which travel as the screen's arguments. Open passes them
 * in, and OnOpen first subscribes the view to two events, then hands both to it.
 */
namespace Qingshi.Client.Equipment;

/// <summary>The forge.</summary>
[Screen(UIID.Strengthen)]
public sealed class StrengthenCtrl() : UICtrlBase<StrengthenView, (long equip, ForgeTab Tab)>((0, ForgeTab.Strengthen))
{
    /// <param name="piece">The number of the piece to work on; 0 for the best.</param>
    /// <param name="tab">The craft.</param>
    public static IUICtrl? Open(long piece = 0, ForgeTab tab = ForgeTab.Strengthen) =>
        Open(UIID.Strengthen, (piece, tab));

    public override void OnOpen()
    {
        Listen(EventConst.UPSTRENGTHENVIEW, mView, nameof(mView.UpView));
        Listen(EventConst.COMPOSEDIAMOND, mView, nameof(mView.OnComposed));
        mView.Open(Arguments.equip, Arguments.Tab);
    }

    public override void UpdateNavigation() => mView.UpdateNavigation();

    public override void OnClose() => ZEventSystem.Dispatch(EventConst.REFRESHLEFT);
}

/// <summary>
/// Counting starts at 1, so a default value of 0 is no tab.
/// </summary>
public enum ForgeTab { Strengthen = 1, Advance, Refine, Gems }
