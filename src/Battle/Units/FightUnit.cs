using System.Numerics;
using Qingshi.Battle.Record;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>
/// One combatant: a hero of either side, a monster, a summon, or a unit that replays its record. Views read it; what
/// they have to show at once comes through <see cref="FightEvents"/>.
/// </summary>
public sealed partial class FightUnit
{
    /// <summary>Seconds for which a fallen unit stays visible.</summary>
    public const float DieLast = 1.5f;

    const int MostStars = 10;

    readonly FightUnitData _start;

    public FightLogic Fight { get; }
    public BuffMgr BuffMgrObj { get; }
    public SkillMgr SkillMgrObj { get; }
    public PathFinder PathFinderObj { get; }
    /// <summary>What is written down about this unit, or what it plays back.</summary>
    public FighterRecord? UnitRecord { get; internal set; }

    public uint UID { get; internal set; }
    public int HeroId => _start.ID;
    public int HeadID { get; }
    public int HorseId { get; }
    public int ResId { get; }
    public string HeroName { get; } = "";
    public bool Sex { get; }
    public int Camp { get; }
    public HeroType Type { get; }
    /// <summary>Attack range in cells.</summary>
    public float Arange { get; }
    public int Order { get; }
    public bool IsMonster => _start.IsMonster;
    public bool IsSummon => _start.BySummon;
    public bool IsEnemy => _start.IsEnemy;
    public int Level => _start.Level;
    public int Star => _start.Star;
    public int Rare => _start.Rare;
    public int StubPos => _start.StubPos;

    /// <summary>Enemies killed in this round, and all damage dealt.</summary>
    public int RoundKillNum { get; private set; }
    public long HarmCount { get; private set; }

    /// <summary>The start data must name a known hero or monster: see <see cref="FightLogic.Knows"/>.</summary>
    internal FightUnit(FightLogic fight, FightUnitData start, FighterRecord? record = null)
    {
        (Fight, UnitRecord, UID) = (fight, record, start.UID);
        // Screens look frames and stars up by these.
        _start = start with
        {
            Star = Math.Clamp(start.Star, 1, MostStars),
            Rare = Math.Clamp(start.Rare, 1, Math.Max(1, fight.Rules.Numbers.HighestRank))
        };
        Order = start.Order > 0 ? start.Order : fight.Random.Next(1, 100);
        HarmCount = record?.HarmCount ?? 0;

        var tables = fight.Rules.Tables;
        int[] skills = [], opening = [], turn = [];
        if (!start.IsMonster && tables.GetHeroByID(start.ID) is { } hero)
        {
            (HeroName, Sex, Camp, Type, Arange) = (hero.name, hero.sex != 0, hero.camp, (HeroType)hero.type, hero.arange);
            (ResId, HorseId, HeadID) = (hero.resid, hero.horseid, hero.headid);
            (skills, opening, turn) = (hero.skills, hero.skillturn1, hero.skillturn2);
        }
        else if (tables.GetMonsterByID(start.ID) is { } monster)
        {
            (HeroName, Type, Arange) = (monster.name, (HeroType)monster.type, monster.arange);
            (ResId, HorseId, HeadID) = (monster.resid, monster.horseid, monster.headid);
            (skills, opening, turn) = (monster.skills, monster.skillturn1, monster.skillturn2);
        }
        else if (tables.GetWarSolider(start.ID) is { } soldier) (ResId, HorseId, HeadID) = (soldier.resid, soldier.horseid, soldier.headid);

        BuffMgrObj = new BuffMgr(this);
        SkillMgrObj = new SkillMgr(this, start.SkillData, skills, opening, turn);
        PathFinderObj = new PathFinder(this);
        BaseMaxHp = start.MaxHP;
        _maxHp = start.MaxHP;
        _isDead = start.IsDead;
        _curHp = _isDead ? 0 : start.CurHP ?? start.MaxHP;
        _vigour = _isDead ? 0 : Math.Clamp(start.Vigour, 0, RealMaxVigour);
    }

    /// <summary>What a record keeps of the start: the values in force, not those that buffs may still change.</summary>
    internal FightUnitData RecordedStart() => _start with
    {
        UID = UID, Order = Order, MaxHP = MaxHP,
        DefRate = DefRate, MDefRate = MdefRate, DefBreak = DefBreak, MdefBreak = MdefBreak,
        DodgeRate = DodgeRate, HitRate = HitRate, BlockRate = BlockRate, RoutRate = RoutRate,
        FirmRate = FirmRate, CritRate = CritRate, CritInc = CritInc,
        HarmRate = HarmRate, HealRate = HealRate, Asp = AttrUtil.CalAsp(Asp, AspRate)
    };

    // Place on the field.

    int _gridPos = -1;

    /// <summary>The cell that the unit stands on or is stepping to; nobody else may enter it.</summary>
    public int GridPos
    {
        get => _gridPos;
        internal set
        {
            _gridPos = value;
            Fight.GridChanges++;
        }
    }

    /// <summary>Puts the unit where its side enters a round.</summary>
    internal void InitFightPos(int round) => PathFinderObj.SetPos(PathFinder.Stub2InitPos(round, IsEnemy, StubPos));

    /// <summary>Place on the ground: along the strip, and across it (0 down to -10).</summary>
    public Vector2 CurPos { get; internal set; }
    public Vector2 TargetPos { get; internal set; }

    /// <summary>Facing in degrees about the upright axis: 90 looks along the strip to the right.</summary>
    public float CurRot { get; private set; } = 90;

    public Vector2 Facing => new(MathF.Sin(float.DegreesToRadians(CurRot)), MathF.Cos(float.DegreesToRadians(CurRot)));

    internal void Face(Vector2 direction)
    {
        if (direction != Vector2.Zero) Turn(float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Y)));
    }

    internal void Turn(float degrees)
    {
        degrees = (degrees % 360 + 360) % 360;
        if (Math.Abs(degrees - CurRot) < 0.16f) return;
        CurRot = degrees;
        Fight.Events.FightUnitTurn?.Invoke(this);
    }

    // States.

    FightUnitState _state;
    ControlState _controlState;

    public FightUnitState State
    {
        get => _state;
        internal set
        {
            if (_state == value) return;
            _state = value;
            Fight.Events.FightUnitMove?.Invoke(this, value == FightUnitState.Move);
        }
    }

    /// <summary>Every change breaks off the current skill.</summary>
    public ControlState CState
    {
        get => _controlState;
        internal set
        {
            if (_controlState == value) return;
            _controlState = value;
            Interrupt();
        }
    }

    public SpecialState SState { get; private set; }

    public bool GetSpecialState(SpecialState special) => (SState & special) != 0;

    internal void UpdateSpecialState(SpecialState special, bool add) => SState = add ? SState | special : SState & ~special;

    /// <summary>Set once a side of the round has fallen: nobody takes damage any more.</summary>
    public bool SystemProtect { get; internal set; }

    /// <summary>Immune to hostile effects, and piercing that immunity.</summary>
    public bool Invincible { get; internal set; }
    public bool DeInvincible { get; internal set; }

    /// <summary>Whether hostile effects of the attacker leave this unit cold.</summary>
    internal bool IsImmuneTo(FightUnit attacker) => Invincible && !attacker.DeInvincible;

    bool IsIncited => Fight.Groups.Incited(IsEnemy).Contains(this);

    /// <summary>A confused unit no longer tells the sides apart.</summary>
    bool IgnoresSides => CState == ControlState.Sow || ReverseTarget != null;
}
