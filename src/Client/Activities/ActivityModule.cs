/*
 * Keeps the client's copy of the activity goals and the player's counters in step with the server.
 * Register binds messages to handlers, which change CActivity, _counters or a manager's list
 * before they tell Role or the event listeners, so that whoever is told reads the new state.
 * Connect gives each red dot its test and AddDots hangs those tests on paths of the dot tree, so
 * the parameters in both have to agree. Claim and BuyFund only send; the state moves when
 * OnActivityComplete or OnBuyFund runs. SignedOut empties these stores.
 */
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The messages and red dots of the hub, of both wheels and of the daily gifts.</summary>
public sealed partial class ActivityModule : ModuleBase<ActivityModule>
{
    /// <summary>The parameter of a red dot that stands for a whole screen.</summary>
    public const int Any = 0;

    /// <summary>What the server counts: top-ups, spending, draws and the fund.</summary>
    Msg.RoleActivityData _counters = new();

    /// <summary>The prizes of the compass's last draw.</summary>
    public List<Item> cItemList { get; private set; } = [];

    static Role Me => Role.Instance;

    protected override void Register()
    {
        OnEvenEmpty<OnlineAwardList>(MsgId.SCMD_ONLINEGIFT_LIST, OnLineGift);
        OnEvenEmpty<Msg.ActivityCfgs>(MsgId.SCMD_ACTIVITY_CONFIG, OnActivityConfig);
        On<Msg.ActivityCfgs>(MsgId.SCMD_ACTIVITY_UPDATE, OnConfigUpdate);
        RegistEvent(MsgId.SCMD_ACTIVITY_AWARD_OVER, OnActivityComplete);
        RegistEvent(MsgId.SCMD_BUY_FUND, OnBuyFund);
        RegistEvent(MsgId.SCMD_FUND_NUMBER_CHANGE, OnFundNumChange);
        On<Msg.RoleActivityData>(MsgId.SCMD_EVENT_DATA_CHANGE, OnDataChange);
        On<ItemCollect>(MsgId.SCMD_COMPASS_LOTTERY, EightLottery);
        On<ItemCollect>(MsgId.SCMD_ACTIVITY_LOTTERY, OnActivityLottery);
    }

    protected override void Connect()
    {
        SupplyWays();
        // Any is 0, a number that no ActivityType has, so one test serves both the whole hub and a
        // single activity.
        Dot(NotifyCheckType.OpenAct, p => p[0] == Any ? HasAnything() : HasAward((ActivityType)p[0]));
        // 1 asks for the goals of the whole server, 0 for those of the player's own level, as
        // AddDots passes them.
        Dot(NotifyCheckType.Fund, p => HasFund(isGlobal: p[0] == 1));
        Dot(NotifyCheckType.ActivityCompass, () => Holdings.Of(ActivityRules.CompassTicket) > 0);
        Dot(NotifyCheckType.OnLine, () => OnLineMgr.Instance.IsDue);
        Dot(NotifyCheckType.SignIn, () => Me.HasOpen(GameFunction.SignIn) && !Me.isSignIn);
        Dot(NotifyCheckType.Question, () => Me.HasOpen(GameFunction.Quiz) && Me.Question == QuizRules.Open);
    }

    protected override void AddDots(NotifyMgr tree)
    {
        tree.Add("Activity/OpenActivity", NotifyCheckType.OpenAct, Any);
        tree.Add("Activity/SignIn", NotifyCheckType.SignIn);
        tree.Add("RecruitList/Answer", NotifyCheckType.Question);
        tree.Add("online_btn", NotifyCheckType.OnLine);
        foreach (var type in Enum.GetValues<ActivityType>())
        {
            // ChongZhiFuDai, for example, gets OpenActivity/Act/ChongZhiFuDai with parameter 3. A
            // type that GetActivityOwner doesn't know would get an empty middle part, so a new
            // type needs its place there first.
            string path = $"OpenActivity/{GetOwnerName(type)}/{type}";
            if (type == ActivityType.ChengZhangJiJin)
            {
                tree.Add($"{path}/chengzhangjijin", NotifyCheckType.Fund, 0);
                tree.Add($"{path}/quanfujiangli", NotifyCheckType.Fund, 1);
            }
            else tree.Add(path, type == ActivityType.CangBaoGe ? NotifyCheckType.ActivityCompass : NotifyCheckType.OpenAct, (int)type);
        }
    }

    protected override void SignedOut()
    {
        CActivity.Clear();
        (_counters, cItemList) = (new(), []);
        OnLineMgr.Instance.ClearOnLine();
        AnswerQuestionMgr.Instance.Clear();
    }

    public void Claim(int id)
    {
        EDebug.Log($"GetAward ~~~~~~~~~~~~~~~~~~~~~~ {id}");
        Send(MsgId.CCMD_ACTIVITY_GETAWARD, id, openWait: true);
    }

    public void BuyFund() => Send(MsgId.CCMD_BUY_FUND, openWait: true);

