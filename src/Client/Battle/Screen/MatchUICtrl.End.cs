using Qingshi.Battle;

namespace Qingshi.Client.Battle;

// The verdict, the result, and the ways on.
partial class MatchUICtrl
{
    const int WinSound = 100100, LoseSound = 100101;

    /// <summary>Seconds after which the report counts as lost or refused, and the player may go without its answer.</summary>
    const float Patience = 4;

    /// <summary>Seconds after the result in which the fanfare dies away. The player may go on to other screens from here.</summary>
    const float Silence = 3;

    /// <summary>Seconds until the dissolve has left blank paper.</summary>
    const float DreamFades = 1;

    void InitResultButtons()
    {
        var view = mView;
        foreach (var button in new[] { view.FailExit_btn, view.PVPRetry_btn, view.RobRetry_btn, view.leave_btn })
            button.Clicked = Fights.ExitFight;
        view.PVEBack_btn.Clicked = UIFace.GetSingleton().GoHome;
        view.PVEDataAnalyze_btn.Clicked = view.RobDataAnalyze_btn.Clicked = view.PVPDataAnalyze_btn.Clicked =
            view.FailDataAnalyze_btn.Clicked = () => view.Damage.OpenDataAnalyze(true);
        view.PVERetry_btn.Clicked = Retry;
        view.PVENext_btn.Clicked = view.PVEActivity_btn.Clicked = Next;
        view.UpgradeHero_btn.Opens(UIID.Hero);
        view.UpgradeEquip_btn.Opens(UIID.Strengthen);
        view.UpgradeWorship_btn.Opens(UIID.Divination);
        view.UpgradeStub_btn.Clicked = () => UIFace.GetSingleton().Open(UIID.Stub, 0, Fights.Kind.LineUp);
    }

    static void Retry() => Fights.Kind.Retry();

    static void Next() => Fights.Kind.Next();

    void OnTerminate(bool win)
    {
        if (!Fights.Kind.Dissolves) return;
        mView.HideBars();
        _field.CamMgrObj.StartDissolve();
        mView.After(DreamFades, mView.ShowWaking);
    }

    void OnFightOver(bool win)
    {
        mView.HideControls();
        if (!Fights.Kind.HasResult) return;
        SoundMgr.Instance.Stop(MapMgr.Instance.GetSoundId());
        var verdict = Fights.Kind.VerdictOf(Fights.HasWin);
        SoundMgr.Instance.PlaySound(verdict == Verdict.Defeat ? LoseSound : WinSound);
        mView.ShowVerdict(verdict);
        if (!NumberedRequests.GetSiongleton().AreKnown) mView.unanswered_txt.Text = "戰果未能確認。"; // it doesn't go again
        mView.After(Patience, OfferWayOut);
    }

    void OnExplained(string words)
    {
        mView.unanswered_txt.Text = words;
        OfferWayOut();
    }

    void OfferWayOut()
    {
        if (!Fights.IsUnanswered) return;
        CanvasView.Instance.ClearWaiting(); // it would lie over the button
        mView.Unanswered_obj.Active = true;
        Input.Surprise();
    }

    void OpenSettlement(bool win, SettlementParam param)
    {
        if (!Logic.ReplayFight) AnalyzeMgr.Instance.OnBattleEnd($"{Fights.Kind.Mission}", Logic.HasWin);
        IReadOnlyList<FightUnit> own = Logic.Fighters, enemies = [.. Logic.EnemyFighters.Take(Logic.CurRound).SelectMany(wave => wave)];
        if (Fights.Plan.IsDefence) (own, enemies) = (enemies, own);
        mView.Damage.SetDataAnalyze(own, enemies);
        mView.OpenSettlement(win, own, param);
        mView.After(Silence, PlayCityMusic);
    }

    static void PlayCityMusic()
    {
        if (!SceneMgr.Instance.IsLoadingScene) SceneMgr.Instance.PlayBackGroundMusic(SceneMgr.CityMusic);
    }

    public void OnArenaBestRankChange(int before, int after) =>
        Fights.ShowGain(() => UIFace.GetSingleton().Open(UIID.ArenaChange, before, after));
}
