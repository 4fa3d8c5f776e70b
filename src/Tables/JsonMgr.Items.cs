using JsonData;

namespace Qingshi.Tables;

partial class JsonMgr
{
    readonly Table<ItemConfig> item = new(texts, "Item", r => r.ID);
    public ItemConfig[] GetItemConfigArray() => item.Rows;
    public ItemConfig? GetItemConfigByID(int id) => item[id];

    readonly Table<ItemGuide> itemGuide = new(texts, "ItemGuide", r => r.ID);
    public ItemGuide[] GetItemGuideArray() => itemGuide.Rows;
    public ItemGuide? GetItemGuideByID(int id) => itemGuide[id];

    readonly Table<SelectBoxData> selectBox = new(texts, "SelectBox", r => r.ID);
    public SelectBoxData[] GetSelectBoxArray() => selectBox.Rows;
    public SelectBoxData? GetSelectBoxById(int id) => selectBox[id];

    readonly Table<Equip> equip = new(texts, "Equip", r => r.ID);
    public Equip[] GetEquipArray() => equip.Rows;
    public Equip? GetEquipByID(int id) => equip[id];

    readonly Table<StrengthenSpend> strengthenSpend = new(texts, "StrengthenSpend", r => r.ID);
    public StrengthenSpend[] GetStrengthenSpendArray() => strengthenSpend.Rows;
    public StrengthenSpend? GetStrengthenSpendByID(int id) => strengthenSpend[id];

    readonly Table<AdvancedSpend> advancedSpend = new(texts, "AdvancedSpend", r => r.ID);
    public AdvancedSpend[] GetAdvancedSpendArray() => advancedSpend.Rows;
    public AdvancedSpend? GetAdvancedSpendByID(int id) => advancedSpend[id];

    readonly Table<Totem> totem = new(texts, "Totem", r => r.ID);
    public Totem[] GetTotemArray() => totem.Rows;
    public Totem? GetTotemByID(int id) => totem[id];

    readonly Table<TotemTree> totemTree = new(texts, "TotemTree", r => r.ID);
    public TotemTree[] GetTotemTreeArray() => totemTree.Rows;
    public TotemTree? GetTotemTreeByID(int id) => totemTree[id];

    readonly Table<TotemExp> totemExp = new(texts, "TotemExp", r => r.ID);
    public TotemExp[] GetTotemExpArray() => totemExp.Rows;
    public TotemExp? GetTotemExpById(int id) => totemExp[id];

    readonly Table<TokenExp> tokenExp = new(texts, "TokenExp", r => r.id);
    public TokenExp[] GetTokenExpArray() => tokenExp.Rows;
    public TokenExp? GetTokenExpByID(int id) => tokenExp[id];

    readonly Table<Diamond> diamond = new(texts, "Diamond", r => r.ID, unique: true);
    public Diamond[] GetDiamonds() => diamond.Rows;
    public Diamond? GetDiamondByID(int id) => diamond[id];

    readonly Table<DiamondGroup> diamondGroup = new(texts, "DiamondGroup", r => r.ID, unique: true);
    public DiamondGroup[] GetDiamondGroup() => diamondGroup.Rows;
    public DiamondGroup? GetDiamondGroupByID(int id) => diamondGroup[id];

    readonly Table<Charge> charge = new(texts, "Charge", r => r.id);
    public Charge[] GetChargeArray() => charge.Rows;
    public Charge? GetChargeByID(int id) => charge[id];

    /// <summary>The place of an offer among those of its type, or -1.</summary>
    public int GetChargeIdx(int cost, int type) =>
        Array.FindIndex([.. charge.Rows.Where(r => r.type == type)], r => r.cost == cost);

    readonly Table<First> first = new(texts, "First", r => r.id);
    public First[] GetFirstArray() => first.Rows;
    public First? GetFirst(int id) => first[id];

    readonly Table<Vip> vip = new(texts, "Vip", r => r.ID);
    public Vip[] GetVipArray() => vip.Rows;

    /// <summary>Levels above the highest one get its rights.</summary>
    public Vip? GetVipById(int id) => vip[Math.Min(id, vip.Found.Count - 1)];

    readonly Table<ShopRefresh> shopRefresh = new(texts, "ShopRefresh", r => r.id);
    public ShopRefresh[] GetShopRefreshArray() => shopRefresh.Rows;
    public ShopRefresh? GetShopRefresh(int id) => shopRefresh[id];
}
