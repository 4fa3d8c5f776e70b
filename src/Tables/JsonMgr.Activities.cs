using JsonData;

namespace Qingshi.Tables;

partial class JsonMgr
{
    readonly Table<Activity> activityList = new(texts, "ActivityList", r => r.ID);
    public Activity[] GetAllActivity() => activityList.Rows;
    public Activity? GetActivity(int id) => activityList[id];

    readonly Table<CompassLottery> activityDate = new(texts, "ActivityDate", r => r.ID);
    public CompassLottery[] GetCompassLotteryArray() => activityDate.Rows;
    public CompassLottery? GetCompassLotteryById(int id) => activityDate[id];

    readonly Table<OnLine> onLine = new(texts, "OnLine", r => r.id);
    public OnLine[] GetOnLineArray() => onLine.Rows;
    public OnLine? GetOnLineById(int id) => onLine[id];

    readonly Table<LoginReward> loginReward = new(texts, "LoginReward", r => r.ID);
    public LoginReward[] GetLoginRewardArray() => loginReward.Rows;
    public LoginReward? GetLoginRewardByID(int id) => loginReward[id];
    public List<LoginReward> GetRewardByMonth(int month) => [.. loginReward.Rows.Where(r => r.ID / 100 == month)];

    readonly Table<Awardinit> hebdomadAward = new(texts, "HebdomadAward", r => r.id);
    public Awardinit[] GetAwardArray() => hebdomadAward.Rows;
    public Awardinit? GetAwardArrayID(int id) => hebdomadAward[id];

    readonly Table<SevendaysData> sevenDaysList = new(texts, "SevenDaysList", r => r.ID);
    public SevendaysData[] Getsevendaysvity() => sevenDaysList.Rows;
    public SevendaysData? Getsevendaysvity(int id) => sevenDaysList[id];

    readonly Table<SevenChargeData> sevenCharge = new(texts, "SevenCharge", r => r.id);
    public SevenChargeData[] GetSevenChargesvity() => sevenCharge.Rows;
    public SevenChargeData? GetSevenChargesvity(int id) => sevenCharge[id];

    readonly Table<LimitHero> limitHero = new(texts, "LimitHero", r => r.id);
    public LimitHero[] GetLimitHeroArray() => limitHero.Rows;
    public LimitHero? GetLimitHero(int id) => limitHero[id];

    readonly Table<Question> questions = new(texts, "Questions", r => r.ID);
    public Question[] GetAnswerQuestionArray() => questions.Rows;
    public Question? GetAnswerQuestion(int id) => questions[id];

    readonly Table<DailyTask> daily = new(texts, "Daily", r => r.id);
    public DailyTask[] GetDailyTaskArray() => daily.Rows;
    public DailyTask? GetDailyTask(int id) => daily[id];
    public List<DailyTask> GetBoxByType(int type) => [.. daily.Found.Where(r => r.tasktype == type)];

    readonly Table<JsonData.Task> task = new(texts, "Task", r => r.ID);
    public JsonData.Task[] GetTaskArray() => task.Rows;
    public JsonData.Task? GetTaskByID(int id) => task[id];

    readonly Table<StrongerList> stronger = new(texts, "Stronger", r => r.ID);
    public StrongerList[] GetStrongerListArray() => stronger.Rows;
    public StrongerList? GetStrongerListById(int id) => stronger[id];

    readonly Table<StrongerIntroduce> strategyIntroduce = new(texts, "StrategyIntroduce", r => r.ID);
    public StrongerIntroduce[] GetStrongerIntroduceArray() => strategyIntroduce.Rows;
    public StrongerIntroduce? GetStrongerIntroduceArray(int id) => strategyIntroduce[id];
    public List<StrongerIntroduce> GetIdByType(int type) =>
        [.. strategyIntroduce.Rows.Where(r => r.tasktype == type)];

    readonly Table<DinnerConfiginit> dinnerConfig = new(texts, "DinnerConfig", r => r.ID, unique: true);
    public DinnerConfiginit[] GetDinners() => dinnerConfig.Rows;
    public DinnerConfiginit? GetDinnerConfigValue(int id) => dinnerConfig[id];

    readonly Table<CopperPeacockData> beauty = new(texts, "Beauty", r => r.beauty);
    public CopperPeacockData[] GetCopperPeacockDataArray() => beauty.Rows;
    public CopperPeacockData? GetCopperPeacockById(int id) => beauty[id];

    readonly Table<Klotski> klotski = new(texts, "Klotski", r => r.id);
    public Klotski[] GetKlotskiArray() => klotski.Rows;
    public Klotski? GetKlotski(int id) => klotski[id];
    public List<Klotski> GetKlotskiByCamp(int camp) => [.. klotski.Rows.Where(r => r.camp == camp)];
    public List<Klotski> GetKlotskiByType(int type, int camp) =>
        [.. klotski.Rows.Where(r => r.type == type && r.camp == camp)];

    readonly Table<KlotskiSort> klotskiSort = new(texts, "KlotskiSort", r => r.id);
    public KlotskiSort[] GetKlotskiSortArray() => klotskiSort.Rows;
    public KlotskiSort? GetKlotskiSort(int id) => klotskiSort[id];

    readonly Table<KlotskiAeward> klotskiAeward = new(texts, "KlotskiAeward", r => r.id);
    public KlotskiAeward[] GetKlotskiAewardArray() => klotskiAeward.Rows;
    public KlotskiAeward? GetKlotskiAewardArray(int id) => klotskiAeward[id];
}
