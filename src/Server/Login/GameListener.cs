using System.Text;
using Microsoft.Data.Sqlite;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Net;
using Qingshi.Tables;

namespace Qingshi.Server.Login;

/// <summary>
/// The port at which accounts are opened, sign in and play: one, so that a router has only one to let through. Whoever comes without
/// the number of a game server gets the list of them; with it he is in the game.
/// </summary>
sealed class GameListener(AccountBook accounts, World world) : FrameListener(world.Errors, world.Options.SignInTime)
{
    const uint Serial = 1;

    /// <summary>What the listener answers by itself, without a feature.</summary>
    public static IReadOnlyList<MsgId> Requests { get; } =
    [
        MsgId.CCMD_KEEP_ALIVE, MsgId.CCMD_SERVER_PASSBACK,
        MsgId.CCMD_ROLE_AUTH, MsgId.CCMD_ROLE_REG, MsgId.CCMD_LOGIN_CONNECT_NOTIFY, MsgId.CCMD_LOGOFF,
    ];

    protected override async ValueTask Receive(Connection connection, Frame frame)
    {
        try
        {
            await Take(connection, frame);
        }
        catch (SqliteException failure)
        {
            connection.Send(MsgId.ECMD_GM_OPERATION, new tipsString { Tips = World.WhyNotSaved(failure) });
            throw;
        }
    }

    async Task Take(Connection connection, Frame frame)
    {
        switch (frame.Head.cmd_id)
        {
            case MsgId.CCMD_ROLE_AUTH:
                var enter = Msg.EnterMsg.Parser.ParseFrom(frame.Body ?? []);
                var (id, why) = await accounts.SignIn(enter, connection.Origin);
                connection.IsKnown |= id != null;
                if (id == null) connection.Send(MsgId.ECMD_AUTH_FAILED, subId: (int)why);
                else if (SignInNumber.HasServer(frame.Head.param2)) await Enter(connection, id.Value, enter.Visit);
                else await ListServers(connection, id.Value);
                break;
            case MsgId.CCMD_ROLE_REG:
                var denial = await accounts.Register(Msg.EnterMsg.Parser.ParseFrom(frame.Body ?? []), connection.Origin);
                connection.Send(denial == null ? MsgId.SCMD_REG_SUCCEEDED : MsgId.ECMD_REG_FAILED, subId: (int?)denial ?? 0);
                break;
            case MsgId.CCMD_LOGIN_CONNECT_NOTIFY:
                connection.Send(MsgId.RCMD_LOGIN_NOTIFY_RESP, param1: world.Number);
                break;
            case MsgId.CCMD_LOGOFF:
                await Left(connection);
                connection.Send(MsgId.ECMD_LOGOUT_MSG);
                break;
            default:
                await Answer(connection, frame);
                break;
        }
    }

    Task Answer(Connection connection, Frame frame) => world.Do(() =>
    {
        if (connection.Player is { } player) world.Answer(player, frame);
        else connection.Send(MsgId.SCMD_ERROR_RESP, subId: (int)ErrorConst.未知錯誤);
    });

    async Task ListServers(Connection connection, uint id)
    {
        var (players, played) = await world.Do(() => (world.Online.Count(), world.Find(id) == null ? Array.Empty<uint>() : [Serial]));
        connection.Send(MsgId.CCMD_LOGIN_RECORD, new Msg.ServerRecord { Record = { played } });
        connection.Send(MsgId.RCMD_LOGIN_ROLE_AUTH, new Msg.ServerList
        {
            Notice = Convert.ToBase64String(Encoding.UTF8.GetBytes(world.Notice)),
            Items =
            {
                new Msg.ServerItem
                {
                    State = 1, Serial = Serial, Name = world.Options.ServerName, Gname = "一區", Count = (uint)players,
                    Ip = $"{connection.Door?.Address}", Port = (uint)(connection.Door?.Port ?? 0),
                },
            },
        }, param2: (int)id);
    }

    /// <summary>The newest line of a player is the one that counts; an older one is told to log out.</summary>
    /// <param name="connection">The new line.</param>
    /// <param name="id">The player.</param>
    /// <param name="visit">To which the line belongs; 0 for a new one.</param>
    async Task Enter(Connection connection, uint id, long visit)
    {
        await Left(connection);
        await world.Do(() => Enter(connection, world.Player(id), visit));
    }

    void Enter(Connection connection, Player player, long visit)
    {
        // The player has signed in elsewhere while this machine's line was dead. Now it comes back by itself, and must not call him away.
        if (visit != 0 && visit < player.Visit)
        {
            Dismiss(connection);
            return;
        }
        if (player.Connection is { } older)
        {
            Dismiss(older);
            Leave(older);
        }
        player.Refresh();
        (connection.Player, player.Connection) = (player, connection);
        player.Visit = visit != 0 ? visit : Math.Max(world.Time, player.Visit + 1);
        var clock = world.Clock;
        clock.Visit = player.Visit;
        player.Send(MsgId.SCMD_SERVER_TIME, clock);
        player.SendAll(MsgId.SCMD_AUTH_SUCCEEDED);
    }

    static void Dismiss(Connection connection)
    {
        connection.Send(MsgId.ECMD_LOGOUT_MSG, subId: LogoutReason.SignedInElsewhere);
        connection.Close();
    }

    protected override Task Left(Connection connection) => world.Do(() => Leave(connection));

    void Leave(Connection connection)
    {
        if (connection.Player is not { } player) return;
        (player.Connection, connection.Player) = (null, null);
        if (!player.HasRole) return;
        foreach (var feature in world.Features) feature.SignedOut(player);
    }
}
