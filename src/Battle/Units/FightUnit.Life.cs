using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>Health, vigour, death, and what a unit gets when a round is over.</summary>
public sealed partial class FightUnit
{
    /// <summary>A full bar fires the active skill; only overflowing gains pass it, up to the hard cap.</summary>
    public const int MaxVigour = 1000, RealMaxVigour = 2000;

    long _maxHp, _curHp;
    int _vigour;
    bool _isDead;
    float lastFightRecTime;

    /// <summary>The maximum at the start, on which raises of the maximum and regeneration are reckoned.</summary>
    public long BaseMaxHp { get; }

    /// <summary>Share of <see cref="BaseMaxHp"/> regained in each second of fighting.</summary>
    public float FightRec { get; set; }

    /// <summary>Vigour given when the fight is created.</summary>
    public int InitVigour { get; set; }

    /// <summary>Charges that keep the unit alive when it would die, and charges that stop its health at a tenth.</summary>
    public int Booster { get; internal set; }
    public int ChangeHpTimes { get; internal set; }

    /// <summary>Seconds since death, up to <see cref="DieLast"/>.</summary>
    public float DieAccTime { get; private set; }

    /// <summary>Who hurt this unit last, and with which skill; a death is his.</summary>
    public FightUnit? EnemyUnit { get; private set; }
    public int EnemySkill { get; private set; }

    /// <summary>A raise is given to the current health as well.</summary>
    public long MaxHP
    {
        get => _maxHp;
        internal set
        {
            if (_maxHp == value) return;
            long raise = value - _maxHp;
            _maxHp = value;
            OnHpChange();
            CurHP = raise > 0 ? CurHP + raise : Math.Clamp(CurHP, 0, value);
        }
    }

    /// <summary>Outside the fighting the value is taken as it stands and kills nobody.</summary>
    public long CurHP
    {
        get => _curHp;
        set
        {
            if (_curHp == value) return;
            if (Fight.State != FightState.Fight)
            {
                _curHp = value;
                OnHpChange();
                return;
            }
            if (IsDead) return;

            if (ChangeHpTimes > 0 && (float)value / MaxHP < 0.1f)
            {
                ChangeHpTimes--;
                BuffMgrObj.OnFightUnitChangeHp(value);
                value = (long)(MaxHP * 0.1f);
            }
            _curHp = Math.Clamp(value, 0, MaxHP);
            OnHpChange();
            if (_curHp < 1) IsDead = true;
        }
    }

    /// <summary>The filled part of the health bar.</summary>
    public float HpRate => MaxHP > 0 ? Math.Clamp((float)CurHP / MaxHP, 0, 1) : 0;

    void OnHpChange()
    {
        BuffMgrObj.OnFightUnitHpChange();
        Fight.Events.FightUnitHpChange?.Invoke(this, HpRate);
    }

    public int Vigour
    {
        get => _vigour;
        set
        {
            if (_vigour == value) return;
            _vigour = Math.Clamp(value, 0, RealMaxVigour);
            Fight.Events.FightUnitVigourChange?.Invoke(this, (float)_vigour / MaxVigour);
        }
    }

    /// <summary>The filled part of the vigour bar, more than 1 after overflowing gains. A replay only shows it.</summary>
    public float VigourRate => Fight.ReplayFight ? _shownVigour : (float)_vigour / MaxVigour;

    /// <summary>Adds or takes vigour. A scared unit gains none; only overflowing gains pass the full bar.</summary>
    public void AddVigour(int amount, bool over = false)
    {
        if (IsDead || amount > 0 && GetSpecialState(SpecialState.Scared)) return;
        if (amount <= 0 || over) Vigour += amount;
        else if (Vigour < MaxVigour) Vigour = Math.Min(Vigour + amount, MaxVigour);
    }

    public bool IsDead
    {
        get => _isDead;
        internal set
        {
            if (_isDead == value) return;
            if (value && Booster > 0)
            {
                Booster--;
                BuffMgrObj.OnFightUnitBooster();
                return;
            }
            _isDead = value;
            Fight.GridChanges++;
            if (value) Die();
        }
    }

    void Die()
    {
        BuffMgrObj.ClearBuff(ClearBuffType.Both);
        if (State == FightUnitState.Move) PathFinderObj.StopFind();
        if (IsUsingActiveSkill) Fight.OnRequestUnitPause(this, false);
        Vigour = 0;
        EnemyUnit?.OnKillUnit(this);
        Fight.OnUnitDie(this);
        BuffMgrObj.Clear();
    }

    void OnKillUnit(FightUnit victim)
    {
        if (victim.IsEnemy == IsEnemy) return;
        RoundKillNum++;
        int gain = Fight.Rules.Numbers.KillVigour;
        AddVigour(gain);
        ShowPop(EffectState.VigourUp, gain);
    }

    void ShowPop(EffectState kind, long amount) => Fight.Events.FightUnitPop?.Invoke(this, new Pop(kind, amount));

    internal void OnCreateFight()
    {
        if (InitVigour > 0) AddVigour(InitVigour);
    }

    /// <summary>The recovery of a survivor.</summary>
    internal void RoundOver()
    {
        int gain = VigourRec + RoundKillNum * Fight.Rules.Numbers.RoundKillVigour;
        if (gain >= 1)
        {
            AddVigour(gain);
            ShowPop(EffectState.VigourUp, gain);
        }
        long heal = Math.Clamp((long)(HPRec * MaxHP), 0, Math.Max(0, MaxHP - CurHP));
        CurHP += heal;
        ShowPop(EffectState.Heal, heal);
    }

    /// <summary>The skill stays in hand: this may be the middle of the cast that ended the wave, whose other effects follow.</summary>
    internal void NewRound()
    {
        RoundKillNum = 0;
        SklState = SkillState.Cradle;
        IsUsingActiveSkill = IsActiveSkillCradle = false;
        State = FightUnitState.Idle;
        if (IsSummon) Fight.Dismiss(this);
    }

    internal void UpdateFightRec(float delta)
    {
        lastFightRecTime += delta;
        if (lastFightRecTime <= 1) return;
        lastFightRecTime = 0;
        if ((long)(BaseMaxHp * FightRec) is >= 1 and var heal) CurHP += heal;
    }
}
