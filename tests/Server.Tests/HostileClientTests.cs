using System.Net;
using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Equipment;
using Qingshi.Server.Heroes;
using Qingshi.Server.Net;
using Qingshi.Tables;

namespace Qingshi.Server.Tests;

public class HostileClientTests
{
    const int Gongsun = 11340, HuaTuo = 11320, OracleShell = 40061, FineSword = 31416;

    [Fact]
    public async Task Of_the_lieutenants_seats_only_what_was_checked_is_kept()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("yuanshu");
        await test.Look(player, me =>
        {
            me.Give(HuaTuo + HeroRules.AsItem, 1);
            me.Hero(Gongsun).Level = me.Hero(HuaTuo).Level = 50;
        });
        foreach (int seats in new[] { 2_000, 100_000 })
        {
            player.Send(MsgId.CCMD_STUB_EXT_CHANGE, new LieutenantMsg { Pve = { Enumerable.Repeat(new LieutenantData(), seats) } });
            Assert.Contains("太多", await player.Told());
        }

        var wish = new LieutenantMsg
        {
            Pve = { Seat(Gongsun, Gongsun, HuaTuo), Seat(Gongsun, HuaTuo, 0), Seat(HuaTuo, Gongsun, 0) },
            War = { Seat(Gongsun, HuaTuo, HuaTuo) },
        };
        byte[] unknownField = [0xF8, 0x01, 0x2A];
        player.Send(MsgId.CCMD_STUB_EXT_CHANGE, LieutenantMsg.Parser.ParseFrom([.. wish.ToByteArray(), .. unknownField]));
        await player.Receive(MsgId.SCMD_STUB_EXT_CHANGE);
        Assert.Equal(new LieutenantMsg { Pve = { Seat(Gongsun, 0, 0), Seat(HuaTuo, 0, 0) }, War = { Seat(Gongsun, HuaTuo, 0) } },
            await test.Look(player, me => me.Heroes().Deputies));

