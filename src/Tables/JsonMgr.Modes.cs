/*
 * Gives typed access to the tables of the game modes: stages, chapters, the march, the tower, the
 * war map, legions, arenas and mines. Most methods return the rows of a Table field or one row by
 * key; others choose a row by rank, level or page. Roads of the war map are the exception: the
 * first request converts all of them into vectors with running distances and keeps them in _roads,
 * from which GetWarPath and GetWarPathDis both read.
 */
using System.Numerics;
using JsonData;

namespace Qingshi.Tables;

partial class JsonMgr
{
    readonly Table<CopyLevel> _section = new(texts, "Section", r => r.ID);
    public CopyLevel[] GetCopyLevelArray() => _section.Rows;
    public CopyLevel? GetCopyLevelByID(int id) => _section[id];

    readonly Table<Battle> _battle = new(texts, "Battle", r => r.ID);
    public Battle[] GetBattleArray() => _battle.Rows;
    public Battle? GetBattleByID(int id) => _battle[id];
    public List<Battle> GetTypeBattle(int type) => [.. _battle.Rows.Where(r => r.type == type)];

    readonly Table<Journey> _journey = new(texts, "Journey", r => r.ID);
    public Journey[] GetJourneyArray() => _journey.Rows;
    public Journey? GetJourneyByID(int id) => _journey[id];

    /// <summary>
    /// The one table among these modes that is created with unique: true.
    /// </summary>
    readonly Table<Tower> _tower = new(texts, "Tower", r => r.id, unique: true);
    public Tower[] GetTowers() => _tower.Rows;
    public Tower? GetTowerValue(int id) => _tower[id];

    readonly Table<Sevenstar> _sevenstar = new(texts, "Sevenstar", r => r.ID);
    public Sevenstar[] GetSevenstarArray() => _sevenstar.Rows;
    public Sevenstar? GetSevenstarByID(int id) => _sevenstar[id];

    readonly Table<SevenstarReward> _sevenstarReward = new(texts, "SevenstarReward", r => r.ID);
    public SevenstarReward[] GetSevenstarRewardArray() => _sevenstarReward.Rows;
    public SevenstarReward? GetSevenstarRewardByID(int id) => _sevenstarReward[id];

    readonly Table<WarCity> _warCity = new(texts, "WarCity", r => r.ID);
    public WarCity[] GetAllWarCity() => _warCity.Rows;
    public WarCity? GetWarCityByID(int id) => _warCity[id];
    /// <summary>
    /// Takes the first city of level 2 in the camp. Without one the result is 0, so 0 must not be
    /// used as the ID of a real city.
    /// </summary>
    public int GetCenterCity(int camp) => _warCity.Rows.FirstOrDefault(r => r.level == 2 && r.camp == camp)?.ID ?? 0;
    public int GetWarCityCnt(int level) => _warCity.Rows.Count(r => r.level == level);

    readonly Table<WarPath> _warPath = new(texts, "WarPath", r => r.ID);
    /// <summary>
    /// Hands out the cached array itself, not a copy. A caller that changed a point would change it
    /// for all later callers, and the distances would no longer fit.
    /// </summary>
    public Vector2[]? GetWarPath(int pathId) => Road(pathId)?.Points;

    /// <summary>For each point of the road its distance from the start, along the road.</summary>
    public float[]? GetWarPathDis(int pathId) => Road(pathId)?.Distances;

    /// <summary>
    /// Null until a road is first asked for. Points and distances are kept as a pair, so the same
    /// index means the same point in both arrays.
    /// </summary>
    Dictionary<int, (Vector2[] Points, float[] Distances)>? _roads;

    (Vector2[] Points, float[] Distances)? Road(int id)
    {
        if (_roads == null)
        {
            // Filled as a local and stored in the field only when complete. If a row fails to
            // convert, _roads stays null and the next call starts over instead of using half a
            // map.
            var built = new Dictionary<int, (Vector2[], float[])>();
            // Assigning by index lets a later row with the same ID replace an earlier one, where
            // Add would throw.
            foreach (var row in _warPath.Rows) built[row.ID] = Measure([.. row.path.Select(p => new Vector2(p.x, p.y))]);
            _roads = built;
        }
        // An unknown id gives null for the whole pair, which the two public methods pass on as a
        // null array.
        return _roads.TryGetValue(id, out var road) ? road : null;
    }

    /// <summary>
    /// Adds up the straight pieces between neighbouring points. The points (0,0), (3,4) and (3,10)
    /// give the distances 0, 5 and 11, so the last entry is the length of the road.
    /// </summary>
    static (Vector2[], float[]) Measure(Vector2[] points)
    {
        var distances = new float[points.Length];
        // Starts at 1 because the first point keeps the 0 of the new array. Roads with no point or
        // a single one skip the loop.
        for (int i = 1; i < points.Length; i++)
            distances[i] = distances[i - 1] + Vector2.Distance(points[i - 1], points[i]);
        return (points, distances);
    }

    readonly Table<GradeNPCData> _gradeNPC = new(texts, "GradeNPC", r => r.npc_id);
    public GradeNPCData[] GetGradeNPCArray() => _gradeNPC.Rows;
    public GradeNPCData? GetGradeNPCyId(int id) => _gradeNPC[id];

