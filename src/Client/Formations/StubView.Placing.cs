using System.Collections;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

// Who may stand where.
partial class StubView
{
    const int AskToRelieve = 39;

    public void OneKeyStub() => Restart(OneKey, _onekeyStub());

    /// <summary>Empties the board and fills it with the strongest who may stand there.</summary>
    IEnumerator _onekeyStub()
    {
        foreach (int place in StubData.Keys.ToArray()) _stubOff(place, shouldUpdateHeadList: false);
        var heroes = HeroMgr.Instance.UnLockHero.Where(hero => CanLift(hero) && IsSeasoned(hero));
        var advice = Tables.LineUpOf([.. FormationRules.Places.Where(IsOpen)], heroes.Select(hero => (hero.JsonData, hero.FightPower)));
        foreach (var (place, hero) in advice.ToArray())
            if (_stubOn(hero, place, ignoreDeputy: true, shouldUpdateHeadList: false)) yield return null;
        if (StubData.Count < FormationRules.MostHeroes && HeroMgr.Instance.Owned.Exists(hero => !IsSeasoned(hero)))
            Refuse(ErrorConst.武將等級不足以參加七星);
        _updateHeadList();
    }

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
