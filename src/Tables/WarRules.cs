using JsonData;

namespace Qingshi.Tables;

/// <summary>What a request of the war asks, as its sub id.</summary>
public enum WarRequest { Award = 1, Enter, Leave, March, Retreat, Ranking, Revive, Watch, SpeedUp, City }

/// <summary>The foes who come to the war map. Invaders keep their wounds from fight to fight.</summary>
public enum RobberKind { Robber = 1, Tennyo, Invader }

/// <summary>The numbers of the war, from content/tables/war.tsv, which explains them.</summary>
public sealed class WarPlan
{
    public int[] teams = [];
    public int ID, revival, triumph, guardPause, raids;
    public int guardScore, teamScore, lossScore, cityScore, holdScore;
    public float recovery, guardStrength, firstForce, forcePerExchange, luck;
}

/// <summary>What client and server both know of the country war.</summary>
public static class WarRules
{
    public const int MarchSeconds = 10;

    /// <summary>Sub ids: the data is that of one foe, and the fight with him was given up.</summary>
    public const int OneFoe = 1, GivenUp = 1;

    /// <summary>Duels that run at a city at the same time.</summary>
    public const int Places = 3;

    /// <summary>Global numbers: gold.</summary>
    public const int SpeedUpPrice = 2053, RevivalPrice = 2054, RetreatPrice = 2055;

    /// <summary>Global texts: why a march is refused.</summary>
    public const int AlreadyThere = 2079, NoRoad = 2080, ForeignHome = 2081;

    /// <summary>Why it must wait.</summary>
    public const string Truce = "正在休戰，請等下一輪開戰。", Regrouping = "部隊正在重整，還不能出發。",
        Marching = "部隊還在行軍途中。", Fighting = "部隊正在交戰，要脫身只能鳴金收兵。";

    /// <summary>Why a robber must wait.</summary>
    public const string Taken = "已經有人在和這股敵人交戰。";

    /// <summary>Why the award must wait.</summary>
    public const string NotOver = "戰事未歇，休戰時才能領取封賞。";

    /// <summary>Messages name a kind of foe by any number of its hundred.</summary>
    const int TypesPerKind = 100;

    public static int RawType(this RobberKind kind) => (int)kind * TypesPerKind;

    public static RobberKind KindOf(int rawType) => (RobberKind)(rawType / TypesPerKind);

    /// <summary>Nobody enters the home of another kingdom.</summary>
    public static bool IsClosedTo(this WarCity city, int camp) => city.camp > 0 && city.camp != camp;

    /// <summary>
    /// The next city on the shortest way between two that have no road to each other, through such as the team may pass; 0 if there
    /// is no way.
    /// </summary>
    public static int NextOnWay(this JsonMgr tables, int from, int to, Func<WarCity, bool> passes)
    {
        HashSet<int> seen = [to];
        for (Queue<int> open = new(seen); open.TryDequeue(out int city);)
        {
            var row = tables.GetWarCityByID(city)!;
            if (row.city.Contains(from)) return city;
            foreach (int next in row.city.Where(next => passes(tables.GetWarCityByID(next)!) && seen.Add(next))) open.Enqueue(next);
        }
        return 0;
    }

    /// <summary>Where a team that retreats will go: back to where it came from, or home if that city is lost.</summary>
    public static int Refuge(this JsonMgr tables, int camp, int city, int lastCity, Func<int, int> ownerOf) =>
        lastCity != city && tables.GetWarCityByID(lastCity) != null && ownerOf(lastCity) == camp ? lastCity : tables.GetCenterCity(camp);

    /// <summary>The id of the first, second or third soldier of an owner's guards.</summary>
    public static int Soldier(int owner, int rank) => owner + 10 * rank;

    /// <summary>The ids of heroes lie far above.</summary>
    public static bool IsSoldier(int id) => id < 100;

    /// <summary>What these cities yield together, each item once.</summary>
    public static ComonAward[] WarAward(this JsonMgr tables, IEnumerable<int> cities) =>
    [
        .. cities.SelectMany(id => tables.GetWarCityByID(id)?.award2 ?? []).GroupBy(thing => thing.item)
            .Select(same => new ComonAward { item = same.Key, num = same.Sum(thing => thing.num) }),
    ];
}
