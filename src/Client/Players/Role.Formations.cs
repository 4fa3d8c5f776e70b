using Qingshi.Client.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

// Line-ups by kind of fight, and the places that are open.
partial class Role
{
    readonly Dictionary<StubType, List<(int Slot, int Hero)>> _stubData =
        Enum.GetValues<StubType>().Where(type => type != StubType.MINE).ToDictionary(type => type, _ => new List<(int, int)>());

    /// <summary>The 25 places of the field, column and row from 1 to 5, and whether the player has opened them.</summary>
    public readonly Dictionary<int, bool> StubOpen = Tables.FormationRules.Places.ToDictionary(slot => slot, _ => false);

    /// <summary>Absent until the server has told of the journey.</summary>
    public JourneyData? Journey { get; set; }

    /// <summary>The line-up saved for a kind of fight, which callers may change; a mine's is the one on show.</summary>
    public List<(int Slot, int Hero)> GetStubData(StubType type)
    {
        if (type == StubType.MINE) return VeinMgr.Instance._MineStub;
        if (!_stubData.TryGetValue(type, out var heroes)) _stubData[type] = heroes = [];
        return heroes;
    }

    /// <summary>
    /// Who goes into a kind of fight: until a line-up was saved for it, that of the campaign stands in. The journey wants its own.
    /// </summary>
    public List<(int Slot, int Hero)> LineUp(StubType type) =>
        GetStubData(type) is var own && (own.Count > 0 || type is StubType.March or StubType.MINE) ? own : GetStubData(StubType.PVE);

    /// <summary>Those of the line-up whom the player owns.</summary>
    public IEnumerable<HeroData> HeroesOf(StubType type) =>
        LineUp(type).Select(seat => HeroMgr.Instance.GetHeroData(seat.Hero)).OfType<HeroData>();

    public Dictionary<StubType, List<(int Slot, int Hero)>> GetStubDatas() => _stubData;

    public void UpdateStubData(StubType type, IEnumerable<(int Slot, int Hero)> data)
    {
        if (!_stubData.TryGetValue(type, out var heroes)) _stubData[type] = heroes = [];
        var copy = data.ToArray();
        heroes.Clear();
        heroes.AddRange(copy);
    }

    public void OpenStub(int stubPos)
    {
        if (!StubOpen.TryGetValue(stubPos, out bool isOpen))
        {
            Log.Error($"OpenStubFailed, invalid stub pos {stubPos}");
            return;
        }
        if (isOpen) return; // a new line tells of all again
        StubOpen[stubPos] = true;
        HeroMgr.Instance.ClearStubAttr();
        Tell(EventConst.ONSTUBOPEN, stubPos);
    }

    public int GetStubCnt() => StubOpen.Values.Count(open => open);

    /// <summary>The heroes' power with what their lieutenants add.</summary>
    public int GetStubFightPower(StubType type)
    {
        int sum = 0;
        foreach (var (_, hero) in LineUp(type)) sum += PowerIn(type, hero);
        return sum;
    }

    /// <summary>On the journey he keeps his place in the line-up until he is revived.</summary>
    public static bool HasFallen(StubType type, int hero) => type == StubType.March && Instance.Journey?.DiedHero.Contains(hero) == true;

    /// <summary>What a hero adds to a line-up. Nobody has lieutenants in a mine.</summary>
    public static int PowerIn(StubType type, int hero)
    {
        if (HasFallen(type, hero)) return 0;
        var heroes = HeroMgr.Instance;
        var seats = type == StubType.MINE ? null : DeputyHeroMgr.Instance.Seats(type, hero);
        return FormationRules.Power(
            heroes.FightPowerOf(hero), heroes.FightPowerOf(seats?.DeputyId ?? 0), heroes.FightPowerOf(seats?.Deputy1Id ?? 0));
    }
}
