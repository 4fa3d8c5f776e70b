using System.Collections;
using Qingshi.Battle;
using Qingshi.Tables;
using static Qingshi.Battle.FightEvents;

namespace Qingshi.Client.Battle;

/// <summary>
/// The screen over every fight and replay. It begins the fight that <see cref="Fights"/> holds, keeps its widgets in step
/// with it, and passes on the player's orders. What follows a fight is up to its <see cref="FightKind"/>.
/// </summary>
[Screen(UIID.Match)]
public sealed partial class MatchUICtrl : UICtrlBase<MatchUIView>
{
    const int FirstStage = 10101, SecondStage = 10102, FocusCdNumber = 2065;
    const float PauseAfter = 5;

    FightField _field = null!;
    float oldTimeScale = 1;

    public int TreasureCnt { get; private set; }

    static Fights Fights => Fights.Instance;
    static FightLogic Logic => Fights.Logic;

    public override void OnOpen()
    {
        TreasureCnt = 0;
        _field = NodeTree.Scene.GetBelow<FightField>()!;
        InitEvent(true);
        InitButtons();
        InitResultButtons();
        mView.InitView(_field, Fights.Plan);

        // The first stages teach one thing after the other.
        int lesson = Logic is { FightType: EFightType.Pve, ReplayFight: false } ? Logic.levelId : 0;
        mView.speed_btn.Node.Active = mView.auto_fight_btn.Node.Active = Logic.FightType != EFightType.Opera && lesson != FirstStage;
        if (lesson is FirstStage or SecondStage) mView.Focus = FocusState.Disable;
        mView.pause_btn.Usable = false;
        mView.Tweened(PauseAfter, static _ => { }, done: AllowPause);
        ProcessCtrl.Instance.GoCoroutine("CreateFight", CreateFight());
    }

    static IEnumerator CreateFight()
    {
        yield return ProcessCtrl.Instance.WaitForMoment;
        Fights.CreateFight();
    }

    public override void OnClose() => InitEvent(false);

    public override void OnDestroy()
    {
        base.OnDestroy();
        Fights.Clear();
    }

    void InitEvent(bool open)
    {
        var events = Logic.Events;
        Wire(ref events.CreateFight, OnCreateFight, open);
        Wire(ref events.CreateSummon, mView.AddFightUnitInfo, open);
        Wire(ref events.NewRound, mView.ShowRound, open);
        Wire(ref events.FightStateChange, OnFightStateChange, open);
        Wire(ref events.FightRoundOver, mView.ClearPopInfo, open);
        Wire(ref events.FightOverOrContinue, OnFightOverOrContinue, open);
        Wire(ref events.Terminate, OnTerminate, open);
        Wire(ref events.FightOver, OnFightOver, open);
        Wire(ref events.AutoFightStateChange, mView.ShowAutoFight, open);
        Wire(ref events.GameSpeedChange, mView.ShowSpeed, open);
        Wire(ref events.FightUnitPop, mView.SetPopInfo, open);
        Wire(ref events.FightUnitSkill, OnFightUnitSkill, open);
        Wire(ref events.FightFocus, OnFightFocus, open);
        Wire(ref Fights.Settled, OpenSettlement, open);
        Wire(ref Fights.Explained, OnExplained, open);
        if (!open) return;
        Listen(EventConst.ONCAMERACHANGEOVER, nameof(OnCameraChangeOver));
        Listen(EventConst.ONFIGHTMASKOVER, Logic, nameof(Logic.OnFightMaskOver));
        Listen(EventConst.ONTREASUREFLY, mView, nameof(mView.CreateTreasureEffect));
        Listen(EventConst.ONTREASUREFLYOVER, nameof(OnTreasureFlyOver));
        Listen(EventConst.ONARENABESTRANKCHANGE, nameof(OnArenaBestRankChange));
    }

