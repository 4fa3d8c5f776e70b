using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using Qingshi.Client.Core;
using Qingshi.Engine.Nodes;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Core;

/// <summary>The game's own client against the server, frame by frame.</summary>
public sealed class ConnectionTests : IDisposable
{
    readonly Waiting _signs = new();
    readonly Account _account = new();
    readonly Client _client;

    public ConnectionTests()
    {
        NodeTree.Reset();
        _client = new([_account, new Services(_account)]) { Signs = _signs };
        _account.Client = _client;
    }

    public void Dispose() => _client.Disconnect();

    [Fact]
    public async Task A_line_lost_in_the_middle_of_a_request_heals_by_itself_and_nothing_is_given_twice()
    {
        await using var test = await TestServer.Start();
        test.Pass(TimeSpan.FromHours(3));
        await SignIn(test.Server.Game, "zhaoyun");
        _client.Send(MsgId.CCMD_ROLE_REG_CHARTER, new Msg.RoleMsg { Nickname = "子龍", HeadID = 10301 }, openWait: true);
        Until(() => _account.Role.Nickname == "子龍");
        _client.Send(MsgId.CCMD_CHANGE_CAMP, subId: 2);
        Until(() => _account.Camp == 2);

        for (int i = 0; i < 5; i++)
        {
            int signIns = _account.SignIns;
            _client.Send(MsgId.CCMD_RECOVER_POWER, openWait: true);
            _client.Update();
            await test.Server.World.Do(() => test.Server.World.Online.Single().Connection!.Abort());
            Until(() => _account.SignIns > signIns);
            Assert.Equal(("子龍", 2), (_account.Role.Nickname, _account.Role.Camp));
            World(11);
        }
        for (int i = 0; i < 2; i++) _client.Send(MsgId.CCMD_RECOVER_POWER, openWait: true);
        Until(() => _account.Refused);
        await test.Server.World.Do(() => Assert.Equal(180, test.Server.World.Online.Single().Role.Power));
        Until(() => _signs.Open.Count == 0);
        Assert.False(_signs.IsOpenConnect);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_server_that_keeps_closing_or_talks_nonsense_is_left_to_the_player_after_three_times_and_seldom_asked(bool nonsense)
    {
        var endless = new byte[MsgHead.Size];
        new MsgHead(MsgId.SCMD_ROLE_ITEMS, 0, 0, 0, uint.MaxValue).Write(endless);
        using var closing = new TcpListener(IPAddress.Loopback, 0);
        closing.Start();
        int accepted = 0;
        _ = Task.Run(async () =>
        {
            while (true)
            {
                var line = await closing.AcceptSocketAsync();
                accepted++;
                if (nonsense) await line.SendAsync(endless);
                else line.Dispose();
            }
        });
        JsonMgr.Source = TestServer.Texts(closing.LocalEndpoint);
        _client.SetLoginData("weiyan", "secret", "-1");
        _client.Login();
        Until(() => _signs.IsOpenConnect);
        Assert.Equal(3, accepted);
        double from = Clock.RealNow;
        Patience.Until(() => accepted == 8, () =>
        {
            World(.25);
            _client.Update();
        });
        Assert.True(Clock.RealNow - from >= 10);
    }

    [Fact]
    public async Task A_server_that_only_answers_keep_alives_is_one_without_a_number()
    {
        using var plain = new TcpListener(IPAddress.Loopback, 0);
        plain.Start();
        var meeting = RemoteObj.Meet("127.0.0.1", ((IPEndPoint)plain.LocalEndpoint).Port);
        using var line = await plain.AcceptSocketAsync();
        await line.SendAsync(RemoteObj.BuildHead(MsgId.CCMD_KEEP_ALIVE));
        Assert.Equal(0u, await meeting);
    }

    [Theory, InlineData("0.0.0.0"), InlineData("::")]
    public async Task An_address_that_no_machine_has_is_like_a_server_that_is_off(string host) =>
        Assert.Null(await RemoteObj.Meet(host, 7001));

    [Theory, InlineData(false), InlineData(true)]
    public void Who_goes_on_meanwhile_isnt_told_that_a_server_was_missed(bool signsIn)
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        JsonMgr.Source = TestServer.Texts(silent.LocalEndpoint);
        silent.Stop();
        _client.Meet(() => { });
        do
        {
            Patience.Until(() => _client.Looking.IsCompleted);
            _client.Update();
        }
        while (_client.Looking != Task.CompletedTask); // the frame that finds it missed; the next one would tell
        if (signsIn) _client.SetLoginData("weiyan", "secret", "-1");
        else _client.Reset();
        _client.Update();
        Assert.False(_signs.IsOpenConnect);
    }

