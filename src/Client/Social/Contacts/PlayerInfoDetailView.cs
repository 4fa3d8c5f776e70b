using Qingshi.Client.Heroes;
using Qingshi.Client.Players;

namespace Qingshi.Client.Social;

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
