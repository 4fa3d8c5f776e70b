using Qingshi.Server.Core;

namespace Qingshi.Bench.Month;

/// <summary>How he stands on the evening of a day. Skills, gear, stars and rank are the means of his five.</summary>
sealed record Evening(
    int Day, int Level, int Power, double Skills, double Strength, double Rarity, double Stars, double Rank,
    int Stage, int Elite, int Tier, int ArenaRank, long Copper, long Gold, double Hours);

/// <summary>What became of a month of play.</summary>
sealed class Diary
{
    readonly Dictionary<int, int> _lackedSince = [];
    readonly Dictionary<string, int> _stuckSince = [];

    /// <summary>From 1.</summary>
    public int Day { get; set; } = 1;

    public List<Evening> Evenings { get; } = [];
    public Dictionary<GameFunction, int> Opened { get; } = [];
    public Dictionary<GameFunction, int> FirstUsed { get; } = [];

    /// <summary>Refusals and errors, each with the day on which it first happened.</summary>
    public OrderedDictionary<string, int> Faults { get; } = [];

    public SortedDictionary<string, (int Won, int Fought)> Fights { get; } = new(StringComparer.Ordinal);

    /// <summary>What each function brought in and took.</summary>
    public SortedDictionary<GameFunction, (long GoldIn, long GoldOut, long CopperIn, long CopperOut)> Ledger { get; } = [];

    /// <summary>The most days that passed between his first defeat at a stage or tier and its fall.</summary>
    public Dictionary<string, int> DaysStuck { get; } = [];

    /// <summary>The most days for which he lacked an item without finding any of it.</summary>
    public Dictionary<int, int> DaysWithout { get; } = [];

    public IEnumerable<int> Lacked => _lackedSince.Keys;

    public void Used(GameFunction function, long gold, long copper)
    {
        FirstUsed.TryAdd(function, Day);
        var sums = Ledger.GetValueOrDefault(function);
        Ledger[function] = (sums.GoldIn + Math.Max(0, gold), sums.GoldOut + Math.Max(0, -gold),
            sums.CopperIn + Math.Max(0, copper), sums.CopperOut + Math.Max(0, -copper));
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
