using JsonData;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>What the player's bag holds, as the server says it. Currencies are in <see cref="Role"/>.</summary>
public sealed class ItemMgr : Singleton<ItemMgr>
{
    public const int Trumpet = ChatRules.Trumpet;

    static readonly IComparer<ItemData> s_order = Comparer<ItemData>.Create(SortItem);

    readonly Dictionary<int, ItemData> _itemsID = [];
    readonly Dictionary<long, ItemData> _ulItem = [];

    /// <summary>How many pieces of gear there are of each kind.</summary>
    readonly Dictionary<int, int> _pieces = [];

    /// <summary>The bag in its order. Each change makes a new list, so who keeps an old one keeps what was then.</summary>
    public List<ItemData> itemList { get; private set; } = [];

    /// <summary>The player used something; the next items from the server are the answer.</summary>
    public bool _isUpdateItem;

    /// <summary>The next redraw of the bag follows the player's own use or sale and keeps his place.</summary>
    public bool isUpdateItem;

    /// <summary>The item last used or sold.</summary>
    public int NowItemID;

    /// <summary>The piece of gear that is being sold: the answer doesn't name it.</summary>
    public long equipUid;

    /// <summary>What the last recruitment gave.</summary>
    public ItemData? award;
    public List<ItemData> awardList = [];

    /// <summary>The lucky wheel that turns today, if one does, and the item that pays for it, else 0.</summary>
    public CompassLottery? compass => JsonMgr.GetSingleton().WheelOn(DateOnly.FromDateTime(TimeMgr.GetServerTime()));
    public int compassId => compass?.condition_item[0].item ?? 0;

    /// <summary>What the wheel's last draw gave.</summary>
    public List<Item> compassList = [];

    /// <summary>The number of trumpets that are left.</summary>
    public event Action<int>? TrumpetsChanged;

    /// <summary>The player wants to speak through a trumpet.</summary>
    public event Action? TrumpetRaised;

    public void RaiseTrumpet() => TrumpetRaised?.Invoke();

    /// <summary>Takes over the new total of an item, 0 when it is gone. The object becomes the bag's own.</summary>
    public void UpdateItem(ItemData item)
    {
        if (item.ItemNum == 0)
        {
            if (_itemsID.Remove(item.ItemId, out var stack)) Replace(stack, null);
            if (_ulItem.Remove(item.Ul, out var piece)) Replace(piece, null);
        }
        else if (item.Ul != 0)
        {
            Replace(_ulItem.GetValueOrDefault(item.Ul), item);
            _ulItem[item.Ul] = item;
        }
        else
        {
            Replace(_itemsID.GetValueOrDefault(item.ItemId), item);
            _itemsID[item.ItemId] = item;
        }
        if (item.ItemId == Trumpet) TrumpetsChanged?.Invoke(item.ItemNum);
        if (item.ItemId == compassId) ZEventSystem.Dispatch(EventConst.PROPSNUMCHANGE);
        ZEventSystem.Dispatch(EventConst.UPDATEITEMPARTS, item);
        TellList();
    }

    /// <summary>Pieces of gear count one each.</summary>
    public int GetItemNum(int itemID) =>
        _itemsID.TryGetValue(itemID, out var stack) ? stack.ItemNum : _pieces.GetValueOrDefault(itemID);

    public int GetItemNum(long ul) => _ulItem.TryGetValue(ul, out var piece) ? piece.ItemNum : 0;

    public List<ItemData> GetItemByType(FuncType type) => itemList.FindAll(item => item.Type == type);

    /// <summary>Whether some is left of the item last used. Gear is used up at once.</summary>
    public bool GetisNowItem() =>
        JsonMgr.GetSingleton().GetItemConfigByID(NowItemID) is { } row && row.type != (int)FuncType.EQUIP && GetItemNum(NowItemID) > 0;

    /// <summary>The piece was sold. Only the list is told.</summary>
    public void ClearData()
    {
        if (_ulItem.Remove(equipUid, out var piece)) Replace(piece, null);
        TellList();
    }

    /// <summary>Shows what the player gained.</summary>
    public void OpenAcquisition(List<Item> gained) => JourneySuccessCtrl.Open(gained);

    /// <summary>The server is about to tell anew what there is: all gear, or all else.</summary>
    public void ForgetHeld(bool gear)
    {
        itemList = itemList.FindAll(entry => entry.Ul != 0 != gear);
        if (!gear) _itemsID.Clear();
        else
        {
            _ulItem.Clear();
            _pieces.Clear();
        }
        TellList();
    }

    public void Clear()
    {
        itemList = [];
        _itemsID.Clear();
        _ulItem.Clear();
        _pieces.Clear();
        _isUpdateItem = isUpdateItem = false;
        compassList.Clear();
    }

    void TellList() => ZEventSystem.Dispatch(EventConst.UPDATEITEMLIST, itemList);

    void Replace(ItemData? old, ItemData? item)
    {
        if (old is { Ul: not 0 }) _pieces[old.ItemId]--;
        if (item is { Ul: not 0 }) _pieces[item.ItemId] = _pieces.GetValueOrDefault(item.ItemId) + 1;
        var list = new List<ItemData>(itemList.Count + 1);
        foreach (var entry in itemList)
            if (entry != old) list.Add(entry);
        if (item != null)
        {
            int place = list.BinarySearch(item, s_order);
            list.Insert(place < 0 ? ~place : place, item);
        }
        itemList = list;
    }

    // Rare things first, then by kind.
    static int SortItem(ItemData a, ItemData b)
    {
        var (rowA, rowB) = (a.Config, b.Config);
        return (rowB.rare, rowA.type, b.ItemId, a.Ul).CompareTo((rowA.rare, rowB.type, a.ItemId, b.Ul));
    }
}
