using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>How he stands on the evening of a day. From skills to tallies (their rarity) the figures are means of his five.</summary>
public sealed record Evening(
    int Day, int Level, int Power, double Skills, double Strength, double Rarity, double Stars, double Rank, double Tallies,
    int Stage, int Elite, int Tier, int ArenaRank, int CrossRank, double Hours);

/// <summary>A gain, or with less than nothing a price.</summary>
public sealed record Entry(int Day, GameFunction Function, ItemID Item, long Amount);

/// <summary>What became of a month of play.</summary>
public sealed class Diary(Habit habit)
{
    public static readonly ItemID[] Accounted = [ItemID.Power, ItemID.Cash, ItemID.Gold, ItemID.Medal];

    readonly Dictionary<int, int> _lackedSince = [];
    readonly Dictionary<string, int> _stuckSince = [];

    public Habit Habit => habit;

    /// <summary>From 1.</summary>
    public int Day { get; set; } = 1;

    public List<Evening> Evenings { get; } = [];
    public Dictionary<GameFunction, int> Opened { get; } = [];
    public Dictionary<GameFunction, int> FirstUsed { get; } = [];

    /// <summary>Refusals and errors, each with the day on which it first happened.</summary>
    public OrderedDictionary<string, int> Faults { get; } = [];

    public SortedDictionary<string, (int Won, int Fought)> Fights { get; } = new(StringComparer.Ordinal);

    /// <summary>The first at each place, and again the first in each ten levels.</summary>
    public List<Encounter> Encounters { get; } = [];

    /// <summary>Every change of the <see cref="Accounted"/> currencies that a request brought.</summary>
    public List<Entry> Ledger { get; } = [];

    /// <summary>The most days that passed between his first defeat at a stage or tier and its fall.</summary>
    public Dictionary<string, int> DaysStuck { get; } = [];

    /// <summary>The most days for which he lacked an item without finding any of it.</summary>
    public Dictionary<int, int> DaysWithout { get; } = [];

    public IEnumerable<int> Lacked => _lackedSince.Keys;

    public void Used(GameFunction function, IEnumerable<long> changes)
    {
        FirstUsed.TryAdd(function, Day);
        Ledger.AddRange(Accounted.Zip(changes, (item, amount) => new Entry(Day, function, item, amount)).Where(entry => entry.Amount != 0));
    }

    /// <summary>The server's threads come here too.</summary>
    public void Fault(string what)
    {
        lock (Faults) Faults.TryAdd(what, Day);
    }

    public void Fought(string mode, bool won)
    {
        var tally = Fights.GetValueOrDefault(mode);
        Fights[mode] = (tally.Won + (won ? 1 : 0), tally.Fought + 1);
    }

    public void Meet(Encounter met)
    {
        if (!Encounters.Exists(other => (other.Mode, other.Place, other.Level / 10) == (met.Mode, met.Place, met.Level / 10)))
            Encounters.Add(met);
    }

    /// <summary>An attempt at something that bars his way.</summary>
    public void Tried(string obstacle, bool won)
    {
        if (!won) _stuckSince.TryAdd(obstacle, Day);
        if (_stuckSince.TryGetValue(obstacle, out int since)) DaysStuck[obstacle] = Day - since;
    }

    public void Lacks(int item)
    {
        _lackedSince.TryAdd(item, Day);
        DaysWithout[item] = Math.Max(DaysWithout.GetValueOrDefault(item), Day - _lackedSince[item]);
    }

    public void Found(int item) => _lackedSince.Remove(item);
}
