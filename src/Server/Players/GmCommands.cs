using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Players;

/// <summary>
/// Lets developers try everything: levels, items, currencies, chapters and the server's clock. Refused unless the server
/// is told to allow it. The answer lists the fighters as the server reckons them, for the client's log.
/// </summary>
sealed class GmCommands(ServerOptions options) : Feature
{
    const GMCommand NextDay = (GMCommand)1012;
    const int OfHero = 2;

    protected internal override void Register(Requests requests) => requests.On<gmCmd>(MsgId.CCMD_GM_REQUEST, Run);

    void Run(Call call, gmCmd command)
    {
        Refusal.Unless(options.GmCommands, "這個伺服器不接受開發指令。");
        var player = call.Player;
        switch ((GMCommand)call.SubId)
        {
            case GMCommand.levelup when command.Param1 == OfHero: SetLevel(player, player.Hero(Id(command.Param2)), command.Param3); break;
            case GMCommand.levelup: SetLevel(player, command.Param2); break;
            case GMCommand.teamupgrade: SetLevel(player, player.Level + 1); break;
            case GMCommand.getitem: ChangeAmount(player, Id(command.Param2), command.Param3); break;
            case GMCommand.clearfb: Campaign.Stages.WinUpTo(player, Id(command.Param1)); break;
            case NextDay: player.World.MoveTime(TimeSpan.FromDays(1)); break;
            default: throw new Refusal("這道指令在伺服器上沒有作用。");
        }
        player.SendRecord(MsgId.SCMD_GM_UPDATE_ROLE_BASE);
        call.Send(MsgId.SCMD_GM_OPERATION, new Msg.ArenaFightList { OwnFighters = { player.Fighters(LineUpKind.Pve) } });
    }

    static int Id(long number) => number is > 0 and <= int.MaxValue ? (int)number : throw new Refusal("沒有這個編號。");

    static int Bounded(Player player, long level) => (int)Math.Clamp(level, 1, Levels.Highest(player.World.Tables));

    /// <summary>The levels passed bring their stamina, as the popup of a new level says.</summary>
    static void SetLevel(Player player, long level)
    {
        int reached = Bounded(player, level), gifts = player.World.Tables.PowerForLevels(player.Level, reached);
        if (gifts > 0) player.Give(ItemID.Power, gifts);
        (player.Role.Level, player.Role.Exp) = (reached, 0);
        player.Did(DeedKind.LevelReached, player.Level);
    }

    static void SetLevel(Player player, Msg.HeroMsg hero, long level) => Training.SetLevel(player, hero, Bounded(player, level));

    static void ChangeAmount(Player player, int item, long count)
    {
        Refusal.Unless(player.World.Tables.GetItemConfigByID(item) != null, "沒有這個物品。");
        count = Math.Clamp(count, -int.MaxValue, int.MaxValue);
        player.NeedRoom(item, count);
        if (count > 0) player.Give(item, count);
        else player.Take(item, Math.Min(-count, player.Count(item)));
    }
}
