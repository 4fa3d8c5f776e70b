using Qingshi.Client.Formations;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Client.Social;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>The war map: entering and leaving it, and the orders of its buttons.</summary>
[Screen(UIID.War)]
public sealed class WarCtrl : UICtrlBase<WarView>
{
    const int Music = 100216, Rules = 1003, ReviveTip = 12, SpeedUpTip = 13, OnlyAtHome = 2082;

    static readonly (string Event, string Method)[] s_viewEvents =
    [
        (EventConst.ADDWARTEAM, nameof(WarView.OnAddWarTeam)), (EventConst.ONWARSPEEDOVER, nameof(WarView.StopTeam)),
        (EventConst.UPDATEWARCITYFIGHT, nameof(WarView.WatchOwnBattle)), (EventConst.ONWARENTER, nameof(WarView.OnEnter)),
        (EventConst.ONWAROPEN, nameof(WarView.OnWarOpen)),
    ];

    static UIFace Face => UIFace.GetSingleton();
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnInit()
    {
        mView.close_btn.Clicked = Leave;
        mView.navigate_btn.Clicked = () => mView.Fold(true);
        mView.navigate_inverse_btn.Clicked = () => mView.Fold(false);
        mView.war_rank_btn.Clicked = OpenRanking;
        mView.war_award_btn.Opens(UIID.WarAward);
        mView.war_shop_btn.Clicked = OpenShop;
        mView.war_stub_btn.Clicked = OpenLineUp;
        mView.war_task_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        mView.revive_btn.Clicked = () => Offer(ReviveTip, WarRules.RevivalPrice, "国战复活", WarRequest.Revive, RoleCD.WarRevive);
        mView.speed_btn.Clicked = () => Offer(SpeedUpTip, WarRules.SpeedUpPrice, "国战加速", WarRequest.SpeedUp, RoleCD.WarPath);
        mView.movetocenter_btn.Clicked = mView.MoveToSelf;
    }

    public override void OnOpen()
    {
        mView.OnOpen();
        foreach (var (name, method) in s_viewEvents) Listen(name, mView, method);
        Listen(EventConst.WARMOVETOCITY, nameof(MoveToCity));
        Listen(EventConst.ONWATCHCITYINFO, nameof(OnCityInfo));
        SceneMgr.Instance.ChangeMusic(Music);
    }

    /// <summary>The server knows who is at the map by his line, so a new one has to say it again.</summary>
    public override void Ask()
    {
        WarModule.Ask(WarRequest.Enter);
        RobberModule.Join();
    }

    public override void OnClose()
    {
        mView.StopAllTeam();
        SceneMgr.Instance.ChangeMusic(SceneMgr.CityMusic);
    }

    public void MoveToCity(int cityId)
    {
        WarView.MoveTo(cityId);
        Face.Close(UIID.WarCity);
    }

    /// <summary>An open window asks again and again, and may have closed before the answer.</summary>
    public void OnCityInfo(int cityId, int attack, int defend)
    {
        if (WarMgr.Instance.VisitedCity != cityId) return;
        WarMgr.Instance.VisitedCity = 0;
        WarCityCtrl.Open(cityId, attack, defend);
    }

    static void Leave()
    {
        RobberModule.Leave();
        ZEventSystem.Dispatch(EventConst.WARQUIT);
        Face.Close(UIID.War);
    }

    static void OpenRanking() => RankingsMgr.Instance.OpenRank(RankingType.RANK_WAR, 0);

    static void OpenShop() => ShopMgr.Instance.OpenUnitShop(ShopType.passbarriershop);

    static void OpenLineUp()
    {
        if (Tables.GetWarCityByID(WarMgr.Instance.CurCity)?.camp == Role.Instance.Camp) StubCtrl.Open(StubType.War);
        else CanvasView.Instance.AddNotice(OnlyAtHome);
    }

    /// <summary>The server decides whether the gold is enough.</summary>
    static void Offer(int tip, int price, string goods, WarRequest request, RoleCD wait)
    {
        int cost = (int)Tables.Number(price);
        TipCtrl.AskWhile(() => Role.Instance.GetRoleCdLeft(wait) > 0, tip, Buy,
            $"{cost}", Tables.GetWarCityByID(WarMgr.Instance.ToCity)?.name ?? "");

        void Buy()
        {
            if (Role.Instance.CheckGoldEnough(cost)) AnalyzeMgr.Instance.OnPlayerPurchase(goods, 1, cost);
            WarModule.Ask(request);
        }
    }
}
