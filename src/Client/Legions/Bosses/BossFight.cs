using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Battle;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>A fight against a boss of the legion, who begins with what the others have left of him.</summary>
sealed class BossFight() : FightKind(EFightType.CorpsCopy)
{
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public static int FightsLeft => Math.Max(0, Tables.BossFightsADay() - Role.Instance.CorpsCopyTimes);

    public static string FightsText => $"{FightsLeft}/{Tables.BossFightsADay()}";

    public static void Begin(CorpsCopy boss)
    {
        var row = Tables.GetCopyLevelByID(boss.id)!;
        FightUnitData[] wave = [.. UnitStart.Waves(Tables, row.monster)[0].Zip(boss.currentHp, (unit, left) => unit with { CurHP = left })];
        Fights.Instance.Start(new(EFightType.CorpsCopy, LineUps.Own(StubType.PVE), [wave], new([row.scene[0]], row.fog, row.sound))
        {
            StageId = row.ID, Title = row.name, Recovers = false,
        });
    }

    /// <summary>Every blow at the boss counts: who leaves him standing has done his part.</summary>
    public override Verdict VerdictOf(bool won) => Fights.Instance.HasWin ? Verdict.Victory : Verdict.Merit;

    public override void Report(FightOutcome outcome) => Send(
        MsgId.CCMD_CORPS_FIGHT_END_REQ,
        new Msg.corpsChapterMonsterHp { ChapterId = Plan.StageId, MonsterHp = { outcome.Enemies.Select(unit => unit.CurHP) } },
        openWait: true);

    /// <summary>Whose legion is gone meanwhile can't return to its boss.</summary>
    public override void Leave() => ToCity(Role.Instance.Corps != 0 ? Way : [new(UIID.Corps, [])]);
}
