using System.Collections;
using System.Numerics;
using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Tasks;
using Qingshi.Tables;

namespace Qingshi.Client.Battle;

/// <summary>
/// The player's fight: a mode sets it up and enters the battle scene, whose screen begins it and clears it away. In between
/// it gets the game's time from here. What can't be fought or shown is refused with a notice, and the player stays where he is.
/// </summary>
public sealed class Fights : Singleton<Fights>, IUpdate
{
    const int StartSound = 100631, OpeningStoryTold = -1;
    const string RecordFile = "Record.json";

    public Fights()
    {
        Logic = new(new FightTables(JsonMgr.GetSingleton(), EDebug.LogError), new Random());
        var events = Logic.Events;
        events.GameSpeedChange += fast => Clock.Scale = fast ? FightLogic.SpeedUpScale : 1;
        events.ShowDialog += id => UIFace.GetSingleton().Open(UIID.Dialog, id);
        events.RecordOver += Keep;
        events.FightOver += _ =>
        {
            if (Logic.FightType == EFightType.Opera) MiscModule.GetSiongleton().OnGuideFinished(OpeningStoryTold);
        };
    }

    public FightLogic Logic { get; }

    /// <summary>Level and filled part of the experience bar of the own heroes before the fight; none for recorded fights.</summary>
    public List<Vector2> HeroExpBuffer { get; } = [];

    /// <summary>The text of the last recorded fight. Reports to the server carry it.</summary>
    public string RecordData { get; private set; } = "";

    /// <summary>Takes over both sides as <see cref="FightLogic.SetFightUnit"/> does; the mode then enters the battle scene.</summary>
    public bool SetFightUnit(
        IEnumerable<FightUnitData> fighters, IEnumerable<IEnumerable<FightUnitData>> enemyFighters,
        EFightType eFightType, int treasure = 0, bool isRecord = false, int stageId = 0)
    {
        HeroExpBuffer.Clear();
        if (!Logic.SetFightUnit(fighters, enemyFighters, eFightType, treasure, isRecord, stageId)) return Refuse("陣容有誤，無法開戰");
        if (isRecord) return true;
        foreach (var unit in Logic.Fighters)
            if (HeroMgr.GetSingleton().GetHeroData(unit.HeroId) is { } hero)
                HeroExpBuffer.Add(new(hero.Level, (float)hero.Exp / Math.Max(1, hero.NeedHero)));
        return true;
    }

    /// <summary>Takes over the text of a fight that was recorded anywhere, to be shown as a fight of this type.</summary>
    public bool SetRecord(ReadOnlySpan<byte> text, EFightType eFightType)
    {
        if (RecordText.Read(text) is not { } record || !Logic.SetRecord(record, isPvp: true)) return Refuse("錄影檔案格式有誤");
        HeroExpBuffer.Clear();
        Logic.FightType = eFightType;
        return true;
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
        ZEventSystem.Register(EventConst.ONSHOWDIALOG, this, nameof(OnShowDialog));
        ZEventSystem.Register(EventConst.CLOSEDIALOGUE, this, nameof(OnCloseDialog));
        SoundMgr.Instance.PlaySound(StartSound);
        ProcessCtrl.Instance.AddUpdate(this);
        ProcessCtrl.Instance.GoCoroutine("delayCloseLoading", CloseLoading());
    }

    static IEnumerator CloseLoading()
    {
        yield return null;
        CanvasView.Instance.CloseLoading();
    }

    public void Update() => Logic.Update(Clock.Delta);

    public void OnShowDialog(bool shown) => Logic.FightPause = shown;

    public void OnCloseDialog(int dialog) => Logic.OnCloseDialog();

    /// <summary>The battle screen has gone. A fight that was set up since then is left alone.</summary>
    public void Clear()
    {
        ProcessCtrl.Instance.RemoveUpdate(this);
        ZEventSystem.DeRegister(EventConst.ONSHOWDIALOG, this);
        ZEventSystem.DeRegister(EventConst.CLOSEDIALOGUE, this);
        Logic.Clear();
        Clock.Scale = 1;
    }

    // The file is for developers: a full disk must not hold up the end of the fight.
    void Keep(RecordData record)
    {
        RecordData = RecordText.Write(record);
        try { SafeFile.Write(PathUtil.InData(RecordFile), RecordData); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { Log.Error($"{RecordFile} can't be kept: {failure.Message}"); }
    }

    static bool Refuse(string why)
    {
        CanvasView.Instance.AddNotice(why, 0);
        return false;
    }
}
