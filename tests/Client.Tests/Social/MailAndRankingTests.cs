using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Social;

public sealed class MailAndRankingTests
{
    [Fact]
    public void Two_mails_claimed_in_quick_succession_both_pay_once_and_the_third_stays()
    {
        using var game = PlayWorld.InCity(level: 5);
        long before = game.OnServer(player => player.Count(ItemID.Cash));
        game.OnServer(player =>
        {
            foreach (int copper in new[] { 1, 20, 300 }) player.Mail(MailKind.Award, $"賞{copper}錢", "收好", [((int)ItemID.Cash, copper)]);
            player.Mail(MailKind.Letter, "家書", "一切安好");
        });
        game.Visit(UIID.Mail);
        game.Click("家書", afterwards: "一切安好");
        game.Click("刪除已讀");
        Assert.False(game.Sees("家書"));

        // All before the first answer comes.
        var (view, mails) = (game.View<PostBoxView>(), PostBoxMgr.Instance.MailSort(MailTyper.two).ToArray());
        foreach (var mail in new[] { mails[0], mails[0], mails[1] })
        {
            view.OpenMail(mail);
            view.Get_btn.Click();
        }
        view.OpenMail(mails[2]);
        game.TakeReward();
        Assert.Equal(before + 320, game.OnServer(player => player.Count(ItemID.Cash)));
        Assert.True(game.Sees("收好"));

        game.Restart();
        Assert.Equal("賞1錢", Assert.Single(PostBoxMgr.Instance.MailSort(MailTyper.zero)).mailname);
        game.MustBeLit("Activity_MailBox");
        game.SwitchTo("關雲長");
        game.MustBeDark("Activity_MailBox");
    }

    [Fact]
    public void Mails_that_went_while_the_line_was_broken_are_gone_from_the_open_box()
    {
        using var game = PlayWorld.InCity(level: 5);
        game.OnServer(player => player.Mail(MailKind.Award, "賞錢", "收好", [((int)ItemID.Cash, 1)]));
        game.Visit(UIID.Mail);
        game.Click("賞錢", afterwards: "收好");
        game.LoseLine(player => player.Mails().Clear());
        Assert.False(game.Sees("賞錢") || game.Sees("收好") || game.IsLit("Activity_MailBox"));
    }

    [Fact]
    public void Rankings_agree_with_the_cards_and_show_the_own_place_far_down()
    {
        using var game = PlayWorld.InCity(level: 30);
        game.Visit(UIID.Rank);
        var view = game.View<RankView>();
        game.Click("戰力排行");
        game.Click("上陣戰力");
        var rows = RankingsMgr.Instance.GetPlayerInfo(RankingType.RANK_FIVE_POWER)!;
        Assert.Equal(rows.OrderByDescending(row => row.Power), rows);
        int stronger = game.OnServer(me => me.World.Rivals.Count(rival => rival.Card().Power > me.Card().Power));
        Assert.Equal(($"{stronger + 1}", Role.Instance.RoleName), (view.owninfo.ranking_txt.Text, view.owninfo.name_txt.Text));

        var first = view.Rows.First();
        game.Click(first);
        var card = game.View<PlayerInfoDetailView>();
        Assert.Equal((first.name_txt.Text, first.fighting_txt.Text, first.heronum_txt.Text),
            (card.name_txt.Text, card.power_txt.Text, card.herocnt_txt.Text));
        game.Click(card.close_btn);
        game.Click("等級排行");
        Assert.Equal($"{game.OnWorld(world => world.Rivals[^1].Level)}", view.Rows.First().level_txt.Text);
        game.Click("競技排行");
        game.Click(view.Rows.First());
        game.Read("第 1 名");
    }
}
