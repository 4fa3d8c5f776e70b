namespace Qingshi.Client.Battle;

// From the last blow to the way out: report, result, leaving.
partial class Fights
{
    /// <summary>Seconds for which the field belongs to the winners, however soon the server answers.</summary>
    const float Ceremony = 1.8f;

    /// <summary>How far the end has come: the server knows of it, has answered, the result is shown, the player has gone.</summary>
    enum Ending { None, Reported, Answered, Settled, Left }

    Ending _ending;
    (bool Win, SettlementParam Param) _result;
    double _resultAt;
    string _news = "";
    Action? _gains;

    /// <summary>Whether the player has won; in a replay, whoever's log the fight comes from.</summary>
    public bool HasWin => Logic.HasWin != Plan.IsDefence;

    /// <summary>Health that the last wave has lost; it may have come wounded.</summary>
    public long HarmDone => Plan.Waves[^1].Sum(unit => unit.CurHP ?? unit.MaxHP) - Logic.EnemyFighters[^1].Sum(unit => unit.CurHP);

    /// <summary>The result of the fight is known and shown.</summary>
    public bool IsSettled => _ending == Ending.Settled;

    /// <summary>The server hasn't said yet what comes of the fight.</summary>
    internal bool IsUnanswered => _ending == Ending.Reported;

    /// <summary>A fight runs that another would throw away: then the player reads so, and true comes back.</summary>
    public bool Forbids()
    {
        if (SceneMgr.Instance.SceneName != Scene.Game || _ending >= Ending.Settled) return false;
        CanvasView.Instance.AddNotice("先打完這一仗吧。", 0);
        return true;
    }

    /// <summary>Of the report that the server hasn't dealt with; 0 for none.</summary>
    internal uint ReportNumber { get; set; }

    internal Action<bool, SettlementParam>? Settled;

    /// <summary>No result will come. The words say what the server has made of the report.</summary>
    internal Action<string>? Explained;

    /// <summary>Shows the result, once a fight. An answer that comes when the player has left changes nothing.</summary>
    public void Settle(bool win, SettlementParam param)
    {
        if (IsUnanswered) (_ending, _result) = (Ending.Answered, (win, param));
    }

    /// <summary>
    /// The server refuses something, or has nothing more to say. If that is about the report of this fight, its screen shows the words, and
    /// true comes back.
    /// </summary>
    public bool Explain(string words)
    {
        if (Explained == null || !IsUnanswered) return false;
        Explained(words);
        return true;
    }

    /// <summary>What the server tells while the player waits for his result stands beside that, and he can read it at leisure.</summary>
    bool TakeNews(string news)
    {
        if (Settled == null || !Kind.HasResult || _ending is not (Ending.Reported or Ending.Answered)) return false;
        _news += _news == "" ? news : $"\n{news}";
        return true;
    }

    /// <summary>The server's answer comes before this. Who has left, or has lost it with his line, reads that his fight counts.</summary>
    void OnDealtWith(uint number, bool isDone)
    {
        if (number != ReportNumber) return;
        ReportNumber = 0;
        const string counts = "剛才那一仗的戰果已經記下。";
        if (isDone && _ending is Ending.Reported or Ending.Left && !Explain(counts)) CanvasView.Instance.AddNotice(counts, 0);
    }

    /// <summary>Opens a window about what the player has gained; by a fight, over its result, for it would hide the winners.</summary>
    public void ShowGain(Action open)
    {
        if (SceneMgr.Instance.SceneName == Scene.Game && _ending is Ending.Reported or Ending.Answered) _gains += open;
        else open();
    }

    void ShowResult()
    {
        _ending = Ending.Settled;
        Settled?.Invoke(_result.Win, _result.Param with { News = _news });
        _gains?.Invoke();
        Input.Surprise(); // for a hand that still taps the heads
        KeepRecord();
    }

    /// <summary>Leaves the battle for where it was begun.</summary>
    public void ExitFight()
    {
        if (SceneMgr.Instance is not { SceneName: Scene.Game, IsLoadingScene: false }) return;
        bool isReplay = Logic.ReplayFight;
        if (!IsSettled && _news != "") CanvasView.Instance.AddNotice(_news, 0);
        // A kind may open its screen over the field, without a change of scene.
        Clear();
        _ending = Ending.Left;
        // A replay has settled nothing: the log from which it was chosen opens with the rest.
        if (isReplay) SceneMgr.Instance.ReturnToCity(UIFace.GetSingleton().Way);
        else Kind.Leave();
    }

    /// <summary>The server hears of it at once, for the player may close the game or be thrown out while the winners still cheer.</summary>
    void Report()
    {
        (_ending, _resultAt) = (Ending.Reported, Clock.Now + Ceremony);
        if (Logic.ReplayFight) Guarded.Call(() => Kind.EndReplay(Logic.RecordDatas!));
        else Guarded.Call(() => Kind.Report(new(Logic.HasWin, [.. Logic.Fighters], [.. Logic.EnemyFighters[0]], RecordData)));
    }
}
