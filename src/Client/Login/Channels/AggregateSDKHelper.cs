namespace Qingshi.Client.Login;

/// <summary>The bridge to a service that stands for many channels, with typed calls and answers.</summary>
public sealed class AggregateSDKHelper(IAggregateSdk sdk) : ChannelBridge
{
    const string PARAM_FORMAT = "\"hid\":{0},\"uid\":{1}";

    /// <summary>The channels that have a login screen of their own.</summary>
    static readonly int[] s_ownLogin = [23, 90];

    AggregateRole? _role;

    public static AggregateSDKHelper? instance { get => field.Exists() ? field : null; private set; }

    protected override void Created() => instance = this;

    protected override void Started()
    {
        sdk.SetListener(this);
        ZEventSystem.Register(EventConst.ONMSGLOGINFAILED, this, nameof(OnLoginGameFailed));
    }

    public void Login() => sdk.Login();
    public void LogOut() => sdk.Logout();
    public void ShowToolbar(bool show) => sdk.ShowToolbar(show);
    public int GetPlatformCode() => sdk.ChannelType;

    /// <summary>Only notes the role; the reports are asked for one by one.</summary>
    public void CreateGameRole(string serverName, uint roleId, string name, int level, bool gender, int vip, int corpsId, string corpsName,
        long time)
    {
        _role = new(serverName, name, $"{roleId}", $"{vip}", $"{level}", corpsName, $"{time}", gender ? "男" : "女", $"{corpsId}");
        ShowToolbar(true);
    }

    public void ClearGameRole()
    {
        _role = null;
        ShowToolbar(false);
    }

    public void CreateRole()
    {
        if (RoleFor(nameof(CreateRole)) is { } role) sdk.CreateRole(role);
    }

    public void EnterGame()
    {
        if (RoleFor(nameof(EnterGame)) is { } role) sdk.EnterGame(role);
    }

    public void SetLevel(int level)
    {
        if (RoleFor(nameof(SetLevel)) is { } role) sdk.UpdateRole(_role = role with { RoleLevel = $"{level}" });
    }

    public void Pay(string goodsId, string goodsName, int price)
    {
        if (RoleFor(nameof(Pay)) is not { } role) return;
        if (Server is not { Serial: not 0 } server || Me.RoleId == 0) Log.Error("AggregateSDKHelper.Pay failed, hid or uid is null");
        else sdk.Pay(new(goodsId, goodsName, price, 1, goodsId, "{" + string.Format(PARAM_FORMAT, server.Serial, Me.RoleId) + "}"), role);
    }

    public void Exit()
    {
        if (sdk.HasExitDialog) sdk.Exit();
        else ProcessCtrl.Instance.ExitGame();
    }

    public UIID GetLoginUIID()
    {
        Trace($"GetLoginUUID code {sdk.ChannelType}");
        return s_ownLogin.Contains(sdk.ChannelType) ? UIID.DSLogin : UIID.Login;
    }

    public void OnLoginGameFailed(ServerMsgObj msg) => Login();

    public void onInitSuccess() => Trace("AggregateSDK.onInitSuccess~~~~~~~~");

    public void onInitFailed(string error) => Log.Error($"AggregateSDK.onInitFailed {error} ~~~~~~~~");

    public void onLoginSuccess(AggregateUser user)
    {
        Trace($"AggregateSDK.onLoginSuccess {user.UserName} {user.Uid} {sdk.ChannelType}");
        SignIn(user.Token, user.Uid, $"{sdk.ChannelType}");
    }

    public void onSwitchAccountSuccess(AggregateUser user)
    {
        Trace($"AggregateSDK.onSwitchAccountSuccess {user.UserName} ~~~~~~~~");
        ClearGameRole();
        LogOff(toSwitchAccount: true);
    }

    public void onLoginFailed(string error)
    {
        Log.Error($"AggregateSDK.onLoginFailed {error} ~~~~~~~~");
        Login();
    }

    public void onLogoutSuccess()
    {
        Trace("AggregateSDK.onLogoutSuccess~~~~~~~~");
        ClearGameRole();
        LogOff();
    }

    public void onSucceed(string infos) => Log.Info($"AggregateSDKHelper onSucceed, infos:{infos}");

    public void onFailed(string message) => Log.Info($"AggregateSDKHelper onFailed, msg:{message}");

    public void onPaySuccess(AggregatePayResult result)
    {
        Trace($"AggregateSDK.onPaySuccess CPOrderId {result.CpOrderId} OrderId {result.OrderId}~~~~~~~~");
        ReportCharge(result.OrderId, result.CpOrderId, "AggregateSDKPay");
    }

    public void onPayFailed(AggregatePayResult result) => Log.Error($"AggregateSDK.onPayFailed {result.CpOrderId}~~~~~~~~");

    public void onPayCancel(AggregatePayResult result) => Trace("AggregateSDK.onPayCancel~~~~~~~~");

    public void onExitSuccess()
    {
        Trace("AggregateSDK.onExitSuccess~~~~~~~~");
        sdk.ExitGame();
    }

    AggregateRole? RoleFor(string operation)
    {
        if (_role == null) Log.Error($"AggregateSDKHelper.{operation} failed, _role == null");
        return _role;
    }
}
