using System.Net;
using System.Net.Sockets;
using System.Text;
using Qingshi.Client.Core;
using Qingshi.Client.Login;
using Qingshi.Client.Players;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Login;

/// <summary>The tests play each channel's service.</summary>
public sealed class ChannelTests : IDisposable
{
    readonly GameWorld _game = new();
    readonly Service _service = new();

    public ChannelTests()
    {
        EDebug.EnableDebug = true;
        (Role.Instance.RoleId, Role.Instance.RoleName) = (345, "趙雲");
        Preferences.Set("Analytics", 1);
        ZEventSystem.Register(EventConst.ONSDKLOGINSUCCESS, _service, nameof(Service.SignedIn));
    }

    public void Dispose()
    {
        EDebug.EnableDebug = false;
        _game.Dispose();
    }

    /// <summary>What the console of the debug mode shows of all steps.</summary>
    string Steps
    {
        get
        {
            _game.Driver.Frames();
            return string.Join('\n', CanvasView.Instance.Logs.Select(line => line.Line));
        }
    }

    static void ChooseServer()
    {
        Client.GetSiongleton().SetServer(new() { Serial = 12, Name = "桃園" });
        Client.GetSiongleton().UID = 7;
    }

    static string Reported => File.Exists(AnalyzeMgr.File) ? File.ReadAllText(AnalyzeMgr.File) : "";

    T Host<T>(T bridge) where T : ChannelBridge
    {
        if (bridge is ActivityBridge named) named.Activity = _service;
        return new Node("Channel", NodeTree.Lasting).Add(bridge);
    }

    [Theory]
    [InlineData("1_2_3_", "east", "signed", "Pay 1_2_3_|east|{0}|o1|6|345|趙雲|n|gold|signed", "ordername:gold")]
    [InlineData("1_2_3_", "", "", null, "GameArea 不能为空")]
    [InlineData("1_2_3", "east", "signed", null, "Invalid exts:1_2_3")]
    [InlineData("1_2_3_4_5", "east", "signed", null, "Invalid exts")]
    public void Only_a_complete_order_is_paid(string extra, string area, string sign, string? call, string logged)
    {
        _game.Expect("支付验证失败");
        var bridge = Host(new OrderSDKHelper());
        bridge.SetListener("Channel");
        bridge.OrderPay(new()
        {
            ExtendsData = extra, GameArea = area, GameSign = sign, GameOrderid = "o1", GamePrice = "6", NotifyId = "n",
            GameRoleName = "other", GameLevel = "99", Subject = "gold",
        });
        Assert.Equal(string.Format(call ?? "SetListener Channel", Role.Instance.Level), _service.Calls[^1]);
        Assert.Equal(call == null ? 1 : 0, _game.Errors.All.Length);
        Assert.Contains(logged, Steps);
        Assert.DoesNotContain("signed", Steps);
    }

    [Fact]
    public void The_second_publisher_signs_in_tries_again_and_reports_known_goods()
    {
        var bridge = Host(new OrderSDKHelper());
        bridge.OrderLogin();
        bridge.SetListener("Channel");
        bridge.onLoginCancell("no");
        bridge.onLoginSuccess("someone");
        Assert.Equal(["SetListener Channel", "login ", "signed in channel-user|someone|channel-user"], _service.Calls);
        bridge.onPaySuccess("nothing");
        Assert.Equal("", Reported);
        bridge.onPaySuccess("1");
        Assert.Matches(@"(?s)CNY.*OrderSDKPAY.*paid", Reported);
    }

    [Fact]
    public void The_merging_service_gets_roles_and_orders_and_remembers_a_switch()
    {
        _game.Expect("MergePay failed");
        var bridge = Host(new MergeSdkHelper());
        bridge.Init("Channel");
        bridge.MergePay("mine", 6, 1, "desc", "gold", "piece");
        bridge.MergeLevelChange(8);
        Assert.StartsWith("dolevelChange 123|未知服|345|趙雲|8||Three Kingdoms|", _service.Calls[1]);
        Assert.IsType<long>(_service.Last[^1]);
        ChooseServer();
        bridge.MergePay("mine", 6, 1, "desc", "gold", "piece");
        Assert.Matches(@"^requestPay 12345\d+\|6\|1\|desc\|gold\|piece\|.*\|12_345_1_ext_end=\|1\|Three Kingdoms\|1\|60\|6$",
            _service.Calls[2]);

        bridge.onLoginSuccess("{broken");
        bridge.onSwitchAccountSuccess("""{"result":0,"uid":"u","session_id":"s"}""");
        bridge.onLoginSuccess("");
        Assert.Equal(["signed in channel-user|u|s"], _service.Calls[3..]);
        Assert.False(LoginCtrl.ShouldLogin);
    }

