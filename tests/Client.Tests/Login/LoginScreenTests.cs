using System.Text;
using Google.Protobuf;
using Qingshi.Client.Core;
using Qingshi.Client.Login;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Protocol;

namespace Qingshi.Client.Tests.Login;

/// <summary>The first screen with a publisher's accounts behind it that only note what they are asked.</summary>
public sealed class LoginScreenTests : IDisposable
{
    sealed class Notes(List<string> calls) : IPublisherSdk
    {
        public void Call(string method, params string[] arguments) => calls.Add(method);
    }

    readonly List<string> _calls = [];
    readonly GameWorld _game;

    public LoginScreenTests()
    {
        var usual = PublisherSdkHelper.CurrentActivity;
        PublisherSdkHelper.CurrentActivity = () => new Notes(_calls);
        _game = new();
        PublisherSdkHelper.CurrentActivity = usual;
        UIFace.GetSingleton().ForceOpen(UIID.Login);
    }

    static Client Line => Client.GetSiongleton();

    static void Receive(MsgId id, IMessage body) => LoginModule.GetSiongleton().OnMsg(new(id, 0, 0, 10001, body.ToByteArray()));

    static Msg.ServerList Servers(params uint[] serials) => new()
    {
        Items = { serials.Select(serial => new Msg.ServerItem { Serial = serial, State = serial == 5 ? 0u : 1, Name = $"{serial}" }) },
    };

    [Fact]
    public void The_last_server_is_chosen_and_one_that_is_down_cannot_be_entered()
    {
        Receive(MsgId.CCMD_LOGIN_RECORD, new Msg.ServerRecord { Record = { 5, 3 } });
        var list = Servers(3, 5, 9);
        list.Notice = Convert.ToBase64String(Encoding.UTF8.GetBytes("洛水龍舟"));
        Receive(MsgId.RCMD_LOGIN_ROLE_AUTH, list);
        _game.Driver.Wait(.3);
        Assert.Equal((5u, 10001u), (Line.ServerItem!.Serial, Line.UID));
        Assert.Equal("洛水龍舟", _game.View<VersionNoticeView>().NoticeTxt.Text);
        _game.Driver.Click(_game.View<VersionNoticeView>().ok_btn.Node);
        Receive(MsgId.RCMD_LOGIN_ROLE_AUTH, list);
        _game.Driver.Wait(.3);
        Assert.DoesNotContain(UIID.VersionNotice, UIFace.GetSingleton().OpenList);

        _game.Driver.Click(_game.View<LoginView>().EnterThe_btn.Node);
        Assert.False(CanvasView.Instance.IsWaiting);
        _game.Driver.Click(_game.View<LoginView>().Select_btn.Node);
        var servers = _game.View<SelectGranuleView>().recommend_rect.GetAll<DistrictView>();
        Assert.Equal(["3"], servers.Select(server => server.Name.Text));
        _game.Driver.Click(servers[0].Node);
        Assert.Equal(3u, Line.ServerItem.Serial);

        Receive(MsgId.SCMD_RECEPTION_SERVERLIST, Servers(9));
        Assert.Null(Line.ServerItem);
    }

    [Fact]
    public void Sign_ins_come_five_seconds_apart_unless_one_was_refused()
    {
        Line.SelfPort = 1; // nobody answers there, even while a game runs on this machine
        _game.Expect("connect 127.0.0.1");
        string SignIn(string name)
        {
            PublisherSdkHelper.Instance.OnLoginSuccess($$"""{"username":"{{name}}","uid":"7","token":"t","logintime":0}""");
            return Line.GetUserName();
        }

        Assert.Equal("a", SignIn("a"));
        _game.Driver.Wait(2);
        Assert.Equal("a", SignIn("b"));
        _game.Driver.Wait(3.1);
        Assert.Equal("c", SignIn("c"));
        LoginModule.GetSiongleton().OnMsg(new(MsgId.ECMD_AUTH_FAILED, 0, 0, 0, null));
        Assert.Equal("d", SignIn("d"));
    }

    [Fact]
    public void Whoever_leaves_his_account_is_asked_for_another()
    {
        SceneMgr.Instance.LoadScene(Scene.Login);
        _game.Driver.Wait(1);
        PublisherSdkHelper.Instance.OnLogoutSuccess("");
        Assert.Equal(["SetListener", "ShowLogin", "ShowLogin", "ShowSwitch"], _calls);
    }

    [Fact]
    public void Secrets_are_for_this_user_only()
    {
        ProtectedStorage.Set("passwd", "token");
        Assert.Equal("token", ProtectedStorage.Get("passwd"));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite,
                File.GetUnixFileMode(Path.Combine(AppFolders.Data, "secrets.json")));
    }

    public void Dispose() => _game.Dispose();
}
