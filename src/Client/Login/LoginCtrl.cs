using System.Collections;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>The first screen: signs in, shows the server of the last game, and leads on to the player's city.</summary>
[Screen(UIID.DSLogin), Screen(UIID.Login)]
public sealed class LoginCtrl : UICtrlBase<LoginView>
{
    const string NameEntry = "username", TokenEntry = "passwd";

    /// <summary>The last announcement that an account was shown. It opens by itself only once for each.</summary>
    string NoticeEntry => $"notice {_userName}";

    /// <summary>Seconds between two sign-ins, and between two presses of the great button.</summary>
    const double LoginCd = 5;

    /// <summary>Off: the next opening starts no sign-in of its own.</summary>
    public static bool ShouldLogin { get; set; } = true;

    static LoginCtrl() => NodeTree.Emptied += static () => ShouldLogin = true;

    double? _lastLogin, _lastEnterGame;
    string _userName = "", _passWd = "", _channelType = "-1";

    static Client Line => Client.GetSiongleton();

    static LoginModule Module => LoginModule.GetSiongleton();

    /// <summary>Who has played last on this server. Without a token he has signed out.</summary>
    public static (string Name, string Token) Kept
    {
        get => (Preferences.GetText(Here(NameEntry), LastName), ProtectedStorage.Get(Here(TokenEntry), ProtectedStorage.Get(TokenEntry)));
        set
        {
            foreach (string entry in new[] { NameEntry, Here(NameEntry) }) Preferences.Set(entry, value.Name);
            ProtectedStorage.Set(Here(TokenEntry), value.Token);
            ProtectedStorage.Set(TokenEntry, ""); // of a time when there was one for all servers
        }
    }

    /// <summary>Who has played last on any server.</summary>
    public static string LastName => Preferences.GetText(NameEntry);

    static string Here(string entry) => $"{entry} {Line.ServerNumber}";

    public override void OnInit()
    {
        mView.EnterThe_btn.Clicked = EnterGame;
        mView.login_btn.Clicked = () => LoginOrRegist(true);
        mView.signin_btn.Clicked = () => LoginOrRegist(false);
        mView.Select_btn.Opens(UIID.Precinct);
        mView.SelectFull_btn.Opens(UIID.Precinct);
        mView.switch_btn.Clicked = () => PublisherSdkHelper.Instance.OnLogoutSuccess("asked by the player");
    }

    public override void OnOpen()
    {
        mView.CreateLoginBg();
        mView.account_input.Propose(LastName);
        Listen(EventConst.ONMSGLOGIN, nameof(OnLogin));
        Listen(EventConst.ONMSGLOGINFAILED, nameof(OnLoginFailed));
        Listen(EventConst.ONMSGREGFAILED, nameof(OnRegFailed));
        Listen(EventConst.ONPRECINCT, mView, nameof(mView.Precinct));
        Listen(EventConst.ONSDKLOGINSUCCESS, nameof(OnSDKLogin));
        Listen(EventConst.ONLOGINSERVER, nameof(OnLoginServerLogin));
        Listen(EventConst.UPDATESERVERLISTUI, nameof(UpdateServerState));
        OpenSDKLogin();
        if (Module.TakeFarewell() is { } why) VersionNoticeCtrl.Open(why);
    }

    static void OpenSDKLogin()
    {
        if (ShouldLogin) PublisherSdkHelper.Instance.Login();
        ShouldLogin = true;
    }

    /// <summary>The account service's own name and token count, whatever was typed or kept here.</summary>
    public void OnSDKLogin(string token, string uid, string channelType)
    {
        (_userName, _passWd, _channelType) = (uid, token, channelType);
        SignIn();
    }

    /// <summary>By the fields of this screen: an empty one means what was used last.</summary>
    public void LoginOrRegist(bool login)
    {
        Line.ShouldRegister = !login;
        if (mView.account_input.Text is { Length: > 0 } name) _userName = name;
        if (mView.password_input.Text is { Length: > 0 } password) _passWd = AccountSdk.TokenOf(_userName, password);
        SignIn();
    }

