using Google.Protobuf;
using Qingshi.Client.Login;
using Qingshi.Protocol;

namespace Qingshi.Samples;

public static class LoginSamples
{
    [Sample("login", UIID.Login)]
    public static void Login()
    {
        LoginCtrl.ShouldLogin = false;
        UIFace.GetSingleton().ForceOpen(UIID.Login);
        Servers(126, "五月初五，洛水龍舟。\n划得最快的那條船，船頭插的是誰的旗？");
        UIFace.GetSingleton().Close(UIID.VersionNotice);
        CanvasView.CanvasRoot.GetBelow<LoginView>()!.who_txt.Text = "目前帳號：zilong";
    }

    [Sample("account", UIID.DSLogin)]
    public static void Account()
    {
        LoginCtrl.ShouldLogin = false;
        UIFace.GetSingleton().ForceOpen(UIID.DSLogin);
        new AccountSdk().Call("ShowSwitch");
    }

    [Sample("account-new", UIID.DSLogin)]
    public static void NewAccount()
    {
        Account();
        CanvasView.CanvasRoot.GetAll<AccountWindow>()[^1].register_btn.Click(); // others may be left of an earlier sample
    }

    [Sample("servers", UIID.Precinct)]
    public static void ServerList()
    {
        Login();
        UIFace.GetSingleton().Open(UIID.Precinct);
    }

    [Sample("servers-block", UIID.Precinct)]
    public static void ServerBlock()
    {
        ServerList();
        CanvasView.CanvasRoot.GetAll<RegionView>().Find(tab => tab.Begin > 0)!.Region_tog.On = true;
    }

    [Sample("notice", UIID.VersionNotice)]
    public static void Notice()
    {
        Login();
        VersionNoticeCtrl.Open("""
            五月初五，洛水龍舟。

            划得最快的那條船，船頭插的是誰的旗？初五午時到初七子時，每日登入都有粽子三枚、銅錢五千。

            另外，邸報房的抄手把上月漏記的戰功補上了，請到驛站領取。
            """);
    }

    [Sample("create-role", UIID.CreateRole)]
    public static void CreateRole()
    {
        UIFace.GetSingleton().ForceOpen(UIID.CreateRole);
        UIFace.GetSingleton().Close(UIID.Movie);
    }

    [Sample("kingdoms", UIID.SelectCountry)]
    public static void Kingdoms()
    {
        UIFace.GetSingleton().ForceOpen(UIID.SelectCountry);
        UIFace.GetSingleton().Close(UIID.Dialog);
    }

    [Sample("kingdom-given", UIID.SelectCountry)]
    public static void KingdomGiven()
    {
        Kingdoms();
        ZEventSystem.Dispatch(EventConst.SELECTCAMP, (int)States.蜀);
    }

    [Sample("film-opening", UIID.Movie)]
    public static void Opening() => Play(2100);

    [Sample("film-home", UIID.Movie)]
    public static void Home() => Play(2101);

    [Sample("film-oath", UIID.Movie)]
    public static void Oath() => Play(2102);

    static void Play(int film) => MovieCtrl.Open(new MovieParam { MovieId = film });

    static void Servers(int count, string notice)
    {
        string[] names = ["赤壁東風", "官渡夜火", "桃園結義", "虎牢雄關", "長坂孤騎", "華容舊道", "隆中春雨"];
        var list = new Msg.ServerList { Notice = notice };
        for (uint i = 1; i <= count; i++)
        {
            var (state, name) = (i % 17 == 0 ? 0u : 1, names[i % names.Length]);
            list.Items.Add(new Msg.ServerItem { State = state, Count = i * 37 % 1300, Serial = i, Name = name, Gname = $"{i}區" });
        }
        var module = LoginModule.GetSiongleton();
        module.OnMsg(new(MsgId.CCMD_LOGIN_RECORD, 0, 0, 0, new Msg.ServerRecord { Record = { 126, 81, 3 } }.ToByteArray()));
        module.handleServerList(list);
        ZEventSystem.Dispatch(EventConst.ONLOGINSERVER, list, 10001u);
    }
}
