using System.Numerics;
using Qingshi.Battle;
using Qingshi.Client.Players;
using Qingshi.Tables;
using ControlState = Qingshi.Engine.ControlState;

namespace Qingshi.Client.Battle;

public enum FocusState { Disable, Normal, Select, Cd }

/// <summary>What is shown while a fight lasts: both sides, the clock, the heads, the marks over the units.</summary>
public sealed partial class MatchUIView : MatchUIViewBase
{
    const int ZoomNumber = 2071, Hurry = 10;

    readonly Dictionary<FightUnit, FightUnitInfoView> _infos = [];
    FightField _field = null!;
    FightPlan _plan = null!;
    SkillBand _leftBand = null!, _rightBand = null!;
    int _timeleft = -1;
    float _focusLeft, _focusCd;

    /// <summary>By the number of the unit.</summary>
    public Dictionary<uint, FightHeroView> Heads { get; } = [];

    public DamagePanel Damage => DataAnalyze_obj.Get<DamagePanel>()!;

    public InspectionPanel Inspection => Buff_obj.Get<InspectionPanel>()!;

    internal FloatingTexts Pops { get; private set; } = null!;

    static FightLogic Logic => Fights.Instance.Logic;

    public FocusState Focus
    {
        get;
        set
        {
            field = value;
            SetFocusState(value);
        }
    }

    public override void OnCreate()
    {
        Pops = Pops_obj.Add<FloatingTexts>();
        Pops.Prepare();
        speed_txt.Text = $"×{FightLogic.SpeedUpScale}";
        (_leftBand, _rightBand) = (band.Copy(), band.Copy());
        _leftBand.Node.Active = _rightBand.Node.Active = false;
        EventListener.Get(field_obj).DragEvent = Zoom;
    }

    static void Zoom(Pointer pointer) => CamMgr.UserLerp += pointer.Moved.Y * JsonMgr.GetSingleton().Number(ZoomNumber);

    public void InitView(FightField field, FightPlan plan)
    {
        (_field, _plan) = (field, plan);
        bool replay = Logic.ReplayFight;
        Focus = Logic.TakesFocus ? FocusState.Normal : FocusState.Disable;
        replay_obj.Active = replay;
        treasure_bg.Active = plan.Treasures > 0;
        own.Show(Logic.Fighters, replay || Logic.FightType == EFightType.Opera ? plan.OwnTitle : Role.Instance.RoleName);
        ShowRound(1, Logic.TotalRound);
    }

    public void InitFightUnitInfo(IReadOnlyList<FightUnit> allUnit)
    {
        foreach (var unit in allUnit) AddFightUnitInfo(unit);
        foreach (var unit in allUnit.Where(unit => !unit.IsEnemy).OrderBy(unit => unit.StubPos))
            (Heads[unit.UID] = FightHero.Copy()).InitHero(unit);
    }

    public void AddFightUnitInfo(FightUnit unit)
    {
        if (_field.ViewOf(unit) is not { } body) return;
        var info = _infos[unit] = fightUnitInfoView.Copy();
        info.Node.Name = $"UnitInfo_{unit.HeroId}";
        info.Init(body, _field.CamMgrObj, Pops);
        info.OnSelectFocus(Focus == FocusState.Select);
    }

    public void SetPopInfo(FightUnit unit, Pop pop) => _infos.GetValueOrDefault(unit)?.SetPopInfo(pop);

    public void ClearPopInfo()
    {
        foreach (var info in _infos.Values) info.ClearPopInfo();
    }

    public void ShowRound(int cur, int total)
    {
        round_txt.Text = $"{cur}/{total}";
        enemy.Show(Logic.EnemyFighters.ElementAtOrDefault(cur - 1) ?? [], _plan.Title);
    }

    /// <summary>The name goes to the half where its caster doesn't stand, unless that of another skill has just come there.</summary>
    public void ShowSkill(FightUnit unit, Skill skill)
    {
        bool atLeft = _field.ViewOf(unit) is { } body && _field.CamMgrObj.ToScreen(body.Top).X > 0;
        if (_leftBand.IsNew != _rightBand.IsNew) atLeft = _rightBand.IsNew;
        (atLeft ? _leftBand : _rightBand).Show(unit.HeroName, skill.name, atLeft);
    }

    public void ShowAutoFight(bool open, bool allowChange)
    {
        Switch(auto_fight_btn, open);
        auto_fight_locked_img.Node.Active = !allowChange;
    }

    public void ShowSpeed(bool fast) => Switch(speed_btn, fast);

    public void OpenPause(bool open) => Pause_obj.Active = open;

    /// <summary>The fight tells of itself. Beside it only the settings may change, and after it what the player lacks.</summary>
    public override void Redraw()
    {
        if (Fail_obj.Active) Advise();
        var (music, sound) = (!SoundMgr.Instance.MuteMusic, !SoundMgr.Instance.MuteSound);
        Switch(music_btn, music);
        Switch(sound_btn, sound);
        (music_txt.Text, sound_txt.Text) = (music ? "音樂：開" : "音樂：關", sound ? "音效：開" : "音效：關");
    }

    static void Switch(Button button, bool on) => button.Node.Get<Surface>()!.State = on ? ControlState.Selected : ControlState.Normal;

    void SetFocusState(FocusState state)
    {
        focus_obj.Active = state != FocusState.Disable;
        focus_effect_obj.Active = hint_obj.Active = state == FocusState.Select;
        focuscd_img.Node.Active = focuscd_txt.Node.Active = state == FocusState.Cd;
        focus_txt.Node.Active = state != FocusState.Cd;
        Switch(focus_btn, state == FocusState.Select);
        foreach (var info in _infos.Values) info.OnSelectFocus(state == FocusState.Select);
    }

    public void SetFocusCd(float cd) => (Focus, _focusLeft, _focusCd) = (FocusState.Cd, cd, cd);

    protected override void Frame()
    {
        FadeMask();
        FlyTreasures();
        RaisePops();
        ShowTime();
        if (Focus == FocusState.Cd && !Logic.FightPause) CoolFocus();
    }

    void RaisePops()
    {
        var kept = Pops.Lanes.KeptClear;
        kept.Clear();
        _field?.FindEmblems(kept);
        if (_leftBand.Node.Active) kept.Add(_leftBand.Covers);
        if (_rightBand.Node.Active) kept.Add(_rightBand.Covers);
        Pops.Lanes.Advance(Clock.Delta);
    }

    void ShowTime()
    {
        if (Logic.State == FightState.Over) return;
        float passed = Logic.ReplayFight ? Logic.GetRecordTime() : Logic.State == FightState.None ? 0 : Logic.AccRoundTime;
        int left = (int)Math.Max(0, Logic.Rules.Numbers.RoundTime - passed);
        if (left == _timeleft) return;
        _timeleft = left;
        time_txt.Text = $"{left / 60}:{left % 60:D2}";
        if (left <= Hurry) this.Tweened(.3, share => time_txt.Node.Scale = new Vector3(1.25f - .25f * share));
    }

    void CoolFocus()
    {
        _focusLeft -= Clock.Delta;
        if (_focusLeft <= 0) Focus = FocusState.Normal;
        else (focuscd_txt.Text, focuscd_img.Share) = ($"{(int)_focusLeft}", _focusLeft / _focusCd);
    }
}
