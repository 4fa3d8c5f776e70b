using Qingshi.Client.Campaign;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tutorial;

/// <summary>A lesson that the player hasn't had yet.</summary>
public sealed class GuideGroupData(int id)
{
    public int GroupID => id;

    public bool isFinished { get; set; }

    public GuideGroup gg => JsonMgr.GetSingleton().GetGuideGroupByID(id)!;

    public UIID panel => (UIID)gg.panel;

    public GuideTrigger trigger => (GuideTrigger)gg.trigger;

    public int priority => gg.priority;

    public int finishedId => gg.finishedID;

    public int[] Guide => gg.guids;

    /// <summary>Levels never fall: such a lesson can't become due any more.</summary>
    public bool IsOutgrown => trigger == GuideTrigger.Level && gg.Numbers() is [var level] && level < Role.Instance.Level;

    public bool IsDueOn(UIViewBase screen) => TriggerHolds() && (gg.isActive == 0 || HasTarget(screen));

    bool TriggerHolds() => (trigger, gg.Numbers()) switch
    {
        (GuideTrigger.Level, [var level]) => Role.Instance.RealLevel == level,
        (GuideTrigger.Stage, [var stage]) => BattleMgr.GetBattle().LevelID == stage,
        (GuideTrigger.Item, [var item]) => ItemMgr.Instance.GetItemNum(item) > 0,
        (GuideTrigger.Pieces, [var hero, var pieces]) => HeroMgr.Instance.GetHeroData(hero)?.Piece == pieces,
        (GuideTrigger.Heroes, [var count]) => HeroMgr.Instance.UnLockHero.Count == count,
        (GuideTrigger.FromLevel, [var level]) => Role.Instance.RealLevel >= level,
        _ => false,
    };

    bool HasTarget(UIViewBase screen) => JsonMgr.GetSingleton().GetGuideCofingByID(Guide[0]) is { } first
        && (first.isUI != 0 || GuidePaths.Namesake(screen.Node, first.clickItem[0]) != null);
}
