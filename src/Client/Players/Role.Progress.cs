using Qingshi.Tables;

namespace Qingshi.Client.Players;

// How far the player is with daily gifts, cards and the modes.
partial class Role
{
    /// <summary>Draws since the last guaranteed hero.</summary>
    public int LotNum { get; set; }

    /// <summary>When the last free high-grade draw was made; 0 while one is due.</summary>
    public long LotteryFree { get; set; }

    /// <summary>The kinds of the last draws asked for, and whether the result on show is the limited hero's.</summary>
    public LotteryType lottery, limitHeroType;
    public bool isLimitHero;
    public bool FirstLuckyDraw;

    /// <summary>Sign-ins of this month.</summary>
    public int SignInTime
    {
        get;
        set
        {
            if (Set(ref field, value)) Log.Info($"已签到{value}次");
        }
    }

    /// <summary>Sign-ins of this month that were made up for.</summary>
    public int ReplSign
    {
        get;
        set
        {
            if (Set(ref field, value)) Log.Info($"已补签{value}次");
        }
    }

    public bool isSignIn { get; set; }

    public long SingTm { get; set; }

    /// <summary>Sign-ins made this month, or for 0 the days of this month that still lack one.</summary>
    public int GetSigninTime(int type) => type != 0 ? ReplSign + SignInTime : TimeMgr.GetServerTime().Day - ReplSign - SignInTime;

    /// <summary>The seven days of the first login: 0 not reached, 1 claimable, 2 claimed.</summary>
    public List<int> Seven { get => field ??= []; set; } = null!;

    /// <summary>The free stamina of meal times: 1 claimable, 2 claimed.</summary>
    public int isRecover { get; set; }

    /// <summary>The three raids on the war map.</summary>
    public bool isBeginPacify { get; set; }
    public bool isInvade { get; set; }
    public bool Apsara { get; set; }

    /// <summary>The first recharge was made.</summary>
    public bool Recharge { get; set; }

    /// <summary>Days left on the month and the year card; below 0 for an owned lifetime card.</summary>
    public int VipMonthNum { get; set { if (Set(ref field, value)) Tell(EventConst.GETAWARDDAYS); } }
    public int VipYearNum { get; set { if (Set(ref field, value)) Tell(EventConst.GETAWARDDAYS); } }
    public int VipUnlimitNum { get; set { if (Set(ref field, value)) Tell(EventConst.GETAWARDDAYS); } }

    /// <summary>When today's gift of a card was taken; 0 while it waits.</summary>
    public long VipMonthTm { get; set => TakeCard(ref field, value); }
    public long VipYearTm { get; set => TakeCard(ref field, value); }
    public long VipUnlimitTm { get; set => TakeCard(ref field, value); }

    static void TakeCard(ref long taken, long value)
    {
        if (taken == value && value != 0) return;
        taken = value;
        Tell(EventConst.ISGETAWARD);
    }

    /// <summary>The gifts of the VIP levels.</summary>
    public List<int> VipAward { get => field ??= []; set; } = null!;

    /// <summary>Quiz: 1 may start, 2 finished.</summary>
    public int Question
    {
        get;
        set
        {
            field = value;
            if (value is 0 or 2) Tell(EventConst.GETQUESTIONSAWARD);
        }
    }

    public long QuestionsTm { get; set; }

    /// <summary>An online gift is counted down.</summary>
    public bool OnLine { get; set; }

    /// <summary>Divination: the step, the luck, and whether the first totem was bought.</summary>
    public int DiviProgress { get => Math.Max(0, field); set; }
    public float DiviLucky { get; set; }
    public bool FirstBuyTotem { get; set; }

    public int JourmeyReplaceTimes { get; set; }

    /// <summary>Nobody may rob tokens until that second.</summary>
    public bool Protected { get; set; }
    public long ProtectTm { get; set; }

    /// <summary>The token whose pieces the player last wanted: it is chosen when he comes to put it together.</summary>
    public int FrontRobbedItem;

    public int SevenStar { get; set; }
    public int SevenStarWeakenTime { get; set; }
    public List<int> SevenStarBox { get => field ??= []; set; } = null!;

    /// <summary>Resets that are left.</summary>
    public int SevenStarReset { get; set; }

    public int KlotskiRTime { get; set; }

    public bool OpenPeakArena
    {
        get;
        set
        {
            if (Set(ref field, value)) Log.Info($"巅峰竞技场是否开启：{value}");
        }
    }

    public int BestArenaRank
    {
        get;
        set
        {
            int before = field;
            if (before == value) return;
            Log.Info($"BestArenaRank {before} {value}");
            if (before != 0 && value != 0) Tell(EventConst.ONARENABESTRANKCHANGE, before, value);
            field = value;
            OnActivityUpdate(ActivityType.JingJiChangPaiMing);
        }
    }

    /// <summary>Fights of today in the legion's chapters.</summary>
    public int CorpsCopyTimes;

    /// <summary>Refreshes used, by shop.</summary>
    public List<int> ShopRef { get => field ??= []; set; } = null!;

    /// <summary>The events of the server's first seven days, null while they don't run.</summary>
    public Msg.SevenDays? TopUp { get; set; }
    public Msg.SevenDays? ActivityLevel { get; set; }
    public Msg.SevenDays? ActivityPower { get; set; }
    public Msg.SevenDays? SevenDaysOverflow { get; set; }

    /// <summary>The second at which this server opened.</summary>
    public long OpenAreaTime;

    /// <summary>The officers have bowed since the sign-in.</summary>
    public bool isFirstLogin { get; set; }

    /// <summary>For each officer's house whether he faces the player.</summary>
    public Dictionary<int, bool> RotateDict { get => field ??= []; set; } = null!;
}
