using System.Net;
using System.Text;
using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Net;

namespace Qingshi.Server.Login;

/// <summary>Signs accounts in and sends them on to the game.</summary>
sealed class LoginListener(AccountBook accounts, World world, Func<IPEndPoint> game) : AccountListener(accounts, world)
{
    const uint Serial = 1;

    protected override async Task SignedIn(Connection connection, uint id)
    {
        var (players, played) = await World.Do(() => (World.Online.Count(), World.Find(id) == null ? Array.Empty<uint>() : [Serial]));
        connection.Send(MsgId.CCMD_LOGIN_RECORD, new Msg.ServerRecord { Record = { played } });
        connection.Send(MsgId.RCMD_LOGIN_ROLE_AUTH, Servers(connection, players), param2: (int)id);
    }

    protected override Task Answer(Connection connection, Frame frame)
    {
        if (frame.Head.cmd_id == MsgId.CCMD_LOGIN_CONNECT_NOTIFY) connection.Send(MsgId.RCMD_LOGIN_NOTIFY_RESP);
        else connection.Send(MsgId.SCMD_ERROR_RESP, subId: World.UnknownError);
        return Task.CompletedTask;
    }

    /// <summary>The address that the client reached us at also leads to the game.</summary>
    IMessage Servers(Connection connection, int players) => new Msg.ServerList
    {
        Notice = Convert.ToBase64String(Encoding.UTF8.GetBytes(World.Options.Notice)),
        Items =
        {
            new Msg.ServerItem
            {
                State = 1,
                Serial = Serial,
                Ip = connection.LocalAddress,
                Port = (uint)game().Port,
                Name = World.Options.ServerName,
                Gname = "一區",
                Count = (uint)players,
            },
        },
    };
}
