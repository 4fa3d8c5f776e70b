using Qingshi.Client.Equipment;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>Messages about the bag, the purse, the player's record and sales.</summary>
public sealed class ItemModule : ModuleBase<ItemModule>
{
    protected override void Register()
    {
        OnList<ItemCollect>(MsgId.SCMD_ROLE_ITEMS, ForgetItems, OnSyncItem);
        RegistEvent(MsgId.SCMD_ROLE_MONEY_CHANGE, OnRoleChangeMoney);
        On<Msg.RoleMsg>(MsgId.SCMD_ROLE_UPDATE, OnRoleUpdate);
        On<ItemCollect>(MsgId.SCMD_SALE_ITEM, OnSaleItem);
        RegistEvent(MsgId.SCMD_SALE_EQUIP, OnSaleEquip);
        RegistEvent(MsgId.SCMD_ITEM_CHANGE, OnItemChange);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.Compass, () => ItemMgr.Instance.GetItemNum(ItemMgr.Instance.compassId) > 0);
        ItemWays.Supply(UIID.Bag, new(BarrierOf, OpenBox, way => ItemWays.Ask(way.Parameter)));
    }

    /// <summary>Whoever has no such box must get one first.</summary>
    static string BarrierOf(Way way) =>
        way.Parameter == 0 || Holdings.Of(way.Parameter) > 0 || ItemWays.CanGet(way.Parameter) ? "" : "現在得不到";

    static IUICtrl? OpenBox(Way way) =>
        way.Parameter != 0 && Holdings.Of(way.Parameter) == 0 ? ItemWays.Show(way.Parameter, 1) : ItemCtrl.Open(way.Parameter);

    protected override void AddDots(NotifyMgr tree)
    {
        tree.Add("knapsack_btn");
        tree.Add("eight_btn", NotifyCheckType.Compass);
    }

    protected override void SignedOut() => ItemMgr.Instance.Clear();

    /// <summary>Sells a piece of gear. The player waits for the answer, for it doesn't say which piece it speaks of.</summary>
    public void SaleEquip(int equipId, long ul)
    {
        ItemMgr.Instance.equipUid = ul;
        Client.GetSiongleton().Send(MsgId.CCMD_SALE_EQUIP, new Item { ItemID = equipId, Ul = ul }, openWait: true);
    }

    public void SaleItem(int itemId, int count) =>
        Client.GetSiongleton().Send(MsgId.CCMD_SALE_ITEM, subId: itemId, param1: Role.Instance.RoleId, param2: count);

    /// <param name="itemId">What is used.</param>
    /// <param name="count">How many; of a box with a choice, the id of the chosen thing.</param>
    public void UseItem(int itemId, int count) =>
        Client.GetSiongleton().Send(MsgId.CCMD_USE_ITEM, subId: itemId, param1: Role.Instance.RoleId, param2: count);

    static void ForgetItems() => ItemMgr.Instance.ForgetHeld(gear: false);

    static void OnSyncItem(ItemCollect body)
    {
        var bag = ItemMgr.Instance;
        bag.isUpdateItem |= bag._isUpdateItem;
        foreach (var item in body.Items)
            if (IsKnown(item.ItemID)) bag.UpdateItem(new(item));
        ZEventSystem.Dispatch(EventConst.UPSTRENGTHENVIEW, false);
        ZEventSystem.Dispatch(EventConst.REFRESHROBVIEW);
    }

    static void OnRoleUpdate(Msg.RoleMsg body) => Role.Instance.SetData(body, init: false);

    static void OnSaleItem(ItemCollect body)
    {
        ItemMgr.Instance.isUpdateItem = true;
        OnSyncItem(body);
    }

    // Copper can be more than the header holds; none of it is a message without body.
    static void OnRoleChangeMoney(ServerMsgObj msg)
    {
        var item = (ItemID)msg.SubId;
        long amount = item != ItemID.Cash ? msg.param2 : msg.body == null ? 0 : Msg.EquipCommon.Parser.ParseFrom(msg.body).Ul;
        Role.Instance.SetItemNum(item, amount);
    }

    static void OnItemChange(ServerMsgObj msg)
    {
        if (msg.SubId != 0)
        {
            if (IsKnown((int)msg.SubId)) ItemMgr.Instance.UpdateItem(new((int)msg.SubId, (int)msg.param2));
        }
        else if (msg.body != null) OnSyncItem(ItemCollect.Parser.ParseFrom(msg.body));
    }

    static void OnSaleEquip()
    {
        ItemMgr.Instance.isUpdateItem = true;
        EquipMgr.Instance.RemoveEquip(ItemMgr.Instance.equipUid);
        ItemMgr.Instance.ClearData();
    }

    static bool IsKnown(int item) => JsonMgr.GetSingleton().GetItemConfigByID(item) != null;
}
