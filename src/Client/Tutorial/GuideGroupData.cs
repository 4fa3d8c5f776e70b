using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Tasks;
using Qingshi.Tables;

namespace Qingshi.Client.Tutorial;

/// <summary>A lesson that the player hasn't had yet.</summary>
public sealed class GuideGroupData(int id)
{
    /// <summary>Up to here somebody new is led by the hand.</summary>
    const int LastLedStage = 10102;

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

    /// <summary>The player has seen it before and left it. Now it only shows him the way.</summary>
    public bool IsReminder { get; init; }

    /// <summary>The screen stays in light, and the player may do something else. Where a click beside declines, it can be veiled.</summary>
    public bool LeavesFree => IsReminder || FurthestStage > LastLedStage && First?.isHaveTo != 0;

    /// <summary>Whom it is about, and who is furthest behind if it names nobody.</summary>
    public HeroData? Hero =>
        gg.hero != 0 ? HeroMgr.Instance.GetHeroData(gg.hero) : LineUp.Where(CanRise).MinBy(hero => hero.Level);

    /// <summary>Neither the level nor the furthest stage ever falls, and no hero leaves: such a lesson can't become due any more.</summary>
    public bool IsOutgrown => (trigger, gg.Numbers()) switch
    {
        (GuideTrigger.Level, [var level]) => level < Role.Instance.Level,
        (GuideTrigger.Stage, [.., var last]) => last < FurthestStage,
        (GuideTrigger.Defeat, [_, var last]) => last < FurthestStage,
        (GuideTrigger.Heroes, [var count]) => count < HeroMgr.Instance.UnLockHero.Count,
        _ => false,
    };

    /// <summary>The player has done what it would show him, or knows it already and can't do it now.</summary>
    public bool IsNeedless => IsPossible == null || IsReminder && !EndsWithVictory && !HasOccasion;

    /// <summary>The player has yet to do what it shows him, and can do it.</summary>
    public bool HasWork => Occasion != GuideOccasion.Always && HasOccasion;

    /// <summary>False while the player has done already what it would show him, or can't do it.</summary>
    public bool HasOccasion => IsPossible == true;

    GuideOccasion Occasion => (GuideOccasion)gg.occasion;

    /// <summary>Whether the player can do now what it shows him; null where he has done it and might undo it again.</summary>
    bool? IsPossible => Occasion switch
    {
        GuideOccasion.Join when Hero is { UnLock: true } => null,
        GuideOccasion.Place when LineUp.Any(hero => hero.HeroId == gg.hero) => null,
        GuideOccasion.Dress when Hero?.GetEquip()?.Any(piece => piece != null) == true => null,
        GuideOccasion.Join => HeroMgr.Instance.CheckUnLock(gg.hero),
        GuideOccasion.Place => LineUp.Count() < FormationRules.MostHeroes && Newcomer != null,
        GuideOccasion.Draw => RecruitModule.IsFree(LotteryType.HighOne),
        GuideOccasion.Level => Hero is { } hero && LineUp.Contains(hero) && CanRise(hero),
        GuideOccasion.Dress => Hero is { } hero && OneKey.BetterGear(hero).Any(),
        GuideOccasion.Strengthen => Hero is { } hero && HeroModule.CanStrengthen(hero),
        GuideOccasion.Reward => TaskModule.HasAward(TaskType.Main),
        GuideOccasion.Experience => !LineUp.Any(CanRise) && IsTooStrong(GuideBehaviour.Instance.LostStage),
        _ => true,
    };

    /// <summary>Who has joined and has no place in the line-up yet.</summary>
    HeroData? Newcomer => HeroMgr.Instance.Owned.Except(LineUp).FirstOrDefault(hero => gg.hero == 0 || hero.HeroId == gg.hero);

    /// <summary>The free place that suits the newcomer.</summary>
    public int Place
    {
        get
        {
            var taken = Role.Instance.GetStubData(StubType.PVE).Select(seat => seat.Slot);
            var free = FormationRules.Places.Where(place => Role.Instance.StubOpen[place]).Except(taken);
            return Newcomer is { } hero ? FormationRules.BestPlace(free, JsonMgr.GetSingleton().FightsClose(hero.JsonData)) : 0;
        }
    }

    static IEnumerable<HeroData> LineUp => Role.Instance.HeroesOf(StubType.PVE);

    static int FurthestStage => BattleMgr.Instance.GetlevelID(ChapterType.Normal);

    GuideConfig? First => JsonMgr.GetSingleton().GetGuideCofingByID(Guide[0]);

    public bool IsDueOn(UIViewBase screen) =>
        TriggerHolds() && HasOccasion && !IsOutOfHand && !ShowsAnother(screen) && (gg.isActive == 0 || HasTarget(screen));

    /// <summary>A fight that is decided can't be held any more, and one in which the player gives no orders isn't held for them.</summary>
    bool IsOutOfHand => First?.isPause > 0 && Fights.Instance.Logic is { State: FightState.Over } or { AllowChangeAutoFight: false };

    bool ShowsAnother(UIViewBase screen) => screen is HeroDetailView { Hero: var shown } && gg.hero != 0 && shown.HeroId != gg.hero;

    bool TriggerHolds() => (trigger, gg.Numbers()) switch
    {
        (GuideTrigger.Level, [var level]) => Role.Instance.RealLevel == level,
        (GuideTrigger.Stage, [var first, ..] and [.., var last]) => FurthestStage >= first && FurthestStage <= last,
        (GuideTrigger.Item, [var item]) => Holdings.Of(item) > 0,
        (GuideTrigger.Pieces, [var hero, var pieces]) => HeroMgr.Instance.GetHeroData(hero)?.Piece == pieces,
        (GuideTrigger.Heroes, [var count]) => HeroMgr.Instance.UnLockHero.Count == count,
        (GuideTrigger.FromLevel, [var level]) => Role.Instance.RealLevel >= level,
        (GuideTrigger.Defeat, [var stage, ..]) => GuideBehaviour.Instance.LostStage >= stage,
        _ => false,
    };

    static bool IsTooStrong(int stage) =>
        JsonMgr.GetSingleton().GetCopyLevelByID(stage)?.combat > Role.Instance.GetStubFightPower(StubType.PVE);

    /// <summary>He is behind the player's level, and the pool can pay for him.</summary>
    static bool CanRise(HeroData hero) => new LevelChoice(hero, Role.Instance.ExpPool, Role.Instance.Level).Rises;

    /// <summary>Whether it begins with this widget of the screen.</summary>
    public bool BeginsWith(UIViewBase screen, Node widget) =>
        First is { isUI: 0, clickItem: [var path, ..] } && GuidePaths.Target(screen.Node, path) == widget;

    bool HasTarget(UIViewBase screen) => First is { } first
        && (first.isUI != 0 || GuidePaths.Namesake(screen.Node, first.clickItem[0]) != null);
}
