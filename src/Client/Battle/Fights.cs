using System.Collections;
using System.Numerics;
using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Battle;

/// <summary>
/// The player's fight: a mode starts it, the battle screen begins it and clears it away. In between it gets the game's time
/// from here. What can't be fought or shown is refused with a notice, and the player stays where he is.
/// </summary>
public sealed partial class Fights : Singleton<Fights>, IUpdate
{
    const int StartSound = 100631, CommonMusic = 100217;
    const float SlowestTime = .2f;
    const string RecordFile = "Record.json";

    public Fights()
    {
        Logic = new(new FightTables(JsonMgr.GetSingleton(), Log.Error), new Random());
        var events = Logic.Events;
        events.GameSpeedChange += fast => Clock.Scale = fast ? FightLogic.SpeedUpScale : 1;
        events.ShowDialog += id => UIFace.GetSingleton().Open(UIID.Dialog, id);
        events.RecordOver += record => RecordData = RecordText.Write(record);
        events.Terminate += win => Kind.Terminate(win);
        events.FightStateChange += OnFightStateChange;
        FightHerald.Follow(events);
        (MiscModule.GetSiongleton().TakesRefusal, MiscModule.GetSiongleton().TakesNews) = (Explain, TakeNews);
        NumberedRequests.GetSiongleton().DealtWith += OnDealtWith;
    }

    public FightLogic Logic { get; }

    /// <summary>The fight that was started last.</summary>
    public FightPlan Plan { get; private set; } = new(EFightType.Show, [], [], new([], []));

    public FightKind Kind => Plan.Kind ?? FightKind.Of(Plan.Type);

    /// <summary>By hero: level and filled part of the experience bar before the fight. Empty for recorded fights.</summary>
    public Dictionary<int, Vector2> HeroExpBuffer { get; } = [];

    /// <summary>The text of the fight if it was recorded and is over.</summary>
    public string RecordData { get; private set; } = "";

    /// <summary>See <see cref="CamMgr.UserLerp"/>.</summary>
    internal float Zoom { get; set; }

    /// <summary>The fight has had its share of this frame.</summary>
    internal Action? Stepped;

    /// <summary>The active skill of a hero has become ready: the moment to teach it.</summary>
    public Action? SkillReady { get; set; }

    /// <summary>After a victory the lesson that is due may begin with the way home: then there is no other.</summary>
    public Func<Node, bool> LeadsHome { get; set; } = _ => false;

    /// <summary>The player fights on as he chose last, also after a new start.</summary>
    public void TakeChoices() =>
        (Logic.PVEAutoFight, Logic.FightSpeedUp) = (Preferences.GetInt(Auto) != 0, Preferences.GetInt(Speed) != 0);

    internal void KeepChoices()
    {
        Preferences.Set(Auto, Logic.PVEAutoFight ? 1 : 0);
        Preferences.Set(Speed, Logic.FightSpeedUp ? 1 : 0);
    }

    static string Auto => Role.Instance.EntryOf(nameof(Auto));

    static string Speed => Role.Instance.EntryOf(nameof(Speed));

    /// <summary>Sets the fight up and leads to the battle scene, also from the result of another fight.</summary>
    public bool Start(FightPlan plan)
    {
        if (SceneMgr.Instance.IsLoadingScene || !SetUp(plan)) return false;
        AnalyzeMgr.Instance.OnBattleStart($"{Kind.Mission}");
        return Enter();
    }

    /// <summary>Shows a fight that was recorded anywhere.</summary>
    public bool Replay(ReadOnlySpan<byte> text, EFightType type, LoggedFight? log = null) =>
        !SceneMgr.Instance.IsLoadingScene && SetRecord(text, type, log) && Enter();

    bool Enter()
    {
        SceneMgr.Instance.LoadScene(Scene.Game);
        return true;
    }

    internal bool SetUp(FightPlan plan)
    {
        // A fight that can't be must not take the last one from under its result panel.
        if (!plan.Own.Any(CanFight) || !plan.Waves.Any(wave => wave.Any(CanFight))) return Refuse("陣容有誤，無法開戰");
        Clear();
        Logic.SetFightUnit(plan.Own, plan.Waves, plan.Type, plan.Treasures, plan.IsRecorded, plan.StageId);
        Logic.FightOverAward = plan.Recovers;
        Logic.StoryMgrObj.Clear();
        for (int wave = 0; wave < plan.Stories.Count; wave++) Logic.SetStoryData(wave + 1, plan.Stories[wave]);
        TakeOver(plan);
        if (plan.IsRecorded)
        {
            Task.Run(() => RecordText.Write(new())); // the first text takes long, and must not hold up the last blow
            return true;
        }
        foreach (var unit in Logic.Fighters)
            if (!unit.IsMonster && HeroMgr.Instance.GetHeroData(unit.HeroId) is { } hero)
                HeroExpBuffer[unit.HeroId] = new(hero.Level, hero.LevelShare);
        return true;
    }

