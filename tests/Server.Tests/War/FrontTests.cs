using Qingshi.Server.Core;
using Qingshi.Server.War;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.War;

public class FrontTests
{
    const int Power = 200_000, Wei = 1;

    [Fact]
    public async Task In_a_hundred_rounds_cities_change_hands_every_kingdom_leads_and_nobody_is_stuck()
    {
        await using var test = await TestServer.Start();
        var rivals = await test.Look(world => Muster.Rivals(world, Power));
        var rounds = Enumerable.Range(0, 100).AsParallel().Select(seed => Play(test.Tables, rivals, seed)).ToArray();
        Assert.All(rounds, round =>
        {
            Assert.InRange(round.Chronicle.Conquests, 15, 200);
            Assert.All(rivals, rival => Assert.InRange(round.Chronicle.Marches.GetValueOrDefault(rival.Id), 4, 100));
            Assert.All([1, 2, 3], camp => Assert.True(round.Theatre.Holdings(camp) > 0));
        });
        var leads = rounds.CountBy(round => Enumerable.Range(1, 3).MaxBy(round.Theatre.Holdings)).ToDictionary();
        Assert.All([1, 2, 3], camp => Assert.True(leads.GetValueOrDefault(camp) >= 8, string.Join(' ', leads)));
    }

    [Fact]
    public async Task Beginners_meet_nobody_who_is_too_young_for_the_war_and_nobody_much_stronger()
    {
        await using var test = await TestServer.Start();
        await test.Look(world =>
        {
            var beginner = Troop.Of(world.Rivals.First(rival => world.Tables.HasOpen(GameFunction.War, rival.Level)), LineUpKind.War);
            var met = Muster.Rivals(world, world.Contender(beginner.Id)!.Power(LineUpKind.War));
            Assert.All(met, troop => Assert.True(world.Tables.HasOpen(GameFunction.War, troop.Level)));
            Assert.All(met, troop => Assert.InRange(troop.MaxHp, .2 * beginner.MaxHp, 1.5 * beginner.MaxHp));
            Assert.True(met.Count(troop => troop.MaxHp < beginner.MaxHp) > met.Length / 2);
        });
    }

    [Fact]
    public async Task One_strong_team_wins_its_kingdom_more_cities()
    {
        await using var test = await TestServer.Start();
        var (rivals, champion) = await test.Look(world =>
            (Muster.Rivals(world, Power), Troop.Of(world.Rivals.First(rival => rival is { Level: >= 70, Camp: Wei }), LineUpKind.War)));
        Assert.InRange(Holdings([.. rivals, champion]) - Holdings(rivals), 0.5, 10);

        double Holdings(Troop[] troops) =>
            Enumerable.Range(0, 20).AsParallel().Average(seed => Play(test.Tables, troops, seed).Theatre.Holdings(Wei));
    }

    [Fact]
    public async Task Equals_duel_for_some_exchanges_and_the_winner_keeps_his_wounds()
    {
        await using var test = await TestServer.Start();
        await test.Look(world => Assert.All([60, 150, 290], place =>
        {
            Troop one = Troop.Of(world.Rivals[place], LineUpKind.War), other = Troop.Of(world.Rivals[place + 1], LineUpKind.War);
            var record = Duel.Play(one, other, world.Tables.GetWarPlan(), new(place));
            Assert.InRange(record.Roundlist.Count, 4, 9);
            Assert.NotEqual(record.Victory1, record.Victory2);
            var winner = Duel.Winner(one, other)!;
            var (lastBlow, end) = (record.Roundlist[^2], record.Roundlist[^1]);
            Assert.Equal((0u, winner.Id), (lastBlow.UidVictory, end.UidVictory));
            Assert.Equal((end.Attack, end.Defense), (lastBlow.Attack, lastBlow.Defense));
            Assert.InRange(winner.Hp, 1, winner.MaxHp - 1);
        }));
    }

    static (Theatre Theatre, Chronicle Chronicle) Play(JsonMgr tables, Troop[] troops, int seed)
    {
        var (theatre, chronicle) = (new Theatre(), new Chronicle());
        var front = new Front(theatre, tables, new(seed), chronicle);
        front.Begin(seed, 0, [.. troops.Select(troop => troop with { Warriors = [.. troop.Warriors.Select(one => one with { })] })]);
        for (int time = 1; time < tables.GetRoundPlan((int)RoundKind.War)!.length; time++)
        {
            int[] before = [.. theatre.Cities.Select(city => city.Owner)];
            front.Step(time);
            chronicle.Conquests += theatre.Cities.Count(city => city.Owner != before[city.Id - 1]);
        }
        return (theatre, chronicle);
    }

    sealed class Chronicle : IWarNews
    {
        public int Conquests { get; set; }
        public Dictionary<uint, int> Marches { get; } = [];

        public void Marched(Team team) => Marches[team.Id] = Marches.GetValueOrDefault(team.Id) + 1;
    }
}