    void OnLineGift(ServerMsgObj _, OnlineAwardList list)
    {
        OnLineMgr.Instance.SyncOnLineList(list.AwardItems);
        Tell(EventConst.SHOWONLINEBTN);
        Tell(EventConst.AWARDDISPLAY);
    }

    void OnActivityConfig(ServerMsgObj msg, Msg.ActivityCfgs configs)
    {
        EDebug.Log($"OnActivityConfig body {msg.body == null}~~~~~~~~");
        foreach (var config in EDebug.EnableDebug ? configs.Acts : [])
            EDebug.LogFormat("ActCfg ID:{0} Subject:{1} Con:{2} Value:{3} award {4}", config.Id, config.Subject,
                config.Condition, config.Value, string.Concat(config.Reward.Select(gift => $" Item {gift.Id} ItemNum {gift.Number}")));
        // Goals that the new configuration lacks must go, which OnConfigUpdate alone wouldn't do,
        // as it only adds and replaces. ONACTIVITYINIT is told while there are no goals; they come
        // right after it.
        CActivity.Clear();
        Tell(EventConst.ONACTIVITYINIT);
        OnConfigUpdate(configs);
    }

    void OnConfigUpdate(Msg.ActivityCfgs configs)
    {
        foreach (var config in configs.Acts)
        {
            var type = ActivityRules.TypeOf(config.Subject);
            // The old goal with this id makes way and the new one goes to the end: updating 1 in
            // 1, 2, 3 leaves 2, 3, 1. The order matters, as IsActivityOpen reads the window from
            // the first goal.
            CActivity[type] = [.. Configs(type).Where(old => old.Id != config.Id), config];
        }
        Role.OnActivityUpdate(configs.Acts.Select(config => ActivityRules.TypeOf(config.Subject)).Distinct());
    }

    void OnActivityComplete(ServerMsgObj msg)
    {
        if (CActivity.Values.SelectMany(list => list).FirstOrDefault(config => config.Id == msg.SubId) is not { } claimed)
        {
            Log.Error($"ActivityModule.OnActivityComplete no such activity {msg.SubId}");
            return;
        }
        // A state other than 0 counts as claimed, so GetActivityData shows the goal as Awarded and
        // MayClaim passes over it from here on.
        claimed.State = 1;
        Tell(EventConst.ONACTIVITYCOMPLETE, (int)ActivityRules.TypeOf(claimed.Subject));
    }

    void OnBuyFund()
    {
        EDebug.Log("购买基金成功");
        // IsMet holds back the personal fund goals until this is true, so it is set before Role
        // hears of the fund.
        _counters.Fund = true;
        CanvasView.Instance.AddNotice("成長基金購買成功", 0);
        Role.OnActivityUpdate(ActivityType.ChengZhangJiJin);
    }

    void OnFundNumChange(ServerMsgObj msg)
    {
        EDebug.LogFormat("购买基金人数变更 {0}", msg.SubId);
        _counters.FundNum = (int)msg.SubId;
        Role.OnActivityUpdate(ActivityType.ChengZhangJiJin);
    }

    void OnDataChange(Msg.RoleActivityData counters)
    {
        (ActivityType Type, bool HasMoved)[] measured =
        [
            (ActivityType.ChengZhangJiJin, true),
            (ActivityType.ChongZhiFuDai, counters.OnceNum != OnceNum || !counters.ChargeRec.Equals(ChargeRec)),
            (ActivityType.MeiRiChongZhi, counters.DayNum != DayNum),
            (ActivityType.KaiFuLeiChong, counters.TotalNum != TotalNum),
            (ActivityType.ZhaoMuXianShi, counters.Recruit != RecruitNum),
            (ActivityType.LeiJiXiaoFei, counters.TotalPay != TotalPay),
        ];
        // The comparisons above have to run before this line, because OnceNum, DayNum and the
        // others read _counters. If DayNum goes from 600 to 1200 and nothing else moves, Role
        // hears of MeiRiChongZhi and of the fund, which is reported each time.
        _counters = counters;
        EDebug.LogFormat("ActivityModule OnDataChange 是否购买 {0} 单笔 {1} 每日充值 {2} 总共 {3} 招募 {4} 基金 {5} 总共消费 {6}",
            HasBuyFund, OnceNum, DayNum, TotalNum, RecruitNum, FundNum, TotalPay);
        Role.OnActivityUpdate(measured.Where(activity => activity.HasMoved).Select(activity => activity.Type));
    }

    void EightLottery(ItemCollect prizes) =>
        Tell(EventConst.GETCOMPASSAWARD, ItemMgr.Instance.compassList = Util.ArrangeItems(prizes.Items));

    void OnActivityLottery(ItemCollect prizes)
    {
        cItemList = Util.ArrangeItems(prizes.Items);
        // The event carries the id of the first prize alone; an empty draw replaces the list but
        // tells nobody.
        if (cItemList is [var first, ..]) Tell(EventConst.LUCKYDRAW, first.ItemID);
    }
}
