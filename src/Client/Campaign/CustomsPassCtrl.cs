using Qingshi.Client.Battle;
using Qingshi.Client.Formations;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>A stage before it is fought: enemies, spoils and price. Open it with the stage's id.</summary>
[Screen(UIID.Customs)]
public sealed class CustomsPassCtrl() : UICtrlBase<CustomsPassView, int>(0)
{
    int customsID;

    static BattleMgr Campaign => BattleMgr.Instance;

    public static void Open(int stage) => Open(UIID.Customs, stage);

    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.Customs);
        mView.embattle_btn.Clicked = () => StubCtrl.Open();
        mView.begin_btn.Clicked = OpenCombat;
        mView.operation_btn.Clicked = () => Campaign.OpenSweep(customsID, SweepType.Once);
        mView.operation_10_btn.Clicked = () => Campaign.OpenSweep(customsID, SweepType.Many);
        mView.buy_btn.Clicked = OfferAttempt;
        mView.confirm_btn.Clicked = BuyAttempt;
        mView.cancel_btn.Clicked = mView.Shut_btn.Clicked = () => mView.Hint_obj.Active = false;
    }

    public override void OnOpen()
    {
        if (Arguments != 0) Campaign.NowLevelID = Arguments;
        customsID = Campaign.NowLevelID;
        var stage = Campaign.GetSection(customsID) ?? throw new InvalidOperationException($"There is no stage {customsID}.");
        mView.Init(stage);
        new Battlefield(stage.Row.scene, stage.Row.fog).Prepare();
    }

    /// <summary>The formation screen had the bar show its own counters, without the stamina.</summary>
    public override void UpdateNavigation() => ZEventSystem.Dispatch(EventConst.UPDATENAVIGATIONITEM, (int)UIID.Battle);

    void OpenCombat() => Campaign.BeginCombat(customsID);

    void OfferAttempt()
    {
        int bought = Campaign.GetSection(customsID)!.BuyNum;
        var vip = JsonMgr.GetSingleton().GetVipById(Role.Instance.Vip);
        if (vip?.AttemptPrice(bought) is { } price) mView.ShowOffer(price, vip.battlecount, vip.battlecount - bought);
    }

    void BuyAttempt()
    {
        mView.Hint_obj.Active = false;
        Client.GetSiongleton().Send(MsgId.CCMD_BUY_BATTLETIME, customsID, openWait: true);
    }
}
