namespace Qingshi.Client.Equipment;

/// <summary>The forge.</summary>
[Screen(UIID.Strengthen)]
public sealed class StrengthenCtrl : UICtrlBase<StrengthenView>
{
    long equip;
    ForgeTab _tab = ForgeTab.Strengthen;

    /// <param name="piece">The number of the piece to work on; 0 for the best.</param>
    /// <param name="tab">The craft.</param>
    public static IUICtrl? Open(long piece = 0, ForgeTab tab = ForgeTab.Strengthen) =>
        UIFace.GetSingleton().Open(UIID.Strengthen, piece, (int)tab);

    public override void SetParameters(object?[] args)
    {
        equip = Convert.ToInt64(args.ElementAtOrDefault(0));
        _tab = args is [_, int tab, ..] && Enum.IsDefined((ForgeTab)tab) ? (ForgeTab)tab : ForgeTab.Strengthen;
    }

    public override void OnOpen()
    {
        Listen(EventConst.UPSTRENGTHENVIEW, mView, nameof(mView.UpView));
        Listen(EventConst.COMPOSEDIAMOND, mView, nameof(mView.OnComposed));
        mView.Open(equip, _tab);
    }

    public override void UpdateNavigation() => mView.UpdateNavigation();

    public override void OnClose() => ZEventSystem.Dispatch(EventConst.REFRESHLEFT);
}

public enum ForgeTab { Strengthen = 1, Advance, Refine, Gems }
