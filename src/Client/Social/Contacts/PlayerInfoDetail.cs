using Qingshi.Client.Heroes;
using Qingshi.Client.Players;

namespace Qingshi.Client.Social;

/// <summary>Another player's power and defence, from the card that the server sent.</summary>
[Screen(UIID.PlayerInfoDetail)]
public sealed class PlayerInfoDetailCtrl : UICtrlBase<PlayerInfoDetailView>
{
    Msg.ArenaObj _arenaObj = new();

    public static void Open(Msg.ArenaObj card) => UIFace.GetSingleton().Open(UIID.PlayerInfoDetail, card);

    public override void SetParameters(object?[] args) => _arenaObj = args.ElementAtOrDefault(0) as Msg.ArenaObj ?? new();

    public override void OnInit() => mView.close_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.PlayerInfoDetail);

    public override void OnOpen() => mView.SetInfo(_arenaObj);

}

public sealed class PlayerInfoDetailView : PlayerInfoDetailViewBase
{
    public void SetInfo(Msg.ArenaObj card)
    {
        head.Show((int)card.FaceId, (int)card.FrameId);
        camp_img.ShowCamp((int)card.Camp);
        (name_txt.Text, level_txt.Text, power_txt.Text) = (card.Nickname, $"{card.Lv} 級", Util.Amount(card.Power));
        (herocnt_txt.Text, corpsname_txt.Text) = ($"{card.HeroNum}", PlayerCards.Legion(card.GidName));
        arenarank_txt.Text = card.Rank > 0 ? $"第 {card.Rank} 名" : "未上榜";
        var lineUp = LineUps.Read(card.Pvpdefend, card.Heros).DistinctBy(place => place.Slot);
        ui_stubview.SetInfo(StubType.PVE, lineUp.ToDictionary(), isEnemy: false);
    }
}
