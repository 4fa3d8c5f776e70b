/*
 * Gives typed access to the tables of items, equipment, totems, gems, recharge offers, VIP levels
 * and shops. Each table is a field created with the JsonMgr from the shared texts, and its methods
 * return the rows or one row by key. A few methods add a rule: ChoicesOf follows an item's
 * parameter into the table of choices, GetChargeIdx counts within one type of offer, and
 * GetVipById limits the level.
 */
using JsonData;

namespace Qingshi.Tables;

partial class JsonMgr
{
    readonly Table<ItemConfig> _item = new(texts, "Item", r => r.ID);
    public ItemConfig[] GetItemConfigArray() => _item.Rows;
    public ItemConfig? GetItemConfigByID(int id) => _item[id];

    readonly Table<ItemGuide> _itemGuide = new(texts, "ItemGuide", r => r.ID);
    public ItemGuide[] GetItemGuideArray() => _itemGuide.Rows;
    public ItemGuide? GetItemGuideByID(int id) => _itemGuide[id];

    /// <summary>
    /// ChoicesOf uses the param of the first entry in a box's param list as the key here. A box
    /// without parameters, a key without a row and a row without item_id all lead to an empty
    /// array, so its callers need no null check.
    /// </summary>
    readonly Table<SelectBoxData> _selectBox = new(texts, "SelectBox", r => r.ID);
    public SelectBoxData[] GetSelectBoxArray() => _selectBox.Rows;
    public SelectBoxData? GetSelectBoxById(int id) => _selectBox[id];

    /// <summary>Of a box with a choice; its first parameter names their row.</summary>
    public AwardData[] ChoicesOf(ItemConfig box) => box.param is [var first, ..] ? _selectBox[first.param]?.item_id ?? [] : [];

    readonly Table<Equip> _equip = new(texts, "Equip", r => r.ID);
    public Equip[] GetEquipArray() => _equip.Rows;
    public Equip? GetEquipByID(int id) => _equip[id];

    readonly Table<StrengthenSpend> _strengthenSpend = new(texts, "StrengthenSpend", r => r.ID);
    public StrengthenSpend[] GetStrengthenSpendArray() => _strengthenSpend.Rows;
    public StrengthenSpend? GetStrengthenSpendByID(int id) => _strengthenSpend[id];

    readonly Table<AdvancedSpend> _advancedSpend = new(texts, "AdvancedSpend", r => r.ID);
    public AdvancedSpend[] GetAdvancedSpendArray() => _advancedSpend.Rows;
    public AdvancedSpend? GetAdvancedSpendByID(int id) => _advancedSpend[id];

    readonly Table<Totem> _totem = new(texts, "Totem", r => r.ID);
    public Totem[] GetTotemArray() => _totem.Rows;
    public Totem? GetTotemByID(int id) => _totem[id];

    readonly Table<TotemTree> _totemTree = new(texts, "TotemTree", r => r.ID);
    public TotemTree[] GetTotemTreeArray() => _totemTree.Rows;
    public TotemTree? GetTotemTreeByID(int id) => _totemTree[id];

    readonly Table<TotemExp> _totemExp = new(texts, "TotemExp", r => r.ID);
    public TotemExp[] GetTotemExpArray() => _totemExp.Rows;
    public TotemExp? GetTotemExpById(int id) => _totemExp[id];

    readonly Table<TokenExp> _tokenExp = new(texts, "TokenExp", r => r.id);
    public TokenExp[] GetTokenExpArray() => _tokenExp.Rows;
    public TokenExp? GetTokenExpByID(int id) => _tokenExp[id];

    /// <summary>
    /// This table and DiamondGroup are the two item tables created with unique: true.
    /// </summary>
    readonly Table<Diamond> _diamond = new(texts, "Diamond", r => r.ID, unique: true);
    public Diamond[] GetDiamonds() => _diamond.Rows;
    public Diamond? GetDiamondByID(int id) => _diamond[id];

    readonly Table<DiamondGroup> _diamondGroup = new(texts, "DiamondGroup", r => r.ID, unique: true);
    public DiamondGroup[] GetDiamondGroup() => _diamondGroup.Rows;
    public DiamondGroup? GetDiamondGroupByID(int id) => _diamondGroup[id];

    /// <summary>
    /// GetChargeIdx counts among the offers of one type, not in the whole table. If the rows have
    /// the types 1, 2, 2 and the costs 600, 600, 3000, then cost 3000 of type 2 has place 1, though
    /// its row index is 2. Of equal costs within a type the first wins.
    /// </summary>
    readonly Table<Charge> _charge = new(texts, "Charge", r => r.id);
    public Charge[] GetChargeArray() => _charge.Rows;
    public Charge? GetChargeByID(int id) => _charge[id];

    /// <summary>The place of an offer among those of its type, or -1.</summary>
    public int GetChargeIdx(int cost, int type) =>
        Array.FindIndex([.. _charge.Rows.Where(r => r.type == type)], r => r.cost == cost);

    readonly Table<First> _first = new(texts, "First", r => r.id);
    public First[] GetFirstArray() => _first.Rows;
    public First? GetFirst(int id) => _first[id];

    /// <summary>
    /// GetVipById takes the count less one as the highest level, so the IDs must run from 0 without
    /// gaps: with the 16 levels 0 to 15, a request for 20 gives level 15. Only the upper end is
    /// limited; a negative id is looked up as it is.
    /// </summary>
    readonly Table<Vip> _vip = new(texts, "Vip", r => r.ID);
    public Vip[] GetVipArray() => _vip.Rows;

    /// <summary>Levels above the highest one get its rights.</summary>
    public Vip? GetVipById(int id) => _vip[Math.Min(id, _vip.Found.Count - 1)];

    readonly Table<ShopHours> _shopHours = new(texts, "ShopHours", r => r.ID);
    /// <summary>
    /// The number of the enum member is the row's ID, so each ShopType in use needs a row. The
    /// exclamation mark just silences the compiler and checks nothing at run time.
    /// </summary>
    public ShopHours GetShopHours(ShopType shop) => _shopHours[(int)shop]!;

    readonly Table<ShopRefresh> _shopRefresh = new(texts, "ShopRefresh", r => r.id);
    public ShopRefresh[] GetShopRefreshArray() => _shopRefresh.Rows;
    public ShopRefresh? GetShopRefresh(int id) => _shopRefresh[id];
}