        static LieutenantData Seat(int hero, int first, int second) => new() { HeroId = hero, DeputyId = first, Deputy1Id = second };
    }

    [Fact]
    public async Task What_does_not_fit_is_refused_whole_and_the_fullest_armoury_still_signs_in()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("dongzhuo");
        player.Gm(OracleShell, 9999);
        player.Send(MsgId.CCMD_USE_ITEM, subId: OracleShell, param2: 9999);
        Assert.Contains("圖騰太多", await player.Told());
        player.Send(MsgId.CCMD_USE_ITEM, subId: OracleShell, param2: Totems.MostTotems);
        player.Gm(FineSword, Armoury.MostPieces);
        player.Gm(FineSword, 1);
        Assert.Contains("裝備太多", await player.Told());
        await test.Look(player, me =>
        {
            Assert.Equal((9999 - Totems.MostTotems, Totems.MostTotems), (me.Count(OracleShell), me.Totems().Totems.Count));
            foreach (var piece in me.Gear().Pieces.Values) piece.TempWish.Add(piece.RandomWish);
        });

        using var back = await test.Enter("dongzhuo");
        Assert.Equal(Armoury.MostPieces, (await back.Receive<Msg.EquipMsgCollect>(MsgId.SCMD_LOAD_EQUIP_DATA)).Equips.Count);
    }

    [Fact]
    public async Task A_client_that_never_reads_loses_its_line()
    {
        await using var test = await TestServer.Start();
        using var deaf = await test.Enter("liushan");
        var news = new tipsString { Tips = new string('x', 500_000) };
        for (int i = 0; i < 60; i++) await test.Look(deaf, me => me.Send(MsgId.ECMD_GM_OPERATION, news));
        int heard = 0;
        while (await deaf.Next() is { } frame) heard += frame.Head.cmd_id == MsgId.ECMD_GM_OPERATION ? 1 : 0;
        Assert.InRange(heard, 0, 40);
    }

    [Fact]
    public async Task Strangers_get_little_room_and_few_lines()
    {
        // On a busy machine the first lines would be closed before the last is there.
        await using var test = await TestServer.Start(options => options with { SignInTime = TimeSpan.FromHours(1) });
        test.Expect("closed");
        using var talker = await TestClient.Connect(test.Server.Game);
        talker.SendBytes(Frame.Build(MsgId.CCMD_ROLE_AUTH, new Msg.EnterMsg { Name = new string('x', 10_000) }).AsSpan(0, 100));
        Assert.Null(await talker.Next());

        var lines = new List<TestClient>();
        while (lines.Count < FrameListener.MostLinesPerAddress)
        {
            lines.Add(await TestClient.Connect(test.Server.Game));
            lines[^1].Send(MsgId.CCMD_KEEP_ALIVE);
            await lines[^1].Receive(MsgId.CCMD_KEEP_ALIVE);
        }
        using var oneMore = await TestClient.Connect(test.Server.Game);
        Assert.Null(await oneMore.Next());
        lines.ForEach(line => line.Dispose());
    }

    [Fact]
    public async Task Keep_alives_do_not_hold_a_line_that_never_signs_in()
    {
        await using var test = await TestServer.Start(options => options with { SignInTime = TimeSpan.FromSeconds(0.2) });
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(20));
        await Assert.ThrowsAnyAsync<Exception>(async () =>
        {
            using var idler = await TestClient.Connect(test.Server.Game);
            while (!patience.IsCancellationRequested)
            {
                idler.Send(MsgId.CCMD_KEEP_ALIVE);
                await idler.Receive(MsgId.CCMD_KEEP_ALIVE);
            }
        });
        Assert.False(patience.IsCancellationRequested);
    }

    [Fact]
    public async Task Guesses_and_new_accounts_are_slowed_down()
    {
        await using var test = await TestServer.Start(options => options with { NewAccountsAtOnce = 2 });
        using var client = await TestClient.Connect(test.Server.Game);
        foreach (string name in new[] { "first", "first", "second", "third" }) client.Register(name, "secret");
        Assert.Equal(Denial.Taken, await Denied(MsgId.ECMD_REG_FAILED));
        Assert.Equal(Denial.TooOften, await Denied(MsgId.ECMD_REG_FAILED));

        for (int i = 0; i < 10; i++)
        {
            client.SignIn("first", $"guess{i}");
            Assert.Equal(Denial.Wrong, await Denied(MsgId.ECMD_AUTH_FAILED));
        }
        client.SignIn("first", "secret");
        Assert.Equal(Denial.TooOften, await Denied(MsgId.ECMD_AUTH_FAILED));

        (await TestClient.Enter(test.Server.Game, "second")).Dispose(); // a friend behind the same router

        test.Pass(TimeSpan.FromMinutes(10));
        client.Register("third", "secret");
        await client.Receive(MsgId.SCMD_REG_SUCCEEDED);
        client.SignIn("first", "secret");
        await client.Receive(MsgId.SCMD_AUTH_SUCCEEDED);

        async Task<Denial> Denied(MsgId answer) => (Denial)(await client.Receive(answer)).Head.sub_id;
    }

    [Theory]
    [InlineData("2001:db8:7:1::5", "2001:db8:7:1:a2::9", true)]
    [InlineData("2001:db8:7:1::5", "2001:db8:7:2::5", false)]
    [InlineData("192.168.1.5", "192.168.1.6", false)]
    [InlineData("::ffff:192.168.1.5", "::ffff:192.168.1.6", false)]
    public void Another_address_of_the_same_network_gives_no_more_guesses(string one, string other, bool areSame) =>
        Assert.Equal(areSame, Connection.OriginOf(IPAddress.Parse(one)).Equals(Connection.OriginOf(IPAddress.Parse(other))));

    [Fact]
    public async Task Unreadable_bodies_do_not_fill_the_log()
    {
        await using var test = await TestServer.Start();
        test.Expect("unreadable body");
        using var player = await test.Enter("miheng");
        var broken = Frame.Build(MsgId.CCMD_ROLE_NAME, new Msg.EnterMsg { Name = "abc" });
        broken[^4] = 100;
        await Send(200);
        Assert.Equal(50, test.Errors.Count);
        test.Pass(TimeSpan.FromMinutes(1));
        await Send(1);
        Assert.Contains("150 lines", test.Errors.Last());

        async Task Send(int times)
        {
            for (int i = 0; i < times; i++) player.SendBytes(broken);
            for (int i = 0; i < times; i++) await player.Refused();
        }
    }
}
