using Qingshi.Battle;

namespace Qingshi.Client.Battle;

// From the last blow to the way out: report, result, leaving.
partial class Fights
{
    /// <summary>Seconds for which the field belongs to the winners, however soon the server answers.</summary>
    const float Ceremony = 1.8f;

    Action? _report;
    (bool Win, SettlementParam Param)? _result;
    double _reportAt, _resultAt;
    string _news = "";
    bool _isLeft;

    /// <summary>Whether the player has won; in a replay, whoever's log the fight comes from.</summary>
    public bool HasWin => Logic.HasWin != Plan.IsDefence;

    /// <summary>Health that the last wave has lost; it may have come wounded.</summary>
    public long HarmDone => Plan.Waves[^1].Sum(unit => unit.CurHP ?? unit.MaxHP) - Logic.EnemyFighters[^1].Sum(unit => unit.CurHP);

    /// <summary>The result of the fight is known and shown.</summary>
    public bool IsSettled { get; private set; }

    /// <summary>A fight runs that another would throw away: then the player reads so, and true comes back.</summary>
    public bool Forbids()
    {
        if (SceneMgr.Instance.SceneName != Scene.Game || IsSettled || _isLeft) return false;
        CanvasView.Instance.AddNotice("先打完這一仗吧。", 0);
        return true;
    }

    /// <summary>Of the report that the server hasn't dealt with; 0 for none.</summary>
    internal uint ReportNumber { get; set; }

    /// <summary>The report has gone to the server.</summary>
    internal Action? Reported;

    internal Action<bool, SettlementParam>? Settled;

    /// <summary>No result will come. The words say what the server has made of the report.</summary>
    internal Action<string>? Explained;

    /// <summary>Shows the result, once a fight. An answer that comes when the player has left changes nothing.</summary>
    public void Settle(bool win, SettlementParam param)
    {
        if (!IsSettled && !_isLeft && Logic.State == FightState.Over) _result ??= (win, param);
    }

    /// <summary>
    /// The server refuses something, or has nothing more to say. If that is about the report of this fight, its screen shows the words, and
    /// true comes back.
    /// </summary>
    public bool Explain(string words)
    {
        if (Explained == null || Logic.State != FightState.Over || _report != null || _result != null || IsSettled) return false;
        Explained(words);
        return true;
    }

    /// <summary>What the server tells while the player waits for his result stands beside that, and he can read it at leisure.</summary>
    bool TakeNews(string news)
    {
        if (Settled == null || !Kind.HasResult || Logic.State != FightState.Over || _report != null || IsSettled) return false;
        _news += _news == "" ? news : $"\n{news}";
        return true;
    }

    /// <summary>The server's answer comes before this. Who has left, or has lost it with his line, reads that his fight counts.</summary>
    void OnDealtWith(uint number, bool isDone)
    {
        if (number != ReportNumber) return;
        ReportNumber = 0;
        const string counts = "剛才那一仗的戰果已經記下。";
        if (isDone && _result == null && !IsSettled && !Explain(counts)) CanvasView.Instance.AddNotice(counts, 0);
    }

    void ShowResult()
    {
        var (win, param) = _result!.Value;
        string news = _news;
        (_result, _news, IsSettled) = (null, "", true);
        Settled?.Invoke(win, param with { News = news });
    }

    /// <summary>Leaves the battle for where it was begun.</summary>
    public void ExitFight()
    {
        if (SceneMgr.Instance is not { SceneName: Scene.Game, IsLoadingScene: false }) return;
        bool isReplay = Logic.ReplayFight;
        // A kind may open its screen over the field, without a change of scene.
        Clear();
        _isLeft = true;
        // A replay has settled nothing: the log from which it was chosen opens with the rest.
        if (isReplay) SceneMgr.Instance.ReturnToCity(UIFace.GetSingleton().Way);
        else Kind.Leave();
    }

    void OnFightOver(bool win)
    {
        var kind = Kind;
        (_reportAt, _resultAt) = (Clock.Now + kind.ReportDelay, Clock.Now + Ceremony);
        if (Logic.ReplayFight) _report = () => kind.EndReplay(Logic.RecordDatas!);
        else _report = () => kind.Report(new(win, [.. Logic.Fighters], [.. Logic.EnemyFighters[0]], RecordData));
    }

    void SendReport()
    {
        if (_report is not { } report) return;
        _report = null;
        Guarded.Call(report);
        KeepRecord();
        Reported?.Invoke();
    }
}
