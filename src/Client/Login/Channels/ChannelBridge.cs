using System.Text.Json;
using JsonData;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>
/// What the bridges to the sales channels share. The game creates none of them: a channel's build, or a patch, puts one on a node
/// and gives it its service.
/// </summary>
public abstract class ChannelBridge : Component
{
    /// <summary>Stands where a service has no token or channel type.</summary>
    protected const string Filler = "channel-user";

    protected static Role Me => Role.Instance;
    protected static Msg.ServerItem? Server => Client.GetSiongleton().ServerItem;
    protected static bool IsAtLogin => SceneMgr.Instance.SceneName == Scene.Login;

    /// <summary>For the channels' testers, who follow every step.</summary>
    protected static void Trace(string line) => EDebug.Log(line);

    protected static void SignIn(string? token, string? user, string? channel) =>
        ZEventSystem.Dispatch(EventConst.ONSDKLOGINSUCCESS, token ?? "", user ?? "", channel ?? "");

    /// <summary>The server's answer leads back to the login, where every feature forgets the player.</summary>
    protected static void LogOff(bool toSwitchAccount = false)
    {
        Tutorial.GuideBehaviour.Instance.Clear();
        var line = Client.GetSiongleton();
        line.Send(MsgId.CCMD_LOGOFF);
        if (toSwitchAccount) LoginCtrl.ShouldLogin = false;
        line.SimulateMsg(MsgId.ECMD_LOGOUT_MSG);
    }

    protected static Charge? ChargeOf(int id) => JsonMgr.GetSingleton().GetChargeByID(id);

    protected static void ReportRequest(string order, Charge row, string payType) =>
        AnalyzeMgr.Instance.OnPlayerPayRequest(order, row.name, row.cost, "CNY", row.golds, payType);

    /// <summary>Reports a whole payment, if the goods are known.</summary>
    protected static void ReportCharge(string order, string goods, string payType)
    {
        if (!int.TryParse(goods, out int id) || ChargeOf(id) is not { } row) return;
        ReportRequest(order, row, payType);
        AnalyzeMgr.Instance.OnPaySuccess(order);
    }

    /// <summary>A service's message; null when it is something else.</summary>
    protected static T? Read<T>(string json) where T : class
    {
        try { return JsonSerializer.Deserialize<T>(json); }
        catch (JsonException) { return null; }
    }
}

/// <summary>A channel's service that is called by a method's name. It answers its listener later, never within the call.</summary>
public interface IChannelActivity
{
    void Call(string method, params object[] arguments);
}

/// <summary>A bridge to a service that is called by name, and answers to the component on a named node.</summary>
public abstract class ActivityBridge : ChannelBridge
{
    bool _listens;

    /// <summary>Without one, calls end in the debug log.</summary>
    public IChannelActivity? Activity { get; set; }

    protected void Listen(string objectName)
    {
        _listens = true;
        Call("SetListener", objectName);
    }

    /// <summary>Logs a line, into which the arguments are formatted, and calls.</summary>
    protected void Tell(string line, string method, params object[] arguments)
    {
        Trace(string.Format(line, arguments));
        Call(method, arguments);
    }

    protected void Call(string method, params object[] arguments)
    {
        if (_listens && Activity != null) Activity.Call(method, arguments);
        else EDebug.Log($"{GetType().Name}: no service takes {method}");
    }
}
