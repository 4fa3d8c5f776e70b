using System.Collections;
using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>The bridge to a phone maker's accounts, whose payments take an order from the game's own web service.</summary>
public sealed class PhoneSdkHelper : ActivityBridge
{
    public sealed record PhoneLoginInfo(string? UserName, string? OpenId, string? AuthToken);

    public sealed record PhoneRequestOrder(string? respCode, string? respMsg, string? signMethod, string? signature, string? orderNumber,
        string? orderAmount, string? accessKey);

    const string OrderRoutine = "PhoneRequestPayOrder", NoOrder = "PHONE请求生成订单失败";
    const int OrderService = 2306, WaitingModule = 255, Hundredths = 100;

    public static PhoneSdkHelper? Instance { get => field.Exists() ? field : null; private set; }

    protected override void Created() => Instance = this;

    public void SetListener(string objectName)
    {
        Trace("Phone SetListener~~~~~~~~~~~~~");
        Listen(objectName);
    }

    public void Login() => Tell("Phone Login~~~~~~~~~~~~~", "login");

    public void Exit() => Tell("Phone Exit~~~~~~~~~~~~~", "exit");

    public void ReportRoleInfo(string id, string level, string name, string serverid, string servername) =>
        Tell("Phone ReportRoleInfo id -> {0} level -> {1} name -> {2} serverid -> {3} servername -> {4}", "reportRoleInfo",
            id, level, name, serverid, servername);

    /// <summary>Begins a payment; one that still waits for its order is given up.</summary>
    public void RequestPayOrder(int orderType)
    {
        ProcessCtrl.Instance.KillCoroutine(OrderRoutine);
        ProcessCtrl.Instance.GoCoroutine(OrderRoutine, FetchOrder(orderType));
    }

    public void Pay(int orderType, string sign, string orderid)
    {
        if (ChargeOf(orderType) is not { } row) return;
        ReportRequest(orderid, row, "PHONEPAY");
        Tell("Phone Pay~~~~~~~~~~~~~", "pay", row.name, row.name, $"{row.cost * Hundredths}", sign, orderid,
            Client.GetSiongleton().GetUserName());
    }

    /// <summary>The service spells it so.</summary>
    public void OnPhoneAccounLogin(string msg)
    {
        Trace("OnPhoneAccounLogin");
        if (Read<PhoneLoginInfo>(msg) is { } account) SignIn(account.UserName, account.OpenId, account.AuthToken);
    }

    public void OnPhoneAccountLogout(string msg)
    {
        Trace($"OnPhoneAccountLogout msg {msg}");
        if (IsAtLogin) Login();
        else LogOff();
    }

    public void OnPhoneAccountLoginCancel()
    {
        Trace("OnPhoneAccountLoginCancel~~~~");
        Login();
    }

    public void OnPhonePaySuccess(string msg)
    {
        Trace($"OrderId {msg} Pay Success");
        AnalyzeMgr.Instance.OnPaySuccess(msg);
    }

    public void OnPhonePayFailed(string msg) => Log.Error($"OnPhonePayFailed...\n\t{msg}");

    IEnumerator FetchOrder(int orderType)
    {
        if (ChargeOf(orderType) is not { } row) yield break;
        if (!Uri.TryCreate(JsonMgr.GetSingleton().Text(OrderService), UriKind.Absolute, out var address))
        {
            Log.Error($"{NoOrder} url(global {OrderService}) = null");
            yield break;
        }
        if (Server is not { } server)
        {
            Log.Error($"{NoOrder} ServerItem = null");
            yield break;
        }
        CanvasView.Instance.OpenWaiting(WaitingModule);
        try
        {
            using var reply = new Download(address, form:
            [
                ("hid", $"{server.Serial}"), ("uid", $"{Me.RoleId}"), ("title", row.name), ("desc", row.name),
                ("amount", $"{row.cost * Hundredths}"), ("chargeId", $"{orderType}"),
            ]);
            yield return reply;
            if (reply.Error == null && Read<PhoneRequestOrder>(reply.Text) is { accessKey: { } key, orderNumber: { } number })
                Pay(orderType, key, number);
            else Log.Error($"{NoOrder}, err:{reply.Error ?? "the reply is no order"}");
        }
        finally { CanvasView.Instance.CloseWaiting(WaitingModule); } // also when the routine is stopped
    }
}
