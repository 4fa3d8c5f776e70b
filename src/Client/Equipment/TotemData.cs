using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>A totem, of the player or of somebody else.</summary>
public sealed class TotemData
{
    const int LastRow = 10;

    static readonly Totem s_unknown = new();

    int _level;

    public TotemData(Msg.TotemMsg msg)
    {
        ul = msg.Ul;
        SetData(msg);
    }

    /// <summary>The totem's own number.</summary>
    public long ul { get; }
    public int ItemID { get; set; }
    public int Level { get => Math.Max(1, _level); set => _level = value; }

    /// <summary>Within the level.</summary>
    public int Exp { get; set; }

    /// <summary>The hero who wears it and the place on him; 0 for nobody.</summary>
    public int HeroID { get; set; }
    public int Groove { get; set; }

    public ItemConfig ItemData => Items.ItemData.ConfigOf(ItemID);
    public Totem TotemConfig => JsonMgr.GetSingleton().GetTotemByID(ItemID) ?? s_unknown;
    public int Rare => ItemData.rare;

    /// <summary>As questions name it.</summary>
    public string Name => $"{ItemData.name} Lv.{Level}";

    public void SetData(Msg.TotemMsg msg) =>
        (ItemID, Level, Exp, HeroID, Groove) = (msg.ItemID, msg.Level, msg.Exp, msg.HeroID, msg.Groove);

    public Msg.TotemMsg ToMsg() => new() { Ul = ul, ItemID = ItemID, Level = Level, Exp = Exp, HeroID = HeroID, Groove = Groove };

    /// <summary>What it gives at a level, 0 for its own.</summary>
    public Pro[] GetAttribute(int level) => HeroAttributes.Times(TotemConfig.Attribute, level != 0 ? level : _level);

    public bool IsHighest => Level >= Crafts.TotemCap(JsonMgr.GetSingleton());

    /// <summary>What it takes to complete a level, 0 for its own. At the highest level that is what the last one took.</summary>
    public int LevelUpExp(int grade)
    {
        var tables = JsonMgr.GetSingleton();
        int cap = Crafts.TotemCap(tables);
        int row = Level >= cap ? cap - 1 : grade != 0 ? Math.Min(LastRow, grade) : Level;
        return tables.GetTotemExpById(row)?.exp.ElementAtOrDefault(Rare - 1) ?? 0;
    }
}
