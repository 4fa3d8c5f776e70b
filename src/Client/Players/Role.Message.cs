using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

// The server's message of the whole record, and the log-out.
partial class Role
{
    const int LevelBands = 1001;

    /// <summary>
    /// Applies the whole record. The order counts: the popup of a new level reads the stamina. Lists that the message leaves
    /// empty stay as they are.
    /// </summary>
    public void SetData(Msg.RoleMsg msg, bool init)
    {
        foreach (var currency in Purse.Currencies) Put(currency, Purse.Get(msg, currency));
        SetRoleTimes(RoleTimes.BuyPower, msg.PowerNum);
        SetRoleTimes(RoleTimes.BuyCopper, msg.CoinsNum);
        SetRoleTimes(RoleTimes.BuyVigour, msg.VigourNum);
        SetRoleTimes(RoleTimes.MallRefresh, msg.VipRefNum);
        if (!init) ReportVip(msg.Viplevel);
        for (int i = 0; i < msg.VipAward.Count; i++) Put(VipAward, i, msg.VipAward[i]);

        RoleName = msg.Nickname;
        RoleId = msg.Uid;
        HeadId = msg.HeadID;
        Level = msg.Level;
        Corps = msg.Gid;
        Sex = msg.Sex;
        HeadCaseId = msg.FrameId;
        Imageid = msg.Imageid;
        FirstBuyTotem = msg.Firstbuytotem;
        DiviProgress = msg.Progress - 1;
        DiviLucky = msg.Lucky;
        Camp = msg.Camp;
        Vip = msg.Viplevel;
        FirstHeadID = msg.FirstHeadID;
        ConsumePower = msg.ConsumePower;
        ConsumeVigour = msg.ConsumeVigour;
        PowerCountDown = msg.PowerCountdown;
        VigourCountDown = msg.VigourCountdown;
        LotNum = msg.LotNum;
        BestArenaRank = msg.MaxArenaRank;
        LotteryFree = msg.LotteryFree;
        Recharge = msg.Recharge;
        isSignIn = msg.IsSign;
        EDebug.Log($"系统同步签到状态：{isSignIn}");
        ReplSign = msg.ReplSign;
        SignInTime = msg.Signs;
        JourmeyReplaceTimes = msg.BeheadCount;
        FirstLuckyDraw = msg.FirstLuckyDraw;
        CorpsCopyTimes = (int)msg.CorpsChapterRef;
        VipMonthNum = msg.VipMonthNum;
        VipYearNum = msg.VipYearNum;
        VipUnlimitNum = msg.VipUnlimitNum;
        VipMonthTm = msg.VipMonthTm;
        VipYearTm = msg.VipYearTm;
        VipUnlimitTm = msg.VipUnlimitTm;
        ProtectTm = msg.ProtectTm;
        Protected = msg.Protected;
        SingTm = msg.SignTm;
        CoprsName = msg.CorpName;
        isRecover = msg.IsRecover;
        EDebug.Log($"系统同步体力领取状态：{isRecover}");
        QuestionsTm = msg.QuestionsTm;
        Question = msg.Questions;
        SevenStar = msg.SevenStar;
        SevenStarWeakenTime = msg.SevenStarWeaken;
        SevenStarReset = msg.SevenStarReset;
        KlotskiRTime = msg.KlotskiRTime;
        OpenPeakArena = msg.OpenPeakArena;
        IntervalReadTimes = msg.MindCountdown;
        TopUp = msg.TopUp;
        ActivityLevel = msg.ActivityLevel;
        ActivityPower = msg.ActivityPower;
        SevenDaysOverflow = msg.SevenDaysOverflow;
        OpenAreaTime = msg.OpenAreaTime != 0 ? msg.OpenAreaTime : TimeMgr.GetUtcServerTime();

        if (msg.State.Count > 0) Seven = [.. msg.State];
        if (msg.Ffs.Count > 0) CaseIdArray = [.. msg.Ffs];
        if (msg.ShopRef.Count > 0) ShopRef = [.. msg.ShopRef];
        (RoleChatData.UserId, RoleChatData.isOnLine, RoleChatData.Corpname) = (msg.Uid, true, msg.CorpName);
        for (int i = 0; i < msg.SevenStarBox.Count; i++) Put(SevenStarBox, i, (int)msg.SevenStarBox[i]);
        foreach (var id in Enum.GetValues<ItemID>()) Tell(EventConst.UPITEMNUM, id);
        ServerModules.Instance.Announce(init ? Moment.FirstRecordSet : Moment.RecordSet);
    }

    /// <summary>A line for each level that is new, with the band of the player's own level.</summary>
    void ReportVip(int reached)
    {
        for (int vip = Vip + 1; vip <= reached; vip++)
        {
            string band = JsonMgr.GetSingleton().GetRange(LevelBands, Level);
            AnalyzeMgr.Instance.Record("VIP等级", ("Vip比例", $"VIP{vip}"), ($"到达VIP{vip}等级分布", band));
        }
    }

    static void Put(List<int> list, int index, int value)
    {
        if (index < list.Count) list[index] = value;
        else list.Add(value);
    }

    /// <summary>
    /// The player leaves. Plain numbers stay until the next record replaces them; whatever the next player's record could
    /// leave standing goes now.
    /// </summary>
    public void Clear()
    {
        ServerModules.Instance.Announce(Moment.SignedOut);
        isFirstLogin = false;
        TotalFightPower = 0;
        foreach (var heroes in _stubData.Values) heroes.Clear();
        foreach (int slot in StubOpen.Keys) StubOpen[slot] = false;
        _level = 0;
        BestArenaRank = 0;
        OnLine = false;
        CaseIdArray = null!;
        VipAward = SevenStarBox = Seven = ShopRef = null!;
        RoleCdDic.Clear();
    }
}
