/*
 * Gives typed access to the tables of activities, such as events, login rewards, daily tasks,
 * questions and puzzles. Each table is a field that is created together with the JsonMgr, from the
 * shared texts, a table name and a lambda that picks the key of a row. The methods below a field
 * only read it: one returns its rows, one looks up a single row by key and can return null, and a
 * few filter the rows by another column. None of them assigns a field, so they need no order of
 * calls.
 */
using JsonData;

namespace Qingshi.Tables;

partial class JsonMgr
{
    readonly Table<Activity> _activityList = new(texts, "ActivityList", r => r.ID);
    public Activity[] GetAllActivity() => _activityList.Rows;
    public Activity? GetActivity(int id) => _activityList[id];

    /// <summary>
    /// The string, not the row type, decides which table is asked for, so ActivityDate has to stay
    /// although the rows are CompassLottery.
    /// </summary>
    readonly Table<CompassLottery> _activityDate = new(texts, "ActivityDate", r => r.ID);
    public CompassLottery[] GetCompassLotteryArray() => _activityDate.Rows;
    public CompassLottery? GetCompassLotteryById(int id) => _activityDate[id];

    readonly Table<OnLine> _onLine = new(texts, "OnLine", r => r.id);
    public OnLine[] GetOnLineArray() => _onLine.Rows;
    public OnLine? GetOnLineById(int id) => _onLine[id];

    readonly Table<LoginReward> _loginReward = new(texts, "LoginReward", r => r.ID);
    public LoginReward[] GetLoginRewardArray() => _loginReward.Rows;
    public LoginReward? GetLoginRewardByID(int id) => _loginReward[id];
    /// <summary>
    /// Integer division drops the last two digits of the ID, and what remains is the month: row 305
    /// gives 3 and row 1207 gives 12. A month without rows yields an empty list.
    /// </summary>
    public List<LoginReward> GetRewardByMonth(int month) => [.. _loginReward.Rows.Where(r => r.ID / 100 == month)];

    readonly Table<Awardinit> _hebdomadAward = new(texts, "HebdomadAward", r => r.id);
    public Awardinit[] GetAwardArray() => _hebdomadAward.Rows;
    public Awardinit? GetAwardArrayID(int id) => _hebdomadAward[id];

    readonly Table<SevendaysData> _sevenDaysList = new(texts, "SevenDaysList", r => r.ID);
    public SevendaysData[] Getsevendaysvity() => _sevenDaysList.Rows;
    public SevendaysData? Getsevendaysvity(int id) => _sevenDaysList[id];

    readonly Table<SevenChargeData> _sevenCharge = new(texts, "SevenCharge", r => r.id);
    public SevenChargeData[] GetSevenChargesvity() => _sevenCharge.Rows;
    public SevenChargeData? GetSevenChargesvity(int id) => _sevenCharge[id];

    readonly Table<LimitHero> _limitHero = new(texts, "LimitHero", r => r.id);
    public LimitHero[] GetLimitHeroArray() => _limitHero.Rows;
    public LimitHero? GetLimitHero(int id) => _limitHero[id];

    readonly Table<Question> _questions = new(texts, "Questions", r => r.ID);
    public Question[] GetAnswerQuestionArray() => _questions.Rows;
    public Question? GetAnswerQuestion(int id) => _questions[id];

    readonly Table<DailyTask> _daily = new(texts, "Daily", r => r.id);
    public DailyTask[] GetDailyTaskArray() => _daily.Rows;
    public DailyTask? GetDailyTask(int id) => _daily[id];
    /// <summary>
    /// Reads Found where the other filters of this class part read Rows. The list is built anew at
    /// each call and is empty, not null, when no task has the type.
    /// </summary>
    public List<DailyTask> GetBoxByType(int type) => [.. _daily.Found.Where(r => r.tasktype == type)];

    /// <summary>
    /// The namespace is written out because a bare Task could also mean
    /// System.Threading.Tasks.Task.
    /// </summary>
    readonly Table<JsonData.Task> _task = new(texts, "Task", r => r.ID);
    public JsonData.Task[] GetTaskArray() => _task.Rows;
    public JsonData.Task? GetTaskByID(int id) => _task[id];

    readonly Table<StrongerList> _stronger = new(texts, "Stronger", r => r.ID);
    public StrongerList[] GetStrongerListArray() => _stronger.Rows;
    public StrongerList? GetStrongerListById(int id) => _stronger[id];

    readonly Table<StrongerIntroduce> _strategyIntroduce = new(texts, "StrategyIntroduce", r => r.ID);
    public StrongerIntroduce[] GetStrongerIntroduceArray() => _strategyIntroduce.Rows;
    public StrongerIntroduce? GetStrongerIntroduceArray(int id) => _strategyIntroduce[id];
    /// <summary>
    /// Returns whole rows in table order, not ids; the argument is compared with tasktype.
    /// </summary>
    public List<StrongerIntroduce> GetIdByType(int type) =>
        [.. _strategyIntroduce.Rows.Where(r => r.tasktype == type)];

    /// <summary>
    /// The one activity table that is created with unique: true.
    /// </summary>
    readonly Table<DinnerConfiginit> _dinnerConfig = new(texts, "DinnerConfig", r => r.ID, unique: true);
    public DinnerConfiginit[] GetDinners() => _dinnerConfig.Rows;
    public DinnerConfiginit? GetDinnerConfigValue(int id) => _dinnerConfig[id];

    /// <summary>
    /// The key is the column beauty, so that is what the id given to GetCopperPeacockById is
    /// matched against.
    /// </summary>
    readonly Table<CopperPeacockData> _beauty = new(texts, "Beauty", r => r.beauty);
    public CopperPeacockData[] GetCopperPeacockDataArray() => _beauty.Rows;
    public CopperPeacockData? GetCopperPeacockById(int id) => _beauty[id];

    readonly Table<Klotski> _klotski = new(texts, "Klotski", r => r.id);
    public Klotski[] GetKlotskiArray() => _klotski.Rows;
    public Klotski? GetKlotski(int id) => _klotski[id];
    public List<Klotski> GetKlotskiByCamp(int camp) => [.. _klotski.Rows.Where(r => r.camp == camp)];
    /// <summary>
    /// Both columns must match exactly. A camp of 0 is no wildcard here: asking for camp 2 leaves
    /// out rows of camp 0.
    /// </summary>
    public List<Klotski> GetKlotskiByType(int type, int camp) =>
        [.. _klotski.Rows.Where(r => r.type == type && r.camp == camp)];

    readonly Table<KlotskiSort> _klotskiSort = new(texts, "KlotskiSort", r => r.id);
    public KlotskiSort[] GetKlotskiSortArray() => _klotskiSort.Rows;
    public KlotskiSort? GetKlotskiSort(int id) => _klotskiSort[id];

    readonly Table<KlotskiAeward> _klotskiAeward = new(texts, "KlotskiAeward", r => r.id);
    public KlotskiAeward[] GetKlotskiAewardArray() => _klotskiAeward.Rows;
    /// <summary>
    /// The overload with an id returns one row or null, despite the Array in its name.
    /// </summary>
    public KlotskiAeward? GetKlotskiAewardArray(int id) => _klotskiAeward[id];
}
