using Qingshi.Client.Heroes;
using Qingshi.Client.Journey;

namespace Qingshi.Client.Players;

// Line-ups by kind of fight, and the places that are open.
partial class Role
{
    readonly Dictionary<StubType, List<(int Slot, int Hero)>> _stubData =
        Enum.GetValues<StubType>().Where(type => type != StubType.MINE).ToDictionary(type => type, _ => new List<(int, int)>());

    /// <summary>The 25 places of the field, column and row from 1 to 5, and whether the player has opened them.</summary>
    public readonly Dictionary<int, bool> StubOpen = Tables.FormationRules.Places.ToDictionary(slot => slot, _ => false);

    /// <summary>What the record asks of the player's heroes.</summary>
    public IHeroes? Heroes { get; set; }

    /// <summary>Absent until the server has told of the journey.</summary>
    public JourneyData? Journey { get; set; }

    /// <summary>The garrison of the mine on show.</summary>
    public Func<List<(int Slot, int Hero)>> MineStub { get; set; } = () => [];

    /// <summary>The line-up of a kind of fight, which callers may change; a mine's is the one on show.</summary>
    public List<(int Slot, int Hero)> GetStubData(StubType type)
    {
        if (type == StubType.MINE) return MineStub();
        if (!_stubData.TryGetValue(type, out var heroes)) _stubData[type] = heroes = [];
        return heroes;
    }

    /// <summary>Those of a line-up whom the player owns.</summary>
    public IEnumerable<HeroData> HeroesOf(StubType type) =>
        GetStubData(type).Select(seat => HeroMgr.Instance.GetHeroData(seat.Hero)).OfType<HeroData>();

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
        if (!StubOpen.ContainsKey(stubPos))
        {
            Log.Error($"OpenStubFailed, invalid stub pos {stubPos}");
            return;
        }
        StubOpen[stubPos] = true;
        Heroes?.ClearStubAttr();
        Tell(EventConst.ONSTUBOPEN, stubPos);
    }

    public int GetStubCnt() => StubOpen.Values.Count(open => open);

    public int GetStubFightPower(StubType type) => GetStubFightPower(type, GetStubData(type));

    /// <summary>The heroes' power, and a tenth of that of each one's deputies.</summary>
    public int GetStubFightPower(StubType type, IEnumerable<(int Slot, int Hero)> lineUp)
    {
        if (Heroes is not { } heroes) return 0;
        int sum = 0;
        foreach (var (_, hero) in lineUp)
        {
            sum += heroes.FightPowerOf(hero);
            if (type == StubType.MINE) continue;
            var (first, second) = heroes.DeputiesOf(type, hero);
            sum += heroes.FightPowerOf(first) / 10 + heroes.FightPowerOf(second) / 10;
        }
        return sum;
    }
}

/// <summary>What the player's record and his screens ask of the heroes.</summary>
public interface IHeroes
{
    /// <summary>0 for somebody who isn't the player's.</summary>
    int FightPowerOf(int hero);

    /// <summary>Two heroes who support another one in this kind of fight; 0 for nobody.</summary>
    (int First, int Second) DeputiesOf(StubType type, int hero);

    /// <summary>The power of all heroes together.</summary>
    int GetTeamFighting();

    IEnumerable<(int Id, int Star)> Owned { get; }

    /// <summary>What the heroes gain by the formation has to be reckoned again.</summary>
    void ClearStubAttr();
}
