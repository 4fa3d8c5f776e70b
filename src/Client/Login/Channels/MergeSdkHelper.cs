namespace Qingshi.Client.Login;

/// <summary>What the merging service says of somebody who signed in.</summary>
public sealed record MergeLoginParam(int result, string? uid, string? session_id);

/// <summary>A role as the merging service wants it reported.</summary>
public sealed record MergeRole(string mServiceid, string mServiceName, string mRoleId, string mRoleName, string mLevel, string mPartyName,
    string mGameName, string mRoleType, string mVip, string mGameMoney, long mRoleCTime);

/// <summary>The bridge to a service that merges the sign-in, payment and role reports of many channels.</summary>
public sealed class MergeSdkHelper : ActivityBridge
{
    const int UnknownServer = 123;
    const string GameName = "Three Kingdoms";
    const int CoinsPerUnit = 10;

    public static MergeSdkHelper? instance { get => field.Exists() ? field : null; private set; }

    /// <summary>Says who signs in when, after a switch of accounts, the service's own message is empty.</summary>
    public string SwitchMsg { get; private set; } = "";

    protected override void Created() => instance = this;

    public void Init(string objectName) => Listen(objectName);

    public void Login() => Tell("MergeSDK Login~~~~~~", "requestLogin");
    public void ChangeAccount() => Tell("Change Account~~~~~~~~~~~~", "doChange");
    public void Exit() => Tell("MergeSDK Exit~~~~~~~~", "doExit");

    public void SelectServer(string mServiceid, string mServiceName, string mGameName) =>
        Tell("MergeSDK SelectServer serverid {0} servername {1} gamename {2}", "doSelectsub", mServiceid, mServiceName, mGameName);

    public void CreateRole(MergeRole role) => Report(nameof(CreateRole), "doCreatesub", role);
    public void EnterGame(MergeRole role) => Report(nameof(EnterGame), "doEntersub", role);
    public void LevelChange(MergeRole role) => Report(nameof(LevelChange), "dolevelChange", role);
    public void Logout(MergeRole role) => Report(nameof(Logout), "doExitGamesub", role);

    public void MergeCreateRole() => CreateRole(OwnRole());
    public void MergeLevelChange(int level) => LevelChange(OwnRole() with { mLevel = $"{level}" });
    public void MergeLogout() => Logout(OwnRole());

    public void MergeEnterGame()
    {
        var role = OwnRole();
        SelectServer(role.mServiceid, role.mServiceName, role.mGameName);
        EnterGame(role);
    }

    public void MergePay(string cpOrderId, int amount, int goodsId, string goodsDesc, string goodsName, string type)
    {
        if (Server is not { Serial: not 0 } server || Client.GetSiongleton().UID == 0)
        {
            Log.Error("MergeSdkHelper.MergePay failed, hid or uid is null");
            return;
        }
        Pay(cpOrderId, $"{amount}", $"{goodsId}", goodsDesc, goodsName, type, $"{Me.Vip}", $"{Me.Level}", Me.CoprsName, $"{Me.RoleId}",
            Me.RoleName, $"{server.Serial}", server.Name, $"{server.Serial}_{Me.RoleId}_{goodsId}_ext_end=", $"{goodsId}", GameName, "1",
            $"{(long)amount * CoinsPerUnit}", $"{amount}");
    }

    /// <summary>The order's id is made here, of server, role and time; the caller's isn't sent.</summary>
    public void Pay(string cpOrderId, string amount, string goodsId, string goodsDesc, string goodsName, string quantifier, string vipLevel,
        string roleLevel, string partyName, string roleId, string roleName, string serverId, string serverName, string extraParams,
        string roleBalance, string gamaName, string count, string coin, string price) =>
        Tell("MergeSDK Pay cpOrderId {0}, amount {1}, goodsId {2}, goodsDesc {3}, goodsName {4}, quantifier {5}, vipLevel {6}, "
            + "roleLevel {7}, partyName {8}, roleId {9}, roleName {10}, serverId {11}, serverName {12}, extraParams {13}, "
            + "roleBalance {14}, gamaName {15}, count {16}, coin {17}, price {18}",
            "requestPay", $"{serverId}{roleId}{TimeMgr.GetUtcServerTime()}", amount, goodsId, goodsDesc, goodsName, quantifier, vipLevel,
            roleLevel, partyName, roleId, roleName, serverId, serverName, extraParams, roleBalance, gamaName, count, coin, price);

    public void onInitSuccess(string msg) => Trace($"MergeSDK onInitSuccess msg {msg}");

    public void onInitFailed(string msg) => Log.Error($"MergeSDK onInitFailed msg {msg}");

    public void onLoginSuccess(string msg)
    {
        Trace("MergeSDK onLoginSuccess");
        if (Read<MergeLoginParam>(msg == "" ? SwitchMsg : msg) is { } account) SignIn(Filler, account.uid, account.session_id);
    }

    public void onLoginFailed(string msg)
    {
        Log.Error($"MergeSDK onLoginFailed msg {msg}");
        Login();
    }

    public void onSwitchAccountSuccess(string msg)
    {
        Trace("MergeSDK onSwitchAccountSuccess");
        LogOff(toSwitchAccount: true);
        SwitchMsg = msg;
    }

    public void onLogoutSuccess(string msg)
    {
        Trace($"MergeSDK onLogoutSuccess msg {msg}");
        LogOff();
        if (IsAtLogin) Login();
    }

    public void onExitGameSuccess()
    {
        Log.Error("onExitGameSuccess~~~~~~~~~~~~");
        ProcessCtrl.Instance.Quit();
    }

    public void onPaySuccess(string msg)
    {
        Trace($"MergeSDK onPaySuccess msg {msg}");
        ReportCharge($"{Server?.Serial}{Me.RoleId}{TimeMgr.GetUtcServerTime()}", msg, "MergeSDKPay");
    }

    static MergeRole OwnRole() =>
        new($"{Server?.Serial ?? UnknownServer}", Server?.Name ?? "未知服", $"{Me.RoleId}", Me.RoleName, $"{Me.Level}",
        Me.CoprsName, GameName, $"{Me.Camp}", $"{Me.Vip}", $"{Me.Cash}", TimeMgr.GetUtcServerTime());

    void Report(string what, string method, MergeRole role) =>
        Tell("MergeSDK " + what + " mServiceid {0}, mServiceName {1}, mRoleId {2}, mRoleName {3}, mLevel {4}, mPartyName {5}, "
            + "mGameName {6}, mRoleType {7}, mVip {8}, mGameMoney {9}, mRoleCTime {10}",
            method, role.mServiceid, role.mServiceName, role.mRoleId, role.mRoleName, role.mLevel, role.mPartyName, role.mGameName,
            role.mRoleType, role.mVip, role.mGameMoney, role.mRoleCTime);
}
