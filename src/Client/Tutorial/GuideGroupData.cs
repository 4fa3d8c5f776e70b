using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tutorial;

/// <summary>A lesson that the player hasn't had yet.</summary>
public sealed class GuideGroupData(int id)
{
    const int FirstSummon = 1, SecondPlace = 13, FreeDraw = 14, Gear = 25, HuangfuSong = 11300;

    public int GroupID => id;

    public bool isFinished { get; set; }

    public GuideGroup gg => JsonMgr.GetSingleton().GetGuideGroupByID(id)!;

    public UIID panel => (UIID)gg.panel;

    public GuideTrigger trigger => (GuideTrigger)gg.trigger;

    public int priority => gg.priority;

    public int finishedId => gg.finishedID;

    public int[] Guide => gg.guids;

    /// <summary>It leads into a fight, and is over only when that is won.</summary>
    public bool EndsWithVictory => finishedId == 0;

    /// <summary>Neither the level nor the furthest stage ever falls: such a lesson can't become due any more.</summary>
    public bool IsOutgrown => (trigger, gg.Numbers()) switch
    {
        (GuideTrigger.Level, [var level]) => level < Role.Instance.Level,
        (GuideTrigger.Stage, [var stage]) => stage < FurthestStage,
        _ => false,
    };

    /// <summary>False when the player has done already what it would show him.</summary>
    public bool HasOccasion => GroupID switch
    {
        FirstSummon => HeroMgr.Instance.GetHeroData(HeroRules.FirstGuest) is not { UnLock: true },
        SecondPlace => Role.Instance.GetStubData(StubType.PVE).Count < 2,
        FreeDraw => RecruitModule.IsFree(LotteryType.HighOne),
        Gear => HeroMgr.Instance.GetHeroData(HuangfuSong)?.GetEquip()?.Any(piece => piece != null) != true,
        _ => true,
    };

    static int FurthestStage => BattleMgr.Instance.GetlevelID(ChapterType.Normal);

    GuideConfig? First => JsonMgr.GetSingleton().GetGuideCofingByID(Guide[0]);

    public bool IsDueOn(UIViewBase screen) => TriggerHolds() && !IsTooLate && (gg.isActive == 0 || HasTarget(screen));

    /// <summary>A fight that is decided can't be held any more. One that was lost isn't begun again before the player wants to.</summary>
    bool IsTooLate => First?.isPause > 0 && Fights.Instance.Logic.State == FightState.Over
        || EndsWithVictory && GuideBehaviour.Instance.LostStage == FurthestStage;

    bool TriggerHolds() => (trigger, gg.Numbers()) switch
    {
        (GuideTrigger.Level, [var level]) => Role.Instance.RealLevel == level,
        (GuideTrigger.Stage, [var stage]) => FurthestStage == stage,
        (GuideTrigger.Item, [var item]) => Holdings.Of(item) > 0,
        (GuideTrigger.Pieces, [var hero, var pieces]) => HeroMgr.Instance.GetHeroData(hero)?.Piece == pieces,
        (GuideTrigger.Heroes, [var count]) => HeroMgr.Instance.UnLockHero.Count == count,
        (GuideTrigger.FromLevel, [var level]) => Role.Instance.RealLevel >= level,
        (GuideTrigger.Defeat, [var stage]) => GuideBehaviour.Instance.LostStage >= stage && CanRaiseHeroes,
        _ => false,
    };

    /// <summary>Somebody in the line-up is behind, and the pool can pay for him.</summary>
    static bool CanRaiseHeroes => Role.Instance.GetStubData(StubType.PVE).Any(seat =>
        HeroMgr.Instance.GetHeroData(seat.Hero) is { } hero && new LevelChoice(hero, Role.Instance.ExpPool, Role.Instance.Level).Rises);

    bool HasTarget(UIViewBase screen) => First is { } first
        && (first.isUI != 0 || GuidePaths.Namesake(screen.Node, first.clickItem[0]) != null);
}
