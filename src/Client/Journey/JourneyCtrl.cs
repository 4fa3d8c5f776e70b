using Qingshi.Client.Formations;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Tables;

namespace Qingshi.Client.Journey;

/// <summary>The road west, with the opponent who bars it or the chest that he left.</summary>
[Screen(UIID.Journey)]
public sealed class JourneyCtrl : UICtrlBase<JourneyView>
{
    const int Rules = 1002;

    public override void OnInit()
    {
        mView.tell_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        mView.redeem_btn.Clicked = () => ShopMgr.Instance.OpenUnitShop(ShopType.passbarriershop);
        mView.encourage_btn.Opens(UIID.JourneyEncourage);
        mView.replace_btn.Opens(UIID.JourneyReplace);
        mView.begin_btn.Clicked = mView.posmain_trf.Get<Button>()!.Clicked = Preview;
        mView.get_btn.Clicked = mView.box_obj.Get<Button>()!.Clicked = OpenChest;
    }

    public override void OnClose() => mView.DestroyView();

    static void Preview()
    {
        if (Role.Instance.Journey?.Opponent is not { Card: var card } guard) return;
        JourneyMosterStubCtrl.Open(new(
            StubType.March, card.Uid, guard.LineUp.ToDictionary(),
            (int)card.FaceId, (int)card.FrameId, (int)card.Lv, card.Nickname, guard.Power, card.GidName));
    }

    /// <summary>Its content is asked for once it stands open.</summary>
    void OpenChest() => mView.boxGo?.Open(() => BattleModule.GetSiongleton().OnJourneyRequest(JourneyStep.Chest));
}
