namespace Qingshi.Client.Banquets;

/// <summary>How long a hero shall feast, with price and gifts: open it with his id.</summary>
[Screen(UIID.BoozeAward)]
public sealed class BoozeAwardCtrl : UICtrlBase<BoozeAwardView>
{
    int heroID;

    public static void Open(int hero) => UIFace.GetSingleton().Open(UIID.BoozeAward, hero);

    public override void SetParameters(object?[] args)
    {
        if (args is [int id, ..]) heroID = id;
    }

    public override void OnOpen() => mView.OnOpen(heroID);
}
