using Qingshi.Battle.Record;

namespace Qingshi.Battle;

/// <summary>
/// The director of an automatic battle. It owns the units and the clock, walks both sides through the rounds and says who
/// won. Whoever runs it calls <see cref="Update"/> with the time that has passed; it knows no other clock, and the same
/// random source with the same units gives the same fight.
/// </summary>
public sealed partial class FightLogic(FightTables rules, Random random)
{
    public FightTables Rules { get; } = rules;
    public Random Random { get; set; } = random;
    public FightEvents Events { get; } = new();
    public StoryMgr StoryMgrObj => field ??= new StoryMgr(this);
    public BulletMgr BulletMgrObj => field ??= new BulletMgr(this);
    public BuffGroups Groups { get; } = new();

    /// <summary>The own side, and the enemy waves: one for each round.</summary>
    public List<FightUnit> Fighters { get; } = [];
    public List<List<FightUnit>> EnemyFighters { get; } = [];
    /// <summary>The units of this round in the order in which they act: own ones, dead or alive, the wave, and summons.</summary>
    public List<FightUnit> AllFighters { get; } = [];

    public EFightType FightType { get; set; }
    /// <summary>The stage, tier or chapter that is fought for.</summary>
    public int levelId { get; private set; }
    public bool IsPvp { get; private set; }
    /// <summary>Counted from 1.</summary>
    public int CurRound { get; private set; }
    public int TotalRound => EnemyFighters.Count;
    public float AccRoundTime { get; private set; }
    /// <summary>Treasures that may still fall.</summary>
    public int Treasures { get; private set; }
    public bool HasWin { get; private set; }
    /// <summary>The outcome is known; nobody begins a skill any more.</summary>
    public bool HasFinished { get; private set; }
    /// <summary>The enemy that the player picked: own units attack nobody else while it lives.</summary>
    public FightUnit? FocusTarget { get; private set; }

    /// <summary>Whether the player may pick one.</summary>
    public bool TakesFocus => !ReplayFight && FightType is EFightType.Pve or EFightType.Challenge or EFightType.Tower;

    /// <summary>Whether the screen offers its pause button.</summary>
    public bool showPause { get; private set; } = true;
    /// <summary>A dialogue or a lesson stands in front of the fight.</summary>
    public bool FightPause { get; set; }
    /// <summary>Whether survivors recover when the fight is over.</summary>
    public bool FightOverAward { get; set; } = true;

    /// <summary>The player's last choices, taken over by the next fight.</summary>
    public bool PVEAutoFight { get; set; }
    public bool FightSpeedUp { get; set; }

    public FightState State
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            if (value == FightState.Over) OnFightOver();
            OnFightStateChange(value);
            Events.FightStateChange?.Invoke(value);
        }
    } = FightState.None;

    /// <summary>Own units fire their active skills by themselves.</summary>
    public bool IsAutoFight
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Events.AutoFightStateChange?.Invoke(value, AllowChangeAutoFight);
        }
    }

    public bool AllowChangeAutoFight => !IsPvp && !ReplayFight;

    /// <summary>Whoever runs the fight lets its time pass faster, by <see cref="SpeedUpScale"/>.</summary>
    public bool IsSpeedUp
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Events.GameSpeedChange?.Invoke(value);
        }
    }

    public const float SpeedUpScale = 1.8f;

    public bool UnitPause
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            Events.UnitPause?.Invoke(value);
        }
    }

    /// <summary>This fight is being recorded, or is the replay of a record; both begin with the fighting.</summary>
    public bool RecordFight { get; private set; }
    public bool IsRecord { get; private set; }
    public bool ReplayFight { get; private set; }
    public bool IsReplay { get; private set; }
    public RecordData? RecordDatas { get; private set; }
}
