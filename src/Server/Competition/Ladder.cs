using Qingshi.Server.Core;

namespace Qingshi.Server.Competition;

/// <summary>Who holds which rank. Places are only ever swapped or added at the end, so each is held exactly once.</summary>
sealed class Ladder
{
    /// <summary>Opponents come from bands above the own rank, each this share of it wide. In a band of one nobody could be drawn.</summary>
    const double Band = 0.04;
    const int NarrowestBand = 3;

    readonly List<uint> _holders = [];

    /// <summary>The first rank first.</summary>
    public IReadOnlyList<uint> Holders => _holders;

    /// <summary>0 for somebody who isn't on the ladder.</summary>
    public int RankOf(uint id) => _holders.IndexOf(id) + 1;

    public void Join(uint id)
    {
        if (RankOf(id) == 0) _holders.Add(id);
    }

    /// <summary>The winner takes the loser's place if that is the better one.</summary>
    /// <returns>The places that he gained.</returns>
    public int Beat(uint winner, uint loser)
    {
        int from = RankOf(winner), to = RankOf(loser);
        if (to == 0 || to > from) return 0;
        (_holders[from - 1], _holders[to - 1]) = (loser, winner);
        return from - to;
    }

    /// <summary>
    /// One from each band above the rank and one from below it. Who stands last, as every newcomer does, has narrower bands, so that
    /// he finds somebody to beat; near the top others from close by fill up, those above first.
    /// </summary>
    /// <param name="id">Who looks for opponents.</param>
    /// <param name="count">How many.</param>
    /// <param name="random">Chooses within the bands.</param>
    /// <param name="firstRank">Better ranks are left out.</param>
    public IEnumerable<uint> Around(uint id, int count, Random random, int firstRank = 1)
    {
        int own = RankOf(id), below = _holders.Count - own;
        int width = Math.Max(NarrowestBand, (int)(own * (below == 0 ? Band / 2 : Band)));
        int[] drawn =
        [
            .. Enumerable.Range(0, below == 0 ? count : count - 1).Select(band => own - 1 - band * width - random.Next(width)),
            own + 1 + random.Next(Math.Clamp(below, 1, width)),
        ];
        var neighbours = Enumerable.Range(1, _holders.Count).OrderBy(rank => Math.Abs(rank - own) / (count * width))
            .ThenBy(rank => rank > own).ThenBy(_ => random.Next());
        return drawn.Concat(neighbours).Where(rank => rank != own && rank >= firstRank && rank <= _holders.Count)
            .Distinct().Take(count).Order().Select(rank => _holders[rank - 1]);
    }
}

/// <summary>What one arena keeps of one player.</summary>
sealed class Standing
{
    const int LongestLog = 20;

    /// <summary>Server time from which he may challenge again.</summary>
    public long RestsUntil { get; set; }

    /// <summary>The fight that he was granted and hasn't reported yet.</summary>
    public Ticket? Fight { get; set; }

    /// <summary>The rank that his opponent had when that fight began.</summary>
    public int AtStake { get; set; }

    /// <summary>How often he has asked for other opponents.</summary>
    public int Draws { get; set; }

    /// <summary>The opponents of his last list, each with the defence that he was shown.</summary>
    public Dictionary<uint, List<Msg.StubNode>> Offered { get; } = [];

    /// <summary>The rank at which he was shown each of them.</summary>
    public Dictionary<uint, int> Ranks { get; } = [];

    /// <summary>Whose new defence or rank he was shown in place of a fight. He may fight him, also if his defence changes again.</summary>
    public uint Recalled { get; set; }

    /// <summary>The newest first.</summary>
    public List<Msg.RecordInfo> Log { get; } = [];

    /// <summary>Somebody took his rank, or he has lost while he was away, and he hasn't looked at his log since.</summary>
    public bool WasBeaten { get; set; }

    public void Note(Msg.RecordInfo fight)
    {
        Log.Insert(0, fight);
        if (Log.Count > LongestLog) Log.RemoveAt(LongestLog);
    }
}
