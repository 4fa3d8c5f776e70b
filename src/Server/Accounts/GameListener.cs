using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Net;

namespace Qingshi.Server.Accounts;

/// <summary>Signs players in and hands their requests to the world.</summary>
sealed class GameListener(AccountBook accounts, World world, Action<string> log) : FrameListener(log)
{
    protected override async ValueTask Receive(Connection connection, Frame frame)
    {
        switch (frame.Head.cmd_id)
        {
            case MsgId.CCMD_ROLE_AUTH:
                if (await accounts.SignIn(Msg.EnterMsg.Parser.ParseFrom(frame.Body ?? [])) is { } id) await Enter(connection, id);
                else connection.Send(MsgId.ECMD_AUTH_FAILED);
                break;
            case MsgId.CCMD_LOGOFF:
                await Leave(connection);
                connection.Send(MsgId.ECMD_LOGOUT_MSG);
                break;
            default:
                await world.Do(() =>
                {
                    if (connection.Player is { } player) world.Answer(player, frame);
                    else connection.Send(MsgId.SCMD_ERROR_RESP, subId: World.UnknownError);
                });
                break;
        }
    }

    protected override ValueTask Closed(Connection connection) => new(Leave(connection));

    /// <summary>The newest line of a player is the one that counts; an older one is told to log out.</summary>
    Task Enter(Connection connection, uint id) => world.Do(() =>
    {
        SignOut(connection);
        var player = world.Player(id);
        if (player.Connection is { } older)
        {
            SignOut(older);
            older.Send(MsgId.ECMD_LOGOUT_MSG);
            older.Close();
        }
        player.Refresh();
        (connection.Player, player.Connection) = (player, connection);
        player.Send(MsgId.SCMD_SERVER_TIME, new Msg.ServerTime { Servertime = world.Time });
        player.SendAll(MsgId.SCMD_AUTH_SUCCEEDED);
    });

    Task Leave(Connection connection) => world.Do(() => SignOut(connection));

    static void SignOut(Connection connection)
    {
        if (connection.Player is { } player) player.Connection = null;
        connection.Player = null;
    }
}
