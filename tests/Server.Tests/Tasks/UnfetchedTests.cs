using System.Text;
using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Server.Tests.Tasks;

public sealed class UnfetchedTests
{
    const int SmallestOffer = 1;

    /// <summary>By letter. Two daily tasks open the day's first chest, a weekly one that of the week.</summary>
    static readonly string[] s_earned =
    [
        "任務 70021*2 70011*1 2002*10 70031*1", "任務 60303*1 2002*24 70012*1", "每日儲值 70012*1 71011*1", "儲值福袋 2000*30000 71011*1",
        "線上獎勵 2000*10000 70011*1",
    ];

    static string Title(mail_data mail) => Encoding.UTF8.GetString(Convert.FromBase64String(mail.Title));

    [Fact]
    public async Task What_was_earned_and_not_fetched_comes_once_to_who_stays_away_for_a_week()
    {
        await using var test = await TestServer.Start();
        using var newcomer = await test.Enter("魏延", level: 2);
        var lord = await test.Enter("姜維", level: 40);
        foreach (var client in new[] { newcomer, lord })
        {
            await test.Look(client, me =>
            {
                me.Did(DeedKind.StageWon, 1, 10);
                me.Did(DeedKind.Recruited);
                me.Did(DeedKind.JourneyFinished);
            });
        }
        await test.Look(lord, me => me.Did(DeedKind.Recharged, SmallestOffer, 60));
        test.Pass(TimeSpan.FromMinutes(5));
        lord.Dispose();
        await test.Restart();
        await test.Live(days: 7);

        for (int visit = 0; visit < 2; visit++)
        {
            using var back = await test.Enter("姜維");
            string[] letters = await test.Look(back, me => me.Mails().Select(mail =>
                string.Join(' ', mail.Items.Select(gift => $"{gift.Id}*{gift.Number}").Prepend(Title(mail)))).ToArray());
            Assert.All(s_earned, letter => Assert.Single(letters, letter));
            await test.Restart();
            test.Pass(TimeSpan.FromDays(1));
        }
        Assert.DoesNotContain("任務", await test.Look(newcomer, me => me.Mails().Select(Title)));
    }
}
