namespace Qingshi.Client.War;

/// <summary>A city of the war map: who holds it, what it yields, and how many stand on either side.</summary>
[Screen(UIID.WarCity)]
public sealed class WarCityCtrl : UICtrlBase<WarCityView>
{
    int cityid, attack, defend;

    /// <param name="city">Its number in the table of cities.</param>
    /// <param name="attack">Teams that stand before it.</param>
    /// <param name="defend">Teams that stand in it.</param>
    public static void Open(int city, int attack, int defend) => UIFace.GetSingleton().Open(UIID.WarCity, city, attack, defend);

    public override void SetParameters(object?[] args)
    {
        if (args is [int city, int attackers, int defenders, ..]) (cityid, attack, defend) = (city, attackers, defenders);
    }

    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.WarCity);
        mView.attack_btn.Clicked = () => ZEventSystem.Dispatch(EventConst.WARMOVETOCITY, WarMgr.Instance.StepTo(cityid));
        mView.watch_btn.Clicked = () => WarFightCtrl.Open(cityid);
    }

    public override void OnOpen() => mView.OnOpen(cityid, attack, defend);
}
