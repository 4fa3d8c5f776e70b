using System.Net;
using System.Net.Sockets;
using Microsoft.Data.Sqlite;
using Qingshi.Client.Core;
using Qingshi.Client.Login;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.Tutorial;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.UI;
using Qingshi.Protocol;

namespace Qingshi.Client.Tests.Login;

/// <summary>The way to the main city, as somebody plays it who only sees the screen.</summary>
public sealed class SignInTests
{
    const string Name = "輸入主公名號";
    const int SomeTalk = 1008;

    internal static void WaitForCity(PlayWorld road)
    {
        road.Until(() => SceneMgr.Instance is { SceneName: Scene.Main, IsLoadingScene: false });
        road.Wait(1);
    }

    internal static void SignIn(PlayWorld road, string name, string password)
    {
        road.Type("帳號", name);
        road.Type("密碼", password);
        road.Click("登入");
        road.Until(() => !road.Sees("登入帳號"));
    }

    internal static void Register(PlayWorld road, string name, string password)
    {
        road.Click("註冊帳號");
        road.Type("帳號", name);
        road.Type("密碼", password);
        road.Type("再輸入一次密碼", password);
        road.Click("註冊");
        road.Until(() => !road.Sees("正在登入"));
    }

    static void Join(PlayWorld road, string how)
    {
        if (how == "投效") road.Click(road.View<SelectStateView>().Wei_tog);
        road.Click(how, afterwards: "想好了嗎");
        road.Click("想好了");
    }

    static void Skip(PlayWorld road)
    {
        road.Click("跳過");
        Assert.False(road.Sees("跳過"));
    }

    /// <summary>From the talk at night through the opening battle and the awakening into the city.</summary>
    static void Dream(PlayWorld road)
    {
        road.ReadDialogue("閉上眼，擂鼓");
        road.ReadDialogue("點武將的頭像");
        road.Until(() => road.IsOpen(UIID.Dialog), patience: 90);
        road.ReadDialogue("借你一程");
        road.Click("確定");
        WaitForCity(road);
    }

    /// <summary>The shortest way: everything is skipped that can be.</summary>
    internal static void BecomeSomebody(PlayWorld road, string kingdom = "投效", string? name = null)
    {
        road.Click("進入遊戲");
        Skip(road);
        if (name != null) road.Type(Name, name);
        road.Click("創建角色", afterwards: "跳過");
        Skip(road);
        road.ReadDialogue("您是第一個這樣問的人");
        Join(road, kingdom);
        Dream(road);
    }

    [Fact]
    public void A_new_player_sees_the_story_and_stands_in_the_city_within_two_minutes()
    {
        using var road = PlayWorld.AtLogin();
        road.Click("遊客入局");
        road.Click("進入遊戲");
        road.Read("筆尖餘下的那一滴");
        road.Read("創建角色");
        road.Driver.Press(Key.Enter); // was meant for the film
        road.Click("創建角色", afterwards: "你趕回涿縣");
        road.ReadDialogue("那就別看門了");
        road.Read("松樹下");
        road.ReadDialogue("等打完這一仗");
        road.ReadDialogue("您是第一個這樣問的人");

        road.Click("投效", afterwards: "先在地圖上選一國");
        var kingdoms = road.View<SelectStateView>();
        for (int i = 0; i < 2; i++) road.Click(kingdoms.Wei_tog);
        Assert.True(kingdoms.Wei_tog.On);
        Join(road, "投效");
        road.Read("恭喜主公選擇了魏國");
        Dream(road);
        Assert.True(road.Played < 120, $"It took {road.Played} seconds.");
        var (name, kingdom) = (Role.Instance.RoleName, Role.Instance.Camp);
        Assert.Equal(1, kingdom);

        road.Restart();
        road.Click("進入遊戲");
        WaitForCity(road);
        Assert.Equal((name, kingdom), (Role.Instance.RoleName, Role.Instance.Camp));
    }

