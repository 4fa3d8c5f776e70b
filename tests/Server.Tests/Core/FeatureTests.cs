using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Core;

/// <summary>What a feature may rely on, shown with one that the game doesn't have.</summary>
public class FeatureTests
{
    const MsgId Wish = (MsgId)0xF001, Break = (MsgId)0xF002;

    sealed class Well : Feature
    {
        protected internal override void Register(Requests requests)
        {
            requests.From(GameFunction.Arena).On(Wish, MakeWish);
            requests.On(Break, _ => throw new InvalidOperationException("the rope tore"));
        }

        static void MakeWish(Call call)
        {
            call.Player.Take(ItemID.Gold, 10);
            Refusal.Unless(call.Player.FirstToday("wish"), "明天再來。");
            call.Send(Wish);
        }

        protected internal override void OnDeed(Player player, Deed deed) => player.Part<Diary>().Deeds.Add(deed);

        protected internal override void NewDay(Player player, DateOnly last, DateOnly day) =>
            player.Part<Diary>().Days.Add((day.Day, player.World.Players.Count()));

        protected internal override void SignedOut(Player player) => player.Part<Diary>().Farewells++;
    }

    [Kept("test.diary")]
    sealed class Diary
    {
        public List<Deed> Deeds { get; } = [];
        public List<(int Day, int Neighbours)> Days { get; } = [];
        public int Farewells { get; set; }
    }

    static Task<TestServer> Start() => TestServer.Start(options => options with { ExtraTypes = [typeof(Well), typeof(Diary)] });

    [Fact]
    public async Task An_exception_on_the_server_fails_the_test_that_did_not_expect_it()
    {
        var test = await Start();
        using (var player = await test.Enter("menghuo"))
        {
            player.Send(Break);
            await player.Refused();
        }
        Assert.Contains("the rope tore", (await Assert.ThrowsAnyAsync<Exception>(async () => await test.DisposeAsync())).Message);
    }

    [Fact]
    public async Task The_gate_wants_a_role_and_the_level_of_the_function()
    {
        await using var test = await Start();
        using var nobody = await TestClient.Connect(test.Server.Game);
        nobody.Register("nobody", "secret");
        nobody.SignIn("nobody", "secret");
        foreach (var request in new[] { MsgId.CCMD_LOTTERY, MsgId.CCMD_BUY_TOTEM, Wish })
        {
            nobody.Send(request, subId: 3, param2: 1);
            Assert.Contains("角色", await nobody.Told());
        }

        using var player = await test.Enter("zhurong", level: 11);
        player.Gm((int)ItemID.Gold, 10);
        player.Send(Wish);
        Assert.Contains("12級", await player.Told());
        player.Send(MsgId.CCMD_BUY_TOTEM, param2: 1);
        Assert.Contains("占卜", await player.Told());
        player.GmLevel(12);
        player.Send(Wish);
        await player.Receive(Wish);
        Assert.All(Enum.GetValues<GameFunction>(), function => Assert.NotNull(test.Tables.GetOpenFunc((int)function)));
    }

    [Fact]
    public async Task Deeds_are_heard_inside_the_request_and_taken_back_with_it()
    {
        await using var test = await Start();
        using var player = await test.Enter("jiangwei", level: 12);
        await test.Look(player, me => me.Give(ItemID.LockedGold, 30));
        await test.Look(player, me => me.Part<Diary>().Deeds.Clear());
        player.Send(Wish);
        player.Send(Wish);
        await player.Told();
        Deed spent = new(DeedKind.ItemSpent, (int)ItemID.Gold, 10);
        Assert.Equal([spent], await test.Look(player, me => me.Part<Diary>().Deeds));

        test.Pass(TimeSpan.FromDays(1));
        player.Send(Wish);
        await player.Receive(Wish);
        player.Send(MsgId.CCMD_LOTTERY, subId: 3);
        await player.Receive(MsgId.SCMD_RESP_LOTTERY);
        var deeds = await test.Look(player, me => me.Part<Diary>().Deeds);
        Assert.Contains(new(DeedKind.Recruited, 0, 1), deeds);
        Assert.Contains(deeds, deed => deed.Kind == DeedKind.HeroJoined);
    }

    [Fact]
    public async Task Who_is_away_gets_his_new_day_once_when_somebody_looks_at_him()
    {
        await using var test = await Start();
        using var first = await test.Enter("huangquan");
        using var second = await test.Enter("mengda");
        foreach (var player in new[] { first, second })
        {
            player.Send(MsgId.CCMD_LOGOFF);
            await player.Receive(MsgId.ECMD_LOGOUT_MSG);
        }
        await test.Live(days: 3);
        for (int look = 0; look < 2; look++) Assert.Equal([(4, 1), (7, 2)], await test.Look(first, away => away.Part<Diary>().Days));
        Assert.Equal(1, await test.Look(first, away => away.Part<Diary>().Farewells));
    }

    sealed class Census : Feature
    {
        protected internal override void Complete(Player player, Msg.RoleMsg record) => player.World.Players.Count();
    }

    [Fact]
    public async Task Filling_a_record_may_begin_the_day_of_others()
    {
        await using var test = await TestServer.Start(options => options with { ExtraTypes = [typeof(Census)] });
        using var first = await test.Enter("liyan");
        using var second = await test.Enter("feiyi");
        test.Pass(TimeSpan.FromDays(1));
        await test.Tick();
        foreach (var player in new[] { first, second }) await player.Receive(MsgId.SCMD_ROLE_UPDATE);
    }
}
