using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>All totems that the client knows: the player's own, those of other players, and those shown in the chat.</summary>
public sealed class TotemMgr : Singleton<TotemMgr>
{
    readonly Dictionary<long, TotemData> monster = [], show = [];

    /// <summary>A second name, for scripts.</summary>
    public static TotemMgr GetSingleton() => Instance;

    public Dictionary<long, TotemData> TotemDic { get; } = [];

    /// <summary>The player's totems, precious and strong ones first.</summary>
    public TotemData[] Totems => [.. Sorted(TotemDic.Values)];

    public void SortTotem(List<TotemData> data)
    {
        var sorted = Sorted(data).ToArray();
        data.Clear();
        data.AddRange(sorted);
    }

    static IEnumerable<TotemData> Sorted(IEnumerable<TotemData> totems) =>
        totems.OrderByDescending(totem => totem.TotemConfig.prior).ThenByDescending(totem => totem.Level).ThenBy(totem => totem.ul);

    public TotemData? GetTotemByID(long id) => TotemDic.GetValueOrDefault(id);

    /// <summary>The player's totem of this number, or else somebody's.</summary>
    public TotemData? FindTotem(long ul) => GetTotemByID(ul) ?? GetMonsterTotem(ul);

    /// <summary>Those that nobody wears.</summary>
    public TotemData[] GetUnDressTotem() => [.. Sorted(TotemDic.Values.Where(totem => totem.HeroID == 0))];

    /// <summary>What a hero wears, place by place.</summary>
    public TotemData?[] GetHeroTotem(long[] totemArray) => Array.ConvertAll(totemArray, FindTotem);

    /// <summary>Files a totem of the player. Not everything that the divination yields is one.</summary>
    public void AddTotem(TotemData data)
    {
        if (JsonMgr.GetSingleton().GetTotemByID(data.ItemID) != null) TotemDic.TryAdd(data.ul, data);
    }

    /// <summary>What the player has lost is nobody's: a copy that came on a card of his own goes with it.</summary>
    public void RemoveTotem(long ul)
    {
        TotemDic.Remove(ul);
        monster.Remove(ul);
    }

    /// <summary>Totems of other players: the first that is heard of one stays.</summary>
    public void AddMonsterTotem(params IEnumerable<TotemData?> datas)
    {
        foreach (var totem in datas)
            if (totem != null) monster.TryAdd(totem.ul, totem);
    }

    public TotemData? GetMonsterTotem(long ul) => monster.GetValueOrDefault(ul);

    public int GetTotemNum(string name) => TotemDic.Values.Count(totem => totem.ItemData.name == name);

    /// <summary>Totems shown in the chat: the last that is heard of one counts.</summary>
    public void AddShowTotem(params IEnumerable<TotemData?> datas)
    {
        foreach (var totem in datas)
            if (totem != null) show[totem.ul] = totem;
    }

    public TotemData? GetShowTotem(long ul) => show.GetValueOrDefault(ul);

    public void Clear()
    {
        TotemDic.Clear();
        monster.Clear();
        show.Clear();
    }
}
