using Qingshi.Client.Battle;
using Qingshi.Protocol;

namespace Qingshi.Client.Legions;

// The bosses and the contested city.
partial class CorpsModule
{
    void RegisterContests()
    {
        On<Msg.corpsChapter>(MsgId.SCMD_CORPS_COPY_RES, OnCorpsCopyInfo);
        RegistEvent(MsgId.SCMD_CORPS_COPYFIGHT_RES, OnCorpsCopyFightingBegin);
        OnEvenEmpty<Msg.corpsChapterState>(MsgId.SCMD_CORPS_FIGHT_END_RES, OnCorpsCopyEnd);
        On<Msg.corpsChapterState>(MsgId.SCMD_CORPS_CHAPTER_STATE, CorpsCopySingleton);
        OnEvenEmpty<Msg.CorpsRob>(MsgId.SCMD_CORPS_RES_BATTLE, OnCorpsResRespose);
        RegistEvent(MsgId.SCMD_CORPS_ROB_SIGNUP, OnSignupDataRespose);
        On<Msg.OnwerInfo>(MsgId.SCMD_CORPS_RC_AWARD, OnGetCorpsRobAward);
        On<Msg.SignUpData>(MsgId.SCMD_CORPS_ROB_DETAIL, OnRobDetailRespose);
        On<Msg.SignUpData>(MsgId.SCMD_CORPS_ROB_NEWS, OnRobDetailRespose);
        On<Msg.CorpsRobRecord>(MsgId.SCMD_CORPS_ROB_RECORD, OnCorpsRobRecord);
    }

    public void OnCorpsCopyInfoMsg() => Send(MsgId.CCMD_CORPS_COPY_REQ);

    public void OnCorpsCopyFightingMsg(int bossId) => Send(MsgId.CCMD_CORPS_COPYFIGHT_REQ, bossId);

    public void OnCorpsCopyRefresh(int level) => Send(MsgId.CCMD_CORPS_COPY_REFRESH, level);

    public void AskForCity() => Send(MsgId.CCMD_CORPS_RES_BATTLE, openWait: true);

    public void Attack() => Send(MsgId.CCMD_CORPS_ROB_ATTACK);

    public void CollectIncome() => Send(MsgId.CCMD_CORPS_RC_AWARD);

    public void AskForSignUps() => Send(MsgId.CCMD_CORPS_ROB_DETAIL);

    public void AskForRecord() => Send(MsgId.CCMD_CORPS_ROB_RECORD);

    static bool IsCalledUp() => Corps is { BaseData: { } own, corpsRobData: { isSignup: false } city } && city.Involves(own.CorpsID);

    static void OnCorpsCopyInfo(Msg.corpsChapter chapter)
    {
        (Corps.resetTimes, Corps.finishLevel) = ((int)chapter.Refresh, (int)chapter.IsOpenIndex);
        foreach (var stage in chapter.ChapterList) Corps.AddCorpsCopyInfo(new(stage));
        Tell(EventConst.COPRSCOPYINFOSINGLETON);
    }

    static void CorpsCopySingleton(ServerMsgObj msg, Msg.corpsChapterState stage)
    {
        Corps.AddCorpsCopyInfo(new(stage));
        (Corps.finishLevel, Corps.resetTimes) = ((int)msg.param1, (int)msg.param2);
        Tell(EventConst.COPRSCOPYINFOSINGLETON);
    }

    /// <summary>The fight begins also when its screen was closed meanwhile.</summary>
    static void OnCorpsCopyFightingBegin(ServerMsgObj msg)
    {
        Tell(EventConst.ONFIGHTINGBEGIN);
        if (Corps.GetCorpsCopyInfo((int)msg.SubId) is { } boss) BossFight.Begin(boss);
    }

    /// <summary>The header carries the rewards; progress comes with the other messages.</summary>
    static void OnCorpsCopyEnd(ServerMsgObj msg, Msg.corpsChapterState stage)
    {
        if (stage.LevelId != 0) Corps.AddCorpsCopyInfo(new(stage));
        Tell(EventConst.ONCORPSCOPYEND, (int)msg.SubId, (int)msg.param1);
        Fights.Instance.Settle(win: true, new() { Type = SettlementType.CorpsCopy, CorpsCoin = (int)msg.SubId, Cash = (int)msg.param1 });
    }

    static void OnCorpsResRespose(ServerMsgObj msg, Msg.CorpsRob city)
    {
        Corps.corpsRobData = new(city) { isSignup = msg.param1 == 1 };
        Tell(EventConst.CORPSROBINFO);
    }

    static void OnSignupDataRespose(ServerMsgObj msg)
    {
        if (Corps.corpsRobData is { } city) city.isSignup = msg.param1 == 1;
    }

    static void OnGetCorpsRobAward(Msg.OnwerInfo collected)
    {
        if (Corps.corpsRobData is not { } city) return;
        city.onwerInfo[collected.Onwer] = collected.GetTime;
        Tell(EventConst.GETCORPSROBAWARD);
    }

    static void OnRobDetailRespose(Msg.SignUpData sides)
    {
        Corps.corpsRobSignup.Clear();
        Corps.corpsRobSignup.AddRange(sides.ObjList.Select(side => new CorpsRobSignup(side)));
    }

    static void OnCorpsRobRecord(Msg.CorpsRobRecord record) => CorpsRobRecordCtrl.Open(record);
}
