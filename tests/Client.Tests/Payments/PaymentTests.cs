using Qingshi.Client.Core;
using Qingshi.Client.Payments;
using Qingshi.Client.Players;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Payments;

public sealed class PaymentTests
{
    [Fact]
    public void A_test_payment_brings_gold_rank_and_the_first_hero_and_a_card_pays_each_day()
    {
        using var game = PlayWorld.InCity(options => options with { TestPayments = true }, level: 5);
        game.Click("首儲");
        game.Click("前往儲值");
        var card = game.View<RechargeView>().monthcard;
        game.Click(card.buy_btn);
        game.Read("不會收取任何費用");
        game.Click(game.View<TipView>().right_btn);
        game.Until(() => Role.Instance.Recharge);
        Assert.Equal((450, 2), (Role.Instance.Gold, Role.Instance.Vip));
        Assert.True(game.OnServer(player => player.OwnedHeroes.Any(hero => hero.Id == 11350)));

        game.Restart();
        foreach (string left in new[] { "還有 30 天", "還有 29 天" })
        {
            game.MustBeLit("add_btn");
            UIFace.GetSingleton().Open(UIID.Recharge);
            game.Read(left);
            game.Click(game.View<RechargeView>().monthcard.get_btn);
            game.TakeReward();
            game.MustBeDark("add_btn");
            RechargeModule.GetSiongleton().ClaimAward(ChargeType.monthcard);
            game.Wait(.1);
            game.Read("已經領過");
            game.Pass(TimeSpan.FromDays(1));
        }
        Assert.Equal(200, Role.Instance.LockedGold);

        // What he doesn't fetch comes by mail, for the days on which the server has run.
        game.Pass(TimeSpan.FromDays(2));
        var late = game.OnServer(player => player.Mails().Where(mail => Util.DecodeBase64(mail.Title) == "月卡").ToArray());
        Assert.Equal(100, Assert.Single(late).Items.Single().Number);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_receipt_counts_once_for_its_own_player_on_a_server_that_takes_them(bool takes)
    {
        using var game = PlayWorld.InCity(options => options with { TestPayments = takes }, level: 1);
        var other = game.Join("關雲長");
        var good = new TestReceipt(Guid.NewGuid(), other.Id, "qingshi.offer01");
        string[] receipts =
            [$"{good with { Player = Role.Instance.RoleId }}", $"{good with { Product = "other" }}", "", $"{good}", $"{good}"];
        foreach (var (i, receipt) in receipts.Index())
            other.Ask(MsgId.CCMD_IOS_VERIFY_RECEIPT, takes && i == 3 ? MsgId.SCMD_FIRST_RECHARGE : MsgId.ECMD_GM_OPERATION,
                new Msg.iosReceipt { ReceiptData = receipt });
        Assert.Equal(takes ? 60 : 0, game.OnWorld(world => world.Find(other.Id)!.Role.VipExp));
    }
}