    void SignIn()
    {
        if (_userName.Length == 0 || _passWd.Length == 0)
        {
            CanvasView.Instance.AddNotice(ErrorConst.登入失敗未輸入);
            return;
        }
        if (Clock.RealNow - _lastLogin < LoginCd)
        {
            EDebug.LogWarning("重复登陆");
            return;
        }
        _lastLogin = Clock.RealNow;
        mView.who_txt.Text = "";
        Line.ShouldLoginGameServer = false;
        Line.SetLoginData(_userName, _passWd, _channelType);
        Line.Login();
    }

    public void OnLoginServerLogin(Msg.ServerList? servers, uint account)
    {
        if (servers?.Notice is { Length: > 0 } notice)
        {
            string text = Util.DecodeBase64(notice);
            mView.OfferNotice(text);
            EDebug.LogFormat("OnLoginServerLogin Notice\norigin:\"{0}\"\nconvert:\"{1}\"", notice, text);
            if (Preferences.GetText(NoticeEntry) != text) VersionNoticeCtrl.Open(text);
            Preferences.Set(NoticeEntry, text);
        }
        if (servers is not { Items.Count: > 0 })
        {
            Log.Error($"LoginCtrl.OnLoginServerLogin failed, servers is {(servers == null ? "null" : "empty")}");
            return;
        }
        (Module.ServerList, Module.UID) = (servers, account);
        mView.who_txt.Text = AccountSdk.IsGuest(_userName) ? "以遊客身分登入" : $"目前帳號：{_userName}";
        uint? last = Module.ServerSave is [var serial, ..] ? serial : null;
        mView.Precinct(servers.Items.FirstOrDefault(server => server.Serial == last) ?? servers.Items[0], true);
        ZEventSystem.Dispatch(EventConst.UPDATESERVERLISTUI);
    }

    /// <summary>The list is new: the chosen server may be busier, or gone.</summary>
    public void UpdateServerState()
    {
        if (Line.ServerItem is not { } chosen) return;
        if (Module.ServerList?.Items.FirstOrDefault(server => server.Serial == chosen.Serial) is { } now) mView.Precinct(now, false);
        else Line.SetServer(null);
    }

    void EnterGame()
    {
        if (Clock.RealNow - _lastEnterGame < LoginCd) return;
        _lastEnterGame = Clock.RealNow;
        EDebug.Log("EnterGame~~~~~~~~~~");
        if (Line.ServerItem is not { State: not (uint)ServerState.Down } server)
        {
            CanvasView.Instance.AddNotice(ErrorConst.服務器正在維護);
            return;
        }
        Line.Send(MsgId.CCMD_LOGIN_CONNECT_NOTIFY, 0, server.Serial, (int)Module.UID, openWait: true);
    }

    /// <summary>The game server accepted the player: on to whatever he still lacks.</summary>
    public void OnLogin(ServerMsgObj msg)
    {
        Kept = (_userName, _passWd);
        var face = UIFace.GetSingleton();
        if (Role.Instance.RoleName.Length > 0 && Role.Instance.Camp != 0)
        {
            mView.CloseLoginBg();
            SceneMgr.Instance.LoadScene(Scene.Main);
            return;
        }
        face.Close(UIID.Login);
        face.Open(Role.Instance.RoleName.Length == 0 ? UIID.CreateRole : UIID.SelectCountry);
    }

    public void OnLoginFailed(ServerMsgObj msg)
    {
        _lastLogin = null;
        EDebug.Log("OnLoginFailed");
    }

    public void OnRegFailed(ServerMsgObj msg) => _lastLogin = null;

    /// <summary>
    /// Asks the channel's web service about the signed-in user; it only leaves a line in the log. Without an address it ends at once.
    /// </summary>
    public IEnumerator CheckLogin()
    {
        if (Preferences.GetText("UserCheck") is not { Length: > 0 } service) yield break;
        (string Key, string Value)[] asked =
            [("token", _passWd), ("uid", _userName), ("product_code", Preferences.GetText("ProductCode")), ("channel_code", _channelType)];
        string query = string.Join('&', asked.Select(pair => $"{pair.Key}={Uri.EscapeDataString(pair.Value)}"));
        using var answer = new Download(new Uri($"{service.TrimEnd('/')}/v2/checkUserInfo?{query}"));
        yield return answer;
        EDebug.Log(answer.Error == null ? $"CheckLogin, result={answer.Text}" : $"CheckLogin, error={answer.Error}");
    }
}
