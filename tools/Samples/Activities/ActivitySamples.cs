using System.Collections;
using Google.Protobuf;
using Qingshi.Client.Activities;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Samples;

public static class ActivitySamples
{
    const int Day = 86400, EightTicket = 71021;

    static readonly string[] s_names = ["江東小霸王", "臥龍先生", "常山子龍", "西涼錦馬超", "河北一枝花", "潁川書生", "虎牢關前", "白衣渡江"];

    static long Now => TimeMgr.GetUtcServerTime();

    [Sample("activity-level", UIID.Activity)]
    public static void Level() => Hub(ActivityType.DengJiJiangLi);

    [Sample("activity-fund", UIID.Activity)]
    public static void Fund() => Hub(ActivityType.ChengZhangJiJin);

    [Sample("activity-top-ups", UIID.Activity)]
    public static void TopUps() => Hub(ActivityType.KaiFuLeiChong);

    [Sample("activity-packs", UIID.Activity)]
    public static void Packs() => Hub(ActivityType.ChaoZhiGouMai);

    [Sample("activity-compass", UIID.Activity)]
    public static void Compass() => Hub(ActivityType.CangBaoGe);

    [Sample("week-login", UIID.Award)]
    public static void LoginDays() => Week(SevenActivityType.qitiandenglu);

    [Sample("week-level", UIID.Award)]
    public static void LevelRace() => Week(SevenActivityType.chongjikuanghuan);

    [Sample("week-power", UIID.Award)]
    public static void PowerRace() => Week(SevenActivityType.tianxiadiyi);

    [Sample("week-bargain", UIID.Award)]
    public static void Bargain() => Week(SevenActivityType.qitianchaozhi);

    [Sample("week-top-ups", UIID.Award)]
    public static void DailyTopUps() => Week(SevenActivityType.lianxuchongzhi);

    [Sample("week-ranking", UIID.Award)]
    public static void Ranking()
    {
        SevendaysMgr.Instance.RankData.RankList.AddRange(s_names.Select((name, i) => new rank_item
        {
            Name = name, Power = 186_400 - 9_130 * i, HeadId = 10301 + i % 4, FrameId = 20600, Uid = 100_005 + i,
        }));
        Week(SevenActivityType.zhanlidiyi);
    }

    [Sample("sign-in", UIID.SignIn)]
    public static void Calendar() => Open(UIID.SignIn, me => (me.isSignIn, me.SignInTime) = (true, TimeMgr.GetServerTime().Day * 2 / 3));

    [Sample("sign-in-gift", UIID.SignIn)]
    public static void SignInGift() => Open(UIID.SignIn);

    [Sample("meal", UIID.GetPower)]
    public static void Meal() => Open(UIID.GetPower, me => me.isRecover = MealState.Served);

    [Sample("treasure-pot", UIID.TreasurePot)]
    public static void Pot() => Open(UIID.TreasurePot);

    [Sample("treasure-pot-empty", UIID.TreasurePot)]
    public static void EmptyPot() => Open(UIID.TreasurePot, me => me.SetRoleTimes(RoleTimes.BuyCopper, 99));

    [Sample("eight-gates", UIID.EightLottery)]
    public static void EightGates() => Open(UIID.EightLottery, _ => ItemMgr.Instance.UpdateItem(new(EightTicket, 12)));

    [Sample("online-gifts", UIID.OnLineGift)]
    public static void OnlineGifts() => Open(UIID.OnLineGift, _ => OnLineMgr.Instance.SyncOnLineList([new() { Id = 10, Value = 400 }]));

    [Sample("quiz", UIID.AnswerQuestion)]
    public static void Quiz() => Open(UIID.AnswerQuestion, me => me.Question = QuizRules.Open);

    [Sample("quiz-taken", UIID.AnswerQuestion)]
    public static void QuizTaken() => Open(UIID.AnswerQuestion, me => (me.QuestionsTm, me.Question) = (Now, QuizRules.Taken));

    [Sample("quiz-question", UIID.AnswerQuestion)]
    public static void Question()
    {
        Quiz();
        var view = CanvasView.CanvasRoot.GetBelow<AnswerQuestionView>()!;
        view.Examination = view.Run(Forever());
        AnswerQuestionMgr.Instance.RandomQues();
        var longest = JsonMgr.GetSingleton().GetAnswerQuestionArray().MaxBy(question => question.problem.Length)!;
        view.UpdataQuestion(longest);
        view.Mark(longest.correct == "A" ? "B" : "A", longest.correct);

        static IEnumerator Forever()
        {
            while (true) yield return null;
        }
    }

    [Sample("limited-hero", UIID.LimitHero)]
    public static void LimitedHero()
    {
        ActivityStartTimeMgr.Instance.SetActivityStartTime(new(ActivityTimeType.LimitHero, [new(Now - Day, Now + 3 * Day + 600)]));
        ActivityStartTimeMgr.Instance.Update();
        Open(UIID.LimitHero);
        var rows = s_names.Select((name, i) => new LimitLotteryScoreObj
        {
            Uid = (uint)i, Name = name, Rank = (uint)i + 1, Score = 600 / ((uint)i + 1), Freetimes = 1,
        }).ToArray();
        Hear(LimitHeroModule.GetSiongleton(), MsgId.SCMD_LIMITHERO_SCORE, new LimitLotteryScoreList { List = { rows, rows[2] } });
        CanvasView.Instance.ClearWaiting();
    }

    static void Hub(ActivityType type)
    {
        PlayerSamples.SignIn();
        var goals = JsonMgr.GetSingleton().GetActivityGoals().Select(goal => new Msg.ActivityCfg
        {
            Id = goal.ID, Subject = goal.subject, Value = goal.value, Payfor = { goal.payfor },
            Starttime = Now - Day, Endtime = Now + 6 * Day,
            State = goal.ID % 100 is > 1 and < 7 && goal.subject is 21 or 41 ? 1 : 0,
            Reward = { goal.reward.Select(gift => new Msg.awardItem { Id = (uint)gift.item, Number = (uint)gift.num }) },
        });
        var activities = ActivityModule.GetSiongleton();
        Hear(activities, MsgId.SCMD_ACTIVITY_CONFIG, new Msg.ActivityCfgs { Acts = { goals } });
        Hear(activities, MsgId.SCMD_EVENT_DATA_CHANGE, new Msg.RoleActivityData { Fund = true, FundNum = 57, TotalNum = 12_800 });
        ActivityCtrl.Open(ActivityModule.GetActivityOwner(type));
        Choose((int)type);
    }

    static void Week(SevenActivityType type)
    {
        Open(UIID.Award, me =>
        {
            me.OpenAreaTime = Now - 3 * Day;
            me.TopUp = me.ActivityLevel = me.ActivityPower =
                new() { StartTime = me.OpenAreaTime, EndTime = Now + 3 * Day, State = { 2, 2, 1, 0 } };
            me.SevenDaysOverflow = me.TopUp;
        });
        Choose((int)type);
    }

    static void Choose(int tab) => CanvasView.CanvasRoot.GetBelow<ActivityTabs>()!.Select(tab);

    static void Hear(ModuleBase module, MsgId id, IMessage body) => module.OnMsg(new(id, 0, 0, 0, body.ToByteArray()));

    static void Open(UIID screen, Action<Role>? prepare = null)
    {
        PlayerSamples.SignIn();
        prepare?.Invoke(Role.Instance);
        if (screen is UIID.SignIn or UIID.TreasurePot or UIID.OnLineGift) UISamples.Backdrop();
        UIFace.GetSingleton().Open(screen);
    }
}
