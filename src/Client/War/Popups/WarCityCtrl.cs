namespace Qingshi.Client.War;

/// <summary>A city of the war map: who holds it, what it yields, and how many stand on either side.</summary>
[Screen(UIID.WarCity)]
public sealed class WarCityCtrl : UICtrlBase<WarCityView, (int cityid, int attack, int defend)>
{
    /// <param name="city">Its number in the table of cities.</param>
    /// <param name="attack">Teams that stand before it.</param>
    /// <param name="defend">Teams that stand in it.</param>
    public static void Open(int city, int attack, int defend) => Open(UIID.WarCity, (city, attack, defend));

    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.WarCity);
        mView.attack_btn.Clicked = () => ZEventSystem.Dispatch(EventConst.WARMOVETOCITY, WarMgr.Instance.StepTo(Arguments.cityid));
        mView.watch_btn.Clicked = () => WarFightCtrl.Open(Arguments.cityid);
    }

    public override void OnOpen()
    {
        mView.OnOpen(Arguments.cityid, Arguments.attack, Arguments.defend);
        Listen(EventConst.ONWATCHCITYINFO, mView, nameof(WarCityView.ShowTeams));
    }

    public override void Ask() => mView.KeepCounting();
}