    [Fact]
    public void The_aggregating_service_is_paid_only_with_a_role_and_a_server()
    {
        _game.Expect("AggregateSDKHelper.");
        var bridge = Host(new AggregateSDKHelper(_service));
        _game.Driver.Frames();
        bridge.EnterGame();
        bridge.CreateGameRole("桃園", 345, "趙雲", 5, false, 0, 0, "", 1);
        bridge.Pay("1", "gold", 6);
        ChooseServer();
        bridge.Pay("1", "gold", 6);
        bridge.SetLevel(6);
        bridge.onLogoutSuccess();
        bridge.CreateRole();
        bridge.onLoginSuccess(new("name", "u", "secret"));
        Assert.Equal(["listener ", "toolbar True", """pay {"hid":12,"uid":345}|女""", "update 6", "toolbar False", "signed in secret|u|23"],
            _service.Calls);
        Assert.Equal(UIID.DSLogin, bridge.GetLoginUIID());
        Assert.Contains("onLoginSuccess", Steps);
        Assert.DoesNotContain("secret", Steps);
    }

    [Theory]
    [InlineData("""{"orderNumber":"o1","accessKey":"key"}""", true)]
    [InlineData("<html>", false)]
    public void The_phone_maker_pays_the_order_of_the_web_service(string reply, bool pays)
    {
        _game.Expect("PHONE请求生成订单失败");
        using var web = new TcpListener(IPAddress.Loopback, 0);
        var address = JsonMgr.GetSingleton().GetGlobalStringByID(2306)!;
        var (row, usual) = (JsonMgr.GetSingleton().GetChargeByID(1)!, address.desc);
        var bridge = Host(new PhoneSdkHelper());
        bridge.SetListener("Channel");
        ChooseServer();
        web.Start();
        address.desc = "http://127.0.0.1:1/";
        bridge.RequestPayOrder(1); // given up for the next
        address.desc = $"http://{web.LocalEndpoint}/";
        bridge.RequestPayOrder(1);
        address.desc = usual;
        Assert.True(CanvasView.Instance.IsWaiting);

        using var caller = web.AcceptSocket();
        var (request, buffer) = ("", new byte[4096]);
        caller.ReceiveTimeout = 20_000;
        while (!request.EndsWith("chargeId=1")) request += Encoding.ASCII.GetString(buffer, 0, caller.Receive(buffer));
        caller.Send(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {reply.Length}\r\n\r\n{reply}"));
        Patience.Until(() => !CanvasView.Instance.IsWaiting, () => _game.Driver.Frames());
        Assert.Matches($"hid=12&uid=345&title=.+&desc=.+&amount={row.cost * 100}&", request);
        Assert.Equal(pays, _service.Calls[^1].StartsWith($"pay {row.name}|{row.name}|{row.cost * 100}|key|o1|"));
    }

    sealed class Service : IChannelActivity, IAggregateSdk
    {
        public List<string> Calls { get; } = [];
        public object[] Last { get; private set; } = [];
        public int ChannelType => 23;
        public bool HasExitDialog => false;

        public void Call(string method, params object[] arguments) => Calls.Add($"{method} {string.Join('|', Last = arguments)}");
        public void SignedIn(string token, string user, string channel) => Call("signed in", token, user, channel);
        public void SetListener(AggregateSDKHelper listener) => Call("listener");
        public void Login() => Call("login");
        public void Logout() => Call("logout");
        public void CreateRole(AggregateRole role) => Call("create");
        public void EnterGame(AggregateRole role) => Call("enter");
        public void UpdateRole(AggregateRole role) => Call("update", role.RoleLevel);
        public void ShowToolbar(bool show) => Call("toolbar", show);
        public void Pay(AggregateOrder order, AggregateRole role) => Call("pay", order.ExtraParams, role.Gender);
        public void Exit() => Call("exit");
        public void ExitGame() => Call("exit game");
    }
}

public sealed class ChannelSignOutTests
{
    [Fact]
    public void Signing_out_at_a_channel_leads_from_the_city_to_the_login()
    {
        using var game = PlayWorld.InCity();
        new Node("Channel", NodeTree.Lasting).Add<PhoneSdkHelper>().OnPhoneAccountLogout("");
        game.WaitForScene(Scene.Login);
        Assert.False(Client.GetSiongleton().IsLogin);
    }
}