    [Fact]
    public void Two_accounts_share_a_machine_and_only_the_right_password_opens_one()
    {
        using var road = PlayWorld.AtLogin(options => options with { Notice = "城裡備了一份薄禮。" });
        Register(road, "liubei", "taoyuan-3-yue-3");
        road.Click("知道了");
        BecomeSomebody(road, "聽天由命", "劉備");
        Assert.InRange(Role.Instance.Camp, 1, 3);
        Assert.DoesNotContain(Directory.GetFiles(AppFolders.Data), file => File.ReadAllText(file).Contains("taoyuan-3-yue-3"));

        road.Restart();
        road.Read("進入遊戲");
        road.Click("帳號");
        Register(road, "zhangfei", "changban-qiao-1");
        road.Click("知道了"); // each account reads it once
        BecomeSomebody(road, name: "張飛");

        road.Restart();
        road.Read("進入遊戲");
        road.Click("帳號");
        road.Type("帳號", "liubei");
        road.Type("密碼", "changban-qiao-1");
        road.Click("登入", afterwards: "密碼不正確");
        SignIn(road, "liubei", "taoyuan-3-yue-3");
        road.Click("進入遊戲");
        WaitForCity(road);
        Assert.Equal("劉備", Role.Instance.RoleName);
    }

    [Fact]
    public void A_guest_who_registers_reads_where_his_lord_stays_and_finds_the_way_back_to_him()
    {
        using var road = PlayWorld.AtLogin();
        road.Click("遊客入局");
        BecomeSomebody(road, name: "劉備");
        PublisherSdkHelper.Instance.SwitchAccount();
        road.Click("註冊帳號", afterwards: "遊客的主公仍由這裡入局");
        road.Click("返回登入");
        Register(road, "guanyu", "secret");
        road.Click("進入遊戲");
        Skip(road);
        road.Driver.Press(Key.Escape);
        road.Click("回去", afterwards: "登入帳號");
        road.Click("遊客入局");
        road.Click("進入遊戲");
        WaitForCity(road);
        Assert.Equal("劉備", Role.Instance.RoleName);

        PublisherSdkHelper.Instance.SwitchAccount();
        SignIn(road, "guanyu", "secret");
        road.Wait(5);
        BecomeSomebody(road, name: "關羽");
    }

    [Fact]
    public void Keys_alone_lead_from_the_first_field_into_the_game()
    {
        using var road = PlayWorld.AtLogin();
        road.Click("註冊帳號");
        road.Driver.Type("guanyu");
        for (int i = 0; i < 2; i++)
        {
            road.Driver.Press(Key.Tab);
            road.Driver.Type("qinglong-82-jin");
        }
        for (int i = 0; i < 2; i++) road.Driver.Press(Key.Enter);
        road.Read("目前帳號：guanyu");
        int lines = Client.GetSiongleton().LineNumber;
        road.Wait(6);
        Assert.Equal(lines, Client.GetSiongleton().LineNumber);
        road.Driver.Press(Key.Enter);
        road.Read("跳過");
    }

    [Fact]
    public void Signing_in_opens_no_account_and_a_taken_name_is_called_taken_unless_it_is_his()
    {
        using var road = PlayWorld.AtLogin();
        Register(road, "liubei", "secret");
        road.Read("目前帳號：liubei");
        road.Click("帳號");
        road.Type("帳號", "liubie");
        road.Type("密碼", "secret");
        road.Click("登入");
        road.Read("還沒有帳號請先註冊");
        Register(road, "liubei", "secret"); // as if the line had broken after the first time
        road.Read("目前帳號：liubei");
        road.Click("帳號");
        Register(road, "liubei", "another");
        road.Read("已經有人用了");

        road.Driver.Press(Key.Escape);
        road.Click(road.View<TipView>().left_btn);
    }

