using Qingshi.Protocol;
using Qingshi.Server.Equipment;
using Qingshi.Tables;
using StrengthenSpend = JsonData.StrengthenSpend;

namespace Qingshi.Server.Tests.Equipment;

/// <summary>Divination, and what grows by feeding: totems, tallies, books and horses.</summary>
public class GrowthTests
{
    const int Gongsun = 11340, BrokenTile = 40043, Deer = 40002, Tortoise = 40007;
    const int Tally = 30082, FirstPart = 30083, Censer = 32601, Sword = 31411, BronzeDust = 60301;
    const int Book = 32801, Horse = 32701, Hay = 60401, BeanCake = 60402;

    [Fact]
    public async Task Divination_goes_on_while_copper_lasts_and_full_luck_leads_to_the_best_tree()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("guanlu", level: 14);
        player.Send(MsgId.CCMD_BUY_TOTEM, param2: 1);
        Assert.Equal(ErrorConst.儲備銅錢不足, await player.Refused());
        player.Gm((int)ItemID.Cash, 7999);
        await player.Receive(ItemID.Cash);
        player.Send(MsgId.CCMD_BUY_TOTEM, param2: 20);
        Assert.Equal(3999, await player.Receive(ItemID.Cash));
        var won = new List<Msg.TotemMsg>((await player.Receive<Msg.TotemMsgCollect>(MsgId.SCMD_BUY_TOTEM)).Totems);
        Assert.Single(won);
        player.Send(MsgId.CCMD_BUY_TOTEM, subId: 1, param2: 10);
        Assert.Equal(ErrorConst.金錠不足, await player.Refused());
        player.Send(MsgId.CCMD_BUY_TOTEM, param2: int.MaxValue);
        Assert.Null(await player.Refused());

        player.Gm((int)ItemID.Cash, 10_000_000);
        player.Gm((int)ItemID.Gold, 180);
        await Divine(1, 10);
        for (int i = 0; i < 4; i++) await Divine(0, 20);
        for (int i = 0; i < 8; i++) await Divine(0, 1);
        Assert.Equal(5u, (await Divine(0, 1)).sub_id);
        long copper = await Copper();
        Assert.Equal(1u, (await Divine(0, 1)).param2);
        Assert.Equal(copper - 20_000, await Copper());
        Assert.Equal(101, won.Select(totem => totem.Ul).Distinct().Count());

        int tiles = won.Count(totem => totem.ItemID == BrokenTile);
        Assert.InRange(tiles, 1, 100);
        copper = await Copper();
        player.Send(MsgId.CCMD_PICKUPTOTEM);
        player.Send(MsgId.CCMD_PICKUPTOTEM);
        Assert.Equal(copper + 3000 * tiles, await Copper());

        async Task<MsgHead> Divine(int subId, int times)
        {
            player.Send(MsgId.CCMD_BUY_TOTEM, subId: subId, param2: times);
            var answer = await player.Receive(MsgId.SCMD_BUY_TOTEM);
            var totems = Msg.TotemMsgCollect.Parser.ParseFrom(answer.Body).Totems;
            Assert.Equal(times, totems.Count);
            won.AddRange(totems);
            return answer.Head;
        }

