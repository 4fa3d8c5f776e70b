using JsonData;
using Qingshi.Client.Equipment;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>What kind of thing an item is, in words and in colour.</summary>
public static class ItemText
{
    static readonly string[] s_rarities = ["白色", "綠色", "藍色", "紫色", "橙色", "紅色"];
    static readonly string[] s_parts = ["冠盔", "鎧甲", "履靴", "兵器", "虎符", "寶物", "坐騎", "書籍"];

    public static string Part(EquipPart part) => s_parts.ElementAtOrDefault(EquipMgr.PartToIndex(part)) ?? "裝備";

    public static string Kind(ItemConfig row) => (FuncType)row.type switch
    {
        FuncType.CONSUMABLES => "消耗品",
        FuncType.EQUIP => Part((EquipPart)(JsonMgr.GetSingleton().GetEquipByID(row.ID)?.EquipPrat ?? 0)),
        FuncType.MATERIAL or FuncType.TOKENEXP => "材料",
        FuncType.ITEMS => "圖騰",
        FuncType.PIECES => "武將碎片",
        FuncType.CURRENCY => "貨幣",
        FuncType.HERO => "武將",
        FuncType.EQUIPPIECE => "虎符碎片",
        FuncType.BOX or FuncType.PAYBOX => "寶匣",
        FuncType.DIAMOND => "寶石",
        _ => "道具",
    };

    /// <summary>What it is good for, and for whom.</summary>
    public static string Use(ItemConfig row)
    {
        var tables = JsonMgr.GetSingleton();
        if ((FuncType)row.type == FuncType.EQUIP && tables.GetEquipByID(row.ID) is { EquipPrat: > 0 } gear) return GearText.Wearers(gear);
        int from = tables.UsableFrom(row.ID);
        return from > Role.Instance.Level ? $"{row.usedes}\n主公 {from} 級起用得上。" : row.usedes;
    }

    /// <summary>Some things have a value that no merchant pays.</summary>
    public static bool HasPrice(ItemConfig row) => row.price > 0 && row.iconid.Contains(ItemView.Sell);

    /// <summary>Fills the head of a panel on lacquer: its wash, the name and the line below it.</summary>
    public static void Head(ItemConfig row, Node wash, Label name, Label kind)
    {
        var rarity = ItemData.RarityOf(row);
        wash.Get<Surface>()!.Traits = new() { Rarity = rarity };
        (name.Text, name.Colour) = (row.name, Palette.NameOnLacquer(rarity));
        kind.Text = $"{Kind(row)}　{s_rarities[rarity - Rarity.White]}";
    }
}