    [Fact]
    public void Hasty_clicks_choose_no_kingdom_and_change_none_that_was_given()
    {
        using var road = PlayWorld.AtLogin();
        road.Click("遊客入局");
        road.Click("進入遊戲");
        Skip(road);
        road.Type(Name, "關平");
        road.Click("創建角色");
        road.Read("點擊繼續");
        road.Driver.Press(Key.Space);
        road.Read("村裡的人呢");
        Skip(road);
        var view = road.View<SelectStateView>();
        foreach (var below in new Control[] { view.Shu_tog, view.Random_btn })
        {
            UIDialogCtrl.Open(SomeTalk);
            var pixel = ScreenDriver.MiddleOf(below.Node);
            while (road.IsOpen(UIID.Dialog)) Click();
            for (int i = 0; i < 10; i++) Click();
            road.Read("停一下再點");
            Assert.Equal((default, false), (view.State, road.IsOpen(UIID.Tip)));

            void Click()
            {
                road.Driver.Click(pixel);
                road.Wait(.1);
            }
        }
        road.Click(view.Wei_tog);
        for (int i = 0; i < 30; i++) road.Driver.Click(view.Start_btn.Node);
        road.Click("再看看");
        Assert.Equal(0, Role.Instance.Camp);

        Join(road, "聽天由命");
        road.Driver.Click(view.Start_btn.Node);
        Assert.False(road.IsOpen(UIID.Tip));
        road.Until(() => Role.Instance.Camp != 0);
        road.Driver.Click((Role.Instance.Camp == 2 ? view.Wu_tog : view.Shu_tog).Node);
        road.Until(() => view.zhezhao_obj.Active);
        Assert.Equal((States)Role.Instance.Camp, view.State);
    }

    [Fact]
    public void A_server_that_has_forgotten_the_player_sends_him_to_the_first_screen()
    {
        string empty = Directory.CreateTempSubdirectory("qingshi").FullName;
        bool forgets = false;
        using (var road = PlayWorld.InCity(options => forgets ? options with { DataFolder = empty } : options, level: 1))
        {
            road.StopServer();
            road.Read("連不上伺服器 127.0.0.1:");
            forgets = true;
            road.StartServer();
            road.Click("重新連線");
            road.Read("找不到這位主公");
            road.Read("登入帳號");
        }
        Directory.Delete(empty, recursive: true);
    }

    /// <summary>A router may take the line for a server that has stopped, and close it.</summary>
    [Fact]
    public void Who_has_tried_in_vain_to_connect_may_try_again()
    {
        using var road = PlayWorld.InCity(level: 1);
        var line = Client.GetSiongleton();
        road.StopServer();
        road.Read("重新連線");
        using var router = new TcpListener(IPAddress.Loopback, line.LoginServer.Port);
        router.Start();
        _ = Task.Run(async () =>
        {
            while (true) (await router.AcceptSocketAsync()).Dispose();
        });
        line.Send(MsgId.CCMD_CORPS_LIST); // it waits for the next line
        for (int attempt = 0; attempt < 2; attempt++)
        {
            int lines = line.LineNumber;
            road.Click("重新連線");
            Assert.True(line.LineNumber > lines);
        }
    }

    [Fact]
    public void An_account_whose_role_is_gone_begins_anew_from_the_first_screen()
    {
        string folder = "";
        using var road = PlayWorld.AtLogin(options => options with { DataFolder = folder = options.DataFolder });
        road.Click("遊客入局");
        BecomeSomebody(road, name: "馬謖");
        road.StopServer();
        road.Read("連不上伺服器");
        using (var store = new SqliteConnection($"Data Source={Path.Combine(folder, "server.db")};Pooling=False"))
        {
            store.Open();
            Assert.True(new SqliteCommand("DELETE FROM kept", store).ExecuteNonQuery() > 0);
        }
        foreach (string copy in Directory.GetFiles(folder, "copy-*")) File.Delete(copy); // which would bring it back
        road.StartServer();
        road.Click("重新連線");
        road.Read("找不到這位主公");
        BecomeSomebody(road, name: "姜維");
        Assert.Equal("姜維", Role.Instance.RoleName);
    }

