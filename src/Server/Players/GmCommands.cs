using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Server.Players;

/// <summary>
/// Lets developers try everything: levels, items, currencies and the server's clock. Refused unless the server
/// is told to allow it.
/// </summary>
sealed class GmCommands(ServerOptions options) : Feature
{
    const int LevelUp = 1001, GetItem = 1002, NextDay = 1012;

    protected internal override void Register(Requests requests) => requests.On<gmCmd>(MsgId.CCMD_GM_REQUEST, Run);

    void Run(Call call, gmCmd command)
    {
        Refusal.Unless(options.GmCommands, "這個伺服器不接受開發指令。");
        switch (call.SubId)
        {
            case LevelUp when command.Param1 != 2:
                call.Player.Role.Level = (int)Math.Clamp(command.Param2, 1, Levels.Highest(call.World.Tables));
                call.Player.Role.Exp = 0;
                call.Player.Did(DeedKind.LevelReached, call.Player.Level);
                break;
            case GetItem when command.Param2 is > 0 and <= int.MaxValue:
                var (item, count) = ((int)command.Param2, Math.Clamp(command.Param3, -int.MaxValue, int.MaxValue));
                if (count > 0) call.Player.Give(item, count);
                else call.Player.Take(item, Math.Min(-count, call.Player.Count(item)));
                break;
            case NextDay:
                call.World.MoveTime(TimeSpan.FromDays(1));
                call.World.Broadcast(MsgId.SCMD_SERVER_TIME, new Msg.ServerTime { Servertime = call.World.Time });
                call.Player.Refresh();
                break;
        }
        call.Player.SendRecord(MsgId.SCMD_GM_UPDATE_ROLE_BASE);
    }
}
