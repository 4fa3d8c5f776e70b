using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

abstract class StageFight(EFightType type) : FightKind(type)
{
    public override void Report(FightOutcome outcome) => Send(
        MsgId.CCMD_BATTLE_END, new Msg.PVEFightId { Id = Plan.Ticket }, Plan.StageId, param2: outcome.Stars, openWait: true);

    public override long Recommended => JsonMgr.GetSingleton().GetCopyLevelByID(Plan.StageId)?.combat ?? 0;

    public override int? VictoriesToLevel => BattleMgr.Instance.VictoriesToLevel;

    public override void Retry() => BattleMgr.Instance.BeginCombat(Plan.StageId);
}

sealed class CampaignFight() : StageFight(EFightType.Pve)
{
    /// <summary>To the map of the stage. The player may have turned to another chapter since he left his city.</summary>
    public override void Leave() => ToCity(
        [.. Way.TakeWhile(screen => screen.Id != UIID.BattleNew), new(UIID.BattleNew, [BattleMgr.getChapter(Plan.StageId)])]);

    /// <summary>
    /// To the map, where the way goes on to the next stage, and after a chapter's finale to the map of the next one. Who has fought a
    /// stage again is led to where he stands. From there back leads out to the city.
    /// </summary>
    public override void Next()
    {
        var campaign = BattleMgr.Instance;
        int chapter = BattleMgr.getChapter(Plan.StageId), next = campaign.GetlevelID(BattleMgr.getTpe(Plan.StageId));
        bool isNews = campaign.isPass;
        if (!isNews) chapter = BattleMgr.getChapter(next);
        else if (campaign.isFinally(Plan.StageId) && campaign.GetCopyData(chapter + 1) != null) chapter++;
        campaign.isNext = true;
        UIFace.GetSingleton().ForgetWayBack();
        BattleCtrl.Open(chapter);
        if (!isNews) campaign.OpenCustoms(next);
    }
}

sealed class WeekdayFight() : StageFight(EFightType.Activity)
{
    /// <summary>Back to the chapter's difficulties.</summary>
    public override void Next() => ToCity(
        [.. Way.TakeWhile(screen => screen.Id != UIID.ActivityBattle), new(UIID.ActivityBattle, []),
            new(UIID.AelecttheDifficulty, [BattleMgr.getChapter(Plan.StageId)])]);
}
