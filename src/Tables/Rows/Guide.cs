namespace Qingshi.Tables;

/// <summary>The counters of the navigation bar over a screen.</summary>
public sealed class NavigateShow
{
    public int ID;
    public int[] Itemid = [];
}

/// <summary>A tutorial sequence and what makes it due on the screen <see cref="panel"/>.</summary>
public sealed class GuideGroup
{
    public int ID, priority;
    /// <summary>A <see cref="GuideTrigger"/>.</summary>
    public int trigger;
    public string condition = "";
    public int[] guids = [];
    /// <summary>The group counts as done after the step <see cref="finishedID"/>.</summary>
    public int panel, finishedID, isActive;
    /// <summary>A <see cref="GuideOccasion"/>, without which the lesson waits.</summary>
    public int occasion;
    /// <summary>Whom it is about; its paths call him "{hero}". 0 is the one in the line-up who is furthest behind.</summary>
    public int hero;

    /// <summary>The numbers of the condition; none if it is anything else.</summary>
    public int[] Numbers() =>
        condition.Split('#') is var parts && parts.All(part => int.TryParse(part, out _)) ? [.. parts.Select(int.Parse)] : [];
}

/// <summary>
/// The player's level, his furthest stage ("first#last" for several), an item that he holds, the pieces of a hero ("hero#count"), his
/// number of heroes, a level that he has reached or left behind, and a lost fight of a stage or of a later one.
/// </summary>
public enum GuideTrigger { Level = 1, Stage, Item, Pieces, Heroes, FromLevel, Defeat }

/// <summary>
/// What has to be left to do: a hero who hasn't joined, a free place for him or for anybody, a free draw, a level, gear that is put on
/// or strengthened, a task's reward, or a level of the player himself where nothing else would help.
/// </summary>
public enum GuideOccasion { Always, Join, Place, Draw, Level, Dress, Strengthen, Reward, Experience }

/// <summary>
/// How far the opening story was told. They are reported like finished lessons, whose numbers are above 0, and like what a lesson has
/// said: a dialogue goes by its number below 0, far from these.
/// </summary>
public enum StoryMilestone { HeroJoined = -4, LookChosen, KingdomChosen, DreamOver }

/// <summary>A tutorial step: one item to tap, or several between which a finger drags.</summary>
public sealed class GuideConfig
{
    public int ID;
    /// <summary>Without a finger the player has something to read: the screen stays in light, and only the circle marks the item.</summary>
    public TweenConfig[] sphereTc = [], fingerTc = [];
    public int panelID;
    public string[] clickItem = [], layerItem = [];
    public int followUp, priority, dialogue;
    /// <summary>Not 0: the paths start at the root canvas instead of the screen.</summary>
    public int isUI;
    /// <summary>The dialogue opens 0 before the step, 1 after the tap.</summary>
    public int fob;
    public float delay;
    public int isHaveTo, isPause;
}

/// <summary>A movement of the tutorial's finger or circle: "PT" position, "ST" scale, "TT" transform.</summary>
public sealed class TweenConfig
{
    public string tween = "";
    public float from, to, duration;
}

public enum StoryTriggerType { BattleStart = 1, BattleWin, FightTime, MonsterHp, PartenerHp }

public enum StoryAction { None, Dialog, Summon, Win }
