using Qingshi.Battle;
using Qingshi.Playing.Month;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Campaign;

public sealed class NewcomerTests
{
    const int LastLesson = 10103, EndOfChapter = 10110, Newcomers = 4, Fights = 10;

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public async Task The_first_stages_ask_for_what_the_lessons_give_and_for_an_order(int kingdom)
    {
        var tables = Routine.Tables();
        var rules = new FightTables(tables, Assert.Fail);
        var diaries = await Task.WhenAll(Enumerable.Range(1, Newcomers).Select(seed => Newcomer.Play(kingdom, seed)));
        Assert.Empty(diaries.SelectMany(diary => diary.Faults));
        foreach (var met in diaries.SelectMany(diary => diary.Encounters))
        {
            Assert.InRange(tables.GetCopyLevelByID(met.Place)!.combat, 1, met.Own.Sum(TypicalLineUps.Power));
            Assert.InRange(met.Refight(rules, Hand.Automatic, Fights).Won, .9, 1);
        }
        Assert.InRange(diaries.SelectMany(Large).Average(met => met.Refight(rules, Hand.None, Fights).Won), 0, 1 / 3.0);

        // When sweeping opens, he earns the stars that it needs.
        foreach (var diary in diaries)
        {
            var last = diary.Encounters[^1];
            Assert.True(tables.HasOpen(GameFunction.Sweeps, last.Level));
            foreach (var met in Large(diary))
                Assert.InRange((met with { Own = last.Own }).Refight(rules, Hand.Automatic, Fights).Stars, 2.9, 3);
        }

        IEnumerable<Encounter> Large(Diary diary) => diary.Encounters.Where(met =>
            met.Place is > LastLesson and <= EndOfChapter && tables.GetCopyLevelByID(met.Place)!.IsLarge());
    }
}
