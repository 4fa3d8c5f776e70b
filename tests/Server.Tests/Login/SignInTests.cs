using System.Net;
using System.Text;
using Qingshi.Protocol;

namespace Qingshi.Server.Tests.Login;

public class SignInTests
{
    [Fact]
    public async Task A_new_account_finds_its_way_from_the_login_server_to_a_kingdom()
    {
        await using var test = await TestServer.Start();
        using var login = await TestClient.Connect(test.Server.Game);
        login.Register("劉備", "secret");
        await login.Receive(MsgId.SCMD_REG_SUCCEEDED);
        login.SignIn("劉備", "secret", server: 0);
        Assert.Empty((await login.Receive<Msg.ServerRecord>(MsgId.CCMD_LOGIN_RECORD)).Record);
        var list = await login.Receive(MsgId.RCMD_LOGIN_ROLE_AUTH);
        var game = Assert.Single(Msg.ServerList.Parser.ParseFrom(list.Body).Items);
        Assert.Equal(test.Server.Game, new(IPAddress.Parse(game.Ip), (int)game.Port)); // where he came by
        Assert.InRange(list.Head.param2, 1u, 99_999u);
        login.Send(MsgId.CCMD_LOGIN_CONNECT_NOTIFY, param1: game.Serial);
        await login.Receive(MsgId.RCMD_LOGIN_NOTIFY_RESP);

        using var player = await TestClient.Connect(test.Server.Game);
        player.SignIn("劉備", "secret");
        await player.Receive(MsgId.SCMD_SERVER_TIME);
        var empty = await player.Receive<Msg.RoleMsg>(MsgId.SCMD_AUTH_SUCCEEDED);
        Assert.Equal((list.Head.param2, ""), (empty.Uid, empty.Nickname));

        player.Send(MsgId.CCMD_ROLE_REG_CHARTER, new Msg.RoleMsg { Nickname = "玄德", HeadID = 10301 });
        var role = await player.Receive<Msg.RoleMsg>(MsgId.SCMD_RESP_REG_CHARTER);
        Assert.Equal(("玄德", 1, 1, 120, 0), (role.Nickname, role.Sex, role.Level, role.Power, role.Camp));
        player.Send(MsgId.CCMD_CHANGE_CAMP, subId: 2);
        Assert.Equal(2u, (await player.Receive(MsgId.SCMD_RESP_CHANGE_CAMP)).Head.sub_id);

        player.Send(MsgId.CCMD_LOGOFF);
        await player.Receive(MsgId.ECMD_LOGOUT_MSG);
        player.SignIn("劉備", "secret");
        Assert.Equal(2, (await player.Receive<Msg.RoleMsg>(MsgId.SCMD_AUTH_SUCCEEDED)).Camp);
    }

    [Fact]
    public async Task Only_the_right_password_opens_an_account_and_it_is_stored_nowhere()
    {
        await using var test = await TestServer.Start();
        foreach (int server in new[] { 0, 1 })
        {
            using var owner = await TestClient.Enter(test.Server.Game, "guanyu");
            using var thief = await TestClient.Connect(test.Server.Game);
            foreach (string password in new[] { "Secret", "" })
            {
                thief.SignIn("guanyu", password, server);
                await thief.Receive(MsgId.ECMD_AUTH_FAILED);
            }
            thief.Gm((int)ItemID.Gold, 1);
            Assert.Equal(MsgId.SCMD_ERROR_RESP, (await thief.Next())!.Value.Head.cmd_id);
        }
        foreach (string file in Directory.GetFiles(test.Folder))
        {
            using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            var bytes = new byte[stream.Length];
            stream.ReadExactly(bytes);
            Assert.False(bytes.AsSpan().IndexOf(Encoding.UTF8.GetBytes("secret")) >= 0, file);
        }
    }

    [Fact]
    public async Task Unknown_accounts_stay_out_of_a_closed_server()
    {
        await using var test = await TestServer.Start(options => options with { OpenRegistration = false });
        using var stranger = await TestClient.Connect(test.Server.Game);
        stranger.SignIn("lubu", "secret");
        await stranger.Receive(MsgId.ECMD_AUTH_FAILED);
    }

    [Fact]
    public async Task The_newest_line_of_a_player_ends_the_older_one()
    {
        await using var test = await TestServer.Start();
        using var first = await test.Enter("zhangfei");
        using var second = await test.Enter("zhangfei");
        Assert.Equal(LogoutReason.SignedInElsewhere, (int)(await first.Receive(MsgId.ECMD_LOGOUT_MSG)).Head.sub_id);
        Assert.Null(await first.Next());
        second.Gm((int)ItemID.Honor, 5);
        Assert.Equal(5, await second.Receive(ItemID.Honor));
    }

    [Fact]
    public async Task No_request_acts_for_another_player_whatever_ids_it_carries()
    {
        await using var test = await TestServer.Start();
        using var victim = await test.Enter("victim");
        using var thief = await test.Enter("thief");
        uint id = victim.Role.Uid;
        thief.Send(MsgId.CCMD_CHANGE_CAMP, subId: 3, param1: id);
        thief.Send(MsgId.CCMD_ROLE_CASE, subId: 2, param1: id, param2: 20600);
        thief.Send(MsgId.CCMD_ROLE_REG_CHARTER, new Msg.RoleMsg { Uid = id, Nickname = "x", HeadID = 10301 }, param1: id);
        Assert.Equal("thief", (await thief.Receive<Msg.RoleMsg>(MsgId.SCMD_RESP_REG_CHARTER)).Nickname);
        using var again = await test.Enter("victim");
        Assert.Equal(victim.Role.Nickname, again.Role.Nickname);
        Assert.Equal(0, again.Role.Camp);
    }

    [Fact]
    public async Task The_machine_s_own_guest_is_found_again_and_a_friend_never_in_his_place()
    {
        await using var test = await TestServer.Start(options => options with { Guests = _ => [("guest-own", "secret")] });
        uint friend = await Enter("guest-friend", "secret"), own = await Enter("guest-own", "secret");
        await test.Restart(options => options with { Guests = _ => [("guest-new", "another")] });
        Assert.Equal(own, await Enter("guest-new", "another"));

        // He lets the others in from now on, with a copy of the saved games.
        await test.Restart(options => options with { Guests = _ => [("guest-friend", "secret")] });
        Assert.Equal((friend, own), (await Enter("guest-friend", "secret"), await Enter("guest-own", "secret")));

        async Task<uint> Enter(string name, string password)
        {
            using var line = await TestClient.Connect(test.Server.Game);
            line.Register(name, password);
            line.SignIn(name, password);
            return (await line.Receive<Msg.RoleMsg>(MsgId.SCMD_AUTH_SUCCEEDED)).Uid;
        }
    }
}
