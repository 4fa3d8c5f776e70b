using Qingshi.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>A soldier of the greatest legion that takes him without asking.</summary>
sealed class Legion(Lord lord)
{
    /// <summary>He gives a point a day while it costs no more than this share of his copper.</summary>
    const double Generosity = 0.2;

    bool _hasSignedUp;

    JsonMgr Tables => lord.Tables;

    public void Serve() => lord.Visit(GameFunction.Legion, () =>
    {
        if (lord.FirstToday("legion"))
        {
            Enlist();
            Worship();
            Donate();
        }
        FightBosses();
        Contest();
    });

    /// <summary>He signs up when his legion fights for the city, looks how that ended, and takes his share while it is held.</summary>
    public void Contest() => lord.Visit(GameFunction.Legion, () =>
    {
        if (lord.Role.Gid == 0) return;
        var city = lord.Ask(MsgId.CCMD_CORPS_RES_BATTLE).Body<Msg.CorpsRob>(MsgId.SCMD_CORPS_RES_BATTLE);
        var phase = (ContestPhase)city.State;
        if (phase == ContestPhase.Peace && _hasSignedUp)
        {
            var battle = lord.Ask(MsgId.CCMD_CORPS_ROB_RECORD).Body<Msg.CorpsRobRecord>(MsgId.SCMD_CORPS_ROB_RECORD);
            lord.Diary.Fought("legions' city", battle.VictoryId == lord.Role.Gid);
            _hasSignedUp = false;
        }
        if (phase == ContestPhase.SignUp && !_hasSignedUp && (city.CorpsId == lord.Role.Gid || city.AttackId == lord.Role.Gid))
        {
            lord.Do(MsgId.CCMD_CORPS_ROB_SIGNUP, new Msg.OnCorpsRobSignUp { StubInfo = lord.Knows.LineUps });
            _hasSignedUp = true;
        }
        if (phase != ContestPhase.Battle && city.OnwerList is [var share] && lord.Time - share.GetTime >= Tables.IncomeSeconds())
            lord.Do(MsgId.CCMD_CORPS_RC_AWARD);
    });

    void Enlist()
    {
        var best = lord.Ask(MsgId.CCMD_CORPS_LIST).Body<Msg.CorpsList>(MsgId.SCMD_CORPS_LIST).Cn
            .First(legion => legion.Camp == lord.Role.Camp && legion.LvLimit <= lord.Level && legion.ExamineType == 1);
        if (best.Id == lord.Role.Gid) return;
        if (lord.Role.Gid != 0) lord.Do(MsgId.CCMD_CORPS_EXIT);
        lord.Do(MsgId.CCMD_CORPS_JOIN, new Msg.EquipCommon { Ul = best.Id });
    }

    void Worship()
    {
        var kind = lord.Copper >= Tables.WorshipPrice(WorshipKind.Copper).Count ? WorshipKind.Copper : WorshipKind.Free;
        lord.Do(MsgId.CCMD_CORPS_WORSHIP, subId: (int)kind);
    }

    void Donate()
    {
        int level = lord.Knows.Latest(MsgId.SCMD_CORPS_BASEINFO).Read<Msg.CorpsNode>().Lv;
        var bonuses = lord.Knows.Latest(MsgId.SCMD_CORPS_DONATE).Read<Msg.PropertyList>().List;
        var kind = Tables.GetDonateArray().Where(kind => kind.limit <= level).MinBy(Reached)!;
        if (Reached(kind) < LegionRules.FullDonation && Tables.DonationPrice(Means.Copper, Reached(kind), 1) <= Generosity * lord.Copper)
            lord.Do(MsgId.CCMD_CORPS_DONATE, subId: kind.attribute, param1: (uint)Means.Copper, param2: 1);

        int Reached(JsonData.Donate kind)
        {
            float bonus = bonuses.FirstOrDefault(bonus => bonus.Attr == kind.attribute)?.Num ?? 0;
            return (int)MathF.Round(LegionRules.FullDonation * bonus / kind.max);
        }
    }

    /// <summary>The furthest boss who is alive and not above his level, or else the first who is alive.</summary>
    void FightBosses()
    {
        while (lord.Role.CorpsChapterRef < Tables.BossFightsADay())
        {
            var told = lord.Ask(MsgId.CCMD_CORPS_COPY_REQ).Body<Msg.corpsChapter>(MsgId.SCMD_CORPS_COPY_RES);
            var alive = told.ChapterList.Where(boss => boss.IsOpen && boss.LevelId <= told.IsOpenIndex).ToArray();
            var boss = alive.LastOrDefault(boss => Tables.GetCopyLevelByID(boss.LevelId)!.level <= lord.Level) ?? alive.FirstOrDefault();
            if (boss == null) return;
            lord.Ask(MsgId.CCMD_CORPS_COPYFIGHT_REQ, subId: boss.LevelId);
            var wave = UnitStart.Waves(Tables, Tables.GetCopyLevelByID(boss.LevelId)!.monster)[0]
                .Zip(boss.MonsterHp, (unit, left) => unit with { CurHP = left });
            var outcome = lord.Fight($"boss {boss.LevelId}", EFightType.CorpsCopy, lord.Own(), [[.. wave]], recovers: false);
            lord.Do(MsgId.CCMD_CORPS_FIGHT_END_REQ,
                new Msg.corpsChapterMonsterHp { ChapterId = boss.LevelId, MonsterHp = { outcome.Enemies.Select(unit => unit.CurHP) } });
        }
    }
}
