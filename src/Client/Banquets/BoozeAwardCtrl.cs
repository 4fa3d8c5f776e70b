namespace Qingshi.Client.Banquets;

/// <summary>How long a hero shall feast, with price and gifts: open it with his id.</summary>
[Screen(UIID.BoozeAward)]
public sealed class BoozeAwardCtrl : UICtrlBase<BoozeAwardView, int>
{
    int heroID => Arguments;

    public static void Open(int hero) => Open(UIID.BoozeAward, hero);

    public override void OnOpen() => mView.OnOpen(heroID);
}