    /// <summary>
    /// GetGradeDataByLevel tries the given ids in their order and skips those without a row. Both
    /// ends of a band count: with the bands 1 to 20 and 21 to 40, level 20 gets the first and level
    /// 21 the second. Where bands overlap, the earlier id wins; outside all bands the result is
    /// null.
    /// </summary>
    readonly Table<GradeData> _grade = new(texts, "Grade", r => r.grade_id);
    public GradeData[] GetGradeArray() => _grade.Rows;
    public GradeData? GetGradeById(int id) => _grade[id];

    /// <summary>The first of the given fights whose band holds the level.</summary>
    public GradeData? GetGradeDataByLevel(int[] copyID, int level) =>
        copyID.Select(id => _grade[id]).FirstOrDefault(r => r != null && r.level_min <= level && level <= r.level_max);

    readonly Table<InvadeWayData> _invadeWay = new(texts, "InvadeWay", r => r.ID);
    public InvadeWayData[] GetinvadeWayArray() => _invadeWay.Rows;
    public InvadeWayData? GetInvadeWayById(int id) => _invadeWay[id];

    readonly Table<Donate> _donate = new(texts, "Donate", r => r.ID);
    public Donate[] GetDonateArray() => _donate.Rows;
    public Donate? GetDonateByID(int id) => _donate[id];
    public Donate? GetDonateByAttr(int attr) => _donate.Found.FirstOrDefault(r => r.attribute == attr);

    readonly Table<DonateSpend> _donateSpend = new(texts, "DonateSpend", r => r.ID);
    public DonateSpend[] GetDonateSpendArray() => _donateSpend.Rows;
    public DonateSpend? GetDonateSpendByID(int id) => _donateSpend[id];

    readonly Table<CorpsLevel> _corpsLevel = new(texts, "CorpsLevel", r => r.ID);
    public CorpsLevel[] GetCorpsLevelArray() => _corpsLevel.Rows;
    public CorpsLevel? GetCorpsLevelByID(int id) => _corpsLevel[id];

    readonly Table<CorpsRob> _guildResource = new(texts, "GuildResource", r => r.ID);
    public CorpsRob[] GetCorpsRob() => _guildResource.Rows;
    public CorpsRob? GetCorpsRobByID(int id) => _guildResource[id];

    readonly Table<ArenaAward> _arenaAward = new(texts, "ArenaAward", r => r.ID);
    public ArenaAward[] GetArenaAwards() => _arenaAward.Rows;
    /// <summary>
    /// Takes the first row whose range reaches the rank, so the rows must ascend by range: with the
    /// ranges 1, 3 and 10, rank 2 gets the row of 3. Without the check a rank of 0 or less would
    /// get the first reward. Ranks beyond the last range get null.
    /// </summary>
    public ArenaAward? GetArenaAwrardByRank(int rank) =>
        rank <= 0 ? null : _arenaAward.Rows.FirstOrDefault(r => r.range >= rank);

    readonly Table<PeakArena> _arenaPeakAward = new(texts, "ArenaPeakAward", r => r.ID);
    public PeakArena[] GetPeakArenaAwards() => _arenaPeakAward.Rows;
    /// <summary>
    /// Tests both ends of the band, as ID holds its first rank. Unlike the arena's lookup it needs
    /// no sorted rows as long as the bands do not overlap.
    /// </summary>
    public PeakArena? GetPeakArenaByRank(int rank) =>
        _arenaPeakAward.Rows.FirstOrDefault(r => r.ID <= rank && rank <= r.range);

    readonly Table<RankingList> _rankingList = new(texts, "RankingList", r => r.ID);
    public RankingList[] GetRankingListArray() => _rankingList.Rows;
    public RankingList? GetRankingListById(int id) => _rankingList[id];

    readonly Table<MineData> _mine = new(texts, "Mine", r => r.id);
    public MineData[] GetMineDataArray() => _mine.Rows;
    public MineData? GetMineDataByID(int id) => _mine[id];
    /// <summary>
    /// The page is not read from the row's own page column but worked out from its id by
    /// GetMinePage.
    /// </summary>
    public List<MineData> GetMineDataByPage(int type, int page) =>
        [.. _mine.Found.Where(r => r.type == type && GetMinePage(r.id) == page)];

    /// <summary>The page of the vein map on which a point lies: nine points a page within its block of ids.</summary>
    public static int GetMinePage(int id)
    {
        const int Block = 10000, LastBlock = 3 * Block, PointsAPage = 9;
        // Ids from 10000 to 29999 are rounded down to their block, so 20010 counts from 20000. All
        // other ids count from 30000, including those of 40000 and above, which start no new
        // block.
        int first = id is >= Block and < LastBlock ? id / Block * Block : LastBlock;
        // The cast to float keeps the fraction that Ceiling rounds up; integer division would put
        // the tenth point on page 1. So 10001 to 10009 lie on page 1 and 10010 on page 2, while
        // 10000 itself gives 0.
        return (int)MathF.Ceiling((id - first) / (float)PointsAPage);
    }
}
