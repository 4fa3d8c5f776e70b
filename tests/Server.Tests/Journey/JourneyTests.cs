using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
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
}
