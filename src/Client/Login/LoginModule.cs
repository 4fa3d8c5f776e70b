using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>
/// The way of a player to his record: the login server accepts the account and lists the game servers; the chosen one
/// accepts it again and sends the record. Screens follow by the events.
/// </summary>
public sealed partial class LoginModule : ModuleBase<LoginModule>
{
    const string Forgotten = "伺服器上找不到這位主公，請重新登入。";

    const string Displaced = "這個帳號剛才在別處登入，這裡因此退出了。\n\n想在這裡接著玩，點「進入遊戲」即可，另一處便會退出。";

    string? _farewell;

    static Client Line => Client.GetSiongleton();

    static Role Player => Role.Instance;

    /// <summary>Whether the first screen is open.</summary>
    public static bool IsAtLogin => UIFace.GetSingleton().OpenList.Any(screen => screen is UIID.Login or UIID.DSLogin);

    /// <summary>The account's id; 0 for nobody.</summary>
    public uint UID { get => Line.UID; set => Line.UID = value; }

    /// <summary>Whether the player may speak to the whole world; false until his level allows it.</summary>
    public bool isRegister
    {
        get;
        set
        {
            if (field == value || value && Player.Level < JsonMgr.GetSingleton().TrumpetLevel()) return;
            field = value;
            TrumpetView.Instance.SetTrumpetActive(value);
        }
    }

    protected override void Register()
    {
        On<Msg.RoleMsg>(MsgId.SCMD_AUTH_SUCCEEDED, OnLogin);
        RegistEvent(MsgId.ECMD_AUTH_FAILED, OnLoginFailed);
        RegistEvent(MsgId.SCMD_REG_SUCCEEDED, OnRegSuccess);
        RegistEvent(MsgId.ECMD_REG_FAILED, OnRegFailed);
        On<Msg.RoleMsg>(MsgId.SCMD_RESP_REG_CHARTER, OnMain);
        RegistEvent(MsgId.SCMD_RESP_CHANGE_CAMP, OnCamp);
        RegistEvent(MsgId.ECMD_LOGOUT_MSG, OnEcmdLogout);
        On<Msg.ServerTime>(MsgId.SCMD_SERVER_TIME, OnServerTime);
        RegistEvent(MsgId.SCMD_RELOGIN, OnReLogin);
        RegistEvent(MsgId.RCMD_LOGIN_ROLE_AUTH, OnLoginServerLogin);
        RegistEvent(MsgId.RCMD_LOGIN_NOTIFY_RESP, OnNotifyResp);
        On<Msg.ServerRecord>(MsgId.CCMD_LOGIN_RECORD, OnLoginRecord);
        OnEvenEmpty<LieutenantMsg>(MsgId.SCMD_STUB_EXT_SYNC, OnStubSync);
        RegistEvent(MsgId.SCMD_SERVER_RECEPTION, OnTransmit);
        RegistEvent(MsgId.SCMD_RECEPTION_SERVERLIST, OnReceptionServerlist);
    }

    protected override void Connect()
    {
        Player.Renamed += AnalyzeMgr.Instance.OnChangeName;
        Player.LevelChanged += OnLevelChanged;
    }

    void OnLevelChanged(int before, int level)
    {
        AnalyzeMgr.Instance.OnLevelUp(level);
        isRegister = true;
    }

    /// <summary>The seconds from the beginning of Unix time to a time as the game shows it.</summary>
    public static double ConvertDateTimeInt(DateTime time) => (time - TimeMgr.Utc2DateTime(0)).TotalSeconds;

    /// <summary>The level is known only now.</summary>
    protected override void SignedIn() => isRegister = true;

    protected override void SignedOut()
    {
        NotifyMgr.Instance.Clear();
        CanvasView.Instance.ForgetFightPower();
        isRegister = false;
    }

    /// <summary>The tree of red dots begins anew, and each feature adds its own.</summary>
    public void BuildNotifyTree()
    {
        NotifyMgr.Instance.Clear();
        ServerModules.Instance.Announce(Moment.AddDots);
        if (EDebug.EnableDebug) NotifyMgr.Instance.Display();
    }

    /// <summary>Asks for a role. The server decides what of it holds, and for whom.</summary>
    public void SendCreateRoleMsg(int face_id, string nickname, int sex, int frameId)
    {
        Player.HeadCaseId = frameId;
        var wish = new Msg.RoleMsg
        {
            HeadID = face_id, Nickname = nickname, Sex = sex, Uid = Player.RoleId, Imageid = face_id,
            FrameId = frameId, FirstHeadID = face_id,
        };
        Line.Send(MsgId.CCMD_ROLE_REG_CHARTER, wish, param1: Player.RoleId, openWait: true);
    }