    [Fact]
    public void A_request_that_fits_no_frame_is_refused_with_a_notice_and_the_line_stays()
    {
        using var road = PlayWorld.InCity();
        var line = Client.GetSiongleton().Remote;
        Client.GetSiongleton().Send(MsgId.CCMD_ROLE_NAME, new Msg.EnterMsg { Name = new('x', Frame.MaxSize) }, openWait: true);
        road.Read(Frame.TooMuch);
        Assert.False(CanvasView.Instance.IsWaiting);
        Assert.Same(line, Client.GetSiongleton().Remote);
    }

    [Fact]
    public void A_name_that_cannot_be_is_refused_with_its_reason()
    {
        using var road = PlayWorld.AtLogin();
        Register(road, "first", "secret");
        BecomeSomebody(road, name: "關羽");
        road.Restart(otherMachine: true);
        Register(road, "second", "secret");
        road.Click("進入遊戲");
        Skip(road);
        foreach (var (name, answer) in new[]
                 {
                     ("", "請輸入名字"), ("管理員", "不能使用"), ("關 羽", "空格"), ("關羽", "已經有人用了"), ("一二三四五六七八九十一二三", "最多12個字"),
                 })
        {
            road.Type(Name, name);
            road.Click("創建角色", afterwards: answer);
            road.Wait(2);
        }
        road.Type(Name, "關平");
        road.Click("創建角色", afterwards: "跳過");
    }

    [Fact]
    public void Wherever_the_line_is_lost_the_player_goes_on_once_the_server_is_back()
    {
        using var road = PlayWorld.AtLogin();
        road.Read("遊客入局");
        road.StopServer();
        road.Click("遊客入局", afterwards: "重新連線");
        Again("進入遊戲");

        Lose();
        Again("進入遊戲");
        road.Click("進入遊戲", afterwards: "跳過");
        Skip(road);

        // The request or its answer is lost with the line.
        road.Type(Name, "趙雲");
        road.Click("創建角色");
        Lose();
        Again("創建角色");
        road.Click("創建角色", afterwards: "跳過");
        Skip(road);
        road.ReadDialogue("您是第一個這樣問的人");

        Join(road, "投效");
        Lose();
        Again("恭喜主公選擇了");
        Dream(road);

        Lose();
        Again("趙雲");

        void Lose()
        {
            road.StopServer();
            road.Wait(.5);
        }

        void Again(string then)
        {
            road.Read("重新連線");
            road.StartServer();
            road.Click("重新連線", afterwards: then);
        }
    }

    [Fact]
    public void Who_leaves_in_the_midst_of_the_opening_story_finds_the_rest_of_it_in_his_city()
    {
        using var road = PlayWorld.AtLogin();
        road.Click("遊客入局");
        road.Click("進入遊戲");
        Skip(road);
        road.Click("創建角色", afterwards: "跳過");
        Skip(road);
        road.ReadDialogue("您是第一個這樣問的人");
        Join(road, "投效");
        road.Read("夜深了");
        Return();
        road.ReadDialogue("閉上眼，擂鼓");
        road.ReadDialogue("點武將的頭像");
        Return();
        road.ReadDialogue("閉上眼，擂鼓");
        road.ReadDialogue("點武將的頭像");
        road.Until(() => road.IsOpen(UIID.Dialog), patience: 90);
        Return();
        road.ReadDialogue("借你一程");
        road.Click("確定");
        WaitForCity(road);
        Return();
        WaitForCity(road);
        road.Wait(2);
        Assert.False(road.IsOpen(UIID.Dialog));

        void Return()
        {
            road.Restart();
            road.Click("進入遊戲");
        }
    }