    bool CanFight(FightUnitData unit) => !unit.IsDead && Logic.Knows(unit);

    internal bool SetRecord(ReadOnlySpan<byte> text, EFightType type, LoggedFight? log = null)
    {
        if (RecordText.Read(text) is not { } record || !Logic.SetRecord(record, isPvp: true)) return Refuse("錄影檔案格式有誤");
        Logic.FightType = type;
        // The record tells the fight of the one who attacked, the log that of its owner.
        bool defends = log != null && log.Won != record.Win;
        TakeOver(new(type, [], [], new([(int)record.MapId], record.FogParams, record.soundId))
        {
            IsDefence = defends, OwnTitle = defends ? log!.Other : log?.Owner, Title = defends ? log!.Owner : log?.Other,
        });
        return true;
    }

    void TakeOver(FightPlan plan)
    {
        (Plan, RecordData, _ending, _news, _gains, ReportNumber) = (plan, "", Ending.None, "", null, 0);
        HeroExpBuffer.Clear();
        var field = plan.Field.Music > 0 ? plan.Field : plan.Field with { Music = CommonMusic };
        MapMgr.Instance.SetMaps(field, Logic.RecordFight ? Logic.RecordDatas : null, Logic.TotalRound);
        PreloadMgr.Instance.Fighters = () => Logic.Fighters.Concat(Logic.EnemyFighters.SelectMany(wave => wave))
            .Select(unit => new FighterId(unit.HeroId, unit.IsMonster));
        PreloadMgr.Instance.Battleground = MapMgr.Instance.Resources;
    }

    /// <summary>Begins what was set up, once the battle screen stands. Without a fight the player goes back to the city.</summary>
    public void CreateFight()
    {
        if (!Logic.CreateFight())
        {
            CanvasView.Instance.CloseLoading();
            SceneMgr.Instance.LoadScene(Scene.Main);
            Refuse("戰鬥未能開始");
            return;
        }
        ZEventSystem.Register(EventConst.ONSHOWDIALOG, Logic, nameof(Logic.OnShowDialog));
        ZEventSystem.Register(EventConst.CLOSEDIALOGUE, Logic, nameof(Logic.OnCloseDialog));
        SoundMgr.Instance.PlaySound(StartSound);
        ProcessCtrl.Instance.AddUpdate(this);
        ProcessCtrl.Instance.GoCoroutine("delayCloseLoading", CloseLoading());
    }

    void OnFightStateChange(FightState state)
    {
        if (state == FightState.Fight) EDebug.Log("战斗开始");
        if (state != FightState.Over) return;
        EDebug.Log($"战斗结束, 是否胜利:{HasWin}");
        Report();
    }

    static IEnumerator CloseLoading()
    {
        yield return null;
        CanvasView.Instance.CloseLoading();
    }

    public void Update()
    {
        if (_ending == Ending.Answered && Clock.Now >= _resultAt) ShowResult();
        Logic.Update(Clock.Delta);
        Stepped?.Invoke();
    }

    /// <summary>Slow motion: over so many seconds of the game its time sinks to a fifth, and then runs as ever.</summary>
    public static IEnumerator TimeSlow(float time)
    {
        for (double start = Clock.Now; Clock.Now < start + time;)
        {
            Clock.Scale = float.Lerp(1, SlowestTime, (float)(Clock.Now - start) / time);
            yield return null;
        }
        Clock.Scale = 1;
    }

    /// <summary>The battle screen goes. A fight that was set up since then is left alone.</summary>
    public void Clear()
    {
        ProcessCtrl.Instance.RemoveUpdate(this);
        ZEventSystem.DeRegister(EventConst.ONSHOWDIALOG, Logic);
        ZEventSystem.DeRegister(EventConst.CLOSEDIALOGUE, Logic);
        Logic.Clear();
        Clock.Scale = 1;
    }

    // The file is for developers: a full disk must not hold up the end of the fight.
    void KeepRecord()
    {
        if (RecordData == "") return;
        try { SafeFile.Write(PathUtil.InData(RecordFile), RecordData); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{RecordFile} can't be kept: {failure.Message}");
        }
    }

    static bool Refuse(string why)
    {
        CanvasView.Instance.AddNotice(why, 0);
        return false;
    }
}
