using System.Collections;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

// Who may stand where.
partial class StubView
{
    const int AskToRelieve = 39;

    /// <summary>The share of a hero's power from which another counts as just as strong.</summary>
    const double JustAsStrong = .8;

    public void OneKeyStub() => Restart(OneKey, _onekeyStub());

    /// <summary>Empties the board and fills it with the strongest who may stand there, those with shields foremost.</summary>
    IEnumerator _onekeyStub()
    {
        foreach (int place in StubData.Keys.ToArray()) _stubOff(place, shouldUpdateHeadList: false);
        var heroes = HeroMgr.Instance.UnLockHero.Where(hero => CanLift(hero) && IsSeasoned(hero))
            .OrderByDescending(hero => hero.FightPower).ToArray();
        var strongest = Strongest(heroes).OrderByDescending(IsShield).ToArray();
        foreach (var hero in strongest.Concat(heroes.Except(strongest)))
        {
            if (StubData.Count == FormationRules.MostHeroes) break;
            var free = FormationRules.Places.Where(place => IsOpen(place) && !StubData.ContainsKey(place));
            int best = FormationRules.BestPlace(free, IsClose(hero));
            if (best != 0 && _stubOn(hero.HeroId, best, ignoreDeputy: true, shouldUpdateHeadList: false)) yield return null;
        }
        if (StubData.Count < FormationRules.MostHeroes && HeroMgr.Instance.Owned.Exists(hero => !IsSeasoned(hero)))
            Refuse(ErrorConst.武將等級不足以參加七星);
        _updateHeadList();
    }

    /// <summary>
    /// Five. Where so many of them fight at close quarters that one would stand in the rear, somebody takes his place who is just as
    /// strong from there, and rather one who heals.
    /// </summary>
    static List<HeroData> Strongest(HeroData[] heroes)
    {
        var team = heroes.Take(FormationRules.MostHeroes).ToList();
        int front = FormationRules.Places.Count(place => IsOpen(place) && FormationRules.Column(place) > FormationRules.Side / 2);
        while (team.Count(IsClose) > front)
        {
            var last = team.Last(hero => IsClose(hero) && (!IsShield(hero) || team.Count(IsShield) > 1));
            var other = heroes.Except(team).Where(hero => !IsClose(hero) && hero.FightPower >= last.FightPower * JustAsStrong)
                .MaxBy(hero => (!team.Exists(Heals) && Heals(hero), hero.FightPower));
            if (other == null) break;
            team[team.IndexOf(last)] = other;
        }
        return team;
    }

    static bool IsClose(HeroData hero) => hero.JsonData.arange <= Tables.Number(FormationRules.CloseRange);

    static bool IsShield(HeroData hero) => hero.JsonData.type == (int)HeroType.Tank;

    static bool Heals(HeroData hero) => hero.JsonData.type == (int)HeroType.Assist;

    bool IsSeasoned(HeroData hero) => stubType != StubType.SevenStar || hero.Level >= Tables.SevenStarLevel();

    /// <summary>Places a hero; whoever stood there leaves. With <paramref name="ignoreDeputy"/> a lieutenant is freed unasked.</summary>
    bool _stubOn(int heroId, int place, bool ignoreDeputy, bool shouldUpdateHeadList)
    {
        if (!StubData.ContainsKey(place) && StubData.Count >= FormationRules.MostHeroes) return Refuse(ErrorConst.上陣武將已滿);
        if (Owned(heroId) is not { } hero || !CanLift(hero)) return false;
        if (!IsSeasoned(hero)) return Refuse(ErrorConst.武將等級不足以參加七星);
        int head = DeputyHeroMgr.Instance.GetHeroID(stubType, heroId);
        if (head > 0 && !Relieve(heroId, head, place, ignoreDeputy)) return false;

        _stubOff(place, shouldUpdateHeadList: false);
        if (stubType == StubType.MINE) hero.isMiningStub = hero.isMining;
        StubData[place] = heroId;
        Show(place, shouldUpdateHeadList);
        ZEventSystem.Dispatch(EventConst.ONSTUBUP);
        return true;
    }

    /// <summary>Frees a lieutenant of his seat, at once or when the player agrees; then he is placed after all.</summary>
    bool Relieve(int deputy, int head, int place, bool unasked)
    {
        if (unasked) Release();
        else TipCtrl.Ask(AskToRelieve, ReleaseAndPlace, null, Tables.GetHeroByID(head)?.name);
        return unasked;

        void Release() => DeputyHeroMgr.Instance.UpdateDeputy(0, stubType, head, deputy, ischange: true, 0, issend: false);

        void ReleaseAndPlace()
        {
            Release();
            _stubOn(deputy, place, ignoreDeputy: false, shouldUpdateHeadList: true);
        }
    }

    /// <summary>Moves a hero; if somebody stands there, the two change places.</summary>
    void _stubChange(int from, int to)
    {
        if (!StubData.Remove(from, out int hero)) return;
        if (StubData.Remove(to, out int other)) StubData[from] = other;
        StubData[to] = hero;
        if (from != to) Show(from, withList: false);
        Show(to, withList: false);
    }

    void _stubOff(int place, bool shouldUpdateHeadList)
    {
        if (!StubData.Remove(place, out int id)) return;
        if (Owned(id) is { } hero) hero.isMiningStub = false;
        Show(place, shouldUpdateHeadList);
    }

    void Show(int place, bool withList)
    {
        _setStubHero(place, StubData.GetValueOrDefault(place));
        onStubViewChange();
        if (withList) _updateHeadList();
    }

    static bool Refuse(ErrorConst why)
    {
        CanvasView.Instance.AddNotice(why);
        return false;
    }
}
