using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>Whatever a red dot calls him to take.</summary>
sealed class Gifts(Lord lord)
{
    /// <summary>The daily tasks have a row of their own among the functions.</summary>
    const GameFunction DailyTasks = (GameFunction)33;

    const int MealOpen = 1, RightAnswers = 8, QuizSeconds = 90;

    JsonMgr Tables => lord.Tables;

    public void Collect()
    {
        lord.Visit(GameFunction.SignIn, SignIn);
        lord.Visit(GameFunction.Meals, Eat);
        lord.Visit(GameFunction.Quiz, SitQuiz);
        lord.Visit(GameFunction.FirstWeek, Celebrate);
        lord.Visit(GameFunction.Activities, ClaimGoals);
        lord.Visit(GameFunction.Activities, TakeOnlineGifts);
        lord.Visit(GameFunction.Activities, TryLuck);
        lord.Visit(GameFunction.Chat, ReadMail);
        ClaimTasks();
    }

    public void ClaimTasks()
    {
        lord.Visit(GameFunction.Tasks, ClaimLastingTasks);
        lord.Visit(DailyTasks, ClaimDailyTasks);
    }

    void SignIn()
    {
        if (!lord.Role.IsSign) lord.Do(MsgId.CCMD_ROLE_SINGNIN);
    }

    void Eat()
    {
        if (lord.Role.IsRecover != MealOpen || lord.Now.Hour is not (12 or 13 or 18 or 19)) return;
        if (lord.FirstToday(lord.Now.Hour < 18 ? "lunch" : "supper")) lord.Do(MsgId.CCMD_RECOVER_POWER);
    }

    void SitQuiz()
    {
        if (lord.Role.Questions != QuizRules.Open) return;
        lord.Do(MsgId.CCMD_QUESTION_AWARD, subId: RightAnswers);
        lord.Wait(QuizSeconds);
    }

    void Celebrate()
    {
        foreach (int day in Claimable(lord.Role.State))
        {
            lord.Do(MsgId.CCMD_ROLE_SEVENDAYS, subId: day);
            lord.Role.State[day] = DayState.Claimed;
        }
        if (lord.Role.ActivityLevel is not { } week || lord.Time > week.EndTime) return;
        var told = lord.Knows.Latest(MsgId.SCMD_SEVENDAYS_ROLE_DATA) is { Body: not null } news ? news.Read<Msg.RoleMsg>() : lord.Role;
        Claim(SevenActivityType.chongjikuanghuan, told.ActivityLevel);
        Claim(SevenActivityType.tianxiadiyi, told.ActivityPower);
        foreach (int day in Claimable(told.SevenDaysOverflow.State))
            if (lord.Gold >= int.Parse(Tables.GoalsOf(SevenActivityType.qitianchaozhi).ElementAt(day).condition[^1]))
                lord.Do(MsgId.CCMD_SEVENDAYS_AWARD, param1: (uint)SevenActivityType.qitianchaozhi, param2: day);

        void Claim(SevenActivityType race, Msg.SevenDays goals)
        {
            foreach (int day in Claimable(goals.State)) lord.Do(MsgId.CCMD_SEVENDAYS_AWARD, param1: (uint)race, param2: day);
        }
    }

    static int[] Claimable(IEnumerable<int> states) =>
        [.. states.Index().Where(day => day.Item == DayState.Claimable).Select(day => day.Index)];

    void ClaimGoals()
    {
        var answer = lord.Ask(MsgId.CCMD_ACTIVITY_CONFIG_REQUEST);
        var counted = answer.Body<Msg.RoleActivityData>(MsgId.SCMD_EVENT_DATA_CHANGE);
        foreach (var goal in answer.Body<Msg.ActivityCfgs>(MsgId.SCMD_ACTIVITY_CONFIG).Acts.Where(goal => goal.State == 0))
        {
            var type = ActivityRules.TypeOf(goal.Subject);
            long? progress = type switch
            {
                ActivityType.DengJiJiangLi => lord.Level,
                ActivityType.JingJiChangPaiMing => lord.Role.MaxArenaRank,
                ActivityType.ZhanLiJiangLi => lord.Power,
                ActivityType.ZhaoMuXianShi => counted.Recruit,
                ActivityType.LeiJiXiaoFei => counted.TotalPay,
                ActivityType.ChengZhangJiJin when !ActivityRules.IsPersonalFund(goal.Subject) => counted.FundNum,
                _ => null,
            };
            if (progress is { } reached && ActivityRules.Reaches(type, reached, goal.Value))
                lord.Do(MsgId.CCMD_ACTIVITY_GETAWARD, subId: goal.Id);
        }
    }

    void TakeOnlineGifts()
    {
        while (lord.Knows.Latest(MsgId.SCMD_ONLINEGIFT_LIST).Read<OnlineAwardList>().AwardItems is [var gift, ..]
            && gift.Value + lord.Knows.SecondsSince(MsgId.SCMD_ONLINEGIFT_LIST) >= gift.Condition)
            lord.Do(MsgId.CCMD_ONLINEGIFT_GETAWARD, param2: (int)gift.Id);
    }

    void TryLuck()
    {
        while (lord.Knows.Count(ActivityRules.CompassTicket) > 0) lord.Do(MsgId.CCMD_ACTIVITY_LOTTERY, subId: ActivityRules.OneDraw);
        while (lord.Knows.Count(Tables.GetCompassLotteryArray()[0].ID) > 0)
            lord.Do(MsgId.CCMD_COMPASS_LOTTERY, subId: ActivityRules.OneDraw);
        if (lord.FirstToday("limited hero")) lord.Do(MsgId.CCMD_LIMITHERO_BUY, subId: Team.OneHighDraw);
    }

    void ReadMail()
    {
        foreach (int mail in lord.Knows.Mails.Keys.ToArray()) lord.Do(MsgId.CCMD_MAIL_DELETE, subId: mail);
    }

    void ClaimLastingTasks()
    {
        while (lord.Knows.Latest(MsgId.SCMD_TASK_SYNC).Read<taskList>().Items.FirstOrDefault(IsDue) is { } task)
            lord.Do(MsgId.CCMD_TASK_GETAWAERD, subId: task.Id);

        bool IsDue(task_item task) => task.State == (int)TaskState.Claimable && Tables.GetTaskByID(task.Id)!.IsShownAt(lord.Level);
    }

    void ClaimDailyTasks()
    {
        while (lord.Knows.Latest(MsgId.SCMD_DAILY_SYNC).Read<DailyTaskMsg>().List.FirstOrDefault(IsDue) is { } task)
            lord.Do(task.Type == (int)DailyTaskType.Box ? MsgId.CCMD_DAILY_GETBOX : MsgId.CCMD_DAILY_GETAWAERD, subId: task.Id);

        bool IsDue(daily_item task) => task.State == (int)TaskState.Claimable && Tables.GetDailyTask(task.Id)!.IsShownAt(lord.Level);
    }
}