        async Task<long> Copper()
        {
            player.Gm((int)ItemID.Honor, 1);
            return (long)(await player.Receive<Msg.RoleMsg>(MsgId.SCMD_GM_UPDATE_ROLE_BASE)).Coin;
        }
    }

    [Fact]
    public async Task Totems_swallow_free_ones_once_each_up_to_the_highest_level()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("zuoci");
        player.GmLevel(20);
        player.Gm((int)ItemID.ExpPool, 1_000_000);
        player.Send(MsgId.CCMD_HERO_LEVELINGUP, subId: Gongsun, param2: 10);
        long deer = (await New(Deer, 1))[0], other = (await New(Deer, 1))[0];
        long[] food = await New(Tortoise, 20);
        player.Send(MsgId.CCMD_TAKE_TOTEM, new Msg.TotemCommon { Ul = deer }, Gongsun);
        await player.Receive(MsgId.SCMD_TAKE_TOTEM);

        Assert.Equal(ErrorConst.沒有可吞噬的氣運, await Refused(other));
        Assert.Null(await Refused(other, food[0], food[0]));
        Assert.Null(await Refused(other, food[0], deer));
        Assert.Null(await Refused(other, other));
        Feed(deer, food[0]);
        Assert.Equal((3, 150 - 20 - 57), await Fed());
        Feed(deer, food[1..]);
        Assert.Contains(Gongsun, (await player.Receive<Msg.HeroFighting>(MsgId.SCMD_HEROFIGHTING)).FightingMap.Keys);
        Assert.Equal((10, 0), await Fed());
        Assert.Equal(ErrorConst.氣運已達最大等級, await Refused(deer, other));

        async Task<long[]> New(int id, int count)
        {
            player.Gm(id, count);
            return [.. (await player.Totems()).Select(totem => totem.Ul)];
        }

        void Feed(long totem, params long[] food) =>
            player.Send(MsgId.CCMD_COMPOSE_TOTEM, new Msg.ComposeTotem { Ul = totem, Swallow = { food } });

        Task<ErrorConst?> Refused(long totem, params long[] food)
        {
            Feed(totem, food);
            return player.Refused();
        }

        async Task<(int, int)> Fed()
        {
            var totem = (await player.Receive<Msg.TotemMsgCollect>(MsgId.SCMD_COMPOSE_TOTEM)).Totems.Single();
            return (totem.Level, totem.Exp);
        }
    }

    [Fact]
    public async Task Tallies_are_made_of_their_parts_and_swallow_only_what_is_there()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("xinlingjun", level: 25);
        for (int part = 0; part < 3; part++) player.Gm(FirstPart + part, 2);
        Compose(Tally);
        Assert.Equal(ErrorConst.合成所需碎片不足, await player.Refused());
        Compose(Sword);
        Assert.Null(await player.Refused());
        Compose(Tally + (1L << 32));
        Assert.Null(await player.Refused());
        player.Gm(FirstPart + 3, 2);
        var tallies = new List<Msg.EquipMsg>();
        for (int i = 0; i < 2; i++)
        {
            Compose(Tally);
            tallies.Add(await Loaded());
            await player.Receive(MsgId.SCMD_COMPOSE_TOKEN);
        }
        Compose(Tally);
        Assert.Equal(ErrorConst.合成所需碎片不足, await player.Refused());

        var (dust, spare) = (new Item { ItemID = BronzeDust, ItemNum = 1 }, new Item { ItemID = Tally, ItemNum = 1, Ul = tallies[1].Ul });
        await test.Look(player, owner => (owner.Piece(tallies[0].Ul).StrengthenLv, owner.Piece(tallies[0].Ul).Exp) = (24, 480));
        player.Gm(BronzeDust, 2);
        Assert.Null(await Refused(dust, dust, dust));
        Grow(dust, dust);
        Assert.Equal((25, 100), await Grown()); // the rest waits for the player's next level
        Assert.Equal(ErrorConst.等級限制吞噬, await Refused(spare));

        player.GmLevel(26);
        player.Gm(Censer, 1);
        var censer = await Loaded();
        Assert.Null(await Refused());
        Assert.Null(await Refused(spare, spare));
        Assert.Null(await Refused(new Item { ItemID = Tally, ItemNum = 1 }));
        Assert.Null(await Refused(new Item { ItemID = Tally, ItemNum = 1, Ul = tallies[0].Ul }));
        Assert.Null(await Refused(new Item { ItemID = Censer, ItemNum = 1, Ul = censer.Ul }));
        Grow(spare);
        Assert.Equal((26, 100 + 800 - 600), await Grown());
        Assert.Equal(spare.Ul, (await player.Receive<Msg.EquipMsgCollect>(MsgId.SCMD_EQUIP_DESTORY)).Equips.Single().Ul);
        await player.Receive(MsgId.SCMD_STRENGTHEN_TOKEN);

        void Compose(long id) => player.Send(MsgId.CCMD_COMPOSE_TOKEN, new Msg.EquipCommon { Ul = id });

        void Grow(params Item[] food) =>
            player.Send(MsgId.CCMD_STRENGTHEN_TOKEN, new Msg.TokenGrowList { Id = tallies[0].Ul, List = { food } });

        Task<ErrorConst?> Refused(params Item[] food)
        {
            Grow(food);
            return player.Refused();
        }

        async Task<Msg.EquipMsg> Loaded() => (await player.Gear()).Single();

        async Task<(int, int)> Grown() => await Loaded() is var tally ? (tally.StrengthenLv, tally.Exp) : default;
    }

    [Fact]
    public async Task Books_and_horses_gain_what_the_answer_says_for_what_it_costs()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("lumeng");
        Assert.Equal(20, player.Role.Mind);
        player.GmLevel(59);
        long book = await New(Book), horse = await New(Horse), total = 0;
        Assert.Equal(ErrorConst.六十級開啟, await Refused(MsgId.CCMD_BOOK_STRENGTHEN, book));
        player.GmLevel(60);
        Assert.Null(await Refused(MsgId.CCMD_BOOK_STRENGTHEN, horse));
        Assert.Null(await Refused(MsgId.CCMD_BOOK_STRENGTHEN, book, 1));
        await Read(0, ItemID.ReadTimes, left: 19, least: 20);
        await Read(2, ItemID.ReadTimes, left: 0, least: 19 * 20);
        Assert.Null(await Refused(MsgId.CCMD_BOOK_STRENGTHEN, book));

        player.Send(MsgId.CCMD_BUY_BOOKITEMTWO);
        Assert.Equal(ErrorConst.金錠不足, await player.Refused());
        player.Gm((int)ItemID.Gold, 100);
        player.Send(MsgId.CCMD_BUY_BOOKITEMTWO);
        await player.Receive(MsgId.SCMD_BUY_BOOKITEMTWO);
        await Read(1, ItemID.ReadFineTimes, left: 4, least: 100);
        test.Pass(TimeSpan.FromMinutes(61));
        await Read(0, ItemID.ReadTimes, left: 0, least: 20);

        Assert.Equal(ErrorConst.七十級開啟, await Refused(MsgId.CCMD_HORSE_STRENGTHEN, horse));
        player.GmLevel(70);
        player.Gm(Hay, 3);
        player.Send(MsgId.CCMD_BUY_FOODITEMTWO);
        await player.Receive(MsgId.SCMD_BUY_FOODITEMTWO);
        total = 0;
        await Grow(MsgId.CCMD_HORSE_STRENGTHEN, MsgId.SCMD_HORSE_STRENGTHEN, horse, 2, 60, row => row.horseexp);
        Assert.Null(await Refused(MsgId.CCMD_HORSE_STRENGTHEN, horse));
        player.Send(MsgId.CCMD_HORSE_STRENGTHEN, new Msg.EquipCommon { Ul = horse }, 1);
        Assert.Equal((BeanCake, 4u),
            await player.Receive(MsgId.SCMD_ITEM_CHANGE) is var left ? ((int)left.Head.sub_id, left.Head.param2) : default);

        async Task<long> New(int id)
        {
            player.Gm(id, 1);
            return (await player.Gear()).Single().Ul;
        }

        Task<ErrorConst?> Refused(MsgId request, long id, int mode = 0)
        {
            player.Send(request, new Msg.EquipCommon { Ul = id }, mode);
            return player.Refused();
        }

        async Task Read(int mode, ItemID counter, int left, int least)
        {
            await Grow(MsgId.CCMD_BOOK_STRENGTHEN, MsgId.SCMD_BOOK_STRENGTHEN, book, mode, least, row => row.bookexp);
            player.Gm((int)ItemID.Honor, 1);
            var role = await player.Receive<Msg.RoleMsg>(MsgId.SCMD_GM_UPDATE_ROLE_BASE);
            Assert.Equal(left, counter == ItemID.ReadTimes ? role.Mind : role.Intellect);
        }

        async Task Grow(MsgId request, MsgId answer, long id, int mode, int least, Func<StrengthenSpend, int> need)
        {
            player.Send(request, new Msg.EquipCommon { Ul = id }, mode);
            var piece = (await player.Gear()).Single();
            var told = (await player.Receive(answer)).Head;
            Assert.InRange((long)told.param2, least, least * told.param1);
            total += told.param2;
            Assert.Equal(total,
                piece.Exp + Enumerable.Range(0, piece.StrengthenLv).Sum(level => need(test.Tables.GetStrengthenSpendByID(level)!)));
        }
    }
}
