using Qingshi.Battle.Record;

namespace Qingshi.Battle;

/// <summary>Takes the two sides of a fight, puts the fight on its feet, and clears it away.</summary>
public sealed partial class FightLogic
{
    /// <summary>The first stages belong to the lessons, which a pause would tear apart.</summary>
    const int FirstLesson = 10101, LastLesson = 10103;

    bool _created;
    uint UID;
    FightRecorder? _recorder;

    /// <summary>
    /// Takes over both sides, the enemy in waves. Units that the tables don't know or whose numbers make no sense are
    /// left out; false when nobody of a side then lives, and there is no fight.
    /// </summary>
    public bool SetFightUnit(
        IEnumerable<FightUnitData> fighters, IEnumerable<IEnumerable<FightUnitData>> enemyFighters,
        EFightType eFightType, int treasure = 0, bool isRecord = false, int stageId = 0)
    {
        Clear();
        ClearFightUnit();
        (FightType, levelId) = (eFightType, stageId);
        IsPvp = eFightType is EFightType.Arena or EFightType.Rob or EFightType.Show or EFightType.CrossArena
            or EFightType.Opera or EFightType.Exercise;
        showPause = eFightType is not (EFightType.Arena or EFightType.CorpsCopy or EFightType.Show
            or EFightType.CrossArena or EFightType.Opera)
            && !(eFightType == EFightType.Pve && stageId is >= FirstLesson and <= LastLesson);
        IsAutoFight = IsPvp || PVEAutoFight;
        Treasures = treasure;
        RecordFight = isRecord;

        Fighters.AddRange(MakeSide(fighters, false));
        foreach (var wave in enemyFighters)
            EnemyFighters.Add(MakeSide(wave, true));
        if (isRecord)
        {
            _recorder ??= new FightRecorder(this);
            RecordDatas = new RecordData();
        }
        return HasBothSides();
    }

    /// <summary>Arms the story beats of a round. Modes clear those of the last fight before they set up the next.</summary>
    public void SetStoryData(int storyRound, IEnumerable<int> storyDatas)
    {
        foreach (int id in storyDatas)
            if (Rules.Tables.GetStoryByID(id) is { } row) StoryMgrObj.AddStoryData(storyRound, row);
    }

    bool HasBothSides()
    {
        bool ownLive = Fighters.Exists(unit => !unit.IsDead);
        if (ownLive && EnemyFighters.Exists(wave => wave.Exists(unit => !unit.IsDead))) return true;
        Rules.Log(!ownLive
            ? "FightLogic.CreateFight failed, fighters is empty"
            : "FightLogic.CreateFight failed, enemyFighters is empty");
        return false;
    }

    /// <summary>Whether a unit can fight: its hero or monster exists, and its numbers are possible.</summary>
    public bool Knows(FightUnitData start) => RecordCheck.IsSound(start, Rules.Tables);

    List<FightUnit> MakeSide(IEnumerable<FightUnitData> starts, bool isEnemy)
    {
        var side = new List<FightUnit>();
        foreach (var start in starts)
        {
            if (!Knows(start))
            {
                Rules.Log($"Unit {start.ID} can't fight and is left out.");
                continue;
            }
            int place = start.StubPos;
            if (!PathFinder.IsStubPos(place) || side.Exists(unit => unit.StubPos == place))
            {
                place = FreeStub(stub => side.Exists(unit => unit.StubPos == stub));
                Rules.Log($"Unit {start.ID} can't stand on place {start.StubPos} and takes {place}.");
                if (place < 0) continue;
            }
            side.Add(new FightUnit(this, start with { StubPos = place, IsEnemy = isEnemy }));
        }
        return side;
    }

    /// <summary>The first free place from the front column back, or -1.</summary>
    static int FreeStub(Func<int, bool> isTaken)
    {
        for (int column = PathFinder.H_GRID; column >= 1; column--)
            for (int row = 1; row <= PathFinder.V_GRID; row++)
                if (!isTaken(10 * column + row)) return 10 * column + row;
        return -1;
    }

    /// <summary>Begins the fight that was set up. False when there is none; the player then needs another way on.</summary>
    public bool CreateFight()
    {
        if (_created || !HasBothSides()) return false;
        _created = true;
        AStarFinder = new AStarFinder(PathFinder.V_GRID, PathFinder.H_GRID * (3 * TotalRound + 1), Rules.Log);
        _regions = null;
        _regionsAt = -1;
        CurRound = 0;
        IsSpeedUp = FightSpeedUp;

        List<FightUnit> all = [.. Fighters, .. EnemyFighters.SelectMany(wave => wave)];
        if (!ReplayFight)
            foreach (var unit in all)
                unit.UID = ++UID;
        State = FightState.Init;
        Events.CreateFight?.Invoke(all);
        foreach (var unit in Fighters.Where(unit => !unit.IsDead))
            Events.CreateFightUnitView?.Invoke(unit);
        NextRound();
        Events.AutoFightStateChange?.Invoke(IsAutoFight, AllowChangeAutoFight);
        return true;
    }

    /// <summary>
    /// Ends the running fight. A fight that is only set up is left alone, so that the screen of the last one may go after
    /// its successor was prepared.
    /// </summary>
    public void Clear()
    {
        if (!_created) return;
        _created = false;
        ClearFightState(true);
        RecordFight = IsRecord = ReplayFight = IsReplay = false;
        FocusTarget = null;
        HasWin = HasFinished = FightPause = _ending = false;
        FightOverAward = true;
    }

    void ClearFightUnit()
    {
        // First of all, so that nobody dies of a buff that ends.
        State = FightState.None;
        foreach (var unit in Fighters.Concat(EnemyFighters.SelectMany(wave => wave)))
            unit.BuffMgrObj.Clear();
        Fighters.Clear();
        EnemyFighters.Clear();
        AllFighters.Clear();
        Groups.ClearGroup();
        RecordDatas = null;
        RecordFight = ReplayFight = FightPause = false;
        (UID, GameTime, FightTime, _chain) = (0, 0, 0, 0);
    }
}