    [Fact]
    public void A_server_that_takes_the_line_and_stays_silent_is_left_to_the_player()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        JsonMgr.Source = TestServer.Texts(silent.LocalEndpoint);
        _client.SetLoginData("weiyan", "secret", "-1");
        _client.Login();
        for (int second = 0; second < 20; second++)
        {
            Assert.Equal(second > 15, _signs.IsOpenConnect);
            World(1);
            _client.Update();
        }
        Assert.Empty(_signs.Open);
    }

    [Fact]
    public void Waiting_requests_survive_a_new_connection_but_not_a_new_account()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        JsonMgr.Source = TestServer.Texts(silent.LocalEndpoint);

        foreach (var (another, kept) in new[] { (false, true), (true, false) })
        {
            _client.SetLoginData("first", "secret", "-1");
            _client.Send(MsgId.CCMD_CORPS_LIST, openWait: true);
            if (another) _client.SetLoginData("second", "secret", "-1");
            _client.Login();
            _client.Update();
            Assert.Equal([(int)ModuleId.MODULE_LOGIN], _signs.Open);
            _client.IsLogin = true;
            _client.Update();
            Assert.Equal(kept, _signs.Open.Contains((int)ModuleId.MODULE_STUB));
            _signs.Open.Clear();
        }
    }

    [Fact]
    public async Task A_server_that_answers_no_keep_alive_is_given_up_after_twenty_odd_seconds()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        JsonMgr.Source = TestServer.Texts(silent.LocalEndpoint);
        _client.SetLoginData("pangtong", "secret", "-1");
        _client.Login();
        using var first = await silent.AcceptSocketAsync();
        _client.IsLogin = true;
        for (int second = 0; second <= 24; second++)
        {
            _client.Update();
            Assert.False(silent.Pending());
            World(1);
        }
        Until(silent.Pending);
        Assert.True(_signs.HasLost);
    }

    [Fact]
    public async Task Who_signs_in_to_a_server_that_hangs_is_told_so_in_the_end()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        var lines = new List<Socket>();
        JsonMgr.Source = TestServer.Texts(silent.LocalEndpoint);
        _client.SetLoginData("pangtong", "secret", "-1");
        _client.Login();
        for (int second = 0; second <= 100 && !_signs.IsOpenConnect; second++)
        {
            _client.Update();
            while (silent.Pending()) lines.Add(await silent.AcceptSocketAsync());
            World(1);
        }
        Assert.Equal((true, 1), (_signs.IsOpenConnect, lines.Count));
        lines.ForEach(line => line.Dispose());
    }

    /// <summary>A friend outside knows only the router's address and port, and the server only its own.</summary>
    [Fact]
    public async Task Who_comes_through_a_router_plays_by_the_way_he_came()
    {
        await using var test = await TestServer.Start();
        using var router = new TcpListener(IPAddress.Loopback, 0);
        router.Start();
        int lines = 0;
        _ = Task.Run(async () =>
        {
            while (true)
            {
                var (outside, inside) = (await router.AcceptTcpClientAsync(), new TcpClient());
                lines++;
                await inside.ConnectAsync(test.Server.Game);
                _ = Task.WhenAny(outside.GetStream().CopyToAsync(inside.GetStream()), inside.GetStream().CopyToAsync(outside.GetStream()))
                    .ContinueWith(_ => { outside.Dispose(); inside.Dispose(); });
            }
        });
        _client.ServerNumber = await test.Look(world => world.Number);
        await SignIn(test.Server.Game, "zhugejin", TestServer.Texts(router.LocalEndpoint, "localhost"));
        Assert.Equal(("localhost", 2), (_client.ServerItem!.Ip, lines));
    }

    [Fact]
    public async Task A_server_may_have_an_address_of_the_newer_kind()
    {
        bool isThere = NetworkInterface.GetAllNetworkInterfaces().Any(network =>
            network.GetIPProperties().UnicastAddresses.Any(own => own.Address.Equals(IPAddress.IPv6Loopback)));
        var address = isThere ? IPAddress.IPv6Loopback : IPAddress.Loopback;
        await using var test = await TestServer.Start(options => options with { Address = address });
        await SignIn(test.Server.Game, "lusu");
    }

    async Task SignIn(EndPoint login, string name, TextSource? texts = null)
    {
        using var desk = await TestClient.Connect((IPEndPoint)login);
        desk.Register(name, "secret");
        await desk.Receive(MsgId.SCMD_REG_SUCCEEDED);
        JsonMgr.Source = texts ?? TestServer.Texts(login);
        _client.SetLoginData(name, "secret", "-1");
        _client.Login();
        Until(() => _account.SignIns == 1);
    }

    void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "") => Patience.Until(done, _client.Update, what);

    /// <summary>Lets game time pass.</summary>
    static void World(double seconds)
    {
        for (; seconds > 0; seconds -= .25) Engine.Nodes.NodeTree.Step(.25);
    }

    sealed class Waiting : IWaitingSigns
    {
        public List<int> Open { get; } = [];
        public bool IsOpenConnect { get; private set; }
        public bool HasLost { get; private set; }

        public void OpenWaiting(int module) => Open.Add(module);
        public void CloseWaiting(int module) => Open.Remove(module);
        public void ClearWaiting() => Open.Clear();
        public void LoseWaiting() => HasLost = true;
        public void OpenConnect(bool open, string? unreachable = null) => IsOpenConnect = open;
    }

    /// <summary>As much of signing in as the tests need.</summary>
    sealed class Account : ModuleBase
    {
        public Client Client { get; set; } = null!;
        public Msg.RoleMsg Role { get; private set; } = new();
        public int SignIns { get; private set; }
        public uint Camp { get; private set; }
        public bool Refused { get; set; }

        protected override void Register()
        {
            On<Msg.ServerList>(MsgId.RCMD_LOGIN_ROLE_AUTH, (msg, list) =>
            {
                Client.UID = msg.param2;
                Client.SetServer(list.Items[0]);
                Client.Send(MsgId.CCMD_LOGIN_CONNECT_NOTIFY, param1: list.Items[0].Serial, useCache: false);
            });
            RegistEvent(MsgId.RCMD_LOGIN_NOTIFY_RESP, _ =>
            {
                Client.ShouldLoginGameServer = true;
                Client.Login();
            });
            On<Msg.RoleMsg>(MsgId.SCMD_AUTH_SUCCEEDED, (_, role) =>
            {
                (Client.IsLogin, Role) = (true, role);
                SignIns++;
            });
            On<Msg.RoleMsg>(MsgId.SCMD_RESP_REG_CHARTER, (_, role) => Role = role);
            RegistEvent(MsgId.SCMD_RESP_CHANGE_CAMP, msg => Camp = msg.SubId);
        }
    }

    sealed class Services(Account account) : ModuleBase
    {
        protected override void Register() => RegistEvent(MsgId.ECMD_GM_OPERATION, _ => account.Refused = true);
    }
}
