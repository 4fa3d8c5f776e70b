using System.Net;
using System.Text;
using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Net;

namespace Qingshi.Server.Accounts;

/// <summary>Signs accounts in and sends them on to the game.</summary>
sealed class LoginListener(AccountBook accounts, ServerOptions options, Func<IPEndPoint> game) : FrameListener(options.Log)
{
    const uint Serial = 1;

    protected override async ValueTask Receive(Connection connection, Frame frame)
    {
        switch (frame.Head.cmd_id)
        {
            case MsgId.CCMD_ROLE_AUTH:
                var id = await accounts.SignIn(Msg.EnterMsg.Parser.ParseFrom(frame.Body ?? []));
                if (id == null)
                {
                    connection.Send(MsgId.ECMD_AUTH_FAILED);
                    break;
                }
                connection.Send(MsgId.CCMD_LOGIN_RECORD, new Msg.ServerRecord { Record = { Serial } });
                connection.Send(MsgId.RCMD_LOGIN_ROLE_AUTH, Servers(connection), param2: (int)id);
                break;
            case MsgId.CCMD_LOGIN_CONNECT_NOTIFY:
                connection.Send(MsgId.RCMD_LOGIN_NOTIFY_RESP);
                break;
            case MsgId.CCMD_LOGOFF:
                connection.Send(MsgId.ECMD_LOGOUT_MSG);
                break;
            default:
                connection.Send(MsgId.SCMD_ERROR_RESP, subId: World.UnknownError);
                break;
        }
    }

    /// <summary>The address that the client reached us at also leads to the game.</summary>
    IMessage Servers(Connection connection) => new Msg.ServerList
    {
        Notice = Convert.ToBase64String(Encoding.UTF8.GetBytes(options.Notice)),
        Items =
        {
            new Msg.ServerItem
            {
                State = 1,
                Serial = Serial,
                Ip = connection.LocalAddress,
                Port = (uint)game().Port,
                Name = options.ServerName,
                Gname = "一區",
            },
        },
    };
}
