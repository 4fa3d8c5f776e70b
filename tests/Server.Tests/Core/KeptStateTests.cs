using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Qingshi.Server.Core;

namespace Qingshi.Server.Tests.Core;

public class KeptStateTests
{
    sealed record Seat(int Hero, Msg.StubNode Place);

    [Kept("test.all")]
    sealed class Everything
    {
        public int Field;
        int _hidden = 5;

        public List<int> Slots { get; set; } = [0, 0, 0];
        public Dictionary<TicketKind, (int Wins, string Name)> Tuples { get; } = new() { [TicketKind.Mine] = (1, "gone") };
        public int Guarded { get; private set; }
        public Seat?[] Seats { get; set; } = [];
        public Queue<float> Times { get; } = [];
        public (DateOnly Day, long Count)? Maybe { get; set; }
        public int Hidden => _hidden;

        public void Change()
        {
            (Field, _hidden, Guarded, Slots[0], Maybe) = (1, 0, 3, 7, (new(2030, 1, 2), 1L << 60));
            Seats = [null, new(4, new() { Pos = 53 })];
            Tuples.Clear();
            Tuples[TicketKind.Arena] = (2, "趙雲");
            Times.Enqueue(0.1f);
            Times.Enqueue(float.PositiveInfinity);
        }
    }

    [Fact]
    public async Task State_comes_back_as_it_was_after_a_refusal_and_after_a_restart()
    {
        await using var test = await TestServer.Start();
        await test.Look(world => world.Part<Everything>().Change());
        await Assert.ThrowsAsync<Refusal>(() => test.Look(world =>
        {
            world.Part<Everything>().Slots.Add(9);
            throw new Refusal("no");
        }));
        await test.Look(IsAsChanged);
        await test.Restart();
        await test.Look(IsAsChanged);

        static void IsAsChanged(World world)
        {
            var state = world.Part<Everything>();
            Assert.Equal([7, 0, 0], state.Slots);
            Assert.Equal((1, 0, 3), (state.Field, state.Hidden, state.Guarded));
            Assert.Equal((new DateOnly(2030, 1, 2), 1L << 60), state.Maybe);
            Assert.Equal(KeyValuePair.Create(TicketKind.Arena, (2, "趙雲")), Assert.Single(state.Tuples));
            Assert.Equal([null, new(4, new() { Pos = 53 })], state.Seats.ToList());
            Assert.Equal([0.1f, float.PositiveInfinity], state.Times);
        }
    }

    [Kept("test.score")]
    sealed class Score { public int Points { get; set; } }

    [Kept("test.score")]
    sealed class RenamedScore
    {
        [JsonPropertyName("Points")]
        public int Sum { get; set; }

        public int Lives { get; set; } = 3;
    }

    [Kept("test.score")]
    sealed class CarelessScore { public int Total { get; set; } }

    [Kept("test.score", Version = 2)]
    sealed class NewScore
    {
        public int Total { get; set; }

        public static void Upgrade(JsonObject kept, int version) => kept["Total"] = 10 * (int)kept["Points"]!;
    }

    [Fact]
    public async Task State_outlives_its_class_and_is_never_dropped_without_a_word()
    {
        await using var test = await TestServer.Start();
        await test.Look(world => world.Part<Score>().Points = 4);

        await StartWith<RenamedScore>();
        Assert.Equal((4, 3), await test.Look(world => (world.Part<RenamedScore>().Sum, world.Part<RenamedScore>().Lives)));
        Assert.Contains("Points", (await Assert.ThrowsAsync<OtherVersionException>(StartWith<CarelessScore>)).Message);
        await StartWith<NewScore>();
        Assert.Equal(40, await test.Look(world => world.Part<NewScore>().Total));
        Assert.Contains("newer server", (await Assert.ThrowsAsync<OtherVersionException>(StartWith<Score>)).Message);

        Task StartWith<T>() => test.Restart(options => options with { ExtraTypes = [typeof(T)] });
    }

    [Kept("test.player")]
    sealed class WithPlayer { public List<Player> Friends { get; } = []; }

    [Kept("test.interface")]
    sealed class WithInterface { public (int, IContender?) Foe { get; set; } }

    [Kept("test.stack")]
    sealed class WithStack { public Stack<int> Moves { get; } = []; }

    [Kept("test.key")]
    sealed class WithTupleKey { public Dictionary<(int, int), int> Roads { get; } = []; }

    [Kept("bag")]
    sealed class SecondBag;

    [Theory]
    [InlineData(typeof(WithPlayer), "WithPlayer.Friends")]
    [InlineData(typeof(WithInterface), "WithInterface.Foe.Item2")]
    [InlineData(typeof(WithStack), "WithStack.Moves")]
    [InlineData(typeof(WithTupleKey), "WithTupleKey.Roads")]
    [InlineData(typeof(SecondBag), "both kept as \"bag\"")]
    public async Task The_server_does_not_start_with_state_that_it_could_not_keep(Type type, string words)
    {
        await using var test = await TestServer.Start();
        var failure = await Assert.ThrowsAsync<InvalidOperationException>(
            () => test.Restart(options => options with { ExtraTypes = [type] }));
        Assert.Contains(words, failure.Message);
    }
}
