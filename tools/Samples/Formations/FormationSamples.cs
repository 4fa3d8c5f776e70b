using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Samples;

public static class FormationSamples
{
    /// <summary>A made-up player whose first heroes stand in every line-up.</summary>
    public static void SignIn()
    {
        PlayerSamples.SignIn();
        int[] places = [.. FormationRules.FirstPlaces, 33, 32, 34, 13];
        foreach (int place in places) Role.Instance.OpenStub(place);
        var lineUp = places.Zip(HeroMgr.Instance.UnLockHero.Take(FormationRules.MostHeroes).Select(hero => hero.HeroId)).ToArray();
        foreach (var type in Role.Instance.GetStubDatas().Keys) StubModule.Store(type, lineUp);
        DeputyHeroMgr.Instance.Clear();
    }

    [Sample("formation", UIID.Stub)]
    public static void Formation()
    {
        SignIn();
        StubCtrl.Open();
    }

    [Sample("formation-journey", UIID.Stub)]
    public static void Journey()
    {
        SignIn();
        var heroes = HeroMgr.Instance.UnLockHero;
        Role.Instance.Journey = new(new Msg.JourneyInfo
        {
            DiedList = { heroes[^1].HeroId },
            HeroRemain =
            {
                new Msg.Residue { HeroId = heroes[0].HeroId, Hp = 40, MaxHp = 100, Vigour = 700, IsDied = 1 },
                new Msg.Residue { HeroId = heroes[^1].HeroId, MaxHp = 100 },
            },
        });
        StubCtrl.Open(StubType.March);
    }

    [Sample("formation-bonus", UIID.StubOverview)]
    public static void Bonus()
    {
        Formation();
        UIFace.GetSingleton().Open(UIID.StubOverview);
    }

    [Sample("matchup", UIID.JourneyMonsterStub)]
    public static void Preview()
    {
        SignIn();
        int[] places = [52, 54, 33, 21, 15];
        var enemies = places.Zip(HeroMgr.Instance.UnLockHero.TakeLast(places.Length)).ToDictionary();
        var match = new Matchup(StubType.March, 7, enemies, 10303, 20607, 78, "江東小霸王", 301_560, "赤壁社");
        JourneyMosterStubCtrl.Open(match);
    }
}
