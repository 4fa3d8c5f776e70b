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

    /// <summary>No other kind of material finds a place.</summary>
    public bool IsFull => _taken.Count == Slots;

    /// <summary>The experience that it all gives.</summary>
    public long Gained => _taken.Sum(WorthOf);

    /// <summary>Whether it holds what nobody gives away lightly: fine gear or such that was worked on, or much of a stock.</summary>
    public bool IsMissed => _taken.Exists(food => EquipMgr.Instance.GetEquipData(food.Ul) is { } piece
        ? IsPrecious(piece) : new Price(food.ItemId, food.ItemNum).IsMuch);

    /// <summary>All of it by name, the gear first.</summary>
    public IEnumerable<string> Names =>
        from food in _taken
        let piece = EquipMgr.Instance.GetEquipData(food.Ul)
        orderby piece == null
        select piece?.Name ?? $"{food.Config.name} {food.ItemNum} 份";

    static bool IsPrecious(EquipData piece) => ItemData.RarityOf(piece.ItemData) > Rarity.Blue || piece.IsWorkedOn;

    /// <summary>The stacks that give experience, then the idle pieces of the same part.</summary>
    public static IEnumerable<ItemData> Candidates(EquipData token) =>
    [
        .. ItemMgr.Instance.GetItemByType(FuncType.TOKENEXP),
        .. (EquipMgr.Instance.GetEquipData(token.Part) ?? []).Where(other => other != token && other.HeroId == 0)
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
        else if (!IsFull) _taken.Add(part);
    }

    /// <summary>Puts in what is still missing: of each stack no more than that, and plain gear that was never worked on.</summary>
    /// <returns>False when there was nothing to put in.</returns>
    public bool Fill(EquipData token, long missing)
    {
        int before = _taken.Count;
        foreach (var food in Candidates(token).Where(food => !Has(food)).ToArray())
        {
            long left = missing - Gained;
            if (left <= 0) break;
            if (EquipMgr.Instance.GetEquipData(food.Ul) is { } piece && IsPrecious(piece)) continue;
            long each = Math.Max(1, WorthOf(new(food.ItemId, 1, food.Ul)));
            Put(food, (int)Math.Min(food.ItemNum, (left + each - 1) / each));
        }
        return _taken.Count > before;
    }

    /// <summary>What was used up elsewhere falls out.</summary>
    public void KeepWhatIsLeft(EquipData token)
    {
        var there = Candidates(token).ToDictionary(food => (food.ItemId, food.Ul), food => food.ItemNum);
        foreach (var food in _taken.ToArray())
        {
            int left = there.GetValueOrDefault((food.ItemId, food.Ul));
            if (left == 0) _taken.Remove(food);
            else if (left < food.ItemNum) food.ItemNum = left;
        }
    }

    public void Remove(ItemData food) => _taken.Remove(food);

    public void Clear() => _taken.Clear();

    int PlaceOf(ItemData food) => _taken.FindIndex(other => (other.ItemId, other.Ul) == (food.ItemId, food.Ul));

    static long WorthOf(ItemData food) => EquipMgr.Instance.GetEquipData(food.Ul) is { } piece
        ? Gear.TallyWorth(JsonMgr.GetSingleton(), piece.EquipId, piece.StrengthenLv, piece.Exp)
        : (long)food.ItemNum * (JsonMgr.GetSingleton().GetTokenExpByID(food.ItemId)?.exp ?? 0);
}
