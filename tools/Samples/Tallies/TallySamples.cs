using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Tallies;
using Qingshi.Tables;
using static Qingshi.Samples.CraftSamples;

namespace Qingshi.Samples;

public static class TallySamples
{
    const int Tally = 30087, TallyHead = 30093;

    [Sample("tally", UIID.EquipRobbed)]
    public static void Tallies()
    {
        Own(Tally);
        ItemMgr.Instance.UpdateItem(new(TallyHead, 0));
        Role.Instance.FrontRobbedItem = ItemData.ConfigOf(TallyHead).target;
        Face.Open(UIID.EquipRobbed);
    }

    static TokenGrowth OpenGrowth()
    {
        Own(Tally);
        EquipRobbedCtrl.Open(Worked);
        return View<EquipRobbedView>().grow;
    }

    [Sample("tally-growth", UIID.EquipRobbed)]
    public static void TallyGrowth() => OpenGrowth().auto_btn.Click();

    [Sample("tally-bag", UIID.EquipRobbed)]
    public static void TallyBag() => OpenGrowth().change_btn.Click();

    [Sample("tally-plain", UIID.EquipToken)]
    public static void PlainTally()
    {
        Own(Tally);
        Face.Open(UIID.EquipToken);
        View<EquipTokenView>().Open(Worked);
    }

    [Sample("tally-holders", UIID.RobbedDetail)]
    public static void Holders()
    {
        Tallies();
        RobbedListCtrl.Open(TallyHead);
        var heroes = JsonMgr.GetSingleton().GetHeroArray(includeAll: false)
            .Where(row => HeroMgr.Instance.GetHeroData(row.ID) != null).Chunk(5);
        string[] names = ["江東小霸王", "臥龍先生", "西涼錦馬", "北海孔生", "南陽耕夫"];
        ZEventSystem.Dispatch(EventConst.GETROBBEDLIST, new Msg.S2CRobbedList { Items = { names.Zip(heroes, Holder) } });
        CanvasView.Instance.ClearWaiting();

        static Msg.ArenaHero Card(JsonData.Hero row) =>
            new() { Fightpower = 3 * row.ID, HeroObj = { new Msg.HeroMsg { Id = row.ID, Level = 70, Star = 3 } } };

        static Msg.RobbedItem Holder(string name, JsonData.Hero[] team) => new()
        {
            Name = name, Lv = 70 + name.Length, IsRobot = name.Length == 4,
            Pvpdefend = { team.Select(row => new Msg.StubNode { Heroid = row.ID }) },
            Heros = { team.Select(Card) },
        };
    }
}
