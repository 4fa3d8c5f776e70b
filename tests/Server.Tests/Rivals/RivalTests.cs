using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Server.Core;

namespace Qingshi.Server.Tests.Rivals;

public class RivalTests
{
    [Fact]
    public async Task The_seed_of_a_new_server_decides_its_rivals_for_good_and_its_luck()
    {
        await using var one = await TestServer.Start();
        await using var same = await TestServer.Start();
        await using var other = await TestServer.Start(options => options with { Seed = 2 });
        Assert.Equal(await one.Look(world => world.Random.Next()), await same.Look(world => world.Random.Next()));
        var cards = await Cards(one);
        Assert.Equal(cards, await Cards(same));
        Assert.NotEqual(cards, await Cards(other));
        await one.Restart(options => options with { Seed = null });
        Assert.Equal(cards, await Cards(one));

        static Task<Msg.ArenaObj[]> Cards(TestServer test) => test.Look(world => world.Rivals.Select(rival => rival.Card()).ToArray());
    }

    [Fact]
    public async Task Rivals_are_whole_players_near_the_reference_team_of_their_level()
    {
        await using var test = await TestServer.Start();
        await test.Look(world =>
        {
            var cards = world.Rivals.Select(rival => rival.Card()).ToArray();
            Assert.Equal((8u, 100u), (cards[0].Lv, cards[^1].Lv));
            Assert.Distinct(cards.Select(card => card.Nickname));
            Assert.Distinct(cards.SelectMany(card => card.Heros).SelectMany(hero => hero.Equips).Select(piece => piece.Ul));
            Assert.All(cards, card =>
            {
                Assert.Equal(card.Nickname, world.Contender(card.Uid)!.Name);
                Assert.Equal(5, card.Pvpdefend.DistinctBy(seat => seat.Pos).Count(seat => PathFinder.IsStubPos(seat.Pos)));
                var (isBeginner, isVeteran) = (card.Lv < 16, card.Lv >= 55);
                Assert.InRange(card.Heros.Sum(hero => hero.Equips.Count), 20, isVeteran ? 40 : 20);
                Assert.InRange(card.Power / (4000.0 * card.Lv + 63.0 * card.Lv * card.Lv), isBeginner ? 0.4 : 0.7, isVeteran ? 1.9 : 1.3);
            });
            Assert.Contains(cards, card => card.Heros.All(hero => hero.Equips.Count == 8));
            Assert.All(world.Rivals.Where(rival => rival.Level >= 16),
                rival => Assert.True(rival.OwnedHeroes.Sum(hero => hero.Fighting) > rival.Power(LineUpKind.Defence)));
            Assert.Equal(world.RivalsOf(9)[^1], world.Contender(world.RivalsOf(9)[^1].Id));
            Assert.All(new[] { 0u, cards[0].Uid - 1, cards[^1].Uid + 1, uint.MaxValue }, id => Assert.Null(world.Contender(id)));
        });
    }

    [Fact]
    public async Task A_player_and_a_rival_are_met_and_fought_through_the_same_calls()
    {
        await using var test = await TestServer.Start();
        using var client = await test.Enter("gongsunzan");
        await test.Look(client, player =>
        {
            var world = player.World;
            var weak = world.Contenders.Where(other => other != player).NearPower(0).First();
            var strong = world.Contenders.NearLevel(60).First();
            Assert.Same(player, world.Contenders.NearPower(player.Power(LineUpKind.Defence)).First());
            Assert.True(Wins(strong, player));
            Assert.True(Wins(strong, weak));
            Assert.False(Wins(player, weak));

            player.Card().Heros[0].HeroObj[0].Level = 99;
            Assert.Equal(1, player.OwnedHeroes.Single().Level);
        });

        bool Wins(IContender own, IContender foe)
        {
            var sides = own.Against(foe);
            var fight = new FightLogic(new FightTables(test.Tables), new Random(1)) { PVEAutoFight = true };
            var defenders = Placed(sides.Fighters, foe.Card().Pvpdefend);
            fight.SetFightUnit(Placed(sides.OwnFighters, own.LineUp(LineUpKind.Pve)), [defenders], EFightType.Arena);
            FightRunner.Run(fight);
            return fight.HasWin;
        }
    }

    static List<FightUnitData> Placed(IEnumerable<Msg.FightUnit> units, IEnumerable<Msg.StubNode> seats) =>
        [.. units.Select(unit => UnitStart.FromMessage(unit, seats.Single(seat => seat.Heroid == unit.ID).Pos))];
}
