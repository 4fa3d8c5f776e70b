using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Tallies;

/// <summary>The fights for pieces of tallies, which <see cref="HoldersModule"/> asks for, and their loot.</summary>
public sealed class RobModule : ModuleBase<RobModule>
{
    protected override void Register()
    {
        On<Msg.ArenaFightList>(MsgId.SCMD_ROBBEDBATTLE_RES, OnRobbedFight);
        OnEvenEmpty<ItemCollect>(MsgId.SCMD_ROBBEDBATTLEEND, OnRobbedFightEnd);
    }

    static void OnRobbedFight(Msg.ArenaFightList sides)
    {
        var own = LineUps.Placed(sides.OwnFighters, Role.Instance.GetStubData(StubType.PVE));
        var holders = HoldersModule.GetSiongleton();
        var foes = LineUps.Placed(sides.Fighters, holders.stubDic.Select(seat => (seat.Key, seat.Value)));
        Fights.Instance.Start(new(EFightType.Rob, own, [foes], Battlefield.Duel)
        {
            Ticket = holders.roleId, Title = holders.Opponent, IsRecorded = true,
        });
    }

    static void OnRobbedFightEnd(ServerMsgObj msg, ItemCollect loot)
    {
        var result = FightModule.Settlement(SettlementType.Rob, new() { Cash = (int)msg.SubId, Items = { loot.Items } });
        Tell(EventConst.ONROBFIGHTINGENDRESPONSE, result.Items, result.Cash, (int)msg.param2);
        Fights.Instance.Settle(Fights.Instance.HasWin, result with { Honor = (int)msg.param2 });
    }
}

/// <summary>Its ticket is the id of the one who is robbed.</summary>
sealed class RobFight() : FightKind(EFightType.Rob)
{
    public override void Report(FightOutcome outcome) => Send(
        MsgId.CCMD_ROBBEDBATTLEEND, new Msg.RobbedFight { Piece = outcome.Win ? 1 : 0, RoleId = (int)Plan.Ticket }, openWait: true);
}
