using System.Text.Json;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>A publisher's service for accounts and payments: called by a method's name with texts, it answers its listener later.</summary>
public interface IPublisherSdk
{
    void Call(string method, params string[] arguments);
}

/// <summary>What the service says of somebody who signed in.</summary>
public sealed record PublisherLoginMsg(string username, string uid, string token, long logintime);

/// <summary>The bridge between the game and the publisher's accounts; it lives as long as the program.</summary>
public sealed class PublisherSdkHelper : Component
{
    /// <summary>Who offers accounts here; tests plug in their own.</summary>
    public static Func<IPublisherSdk> CurrentActivity { get; set; } = () => new AccountSdk();

    public static PublisherSdkHelper Instance { get; private set; } = null!;

    IPublisherSdk? activity;

    /// <summary>The account that was kept is used again. Only after it was left the player is asked, once.</summary>
    bool autoLogin = true;

    protected override void Created() => Instance = this;

    /// <param name="listener">The name of the node whose component hears the answers.</param>
    public void SetListener(string listener)
    {
        EDebug.LogFormat("PublisherSdkHelper.SetListener:{0}", listener);
        activity = CurrentActivity();
        activity.Call("SetListener", listener);
    }

    public void Login()
    {
        EDebug.Log("PublisherSdkHelper.Login");
        activity?.Call(autoLogin ? "ShowLogin" : "ShowSwitch");
        autoLogin = true;
    }

    public void Pay(string roleId, string money, string serverId, string productName, string productDesc,
        string attach, string productId, string roleName, string serverName)
    {
        EDebug.LogFormat(
            "PublisherSdkHelper.Pay: roleId {0} money {1} serverId {2} productName {3} productDesc {4} attach {5} productId {6} " +
            "roleName {7} serverName {8}",
            roleId, money, serverId, productName, productDesc, attach, productId, roleName, serverName);
        activity?.Call("Pay", roleId, money, serverId, productName, productDesc, attach, productId, roleName, serverName);
    }

    public void ReportGameInfo(string server, string roleName, string level, string serverId, string roleId)
    {
        EDebug.LogFormat("PublisherSdkHelper.ReportGameInfo: server {0} roleName {1} level {2} serverId {3} roleId {4}",
            server, roleName, level, serverId, roleId);
        activity?.Call("SubmitExtendData", server, roleName, level, serverId, roleId);
    }

    /// <summary>
    /// Leaves the account; the server's answer leads back to the login. Others may use the machine: whoever comes next has to say who he
    /// is, even if the game was closed meanwhile.
    /// </summary>
    public void SwitchAccount()
    {
        EDebug.Log("PublisherSdkHelper.SwitchAccount");
        Tutorial.GuideBehaviour.Instance.Clear();
        var line = Client.GetSiongleton();
        line.Send(MsgId.CCMD_LOGOFF);
        autoLogin = false;
        LoginCtrl.Kept = (LoginCtrl.Kept.Name, "");
        line.SimulateMsg(MsgId.ECMD_LOGOUT_MSG);
    }

    public void OnLoginSuccess(string json)
    {
        var account = JsonSerializer.Deserialize<PublisherLoginMsg>(json)!;
        EDebug.LogFormat("OnLoginSuccess {0} {1} {2}", account.username, account.uid, account.logintime);
        ZEventSystem.Dispatch(EventConst.ONSDKLOGINSUCCESS, account.token, account.username, account.uid);
    }

    public void OnLoginFailed(string message) => Log.Warning($"OnLoginFailed {message}");

    public void OnLogoutSuccess(string message)
    {
        EDebug.LogFormat("OnLogoutSuccess:{0}", message);
        if (SceneMgr.Instance.SceneName != Scene.Login)
        {
            SwitchAccount();
            return;
        }
        autoLogin = false;
        Login();
    }

    public void OnPaySuccess(string productId)
    {
        EDebug.LogFormat("PublisherSdkHelper.OnPaySuccess productId:{0}", productId);
        if (JsonMgr.GetSingleton().GetChargeArray().FirstOrDefault(row => $"{row.shopid}" == productId) is not { } row) return;
        string order = $"{Role.Instance.RoleId}{TimeMgr.GetUtcServerTime()}";
        AnalyzeMgr.Instance.OnPlayerPayRequest(order, row.name, row.cost / 100.0, "USD", row.golds, "PublisherSDK");
        AnalyzeMgr.Instance.OnPaySuccess(order);
        AnalyzeMgr.Instance.Record("充值项目分布", (row.name, 1));
    }

    public void OnPayFailed(string message) => Log.Warning($"PublisherSdkHelper.OnPayFailed, msg:{message}");
}
