using JsonData;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>The war as the server last told it: the map, the player's own team, and the queues of the city that he watches.</summary>
public sealed class WarMgr : Singleton<WarMgr>
{
    Dictionary<int, WarOwner>? _owners;
    bool[]? _battles;
    int _curCity;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    /// <summary>Today's award is taken.</summary>
    public bool WarAward { get; set => Change(ref field, value, EventConst.ONWARAWARD); }
    public bool Open { get; set => Change(ref field, value, EventConst.ONWAROPEN); }

    /// <summary>The end of a war or truce of which the server doesn't say when it comes.</summary>
    public const long Someday = long.MaxValue;

    /// <summary>Server time at which the war or the truce ends; 0 until the server has told of it.</summary>
    public long ChangesAt { get; set; }

    public int TeamHp { get; private set; }
    public int TeamMaxHp { get; private set; }
    public int Score { get; private set; }

    /// <summary>Where the own team stands: in the capital, until the server says otherwise.</summary>
    public int CurCity
    {
        get => _curCity > 0 ? _curCity : Math.Max(1, Tables.GetCenterCity(Role.Instance.Camp));
        set
        {
            if (value == CurCity) return;
            (LastCity, _curCity) = (CurCity, value);
            ZEventSystem.Dispatch(EventConst.ONCURCITYCHANGE, CurCity);
        }
    }

    public int LastCity { get; set; }
    public int ToCity { get; set; }

    /// <summary>The city whose window is to open; 0 once it has.</summary>
    public int VisitedCity { get; set; }

    public Dictionary<int, WarOwner> CityInfo => _owners ??= Tables.GetAllWarCity().ToDictionary(city => city.ID, _ => WarOwner.Qun);

    /// <summary>Whether a battle is on, for the cities from 1.</summary>
    public bool[] CityState => _battles ??= new bool[Tables.GetAllWarCity().Length];

    List<Msg.WarPlayer>[] CityQueue { get; } = [[], []];

    IEnumerable<int> OwnCities => CityInfo.Where(city => (int)city.Value == Role.Instance.Camp).Select(city => city.Key);

    /// <summary>The own team is on its feet in this city, and not on its way.</summary>
    public bool StandsIn(int city) =>
        city == CurCity && Role.Instance.GetRoleCdLeft(RoleCD.WarRevive) <= 0 && Role.Instance.GetRoleCdLeft(RoleCD.WarPath) <= 0;

    /// <summary>The own team fights here, and hasn't fallen.</summary>
    public bool FightsIn(int city) => StandsIn(city) && Burns(city);

    /// <summary>Where the team goes first on its way to a city: there at once, or to the next one, through own cities if it can.</summary>
    public int StepTo(int city)
    {
        if (city == CurCity || Tables.GetWarCityByID(city)?.IsClosedTo(Role.Instance.Camp) != false) return city;
        int quiet = Tables.NextOnWay(CurCity, city, row => (int)CityInfo[row.ID] == Role.Instance.Camp && !Burns(row.ID));
        return quiet > 0 ? quiet : Tables.NextOnWay(CurCity, city, row => !row.IsClosedTo(Role.Instance.Camp));
    }

    /// <summary>Why the team can't march to a city now; null when it can.</summary>
    public string? WhyNoMarch(int city)
    {
        var row = Tables.GetWarCityByID(city);
        return city == CurCity ? Tables.Text(WarRules.AlreadyThere)
            : row?.IsClosedTo(Role.Instance.Camp) == true ? Tables.Text(WarRules.ForeignHome)
            : row?.city.Contains(CurCity) != true ? Tables.Text(WarRules.NoRoad)
            : ChangesAt > 0 && !Open ? WarRules.Truce
            : Role.Instance.GetRoleCdLeft(RoleCD.WarRevive) > 0 ? WarRules.Regrouping
            : Role.Instance.GetRoleCdLeft(RoleCD.WarPath) > 0 ? WarRules.Marching
            : Burns(CurCity) ? WarRules.Fighting : null;
    }

    public bool Burns(int city) => CityState.ElementAtOrDefault(city - 1);

    public void UpdateInfo(int score, int hp, int maxHp)
    {
        (Score, TeamHp, TeamMaxHp) = (score, hp, maxHp);
        ZEventSystem.Dispatch(EventConst.UPDATEWARINFO);
    }

    /// <summary>Entries that fit no city or no owner are passed over.</summary>
    public void UpdateWar(Msg.WarState state)
    {
        foreach (var (i, owner) in state.City.Take(CityState.Length).Index())
            if (Enum.IsDefined((WarOwner)owner)) CityInfo[i + 1] = (WarOwner)owner;
        ZEventSystem.Dispatch(EventConst.UPDATEWARCITY);
        foreach (var team in state.Player) ZEventSystem.Dispatch(EventConst.ADDWARTEAM, team);
        foreach (var (i, burns) in state.Fight.Take(CityState.Length).Index()) CityState[i] = burns;
        ZEventSystem.Dispatch(EventConst.UPDATEWARCITYFIGHT);
    }

    public int GetCityCapture(int camp) => CityInfo.Values.Count(owner => (int)owner == camp);

    public int GetCityCaptureByLevel(int level) => OwnCities.Count(city => Tables.GetWarCityByID(city)?.level == level);

    public ComonAward[] GetShowAward() => Tables.WarAward(OwnCities);

    public List<Msg.WarPlayer> GetCityQueue(bool attack) => CityQueue[attack ? 0 : 1];

    public void InitCityQueue(Msg.CityQueue msg)
    {
        (CityQueue[0], CityQueue[1]) = ([.. msg.Attack], [.. msg.Defense]);
        ZEventSystem.Dispatch(EventConst.UPDATEWARQUEUE);
    }

    /// <summary>Who is named leaves his queue, or joins it if he isn't in it.</summary>
    public void UpdateCityQueue(Msg.CityQueue msg, bool onlyDelete)
    {
        updateQueue(true, msg.Attack, onlyDelete);
        updateQueue(false, msg.Defense, onlyDelete);
        ZEventSystem.Dispatch(EventConst.UPDATEWARQUEUE);
    }

    public void Clear()
    {
        (Open, WarAward, ChangesAt, Score, TeamHp, TeamMaxHp) = (false, false, 0, 0, 0, 0);
        (_curCity, LastCity, ToCity, VisitedCity, _owners, _battles) = (0, 0, 0, 0, null, null);
        Array.ForEach(CityQueue, queue => queue.Clear());
    }

    void updateQueue(bool attack, IEnumerable<Msg.WarPlayer> queue, bool onlyDelete)
    {
        var waiting = GetCityQueue(attack);
        foreach (var player in queue)
        {
            if (waiting.FindIndex(other => other.Uid == player.Uid) is >= 0 and var place) waiting.RemoveAt(place);
            else if (!onlyDelete) waiting.Add(player);
        }
    }

    static void Change(ref bool flag, bool value, string news)
    {
        if (flag == value) return;
        flag = value;
        ZEventSystem.Dispatch(news, value);
    }
}