    [Fact]
    public void After_a_sign_out_nobody_goes_on_as_the_last_player_but_after_a_login_from_elsewhere_he_does()
    {
        using var road = PlayWorld.AtLogin();
        Register(road, "liubei", "secret");
        BecomeSomebody(road, name: "劉備");
        UIFace.GetSingleton().Open(UIID.Majesty);
        road.Click("登出", afterwards: "要離開這位主公");
        road.Click(road.View<MajestyView>().Good_btn);
        road.Read("登入帳號");
        road.Restart();
        road.Read("登入帳號");
        SignIn(road, "liubei", "secret");
        road.Click("帳號", afterwards: "登入帳號");
        SignIn(road, "liubei", "secret");
        road.Click("進入遊戲");
        WaitForCity(road);

        new Elsewhere().SignsIn(default);
        road.Read("在別處登入");
        road.Click("知道了");
        road.Click("進入遊戲");
        WaitForCity(road);
        Assert.Equal("劉備", Role.Instance.RoleName);
    }

    [Fact]
    public void A_login_from_elsewhere_leads_back_to_the_first_screen_even_during_a_change_of_scene()
    {
        using var road = PlayWorld.AtLogin();
        road.Click("遊客入局");
        BecomeSomebody(road);
        road.Restart();
        ZEventSystem.Register(EventConst.ONMSGLOGIN, new Elsewhere(), nameof(Elsewhere.SignsIn));
        road.Click("進入遊戲");
        road.Read("退出登錄");
        road.Read("在別處登入");
        road.Click("知道了", afterwards: "進入遊戲");
        Assert.Equal(Scene.Login, SceneMgr.Instance.SceneName);
    }

    [Fact]
    public void Signed_in_elsewhere_during_the_opening_he_reads_so_at_the_first_screen_and_can_go_on_from_there()
    {
        using var road = PlayWorld.AtLogin();
        road.Expect("RemoteObj"); // whose line the server has closed
        road.Click("遊客入局");
        road.Click("進入遊戲");
        road.Read("跳過");
        Return();
        Skip(road);
        road.Read("創建角色");
        Return();
        Skip(road);
        road.Click("創建角色", afterwards: "跳過");
        Skip(road);
        road.ReadDialogue("您是第一個這樣問的人");
        Return();
        road.ReadDialogue("您是第一個這樣問的人");
        Join(road, "投效");
        road.Read("夜深了");
        Return();
        Dream(road);

        void Return()
        {
            AtAnotherMachine(other => other.Receive(MsgId.SCMD_AUTH_SUCCEEDED));
            road.Read("在別處登入");
            road.Click("知道了");
            road.Wait(5);
            road.Click("進入遊戲");
        }
    }

    [Fact]
    public void Who_has_been_through_the_opening_elsewhere_goes_on_in_his_city_once_he_connects_again()
    {
        using var road = PlayWorld.AtLogin();
        road.Click("遊客入局");
        road.Click("進入遊戲");
        Skip(road);
        road.Read("創建角色");
        road.StopServer();
        road.Read("重新連線");
        road.StartServer();
        AtAnotherMachine(async other =>
        {
            other.Send(MsgId.CCMD_ROLE_REG_CHARTER, new Msg.RoleMsg { Nickname = "姜維", HeadID = 10303 });
            other.Send(MsgId.CCMD_CHANGE_CAMP, subId: 2);
            await other.Receive(MsgId.SCMD_RESP_CHANGE_CAMP);
        });
        road.Click("重新連線");
        road.Click("創建角色");
        WaitForCity(road);
        Assert.Equal(("姜維", 2), (Role.Instance.RoleName, Role.Instance.Camp));
    }

    /// <summary>The same account signs in there.</summary>
    internal static void AtAnotherMachine(Func<TestClient, Task> play)
    {
        var line = Client.GetSiongleton();
        Task.Run(async () =>
        {
            using var other = await TestClient.Connect(new(IPAddress.Loopback, line.LoginServer.Port));
            other.SignIn(line.GetUserName(), line.GetPassWd());
            await play(other);
        }).GetAwaiter().GetResult();
    }

    sealed class Elsewhere
    {
        public void SignsIn(ServerMsgObj msg) =>
            Client.GetSiongleton().OnReceiveMsg(new(MsgId.ECMD_LOGOUT_MSG, LogoutReason.SignedInElsewhere, 0, 0, null));
    }
}
