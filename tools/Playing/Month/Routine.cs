using Qingshi.Pack.Tables;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>When he plays: in the morning, for the noon meal and in the evening, or in the evening only.</summary>
public enum Habit { Keen, Evenings }

/// <summary>The days of a player who pays nothing. He takes what is due, spends what he has, and fights while he wins.</summary>
public sealed class Routine
{
    const int Kingdoms = 3;
    static readonly Lazy<TableSet> s_content = new(() => GameTables.Make());
    static readonly TimeSpan s_morning = new(9, 0, 0), s_noon = new(12, 40, 0), s_evening = new(19, 25, 0), s_quiz = new(20, 0, 0);

    readonly Realm _realm;
    readonly Lord _lord;
    readonly Gifts _gifts;
    readonly Household _household;
    readonly Team _team;
    readonly Training _training;
    readonly Smithy _smithy;
    readonly Jewels _jewels;
    readonly Totems _totems;
    readonly Tallies _tallies;
    readonly Shopping _shopping;
    readonly Campaign _campaign;
    readonly Arenas _arenas;
    readonly Trials _trials;
    readonly Journey _journey;
    readonly Legion _legion;
    readonly War _war;
    readonly Leisure _leisure;
    TimeSpan _played;

    Routine(Realm realm, Lord lord)
    {
        (_realm, _lord) = (realm, lord);
        (_team, _training, _smithy, _totems) = (new(lord), new(lord), new(lord), new(lord));
        (_gifts, _tallies, _arenas, _trials, _war, _leisure) = (new(lord), new(lord), new(lord), new(lord), new(lord), new(lord));
        (_household, _shopping, _campaign) = (new(lord, _smithy), new(lord, _smithy), new(lord, _smithy));
        (_jewels, _journey, _legion) = (new(lord, _smithy), new(lord, _team), new(lord));
    }

    public static JsonMgr Tables() => new(s_content.Value.Read);

    /// <summary>Plays on a new server. The seed decides its rivals, all luck and his kingdom.</summary>
    public static Task<Diary> Play(int days, int seed, Habit habit) =>
        Task.Factory.StartNew(() => PlayOnThisThread(days, seed, habit), default, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    static Diary PlayOnThisThread(int days, int seed, Habit habit)
    {
        var (diary, tables) = (new Diary(habit), Tables());
        using var realm = new Realm(tables, seed, error => diary.Fault($"server: {error}"));
        using var lord = new Lord(realm, tables, diary, seed);
        var (routine, firstDay) = (new Routine(realm, lord), realm.Now - realm.Now.TimeOfDay);
        lord.Arrive(kingdom: 1 + (seed - 1) % Kingdoms);
        for (int day = 1; day <= days; day++)
        {
            diary.Day = day;
            routine.PlayDay(firstDay.AddDays(day - 1));
        }
        return diary;
    }

    void PlayDay(DateTimeOffset midnight)
    {
        _played = default;
        if (_lord.Diary.Habit == Habit.Keen)
        {
            Sit(midnight + s_morning, Round);
            Sit(midnight + s_noon, Round);
        }
        Sit(midnight + s_evening, () => SpendEvening(midnight));
        foreach (var row in _lord.Tables.OpenFuncArray().Where(row => row.IsOpenAt(_lord.Level)))
            _lord.Diary.Opened.TryAdd((GameFunction)row.ID, _lord.Diary.Day);
        _lord.Diary.Evenings.Add(TakeStock());
    }

    void Sit(DateTimeOffset from, Action play)
    {
        if (from > _realm.Now) _realm.Pass(from - _realm.Now);
        var began = _realm.Now;
        _lord.SignIn();
        play();
        _lord.SignOut();
        _played += _realm.Now - began;
    }

    void SpendEvening(DateTimeOffset midnight)
    {
        _gifts.Collect();
        _war.AwaitTheEnd();
        _legion.Contest();
        _war.Wage();
        _legion.Contest();
        Round();
        _lord.Wait((midnight + s_quiz - _lord.Now).TotalSeconds);
        _household.Chat();
        _leisure.Puzzle();
        Round();
    }

    /// <summary>Everything once, and again while that brings new levels: they give stamina and open more.</summary>
    void Round()
    {
        int level;
        do
        {
            level = _lord.Level;
            _gifts.Collect();
            _household.Provide();
            _shopping.Browse();
            Grow();
            _arenas.Challenge();
            _campaign.Play(Grow);
            _trials.Climb();
            _trials.FaceShadows();
            _journey.Travel();
            _tallies.Rob();
            _legion.Serve();
            _leisure.Attend();
            _jewels.Mine();
            _arenas.Challenge();
        }
        while (_lord.Level > level);
        Grow();
        _totems.Divine(_smithy.Savings);
        _gifts.Collect();
    }

    /// <summary>Turns what he owns into strength.</summary>
    void Grow()
    {
        _gifts.ClaimTasks();
        _household.Unpack();
        _team.Recruit();
        _team.Choose();
        _training.Raise();
        _smithy.Equip();
        _training.Teach();
        _jewels.Inlay();
        _totems.Wear();
        _tallies.Feed();
        _team.Support();
    }

    Evening TakeStock()
    {
        var (five, gear) = (_lord.Five, _smithy.Forged.ToArray());
        return new(_lord.Diary.Day, _lord.Level, _lord.Power,
            five.SelectMany(hero => hero.SkillInfo).Average(skill => skill.Lv),
            gear.Average(piece => piece.StrengthenLv), gear.Average(_smithy.Rarity),
            five.Average(hero => hero.Star), five.Average(hero => hero.Rare),
            five.Average(hero => Smithy.Worn(_lord, hero, EquipPart.Hufu) is { } tally ? _smithy.Rarity(tally) : 0),
            _campaign.LastWon(ChapterType.Normal), _campaign.LastWon(ChapterType.Elite), _trials.Tier, _arenas.Rank,
            _arenas.CrossRank, _played.TotalHours);
    }
}
