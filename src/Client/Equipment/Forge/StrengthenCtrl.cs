namespace Qingshi.Client.Equipment;

/// <summary>The forge. Open it with the number of a piece, or 0, and if need be the number of a tab.</summary>
[Screen(UIID.Strengthen)]
public sealed class StrengthenCtrl : UICtrlBase<StrengthenView>
{
    long equip;
    ForgeTab _tab = ForgeTab.Strengthen;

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

    public override void OnRepeat() => mView.Open(equip, _tab);

    public override void UpdateNavigation() => mView.UpdateNavigation();

    public override void OnClose() => ZEventSystem.Dispatch(EventConst.REFRESHLEFT);
}

public enum ForgeTab { Strengthen = 1, Advance, Refine, Gems }
