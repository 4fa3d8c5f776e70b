using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Core;

public class SharedWorldTests
{
    [Fact]
    public async Task A_ticket_is_redeemed_once_by_its_holder_for_its_own_fight()
    {
        await using var test = await TestServer.Start();
        using var holder = await test.Enter("weiyan");
        using var other = await test.Enter("yangyi");
        var ticket = await test.Look(holder, me => me.GrantFight(TicketKind.Stage, 10101, detail: 7));
        await test.Restart();

        await Refused(other, me => me.RedeemFight(TicketKind.Stage));
        await Refused(holder, me => me.RedeemFight(TicketKind.Tower));
        await Refused(holder, me => me.RedeemFight(TicketKind.Stage, subject: 10102));
        await Refused(holder, me => me.RedeemFight(TicketKind.Stage, id: ticket.Id + 1));
        Assert.Equal(ticket, await test.Look(holder, me => me.RedeemFight(TicketKind.Stage, 10101, ticket.Id)));
        await Refused(holder, me => me.RedeemFight(TicketKind.Stage));

        Task Refused(TestClient who, Action<Player> deed) => Assert.ThrowsAsync<Refusal>(() => test.Look(who, deed));
    }

    [Fact]
    public async Task A_lock_ends_with_its_ticket_or_after_some_minutes()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("dianwei");
        await test.Look(player, me => me.GrantFight(TicketKind.LegionBoss, 1));
        Assert.Equal(("dianwei", null), await Fighting());
        await test.Look(player, me => me.GrantFight(TicketKind.LegionBoss, 2, lasts: TimeSpan.FromMinutes(2)));
        Assert.Equal((null, "dianwei"), await Fighting());
        test.Pass(TimeSpan.FromMinutes(2));
        Assert.Equal((null, null), await Fighting());
        await test.Look(player, me => me.GrantFight(TicketKind.LegionBoss, 1));
        Assert.Equal(("dianwei", null), await Fighting());
        test.Pass(TimeSpan.FromMinutes(2));
        await test.Look(player, me => me.GrantFight(TicketKind.LegionBoss, 1));
        Assert.Equal((null, null), await Fighting());
        Assert.Equal(1, await test.Look(player, me => me.RedeemFight(TicketKind.LegionBoss).Subject));
        await Assert.ThrowsAsync<Refusal>(() => test.Look(player, me => me.RedeemFight(TicketKind.LegionBoss)));

        Task<(string?, string?)> Fighting() =>
            test.Look(world => (world.Fighting(TicketKind.LegionBoss, 1)?.Name, world.Fighting(TicketKind.LegionBoss, 2)?.Name));
    }

    [Fact]
    public async Task Mail_reaches_who_is_there_and_who_is_away_and_a_full_box_loses_no_gift()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("caiyan");
        Assert.Empty((await player.Receive<mail_list>(MsgId.SCMD_MAIL_SYNC)).Items);
        await test.Look(player, me => me.Mail(MailKind.Award, "賞", "拿去。", [((int)ItemID.Gold, 5)]));
        var gift = (await player.Receive<mail_list>(MsgId.SCMD_MAIL_SYNC)).Items.Last();
        Assert.Equal("賞"u8.ToArray(), Convert.FromBase64String(gift.Title));
        Assert.Equal(new award_item { Id = (int)ItemID.Gold, Number = 5 }, Assert.Single(gift.Items));

        await test.Restart();
        await test.Look(player, away =>
        {
            for (int i = 0; i < 150; i++) away.Mail(MailKind.Notice, "告示", "");
        });
        using var back = await test.Enter("caiyan");
        var mails = (await back.Receive<mail_list>(MsgId.SCMD_MAIL_SYNC)).Items;
        Assert.Equal((100, gift.MailId + 150), (mails.Count, mails[^1].MailId));
        Assert.Contains(gift, mails);
    }

    [Theory]
    [InlineData(1029, 9, false)]
    [InlineData(1030, 10, true)]
    [InlineData(1089, 10, true)]
    [InlineData(1090, 10, false)]
    public void A_round_follows_from_the_clock(long time, long number, bool open)
    {
        var round = Round.At(new RoundPlan { period = 100, length = 60, offset = 30 }, time);
        Assert.Equal((number, open), (round.Number, round.IsOpen));
    }

    [Fact]
    public async Task Nobody_waits_more_than_a_quarter_of_an_hour_for_a_round()
    {
        await using var test = await TestServer.Start();
        await test.Look(world => Assert.All(Enum.GetValues<RoundKind>(),
            kind => Assert.InRange(world.Round(kind).NextBegins - world.Round(kind).Ends, 1, 15 * 60)));
    }
}
