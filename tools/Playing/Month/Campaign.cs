using JsonData;
using Qingshi.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>His stamina goes into new stages first, then into missing gear, the weekday chapters, pieces and materials.</summary>
sealed class Campaign(Lord lord, Smithy smithy)
{
    /// <summary>After so many defeats in a sitting he leaves a stage for later.</summary>
    const int Patience = 2;

    /// <summary>Sweeps of elite stages a day: as many as the daily task asks for, and more where his own heroes' pieces fall.</summary>
    const int ElitesForTheTask = 3, MostElites = 12;

    const int SecondsASweep = 3;

    readonly Dictionary<int, int> _defeats = [];
    int _elitesToday;

    JsonMgr Tables => lord.Tables;

    public int LastWon(int type) => Road(type).LastOrDefault(stage => State(stage).Completed)?.ID ?? 0;

    /// <param name="grow">What he does after a defeat and a new level.</param>
    public void Play(Action grow)
    {
        if (lord.Knows.FirstSinceSignIn("campaign")) _defeats.Clear();
        if (lord.FirstToday("campaign")) _elitesToday = 0;
        while (Next() is { } stage)
        {
            var (level, defeats) = (lord.Level, Defeats(stage));
            var function = TypeOf(stage) switch
            {
                ChapterType.Weekday => GameFunction.WeekdayStages,
                ChapterType.Elite => GameFunction.EliteStages,
                _ => GameFunction.Campaign,
            };
            if (!lord.Visit(function, () => Enter(stage))) return;
            if (lord.Level > level || Defeats(stage) > defeats) grow();
        }
    }

    /// <summary>Fights the next new stage once; false when he has lost it or lacks the level for it.</summary>
    public bool Advance()
    {
        var stage = Road(ChapterType.Normal).First(IsNew);
        return IsOpen(stage) && lord.Visit(GameFunction.Campaign, () => Enter(stage)) && !IsNew(stage);
    }

    CopyLevel? Next()
    {
        CopyLevel?[] ahead = [.. new[] { ChapterType.Normal, ChapterType.Elite }.Select(type => Road(type).FirstOrDefault(IsNew))];
        var best = ahead.OfType<CopyLevel>().Where(IsOpen)
            .Concat(Outfitters()).Concat(Weekdays()).Concat(Elites()).Concat(Unfinished()).Concat(Farms()).FirstOrDefault();
        return lord.Knows.Count(ItemID.Power) >= best?.power ? best : null;
    }

    IEnumerable<CopyLevel> Outfitters()
    {
        var missing = smithy.Missing().ToHashSet();
        return missing.Count == 0 ? [] : Repeatable(ChapterType.Normal).Where(stage => stage.drop.Any(missing.Contains));
    }

    /// <summary>The hardest difficulty of each of today's chapters that hasn't beaten him.</summary>
    IEnumerable<CopyLevel> Weekdays() =>
        Tables.GetTypeBattle(ChapterType.Weekday)
            .Where(chapter => lord.HasOpen(GameFunction.WeekdayStages) && chapter.IsOpenOn(lord.Now.DayOfWeek))
            .Select(chapter => chapter.section.Select(id => Tables.GetCopyLevelByID(id)!).LastOrDefault(IsOpen)).OfType<CopyLevel>();

    IEnumerable<CopyLevel> Elites()
    {
        var won = Repeatable(ChapterType.Elite).Reverse().ToArray();
        var own = won.Where(stage => lord.Five.Any(hero => stage.drop.Contains(hero.Id) && hero.Star < Tables.Number(HeroRules.StarLimit)));
        return _elitesToday < ElitesForTheTask ? own.Concat(won) : _elitesToday < MostElites ? own : [];
    }

    /// <summary>Stages that lack a star for the chapter's chests, once he has outgrown them a little.</summary>
    IEnumerable<CopyLevel> Unfinished() =>
        Repeatable(ChapterType.Normal).Concat(Repeatable(ChapterType.Elite))
            .Where(stage => !IsPerfect(stage) && Defeats(stage) == 0 && stage.level < lord.Level);

    IEnumerable<CopyLevel> Farms()
    {
        var wanted = smithy.Wants().ToHashSet();
        return Repeatable(ChapterType.Normal).OrderByDescending(stage => (stage.drop.Any(wanted.Contains), IsPerfect(stage), stage.level));
    }

