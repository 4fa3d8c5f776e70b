using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Tallies;

/// <summary>What the player has put aside for a tally or treasure to swallow. Nothing leaves the bag before the server says so.</summary>
public sealed class Offering
{
    public const int Slots = 6;

    /// <summary>Each unit is an entry of the request, and a request holds no more.</summary>
    const int MostUnits = 1000;

    readonly List<ItemData> _taken = [];

    public IReadOnlyList<ItemData> Taken => _taken;

    /// <summary>The experience that it all gives.</summary>
    public long Gained => _taken.Sum(WorthOf);

    /// <summary>The stacks that give experience, then the idle pieces of the same part.</summary>
    public static IEnumerable<ItemData> Candidates(EquipData token) =>
    [
        .. ItemMgr.Instance.GetItemByType(FuncType.TOKENEXP),
        .. (EquipMgr.GetSingleton().GetEquipData(token.Part) ?? []).Where(other => other != token && other.HeroId == 0)
            .Select(other => new ItemData(other.EquipId, 1, other.Ul)),
    ];

    public bool Has(ItemData food) => PlaceOf(food) >= 0;

    /// <summary>A stack that is there already gets the new count. Without room nothing happens.</summary>
    public void Put(ItemData food, int count)
    {
        int place = PlaceOf(food), room = MostUnits - _taken.Where((_, other) => other != place).Sum(other => other.ItemNum);
        var part = new ItemData(food.ItemId, Math.Min(count, room), food.Ul);
        if (part.ItemNum < 1) return;
        if (place >= 0) _taken[place] = part;
        else if (_taken.Count < Slots) _taken.Add(part);
    }

    public void Remove(ItemData food) => _taken.Remove(food);

    public void Clear() => _taken.Clear();

    int PlaceOf(ItemData food) => _taken.FindIndex(other => (other.ItemId, other.Ul) == (food.ItemId, food.Ul));

    static long WorthOf(ItemData food) => EquipMgr.GetSingleton().GetEquipData(food.Ul) is { } piece
        ? Gear.TallyWorth(JsonMgr.GetSingleton(), piece.EquipId, piece.StrengthenLv, piece.Exp)
        : (long)food.ItemNum * (JsonMgr.GetSingleton().GetTokenExpByID(food.ItemId)?.exp ?? 0);
}