    /// <summary>The game server accepted the account; also after each new connection.</summary>
    void OnLogin(ServerMsgObj msg, Msg.RoleMsg record)
    {
        if (record.Nickname.Length == 0 && Player.RoleName.Length > 0 && !IsAtLogin)
        {
            BackToLogin(Forgotten);
            return;
        }
        Line.IsLogin = true;
        isRegister = true;
        Player.SetData(record, init: true);
        Player.GetStubData(StubType.PVE);
        ServerModules.Instance.Announce(Moment.SignedIn);
        BuildNotifyTree();
        AnalyzeMgr.Instance.OnLogin(Line.GetGameServer(), Line.GetUserName(), AnalyzeMgr.AccountType.Registered,
            Player.RoleName, Player.Level);
        ZEventSystem.Dispatch(EventConst.ONMSGLOGIN, msg);
        EnterGame();
    }

    void OnMain(ServerMsgObj msg, Msg.RoleMsg record)
    {
        Player.SetData(record, init: false);
        ZEventSystem.Dispatch(EventConst.ONMSGONMAIN, msg);
        EnterGame();
    }

    /// <summary>The server has let the player in, with his old role or with a new one.</summary>
    static void EnterGame()
    {
        ZEventSystem.Dispatch(EventConst.ONMSGONMAINMAIN);
        Line.Send(MsgId.CCMD_ACTIVITY_CONFIG_REQUEST, openWait: true);
        if (Line.ServerItem is { } server)
            PublisherSdkHelper.Instance.ReportGameInfo(server.Name, Player.RoleName, $"{Player.Level}",
                $"{server.Serial}", $"{Player.RoleId}");
    }

    void OnLoginFailed(ServerMsgObj msg)
    {
        Line.Reset();
        EDebug.Log("OnLoginFailed");
        if (!IsAtLogin) BackToLogin(Forgotten);
        ZEventSystem.Dispatch(EventConst.ONMSGLOGINFAILED, msg);
    }

    static void OnRegSuccess()
    {
        if (!AccountSdk.IsGuest(Line.GetUserName())) CanvasView.Instance.AddNotice(ErrorConst.注册成功);
        SignInAfterwards();
    }

    /// <summary>
    /// A guest can't know whether the server has him already: he registers each time, and signs in whatever comes of it. An account of this
    /// name may be the player's own, if the line broke when it had just been opened.
    /// </summary>
    static void OnRegFailed(ServerMsgObj msg)
    {
        if (AccountSdk.IsGuest(Line.GetUserName()) || msg.SubId == (uint)Denial.Taken)
        {
            SignInAfterwards();
            return;
        }
        Line.Reset();
        CanvasView.Instance.AddNotice("注册失敗", 0);
        ZEventSystem.Dispatch(EventConst.ONMSGREGFAILED, msg);
    }

    static void SignInAfterwards()
    {
        Line.ShouldRegister = false;
        Line.Login();
    }

    /// <summary>Back to the login, from wherever the player is or is just going.</summary>
    void OnEcmdLogout(ServerMsgObj msg)
    {
        bool isDisplaced = msg.SubId == LogoutReason.SignedInElsewhere;
        if (!isDisplaced && IsAtLogin) return;
        _farewell = isDisplaced ? Displaced : null;
        BackToLogin("退出登錄");
    }

    /// <summary>What a player who was sent back to the login has to read there; told once.</summary>
    public string? TakeFarewell()
    {
        string? why = _farewell;
        _farewell = null;
        return why;
    }

    void BackToLogin(string why)
    {
        Tutorial.GuideBehaviour.Instance.Clear();
        CanvasView.Instance.AddNotice(why, 0);
        SceneMgr.Instance.LoadScene(Scene.Login);
        Line.SetServer(null);
        Line.Reset();
        UID = 0;
        AnalyzeMgr.Instance.OnReset();
        Player.Clear();
    }

    static void OnServerTime(ServerMsgObj msg, Msg.ServerTime time)
    {
        TimeMgr.Init(time.Servertime, time.HasZone ? TimeSpan.FromSeconds(time.Zone) : null);
        if (time.Visit != 0) Line.Visit = time.Visit;
        if (msg.SubId != 1) return;
        EDebug.Log($"free recruit at {time.Servertime}");
        Player.LotteryFree = time.Servertime;
    }

    static void OnCamp(ServerMsgObj msg) => ZEventSystem.Dispatch(EventConst.SELECTCAMP, (int)msg.SubId);

    static void OnReLogin() => Line.Login();

    void OnLoginRecord(Msg.ServerRecord played) => ServerSave = [.. played.Record];

    static void OnStubSync(ServerMsgObj msg, LieutenantMsg seats) => DeputyHeroMgr.Instance.Sync(seats);

    static void OnNotifyResp(ServerMsgObj msg)
    {
        Line.ShouldLoginGameServer = true;
        Line.Login();
    }

    static void OnTransmit(ServerMsgObj msg) =>
        Line.Send(MsgId.CCMD_SERVER_PASSBACK, (int)msg.MsgId, msg.param1, (int)msg.param2);
}
