using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Heroes;
using Qingshi.Server.Journey;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Journey;

public class JourneyTests
{
    [Fact]
    public async Task Who_is_encouraged_goes_into_the_next_fight_stronger()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("mamidi");
        player.Gm((int)ItemID.Gold, 1000);
        uint guard = await test.Look(player, me =>
        {
            me.Role.Level = 40;
            me.Did(DeedKind.LevelReached, 40);
            me.LineUps().March.Add(me.LineUps().Pve);
            return me.Part<Guards>().ByStage[0].Card.Uid;
        });
        var plain = await Fighter();
        player.Send(MsgId.CCMD_JOURNEY, new Msg.ResidueList(), (int)JourneyStep.Encourage);
        var encouraged = await Fighter();
        Assert.True(encouraged.Atk > plain.Atk && encouraged.MaxHp > plain.MaxHp, $"{plain} is now {encouraged}");

        async Task<Msg.FightUnit> Fighter()
        {
            player.Send(MsgId.CCMD_JOURNEY, new Msg.ResidueList(), (int)JourneyStep.Fight, param2: (int)guard);
            return (await player.Receive<Msg.ArenaFightList>(MsgId.SCMD_JOURNEYBATTLE_START)).OwnFighters[0];
        }
    }

    [Theory]
    [InlineData(1, false, false)]
    [InlineData(80, false, true)]
    [InlineData(1, true, true)] // nobody has noted who set out
    public async Task Who_set_out_is_back_in_the_ranks_when_the_road_begins_anew_unless_a_better_one_took_his_place(
        int level, bool beganBeforeTheUpdate, bool stays)
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("mamidi");
        var (first, second, place) = (HeroRules.FirstHero, HeroRules.FirstGuest, FormationRules.FirstPlaces[1]);
        uint guard = await test.Look(player, me =>
        {
            me.Role.Level = 40;
            me.Did(DeedKind.LevelReached, 40);
            Barracks.Add(me, [(second + HeroRules.AsItem, 1)]);
            me.Hero(first).Level = 40;
            me.Hero(second).Level = level;
            Strength.Refresh(me);
            Place(me, first, second);
            return me.Part<Guards>().ByStage[0].Card.Uid;
        });
        player.Send(MsgId.CCMD_JOURNEY, new Msg.ResidueList(), (int)JourneyStep.Fight, param2: (int)guard);
        var sides = await player.Receive<Msg.ArenaFightList>(MsgId.SCMD_JOURNEYBATTLE_START);
        player.Send(MsgId.CCMD_JOURNEY, new Msg.ResidueList
        {
            HeroRemain = { sides.OwnFighters.Select(unit => new Msg.Residue { HeroId = unit.ID }) },
            MonsterRemain = { sides.Fighters.Select(unit => new Msg.Residue { HeroId = unit.ID, Hp = 1 }) },
        }, (int)JourneyStep.Report);
        await player.Receive<Msg.JourneyInfo>(MsgId.SCMD_JOURNEYBATTLE_END);
        await test.Look(player, me =>
        {
            Place(me, second, 0);
            if (beganBeforeTheUpdate) me.Part<JourneyRun>().FirstLineUp = [];
        });

        player.Send(MsgId.CCMD_JOURNEY, new Msg.ResidueList(), (int)JourneyStep.Restart, param2: JourneyRules.Hard);
        await player.Receive<Msg.JourneyInfo>(MsgId.SCMD_JOURNEY_SYNC);
        var (lineUp, served) = await test.Look(player, me => (me.LineUps().March.Single(), me.Heroes().Deputies.March.Single()));
        Assert.Equal(stays ? (second, place, 0) : (first, place, second), (lineUp.Heroid, lineUp.Pos, served.DeputyId));

        void Place(Player me, int hero, int lieutenant)
        {
            Formation.Save(me, new() { Pve = { me.LineUps().Pve }, March = { new Msg.StubNode { Heroid = hero, Pos = place } } });
            Lieutenants.Seat(me, new() { March = { new LieutenantData { HeroId = hero, DeputyId = lieutenant } } });
        }
    }
}