    void InitButtons()
    {
        mView.auto_fight_btn.Clicked = OnAutoFightClick;
        mView.speed_btn.Clicked = OnSpeedClick;
        mView.focus_btn.Clicked = OnFocusClick;
        mView.pause_btn.Clicked = () => GamePause(true);
        mView.continue_btn.Clicked = () => GamePause(false);
        mView.exit_btn.Clicked = Abandon;
        mView.music_btn.Clicked = OnMusicClick;
        mView.sound_btn.Clicked = OnSoundClick;
        mView.inspect_btn.Clicked = () => mView.Inspection.Open(Logic.AllFighters);
        mView.tell_btn.Opens(UIID.FightTell);
    }

    void OnCreateFight(IReadOnlyList<FightUnit> allUnit)
    {
        mView.pause_btn.Node.Active = Logic.showPause;
        mView.InitFightUnitInfo(allUnit);
        foreach (var head in mView.Heads.Values) head.fire_obj.Get<Button>()!.Clicked = () => OnHeadClick(head.Unit);
    }

    void OnFightStateChange(FightState state)
    {
        if (state == FightState.Prepare && Logic.CurRound > 1) mView.PlayFightMask(false);
    }

    public void OnCameraChangeOver(bool forward)
    {
        if (Logic.State == FightState.Continue) mView.PlayFightMask(true);
    }

    void OnFightUnitSkill(FightUnit unit, Skill skill, float factor, FightUnit? target)
    {
        if (skill.type == (int)SkillType.ACTIVE) mView.ShowSkill(unit, skill);
    }

    public void OnTreasureFlyOver() => mView.ShowTreasures(++TreasureCnt);

    public void OnHeadClick(FightUnit unit)
    {
        if (!Logic.ReplayFight) unit.UseActiveSkill();
    }

    public void OnAutoFightClick()
    {
        if (!Logic.AllowChangeAutoFight) return;
        Logic.PVEAutoFight = Logic.IsAutoFight = !Logic.IsAutoFight;
        Fights.KeepChoices();
    }

    public void OnSpeedClick()
    {
        Logic.FightSpeedUp = Logic.IsSpeedUp = !Logic.IsSpeedUp;
        Fights.KeepChoices();
    }

    public void OnMusicClick() => SoundMgr.Instance.MuteMusic ^= true;

    public void OnSoundClick() => SoundMgr.Instance.MuteSound ^= true;

    void OnFocusClick()
    {
        if (Logic.State == FightState.Fight && mView.Focus is FocusState.Normal or FocusState.Select)
            SelectFocus(mView.Focus == FocusState.Normal);
    }

    void SelectFocus(bool open)
    {
        mView.Focus = open ? FocusState.Select : FocusState.Normal;
        ZEventSystem.Dispatch(EventConst.ONSELECTFOCUS, open);
    }

    void OnFightFocus(FightUnit unit) => mView.SetFocusCd(JsonMgr.GetSingleton().Number(FocusCdNumber));

    void OnFightOverOrContinue(bool over)
    {
        if (mView.Focus == FocusState.Select) SelectFocus(false);
        // From here on the result is on its way: nobody leaves before it.
        if (over) mView.pause_btn.Usable = mView.speed_btn.Usable = false;
    }

    void AllowPause() => mView.pause_btn.Usable = !Logic.HasFinished && Logic.State != FightState.Over;

    public void GamePause(bool pause)
    {
        if (pause == mView.Pause_obj.Active || pause && !mView.pause_btn.Usable) return;
        mView.OpenPause(pause);
        ZEventSystem.Dispatch(EventConst.ONGAMEPAUSE, pause);
        if (pause) oldTimeScale = Clock.Scale;
        Clock.Scale = pause ? 0 : oldTimeScale;
    }

    /// <summary>A kind may leave the field standing behind its own screen; what was given up can't be taken up again there.</summary>
    void Abandon()
    {
        if (mView.continue_btn.Usable && !Logic.ReplayFight)
        {
            Fights.Kind.Abandon();
            AnalyzeMgr.Instance.OnBattleEnd($"{Fights.Kind.Mission}", false);
        }
        mView.continue_btn.Usable = false;
        Fights.ExitFight();
    }
}
