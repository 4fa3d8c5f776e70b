using System.Numerics;
using JsonData;

namespace Qingshi.Tables;

partial class JsonMgr
{
    readonly Table<CopyLevel> section = new(texts, "Section", r => r.ID);
    public CopyLevel[] GetCopyLevelArray() => section.Rows;
    public CopyLevel? GetCopyLevelByID(int id) => section[id];

    readonly Table<Battle> battle = new(texts, "Battle", r => r.ID);
    public Battle[] GetBattleArray() => battle.Rows;
    public Battle? GetBattleByID(int id) => battle[id];
    public List<Battle> GetTypeBattle(int type) => [.. battle.Rows.Where(r => r.type == type)];

    readonly Table<Journey> journey = new(texts, "Journey", r => r.ID);
    public Journey[] GetJourneyArray() => journey.Rows;
    public Journey? GetJourneyByID(int id) => journey[id];

    readonly Table<Tower> tower = new(texts, "Tower", r => r.id, unique: true);
    public Tower[] GetTowers() => tower.Rows;
    public Tower? GetTowerValue(int id) => tower[id];

    readonly Table<Sevenstar> sevenstar = new(texts, "Sevenstar", r => r.ID);
    public Sevenstar[] GetSevenstarArray() => sevenstar.Rows;
    public Sevenstar? GetSevenstarByID(int id) => sevenstar[id];

    readonly Table<SevenstarReward> sevenstarReward = new(texts, "SevenstarReward", r => r.ID);
    public SevenstarReward[] GetSevenstarRewardArray() => sevenstarReward.Rows;
    public SevenstarReward? GetSevenstarRewardByID(int id) => sevenstarReward[id];

    readonly Table<WarCity> warCity = new(texts, "WarCity", r => r.ID);
    public WarCity[] GetAllWarCity() => warCity.Rows;
    public WarCity? GetWarCityByID(int id) => warCity[id];
    public int GetCenterCity(int camp) => warCity.Rows.FirstOrDefault(r => r.level == 2 && r.camp == camp)?.ID ?? 0;
    public int GetWarCityCnt(int level) => warCity.Rows.Count(r => r.level == level);

    readonly Table<WarPath> warPath = new(texts, "WarPath", r => r.ID);
    public Vector2[]? GetWarPath(int pathId) => Road(pathId)?.Points;

    /// <summary>For each point of the road its distance from the start, along the road.</summary>
    public float[]? GetWarPathDis(int pathId) => Road(pathId)?.Distances;

    Dictionary<int, (Vector2[] Points, float[] Distances)>? roads;

    (Vector2[] Points, float[] Distances)? Road(int id)
    {
        if (roads == null)
        {
            var built = new Dictionary<int, (Vector2[], float[])>();
            foreach (var row in warPath.Rows) built[row.ID] = Measure([.. row.path.Select(p => new Vector2(p.x, p.y))]);
            roads = built;
        }
        return roads.TryGetValue(id, out var road) ? road : null;
    }

    static (Vector2[], float[]) Measure(Vector2[] points)
    {
        var distances = new float[points.Length];
        for (int i = 1; i < points.Length; i++)
            distances[i] = distances[i - 1] + Vector2.Distance(points[i - 1], points[i]);
        return (points, distances);
    }

    readonly Table<GradeNPCData> gradeNPC = new(texts, "GradeNPC", r => r.npc_id);
    public GradeNPCData[] GetGradeNPCArray() => gradeNPC.Rows;
    public GradeNPCData? GetGradeNPCyId(int id) => gradeNPC[id];

    readonly Table<GradeData> grade = new(texts, "Grade", r => r.grade_id);
    public GradeData[] GetGradeArray() => grade.Rows;
    public GradeData? GetGradeById(int id) => grade[id];

    /// <summary>The first of the given fights whose band holds the level.</summary>
    public GradeData? GetGradeDataByLevel(int[] copyID, int level) =>
        copyID.Select(id => grade[id]).FirstOrDefault(r => r != null && r.level_min <= level && level <= r.level_max);

    readonly Table<InvadeWayData> invadeWay = new(texts, "InvadeWay", r => r.ID);
    public InvadeWayData[] GetinvadeWayArray() => invadeWay.Rows;
    public InvadeWayData? GetInvadeWayById(int id) => invadeWay[id];

    readonly Table<Donate> donate = new(texts, "Donate", r => r.ID);
    public Donate[] GetDonateArray() => donate.Rows;
    public Donate? GetDonateByID(int id) => donate[id];
    public Donate? GetDonateByAttr(int attr) => donate.Found.FirstOrDefault(r => r.attribute == attr);

    readonly Table<DonateSpend> donateSpend = new(texts, "DonateSpend", r => r.ID);
    public DonateSpend[] GetDonateSpendArray() => donateSpend.Rows;
    public DonateSpend? GetDonateSpendByID(int id) => donateSpend[id];

    readonly Table<CorpsLevel> corpsLevel = new(texts, "CorpsLevel", r => r.ID);
    public CorpsLevel[] GetCorpsLevelArray() => corpsLevel.Rows;
    public CorpsLevel? GetCorpsLevelByID(int id) => corpsLevel[id];

    readonly Table<CorpsRob> guildResource = new(texts, "GuildResource", r => r.ID);
    public CorpsRob[] GetCorpsRob() => guildResource.Rows;
    public CorpsRob? GetCorpsRobByID(int id) => guildResource[id];

    readonly Table<ArenaAward> arenaAward = new(texts, "ArenaAward", r => r.ID);
    public ArenaAward[] GetArenaAwards() => arenaAward.Rows;
    public ArenaAward? GetArenaAwrardByRank(int rank) =>
        rank <= 0 ? null : arenaAward.Rows.FirstOrDefault(r => r.range >= rank);

    readonly Table<PeakArena> arenaPeakAward = new(texts, "ArenaPeakAward", r => r.ID);
    public PeakArena[] GetPeakArenaAwards() => arenaPeakAward.Rows;
    public PeakArena? GetPeakArenaByRank(int rank) =>
        arenaPeakAward.Rows.FirstOrDefault(r => r.ID <= rank && rank <= r.range);

    readonly Table<RankingList> rankingList = new(texts, "RankingList", r => r.ID);
    public RankingList[] GetRankingListArray() => rankingList.Rows;
    public RankingList? GetRankingListById(int id) => rankingList[id];

    readonly Table<MineData> mine = new(texts, "Mine", r => r.id);
    public MineData[] GetMineDataArray() => mine.Rows;
    public MineData? GetMineDataByID(int id) => mine[id];
    public List<MineData> GetMineDataByPage(int type, int page) =>
        [.. mine.Found.Where(r => r.type == type && GetMinePage(r.id) == page)];

    /// <summary>The page of the vein map on which a point lies: nine points a page within its block of ids.</summary>
    public static int GetMinePage(int id)
    {
        int first = id is >= 10000 and < 30000 ? id / 10000 * 10000 : 30000;
        return (int)MathF.Ceiling((id - first) / 9f);
    }
}
