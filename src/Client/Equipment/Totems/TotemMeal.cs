using Qingshi.Client.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>The totems that the player has picked to feed to one, and what would come of it.</summary>
public sealed class TotemMeal(TotemData target)
{
    const int MaxNum = 6, AutoRate = 4, PreciousFrom = 4;

    /// <summary>One request holds no more.</summary>
    const int MostAtOnce = 1000;

    readonly TotemData?[] _slots = new TotemData?[MaxNum];

    public TotemData Target => target;

    /// <summary>A totem keeps its slot when another one leaves.</summary>
    public IReadOnlyList<TotemData?> Slots => _slots;

    public IEnumerable<TotemData> Chosen => _slots.OfType<TotemData>();

    public IEnumerable<TotemData> Candidates => TotemMgr.Instance.GetUnDressTotem().Where(food => food.ul != target.ul);

    /// <summary>What one key feeds: plain ones, and none that isn't needed.</summary>
    public TotemData[] Plain => [.. Needed(Candidates.Where(food => food.Rare < AutoRate)).Take(MostAtOnce)];

    public long playExp => WorthOf(Chosen);

    public (int Level, int Exp) Outcome => After(Chosen);

    /// <summary>What is chosen leads to the highest level.</summary>
    public bool IsEnough => Outcome.Level >= Cap;

    /// <summary>Some of it would be lost beyond the highest level.</summary>
    public bool IsTooMuch => IsEnough && Outcome.Exp > 0;

    /// <summary>Rare ones, and those that were fed: what they had got is lost.</summary>
    public IEnumerable<TotemData> Precious => Chosen.Where(food => food.TotemConfig.prior >= PreciousFrom || food.Level > 1);

    static int Cap => Crafts.TotemCap(JsonMgr.GetSingleton());

    /// <summary>Takes over what is true now: what was fed or put on elsewhere leaves its slot.</summary>
    public void Refresh()
    {
        target = TotemMgr.Instance.GetTotemByID(target.ul) ?? target;
        var free = Candidates.ToDictionary(food => food.ul);
        for (int i = 0; i < MaxNum; i++) _slots[i] = _slots[i] is { } food ? free.GetValueOrDefault(food.ul) : null;
    }

    /// <summary>Puts a totem into the first empty slot, or takes it back. False when there is no room.</summary>
    public bool Toggle(TotemData food)
    {
        int place = Array.IndexOf(_slots, _slots.Contains(food) ? food : null);
        if (place >= 0) _slots[place] = _slots[place] == null ? food : null;
        return place >= 0;
    }

    /// <summary>Fills the empty slots with the weakest totems, as long as they are needed. False when there is none.</summary>
    public bool FillUp()
    {
        int empty = MaxNum - Chosen.Count();
        foreach (var food in Needed(Candidates.Except(Chosen)).Take(empty).ToArray()) Toggle(food);
        return empty > 0;
    }

    /// <summary>Of the totems on offer, the weakest first, those that lead to the highest level together with the chosen ones.</summary>
    IEnumerable<TotemData> Needed(IEnumerable<TotemData> offered)
    {
        long worth = playExp;
        foreach (var food in offered.Reverse())
        {
            if (Grown(worth).Level >= Cap) yield break;
            worth += WorthOf([food]);
            yield return food;
        }
    }

    public (int Level, int Exp) After(IEnumerable<TotemData> food) => Grown(WorthOf(food));

    (int Level, int Exp) Grown(long worth) =>
        Crafts.TotemGrown(JsonMgr.GetSingleton(), target.ItemID, target.Level, target.Exp + worth);

    static long WorthOf(IEnumerable<TotemData> food) => food.Sum(one => (long)one.Exp + one.TotemConfig.Exp);

    public void Clear() => Array.Clear(_slots);

    public void Serve(IEnumerable<TotemData> food) => HeroModule.GetSiongleton().ComposeTotem(target.ul, food.Select(totem => totem.ul));
}
