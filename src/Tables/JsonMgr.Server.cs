namespace Qingshi.Tables;

/// <summary>Rows that only the game server reads. They are loaded when it first asks for one.</summary>
partial class JsonMgr
{
    readonly Lazy<Table<StageLoot>> _stageLoot = new(() => new(texts, "StageLoot", r => r.ID));
    public StageLoot? GetStageLoot(int stage) => _stageLoot.Value[stage];

    readonly Lazy<Table<GiftCode>> _giftCode = new(() => new(texts, "GiftCode", r => r.ID));
    public GiftCode? GetGiftCode(string code) =>
        GiftCode.DigestOf(code) is var digest ? _giftCode.Value.Rows.FirstOrDefault(r => r.digest == digest) : null;

    readonly Lazy<Table<ShopGoods>> _goods = new(() => new(texts, "Goods", r => r.ID));
    public ShopGoods[] GetGoodsArray() => _goods.Value.Rows;

    readonly Lazy<Table<DropGroup>> _dropGroup = new(() => new(texts, "DropGroup", r => r.ID));
    /// <summary>By the item id of a box or of a thing to consume, or by a row of the divination's trees.</summary>
    public DropGroup? GetDropGroup(int id) => _dropGroup.Value[id];
}
