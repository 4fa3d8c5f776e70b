using Qingshi.Protocol;

namespace Qingshi.Client.Login;

/// <summary>The bridge to the second publisher, whose payments take an order that the game server has signed.</summary>
public sealed class OrderSDKHelper : ActivityBridge
{
    public static OrderSDKHelper? Instance { get => field.Exists() ? field : null; private set; }

    public string AppKey { get; } = Preferences.GetText("OrderAppKey", "7d1c09be46fa3e82d5b0c7e419af6b3d");

    protected override void Created() => Instance = this;

    public void SetListener(string objectName)
    {
        Trace("OrderSDK SetListener~~~~~~~~~~~~~");
        Listen(objectName);
    }

    public void OrderInit() => Trace("OrderInit~~~~~~~~~~~~~");

    public void OrderLogin() => Tell("OrderLogin~~~~~~~~~~~~~", "login");

    public void OrderLogout() => Tell("OrderLogout~~~~~~~~~~~~~", "loginOut");

    /// <exception cref="FormatException">The third piece of the order's extra data is no number.</exception>
    public void OrderPay(OrderData data)
    {
        (string Name, string Value)[] needed =
        [
            (nameof(data.GameArea), data.GameArea), (nameof(data.GameOrderid), data.GameOrderid), (nameof(data.GamePrice), data.GamePrice),
            (nameof(data.NotifyId), data.NotifyId), (nameof(data.GameRoleName), data.GameRoleName), (nameof(data.GameSign), data.GameSign),
        ];
        if (Array.Find(needed, entry => entry.Value == "").Name is { } empty)
        {
            Log.Error($"OrderSDK 支付验证失败，{empty} 不能为空");
            return;
        }
        if (data.ExtendsData.Split('_') is not [_, _, var goods, _])
        {
            Log.Error($"OrderSDK 支付验证失败, Invalid exts:{data.ExtendsData}");
            return;
        }
        if (!int.TryParse(goods, out _)) throw new FormatException($"The order's goods are no number: {data.ExtendsData}");
        object[] order =
        [
            data.ExtendsData, data.GameArea, $"{Me.Level}", data.GameOrderid, data.GamePrice, $"{Me.RoleId}", Me.RoleName,
            data.NotifyId, data.Subject,
        ];
        Trace(string.Format(
            "OrderPay ext:{0} serverid:{1} level:{2} orderid:{3} price:{4} roleid:{5} rolename:{6} notifyid:{7} ordername:{8}", order));
        Call("Pay", [.. order, data.GameSign]);
    }

    public void onInitSuccess() { }

    public void onInitFailed(string err) => Log.Error($"ChannelSDKHelper onInitFailed:{err}");

    public void onLoginSuccess(string msg)
    {
        EDebug.Log("OrderSDKHelper onLoginSuccess");
        SignIn(Filler, msg, Filler);
    }

    public void onLoginFailed(string reason)
    {
        Log.Error($"OrderSDKHelper onLoginFailed, reason:{reason}");
        OrderLogin();
    }

    public void onLoginCancell(string reason)
    {
        Trace($"OrderSDKHelper onLoginCancell, reason:{reason}");
        OrderLogin();
    }

    public void onLogoutSuccess(string isSwitch)
    {
        Trace($"OrderSDKHelper onLogoutSuccess, isSwitch:{isSwitch}");
        if (IsAtLogin) OrderLogin();
        else LogOff();
    }

    public void onPaySuccess(string goodsid)
    {
        Trace($"OrderSDK onPaySuccess, goodsId:{goodsid}~~~~~");
        ReportCharge($"{Me.RoleId}{TimeMgr.GetUtcServerTime()}", goodsid, "OrderSDKPAY");
    }

    public void onPayFailed(string reason) => Log.Error($"OrderSDK onPayFailed, reason:{reason}");

    public void onPayCancell() { }
}
