using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Net;

namespace Qingshi.Server.Login;

/// <summary>Signs players in and hands their requests to the world.</summary>
sealed class GameListener(AccountBook accounts, World world) : AccountListener(accounts, world)
{
    protected override Task Answer(Connection connection, Frame frame) => World.Do(() =>
    {
        if (connection.Player is { } player) World.Answer(player, frame);
        else connection.Send(MsgId.SCMD_ERROR_RESP, subId: World.UnknownError);
    });

    /// <summary>The newest line of a player is the one that counts; an older one is told to log out.</summary>
    protected override async Task SignedIn(Connection connection, uint id)
    {
        await Left(connection);
        await World.Do(() =>
        {
            var player = World.Player(id);
            if (player.Connection is { } older)
            {
                Detach(older);
                older.Send(MsgId.ECMD_LOGOUT_MSG, subId: LogoutReason.SignedInElsewhere);
                older.Close();
            }
            player.Refresh();
            (connection.Player, player.Connection) = (player, connection);
            player.Send(MsgId.SCMD_SERVER_TIME, World.Clock);
            player.SendAll(MsgId.SCMD_AUTH_SUCCEEDED);
        });
    }

    protected override Task Left(Connection connection) => World.Do(() =>
    {
        if (Detach(connection) is not { HasRole: true } player) return;
        foreach (var feature in World.Features) feature.SignedOut(player);
    });

    static Player? Detach(Connection connection)
    {
        var player = connection.Player;
        player?.Connection = null;
        connection.Player = null;
        return player;
    }
}
