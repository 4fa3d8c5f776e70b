using Google.Protobuf;
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Items;

public sealed class ItemStoreTests : IDisposable
{
    const int Wine = 70002, Tea = 70013, Ruby = 50103, Cap = 31111;

    readonly GameWorld _world = new();

    static ItemMgr Bag => ItemMgr.Instance;

    public void Dispose() => _world.Dispose();

    static void Receive(MsgId id, IMessage? body = null, int subId = 0, uint param2 = 0) =>
        ItemModule.GetSiongleton().OnMsg(new(id, (uint)subId, 0, param2, body?.ToByteArray()));

    [Fact]
    public void The_bag_holds_what_the_server_said_last_in_a_steady_order()
    {
        Receive(MsgId.SCMD_ROLE_ITEMS, new ItemCollect
        {
            Items =
            {
                new Item { ItemID = Tea, ItemNum = 3 }, new Item { ItemID = 5, ItemNum = 9 }, new Item { ItemID = Ruby, ItemNum = 2 },
                new Item { ItemID = Tea, ItemNum = 7 }, new Item { ItemID = Wine, ItemNum = 1 },
            },
        });
        foreach (long piece in (long[])[12, 11]) Bag.UpdateItem(new(Cap, 1, piece));
        Assert.Equal([(Ruby, 0L), (Tea, 0), (Wine, 0), (Cap, 11), (Cap, 12)], Bag.itemList.Select(item => (item.ItemId, item.Ul)));
        Assert.Equal((7, 2, 1, 0), (Bag.GetItemNum(Tea), Bag.GetItemNum(Cap), Bag.GetItemNum(12L), Bag.GetItemNum(5)));
        Assert.Equal([Tea, Wine], Bag.GetItemByType(FuncType.CONSUMABLES).Select(item => item.ItemId));

        var snapshot = Bag.itemList;
        Receive(MsgId.SCMD_ITEM_CHANGE, subId: Tea);
        Assert.Equal((0, 5, 4), (Bag.GetItemNum(Tea), snapshot.Count, Bag.itemList.Count));
        Role.Instance.Clear();
        Assert.Empty(Bag.itemList);
    }

    [Fact]
    public void The_wheel_hears_of_its_token_when_the_new_number_is_there()
    {
        var wheel = new Wheel();
        ZEventSystem.Register(EventConst.PROPSNUMCHANGE, wheel, nameof(Wheel.Count));
        Bag.UpdateItem(new(Bag.compassId, 4));
        Bag.UpdateItem(new(Wine, 4));
        Assert.Equal([4], wheel.Counts);
    }

    sealed class Wheel
    {
        public List<int> Counts { get; } = [];

        public void Count() => Counts.Add(Bag.GetItemNum(Bag.compassId));
    }

    [Fact]
    public void Copper_can_be_more_than_a_header_holds_and_none_is_no_body()
    {
        Receive(MsgId.SCMD_ROLE_MONEY_CHANGE, new Msg.EquipCommon { Ul = 50_000_000_000 }, (int)ItemID.Cash);
        Assert.Equal(50_000_000_000UL, Role.Instance.Cash);
        Receive(MsgId.SCMD_ROLE_MONEY_CHANGE, subId: (int)ItemID.Cash);
        Receive(MsgId.SCMD_ROLE_MONEY_CHANGE, subId: (int)ItemID.Power, param2: 120);
        Assert.Equal((0UL, 120), (Role.Instance.Cash, Role.Instance.Power));
    }

    [Fact]
    public void The_piece_that_was_sold_goes_whatever_the_popup_shows_by_then()
    {
        foreach (long piece in (long[])[11, 12])
        {
            EquipMgr.Instance.AddEquip(new(new Msg.EquipMsg { Ul = piece, EquipID = Cap }));
            Bag.UpdateItem(new(Cap, 1, piece));
        }
        ItemModule.GetSiongleton().SaleEquip(Cap, 11);
        Receive(MsgId.SCMD_SALE_EQUIP);
        Assert.Equal(12, Bag.itemList.Single().Ul);
        Assert.Equal(12, EquipMgr.Instance.AllEquip.Single().Ul);
    }

    [Fact]
    public void Gear_fits_by_type_and_level_and_the_best_comes_first()
    {
        // Cloth from level 1, better cloth from 15, and iron, which a physician can't wear.
        var (physician, guard) = (Hero(11320), Hero(11300));
        foreach (var (ul, id, wearer) in ((long, int, int)[])[(1, Cap, 0), (2, 31113, 0), (3, 31131, 0), (4, Cap, 11300)])
            EquipMgr.Instance.AddEquip(new(new Msg.EquipMsg { Ul = ul, EquipID = id, HeroID = wearer, StrengthenLv = (int)ul }));
        var gear = EquipMgr.Instance;
        Assert.Equal([1], gear.GetPartTake(EquipPart.Helmet, physician).Select(piece => piece.Ul));
        Assert.Equal([2, 4, 1], gear.GetPartBag(EquipPart.Helmet, physician).Select(piece => piece.Ul));
        Assert.Equal([3, 1], gear.GetPartTake(EquipPart.Helmet, guard).Select(piece => piece.Ul));
        Assert.Equal((EquipMgr.None, null), (gear.HasCanDress(EquipPart.Weapon, guard), gear.GetEquipData(EquipPart.Devoured)));

        // Ready to advance: strong enough, and the materials are there.
        var cap = gear.GetEquipData(1)!;
        cap.StrengthenLv = cap.JsonData.AdvancedCondition;
        Assert.False(gear.CheckAdvance(1));
        foreach (var need in JsonMgr.GetSingleton().GetAdvancedSpendByID(cap.JsonData.Advanced[0])!.material.Skip(1).SkipLast(1))
            Bag.UpdateItem(new(need.material, need.num));
        Assert.True(gear.CheckAdvance(1));

        static HeroData Hero(int id) => new(new Msg.HeroMsg { Id = id, Lock = 1, Level = 10 });
    }
}
