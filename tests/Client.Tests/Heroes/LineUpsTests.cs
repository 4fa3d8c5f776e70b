using Qingshi.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Heroes;

/// <summary>Lieutenants, and fights from line-ups and cards.</summary>
public sealed class LineUpsTests : IDisposable
{
    const int Liubei = 11310, Gongsun = 11340, HuaTuo = 11320;

    readonly GameWorld _world = new();

    public LineUpsTests()
    {
        Role.Instance.Level = 60;
        foreach (int id in (int[])[Liubei, Gongsun, HuaTuo])
        {
            var hero = HeroMgr.Instance.GetHeroData(id)!;
            hero.SetHeroData(Hero(id));
            HeroMgr.Instance.AddHeroData(hero);
        }
        Role.Instance.UpdateStubData(StubType.PVE, [(53, Liubei)]);
    }

    public void Dispose() => _world.Dispose();

    static Msg.HeroMsg Hero(int id) => new()
    {
        Id = id, Lock = 1, Level = 50, Star = 2, Rare = 3, Fighting = 1000, Equips = { new long[8] },
        SkillInfo = { JsonMgr.GetSingleton().GetHeroByID(id)!.skills.Select(skill => new Msg.SkillInfo { SkillID = skill, Lv = 30 }) },
    };

    [Fact]
    public void Lieutenants_fill_open_seats_strengthen_their_hero_and_follow_him()
    {
        var (deputies, roster) = (DeputyHeroMgr.Instance, HeroMgr.Instance);
        Assert.Null(deputies.SetAttrDic(Liubei));
        deputies.RelieveDeputy(StubType.PVE, issend: false);
        Assert.True(deputies.isAdd(StubType.PVE));
        deputies.Automatic(StubType.PVE);
        Assert.Equal([Gongsun, HuaTuo], deputies.GetDeputyID(StubType.PVE, Liubei).Order().Reverse());
        Assert.Equal((1, 0, -1),
            (deputies.isDeputy(StubType.PVE, Liubei), deputies.isDeputy(StubType.PVE, HuaTuo), deputies.isDeputy(StubType.War, HuaTuo)));
        Assert.False(deputies.isAdd(StubType.PVE));

        float share = JsonMgr.GetSingleton().GetDeputyValue((int)Attr.Atk);
        float given = roster.GetHeroData(Gongsun)!.AttrDic.Of(Attr.Atk) + roster.GetHeroData(HuaTuo)!.AttrDic.Of(Attr.Atk);
        Assert.Equal(given * share, deputies.SetAttrDic(Liubei)!.Of(Attr.Atk), 0.1f);
        Assert.Equal(1200, Role.Instance.GetStubFightPower(StubType.PVE));

        deputies.RelieveDeputy(StubType.PVE, issend: false, [(53, Gongsun)]);
        Assert.Equal(-1, deputies.isDeputy(StubType.PVE, HuaTuo));
    }

    [Theory, InlineData(5, "再贏 2 場打過的大關"), InlineData(30, "養強了再來"), InlineData(65, "養強了再來")]
    public void A_defeat_advises_only_what_helps_soon(int level, string advice)
    {
        const int stage = 10102;
        var roster = HeroMgr.Instance;
        Role.Instance.Level = level;
        foreach (var hero in roster.Owned) hero.Level = level;
        Role.Instance.UpdateStubData(StubType.PVE, [(53, Liubei), (43, Gongsun), (33, HuaTuo)]);
        BattleMgr.Instance.GetSection(stage)!.Completed = true;
        Assert.EndsWith(advice, Lack()?.Replace("，主公升級後再來", ""));
        (roster.GetHeroData(Liubei)!.Piece, Role.Instance.Cash) = (100, 1_000_000);
        ItemMgr.Instance.UpdateItem(new(HeroRules.StarItem, 100));
        Assert.StartsWith("劉備的碎片與將魂夠升星了", Lack());

        static string? Lack() => LineUps.Lack(StubType.PVE, long.MaxValue, BattleMgr.Instance.VictoriesToLevel);
    }

    [Fact]
    public void A_hero_is_the_same_unit_whether_client_or_server_makes_it()
    {
        var hero = HeroMgr.Instance.GetHeroData(Liubei)!;
        var mine = LineUps.Own(StubType.PVE).Single();
        Msg.FightUnit[] fighters = [Fighters.Unit(hero.ToMsg(), hero.AttrDic), new() { ID = HuaTuo }];
        var sent = LineUps.Placed(fighters, Role.Instance.GetStubData(StubType.PVE)).Single();
        Assert.Equal(mine.SkillData, sent.SkillData);
        Assert.Equal(mine, sent with { SkillData = mine.SkillData });
    }

    [Fact]
    public void A_fight_against_another_players_card_leaves_strangers_out()
    {
        var hero = Hero(Gongsun);
        hero.Equips[0] = 900;
        var worn = new Msg.EquipMsg { Ul = 900, EquipID = 31131, StrengthenLv = 9, HeroID = Gongsun };
        var card = new Msg.ArenaHero { HeroObj = { hero }, Equips = { worn }, Fightpower = 77 };
        var lineUp = LineUps.Read(
            [new Msg.StubNode { Heroid = Gongsun, Pos = 52 }, new Msg.StubNode { Heroid = 5, Pos = 53 }, new Msg.StubNode { Pos = 51 }],
            [card, new Msg.ArenaHero { HeroObj = { new Msg.HeroMsg { Id = 5 } } }, new Msg.ArenaHero()]);
        var (slot, other) = lineUp.Single();
        Assert.Equal((52, 77, 900), (slot, other.FightPower, other.GetEquip()![0]!.Ul));
        Assert.Empty(EquipMgr.Instance.AllEquip);

        var fight = new FightLogic(new FightTables(JsonMgr.GetSingleton()), new Random(1));
        Assert.True(fight.SetFightUnit(LineUps.Own(StubType.PVE), [LineUps.Others(lineUp)], EFightType.Arena));
        Assert.False(fight.SetFightUnit(LineUps.Own(StubType.PVE), [LineUps.Others([])], EFightType.Arena));
    }
}
