using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Shops;

/// <summary>The shops whose goods each sell once: those of the market, the merchant from the west and the limited shop.</summary>
sealed class UnitShops(JsonMgr tables) : Feature
{
    const int PerMille = 1000;

    [Kept("shops.hours")]
    sealed class State
    {
        public long MerchantLeaves { get; set; }
        public int Visits { get; set; }

        /// <summary>What his client knows.</summary>
        public (long Restock, bool LimitedOpen) Told { get; set; }
    }

    readonly ShopHours _merchant = tables.GetShopHours(ShopType.westernshop), _limited = tables.GetShopHours(ShopType.limitshop);

    protected internal override void Register(Requests requests)
    {
        var open = requests.From(GameFunction.Shops);
        open.On(MsgId.CCMD_OPEN_SHOP, Show);
        open.On(MsgId.CCMD_REFRESH_SHOP, Restock);
        open.On(MsgId.CCMD_BUY_ITEM, Buy);
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        player.Part<Shelves>().Refreshes.Clear();
        player.Part<State>().Visits = 0;
    }

    protected internal override void Complete(Player player, Msg.RoleMsg record) => record.ShopRef.Add(
        Enumerable.Range(1, (int)ShopType.limitshop).Select(shop => player.Part<Shelves>().Refreshes.GetValueOrDefault((ShopType)shop)));

    protected internal override void AfterRecord(Player player)
    {
        var state = player.Part<State>();
        state.Told = Hours(player);
        player.Send(MsgId.SCMD_SHOP_NOTIFY, subId: state.Told.LimitedOpen ? 1 : 0);
        if (state.MerchantLeaves > player.World.Time) AnnounceMerchant(player);
    }

    protected internal override void Refresh(Player player)
    {
        var (state, now) = (player.Part<State>(), Hours(player));
        if (now.Restock != state.Told.Restock && player.HasOpen(GameFunction.Shops)) player.Send(MsgId.SCMD_REFRESH_SHOP_TIME);
        if (now.LimitedOpen != state.Told.LimitedOpen) player.Send(MsgId.SCMD_SHOP_NOTIFY, subId: now.LimitedOpen ? 1 : 0);
        state.Told = now;
    }

    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (deed is not { Kind: DeedKind.ItemSpent, Subject: (long)ItemID.Power } || player.Level < _merchant.level) return;
        var (state, world) = (player.Part<State>(), player.World);
        if (state.Visits >= _merchant.visits || state.MerchantLeaves > world.Time) return;
        var luck = world.RandomFor("merchant", player.Id, world.Time, player.Count(ItemID.Power)); // a sweep spends often in one second
        if (luck.Next(PerMille) >= _merchant.chance * deed.Amount) return;
        state.Visits++;
        state.MerchantLeaves = world.Time + (long)TimeSpan.FromMinutes(_merchant.minutes).TotalSeconds;
        Shelves.Fill(player, ShopType.westernshop);
        AnnounceMerchant(player);
    }

    /// <summary>With the seconds that he still stays.</summary>
    static void AnnounceMerchant(Player player) =>
        player.Send(MsgId.SCMD_WESTSHOP_OPEN, param2: (int)(player.Part<State>().MerchantLeaves - player.World.Time));

    /// <summary>The ordinary shop's hours include that of the others in the market; the mall has one of its own.</summary>
    (long Restock, bool LimitedOpen) Hours(Player player) =>
        (new[] { ShopType.ordinaryshop, ShopType.mall }.Max(shop => Shelves.LastRestock(player.World, shop)).Ticks, IsLimitedOpen(player));

    bool IsLimitedOpen(Player player) => player.Level >= _limited.level
        && player.World.Now.DateTime < Shelves.LastRestock(player.World, ShopType.limitshop).AddMinutes(_limited.minutes);

    /// <summary>A client may ask for the whole market at once. A shop for others than the player has nothing to sell.</summary>
    void Show(Call call)
    {
        bool isForSome = (ShopType)call.SubId is ShopType.guildshop or ShopType.peakarenashop;
        try { SendGoods(call, MsgId.SCMD_RESP_OPEN_SHOP, Shelves.Of(call.Player, OpenShop(call))); }
        catch (Refusal) when (isForSome) { SendGoods(call, MsgId.SCMD_RESP_OPEN_SHOP, []); }
    }

    void Restock(Call call)
    {
        var (player, shop) = (call.Player, OpenShop(call));
        Refusal.Unless(shop != ShopType.limitshop, "限時商店不能刷新。");
        Shelves.Seen(player, shop);
        var refreshes = player.Part<Shelves>().Refreshes;
        int before = refreshes.GetValueOrDefault(shop);
        if (call.Param2 == (int)ItemID.RefreshItem) player.Take(ItemID.RefreshItem, 1);
        else
        {
            player.Take(ItemID.Gold, tables.GetShopRefresh((int)shop)!.PriceAfter(before));
            refreshes[shop] = before + 1;
        }
        player.SendRecord();
        SendGoods(call, MsgId.SCMD_REFRESH_SHOP, Shelves.Fill(player, shop));
    }

    void Buy(Call call)
    {
        Shelves.Sell(call.Player, OpenShop(call), call.Param2, 1, (int)call.Param1);
        call.Send(MsgId.SCMD_BUY_ITEM, subId: call.SubId, param2: call.Param2);
    }

    ShopType OpenShop(Call call)
    {
        var (player, shop) = (call.Player, (ShopType)call.SubId);
        Refusal.Unless(shop is >= ShopType.ordinaryshop and <= ShopType.limitshop, "沒有這家商店。");
        if (shop == ShopType.westernshop) Refusal.Unless(player.Part<State>().MerchantLeaves > call.World.Time, ErrorConst.西域商人未到);
        if (shop == ShopType.guildshop) Refusal.Unless(player.Card().Gid != 0, ErrorConst.未加入軍團);
        if (shop == ShopType.peakarenashop) player.Require(GameFunction.CrossArena);
        if (shop == ShopType.limitshop) Refusal.Unless(IsLimitedOpen(player), "限時商店已經打烊了。");
        return shop;
    }

    static void SendGoods(Call call, MsgId answer, List<Slot> slots)
    {
        var goods = slots.Select((slot, i) => new ShopItemMsg
        {
            Locationid = i + 1, Id = slot.Item, Number = slot.IsSold ? 0 : slot.Count, Currency = slot.Currency, Price = slot.Price,
        });
        call.Send(answer, new ShopResponse { Objs = { new ShopMsg { Type = call.SubId, Items = { goods } } } });
    }
}
