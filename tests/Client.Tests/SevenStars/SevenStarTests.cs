using Qingshi.Client.Core;
using Qingshi.Client.Formations;
using Qingshi.Client.Players;
using Qingshi.Client.SevenStars;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Tables;
using static Qingshi.Client.Tests.Trial;

namespace Qingshi.Client.Tests.SevenStars;

public sealed class SevenStarTests
{
    [Fact]
    public void A_weakened_shadow_gives_one_chest_until_the_stars_are_reset()
    {
        using var game = WithTeam();
        Send(game, MsgId.CCMD_SVEVENSTAR_CHALLENGE, subId: 1, param2: 1, refused: "現在不能挑戰這顆星");
        game.Visit(UIID.Sevenstar);
        var altar = game.View<ChallengeYourselfView>();
        game.Click(altar.Weaken_btn);
        game.Click(altar.sure_btn);
        game.Click(altar.cancle_btn);
        Hold(game, altar.weaken_rect, "最大生命 -2%");
        game.Read("68%");
        game.Click("登壇");
        Fight(game, () => game.Click(game.View<JourneyMosterStubView>().challenge_btn));
        Leave(game, UIID.Sevenstar);
        Send(game, MsgId.CCMD_SVEVENSTAR_RESET, refused: "還有寶箱沒領");

        game.Restart();
        game.Visit(UIID.Sevenstar);
        altar = game.View<ChallengeYourselfView>();
        game.Click(altar.Chests.First().Clear_btn);
        game.TakeReward();
        Send(game, MsgId.CCMD_SVEVENSTAR_BOX, refused: "現在不能領取");
        game.Click("登壇");
        Fight(game, () => game.Click(game.View<JourneyMosterStubView>().challenge_btn));
        Leave(game, UIID.Sevenstar);
        altar = game.View<ChallengeYourselfView>();
        game.Click(altar.Chests.ElementAt(1).Clear_btn);
        game.TakeReward();
        game.Click(altar.Replace_btn);
        game.Click(game.View<TipView>().right_btn);
        game.Read("破軍幻影　實力為我軍的 70%");
        game.MustBeDark("Challenge_Sevenstar");
    }

    [Fact]
    public void Who_loses_to_his_own_shadow_is_told_to_weaken_it_and_not_to_grow()
    {
        using var game = WithTeam();
        game.OnServer(player => player.Role.SevenStar = SevenStarRules.Stars - 1);
        game.Restart();
        game.Visit(UIID.Sevenstar);
        game.Click("登壇");
        Fight(game, () => game.Click(game.View<JourneyMosterStubView>().challenge_btn), wins: false);
        game.Read("先把它「削弱」");
        Assert.False(game.Sees("培養武將"));
        game.Click("調整陣型");
        Assert.Equal(StubType.SevenStar, game.View<StubView>().stubType);
    }

    [Fact]
    public void The_seventh_star_calls_the_dragon_once()
    {
        using var game = WithTeam();
        game.OnServer(player => (player.Role.SevenStar, player.Role.SevenStarWeaken) = (SevenStarRules.Stars - 1, 30));
        game.Restart();
        game.Visit(UIID.Sevenstar);
        var altar = game.View<ChallengeYourselfView>();
        game.Click(altar.SevenStar.Find("PoJun")!);
        game.Read(JsonMgr.GetSingleton().Text(2181));
        game.Click(altar.SevenStar.Find("TanLang")!);
        Fight(game, () => game.Click(game.View<JourneyMosterStubView>().challenge_btn));
        Leave(game, UIID.Sevenstar);
        altar = game.View<ChallengeYourselfView>();
        Assert.True(altar.Long_bb is { Running: true, Alpha: > .5f });
        game.Wait(3);
        UIFace.GetSingleton().Close(UIID.Sevenstar);
        UIFace.GetSingleton().Open(UIID.Sevenstar);
        game.Wait(1);
        Assert.True(game.View<ChallengeYourselfView>() is { Long_bb.Alpha: < .3f, begin_btn.Usable: false });
    }
}
