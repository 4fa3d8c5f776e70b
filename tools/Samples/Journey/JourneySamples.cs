using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Samples;

public static class JourneySamples
{
    [Sample("journey", UIID.Journey)]
    public static void Road() => Open(progress: 7);

    [Sample("journey-gorge", UIID.Journey)]
    public static void Gorge() => Open(progress: 3);

    [Sample("journey-steppe", UIID.Journey)]
    public static void Steppe() => Open(progress: 9);

    [Sample("journey-chest", UIID.Journey)]
    public static void Chest() => Open(progress: 18);

    [Sample("journey-snow", UIID.Journey)]
    public static void Snow() => Open(progress: 27);

    [Sample("journey-finished", UIID.Journey)]
    public static void Finished() => Open(JourneyRules.Finished);

    [Sample("journey-encourage", UIID.JourneyEncourage)]
    public static void Encourage() => Open(progress: 1, UIID.JourneyEncourage);

    [Sample("journey-restart", UIID.JourneyReplace)]
    public static void Restart() => Open(progress: 1, UIID.JourneyReplace);

    [Sample("journey-hero", UIID.JourneyMatchInfo)]
    public static void Hero()
    {
        Road();
        JourneyMathcInfoCtrl.Open(Role.Instance.Journey!.Opponent!.LineUp.ConvertAll(seat => seat.Hero), 2);
    }

    static void Open(int progress, UIID popup = UIID.None)
    {
        FormationSamples.SignIn();
        var card = new Msg.ArenaObj { Uid = 7, Nickname = "西涼錦馬", Lv = 42, ImageId = 10303 };
        foreach (var (place, hero) in FormationRules.FirstPlaces.Zip(HeroMgr.Instance.UnLockHero))
        {
            card.Pvpdefend.Add(new Msg.StubNode { Pos = place, Heroid = hero.HeroId });
            var known = new Msg.HeroMsg { Id = hero.HeroId, Level = 42, Star = hero.Star, Rare = hero.Rare };
            card.Heros.Add(new Msg.ArenaHero { HeroObj = { known }, Fightpower = 8640 });
        }
        var party = Role.Instance.GetStubData(StubType.March).Select((seat, i) => new Msg.Residue
        {
            HeroId = seat.Hero, Hp = i == 3 ? 0 : 10 - 2 * i, MaxHp = 10, Vigour = 150 * i,
            IsDied = i == 3 ? JourneyRules.Fallen : JourneyRules.Alive,
        });
        Role.Instance.Journey = new(new()
        {
            IsNormal = JourneyRules.Normal, Encourage = 2, Progress = progress, Objs = { Enumerable.Repeat(card, JourneyRules.Stages) },
            HeroRemain = { party },
            MonsterRemain = { new Msg.Residue { HeroId = card.Pvpdefend[1].Heroid, Hp = 4, MaxHp = 10, IsDied = JourneyRules.Alive } },
        });
        UIFace.GetSingleton().Open(UIID.Journey);
        if (popup != UIID.None) UIFace.GetSingleton().Open(popup);
    }
}
