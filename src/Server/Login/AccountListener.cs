using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Net;

namespace Qingshi.Server.Login;

/// <summary>A port at which accounts are opened and sign in.</summary>
abstract class AccountListener(AccountBook accounts, World world) : FrameListener(world.Errors, world.Options.SignInTime)
{
    /// <summary>What the listeners answer by themselves, without a feature.</summary>
    public static IReadOnlyList<MsgId> Requests { get; } =
    [
        MsgId.CCMD_KEEP_ALIVE, MsgId.CCMD_SERVER_PASSBACK,
        MsgId.CCMD_ROLE_AUTH, MsgId.CCMD_ROLE_REG, MsgId.CCMD_LOGIN_CONNECT_NOTIFY, MsgId.CCMD_LOGOFF,
    ];

    protected World World => world;

    protected abstract Task SignedIn(Connection connection, uint id);

    /// <summary>Every request that is not about an account.</summary>
    protected abstract Task Answer(Connection connection, Frame frame);

    protected sealed override async ValueTask Receive(Connection connection, Frame frame)
    {
        switch (frame.Head.cmd_id)
        {
            case MsgId.CCMD_ROLE_AUTH:
                var (id, why) = await accounts.SignIn(Msg.EnterMsg.Parser.ParseFrom(frame.Body ?? []), connection.RemoteAddress);
                connection.IsKnown |= id != null;
                if (id == null) connection.Send(MsgId.ECMD_AUTH_FAILED, subId: (int)why);
                else await SignedIn(connection, id.Value);
                break;
            case MsgId.CCMD_ROLE_REG:
                var denial = await accounts.Register(Msg.EnterMsg.Parser.ParseFrom(frame.Body ?? []), connection.RemoteAddress);
                connection.Send(denial == null ? MsgId.SCMD_REG_SUCCEEDED : MsgId.ECMD_REG_FAILED, subId: (int?)denial ?? 0);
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
}
