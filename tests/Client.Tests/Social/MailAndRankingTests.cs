using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Legions;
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
    public void Mails_keep_their_places_while_they_are_read_and_the_next_gifts_open_by_themselves()
    {
        using var game = PlayWorld.InCity(level: 5);
        game.OnServer(player =>
        {
            foreach (int copper in new[] { 1, 20, 300 }) player.Mail(MailKind.Award, $"賞{copper}錢", "收好", [((int)ItemID.Cash, copper)]);
            foreach (string title in new[] { "家書", "戰報" }) player.Mail(MailKind.Letter, title, "一切安好");
        });
        game.Visit(UIID.Mail);
        game.Wait(1);
        string[] Titles() => [.. game.View<PostBoxView>().Rows.Select(row => row.title_txt.Text)];
        string[] before = Titles();
        Assert.Equal("戰報", before[0]);
        game.Click("戰報");
        game.OnServer(player => player.Mail(MailKind.Letter, "急報", "速回"));
        game.Wait(.1);
        Assert.Equal(["戰報", "急報", .. before[1..]], Titles());

        game.Click("賞300錢");
        for (int letter = 0; letter < 3; letter++)
        {
            game.Click("領取");
            game.TakeReward();
        }
        Assert.Equal(["戰報", "急報", "家書"], Titles());
        Input.Post(new PointerLeft());
        game.OnServer(player => player.Mail(MailKind.Letter, "捷報", "大勝"));
        game.Wait(.1);
        Assert.Equal("捷報", Titles()[0]);
        UIFace.GetSingleton().GoHome();
        game.Visit(UIID.Mail);
        Assert.Equal(["捷報", "急報", "家書", "戰報"], Titles());
    }

    [Fact]
    public void Who_is_given_one_office_after_the_other_reads_of_the_last()
    {
        using var game = PlayWorld.InCity(level: 30);
        game.OnServer(player =>
        {
            var legion = player.World.Legion(player.World.Legions()[0].Id)!;
            player.World.Admit(legion, player);
            player.Mails().Clear();
            for (int turn = 0; turn < 5; turn++)
                foreach (var office in new[] { Office.Deputy, Office.Soldier })
                    player.World.Appoint(legion, legion.Find(player.Id)!, office);
        });
        Assert.Contains("改任", Assert.Single(PostBoxMgr.Instance.MailSort(MailTyper.zero)).content);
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