    IEnumerable<CopyLevel> Road(int type) =>
        Tables.GetTypeBattle(type).SelectMany(chapter => chapter.section).Select(id => Tables.GetCopyLevelByID(id)!);

    IEnumerable<CopyLevel> Repeatable(int type) => Road(type).Where(stage => stage.IsLarge() && !IsNew(stage) && IsOpen(stage));

    JsonData.Battle ChapterOf(CopyLevel stage) => Tables.GetBattleByID(stage.ID / 100)!;

    int TypeOf(CopyLevel stage) => ChapterOf(stage).type;

    chapter_object Progress(CopyLevel stage) => lord.Knows.Campaign.Objs.First(chapter => chapter.Id == stage.ID / 100);

    mission_object State(CopyLevel stage) => Progress(stage).Objs.First(state => state.Id == stage.ID);

    int Defeats(CopyLevel stage) => _defeats.GetValueOrDefault(stage.ID);

    bool IsNew(CopyLevel stage) => !State(stage).Completed;

    bool IsPerfect(CopyLevel stage) => State(stage).Stars == CampaignRules.MostStars;

    bool IsOpen(CopyLevel stage) => stage.level <= lord.Level && Defeats(stage) < Patience
        && (ChapterOf(stage).SharesAttempts() ? Progress(stage).ShareTime > 0 : State(stage).Num > 0);

    void Enter(CopyLevel stage)
    {
        int stars = IsPerfect(stage) && lord.Visit(GameFunction.Sweeps, () => Sweep(stage)) ? CampaignRules.MostStars : Fight(stage);

        // A star that he couldn't add counts as a defeat, or he would try for ever.
        if (stars < CampaignRules.MostStars && stars <= State(stage).Stars) _defeats[stage.ID] = Defeats(stage) + 1;
        if (stars == 0) return;
        var (state, chapter) = (State(stage), Progress(stage));
        (state.Completed, state.Stars, state.Num) = (true, Math.Max(state.Stars, (uint)stars), state.Num - 1);
        chapter.ShareTime--;
        if (TypeOf(stage) == ChapterType.Elite) _elitesToday++;
        if (stage.IsLarge()) OpenChests(ChapterOf(stage), chapter);
    }

    void Sweep(CopyLevel stage)
    {
        lord.Do(MsgId.CCMD_BATTLE_SWEEP, new sweepItem { Type = (uint)SweepType.Once, Count = 1 }, stage.ID);
        lord.Linger(SecondsASweep);
    }

    int Fight(CopyLevel stage)
    {
        var ticket = lord.Ask(MsgId.CCMD_BATTLE_BEGIN, subId: stage.ID).Body<Msg.PVEFightId>(MsgId.SCMD_RESP_BATTLE_BEGIN);
        string kind = TypeOf(stage) switch { ChapterType.Normal => "stage", ChapterType.Elite => "elite stage", _ => "weekday stage" };
        var type = TypeOf(stage) == ChapterType.Weekday ? EFightType.Activity : EFightType.Pve;
        var outcome = lord.Fight(IsNew(stage) ? $"{kind}, new" : $"{kind}, again", stage.ID, type, stage.monster);
        if (IsNew(stage)) lord.Diary.Tried($"{kind} {stage.ID}", outcome.Win);
        lord.Do(MsgId.CCMD_BATTLE_END, ticket, stage.ID, param2: outcome.Stars);
        return outcome.Stars;
    }

    void OpenChests(JsonData.Battle chapter, chapter_object progress)
    {
        long stars = progress.Objs.Where(state => Tables.GetCopyLevelByID((int)state.Id)!.IsLarge()).Sum(state => state.Stars);
        progress.Award1 = Open(1, progress.Award1);
        progress.Award2 = Open(2, progress.Award2);
        progress.Award3 = Open(3, progress.Award3);

        bool Open(int chest, bool isTaken)
        {
            if (isTaken || stars < chapter.Chest(chest).Stars) return isTaken;
            lord.Do(MsgId.CCMD_BATTLE_TAKE_AWARD, subId: chapter.ID, param2: chest);
            return true;
        }
    }
}
