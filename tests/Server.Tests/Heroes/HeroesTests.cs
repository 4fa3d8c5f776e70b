using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Heroes;

/// <summary>Heroes, their gear and totems under the game's own rules.</summary>
public class HeroesTests
{
    const int Gongsun = 11340, HuaTuo = 11320, HeroItems = 40_000, StarItem = 71012, Cap = 31111, IronCap = 31131, Turtle = 40001;

    static async Task<Msg.HeroMsg> Record(TestClient player, int id)
    {
        while (true)
        {
            var told = await player.Receive<Msg.HeroMsgCollect>(MsgId.SCMD_LOAD_HREO_DATA);
            if (told.Heros.FirstOrDefault(hero => hero.Id == id) is { } hero) return hero;
        }
    }

    [Fact]
    public async Task A_hero_grows_as_far_as_level_and_stores_allow_and_keeps_it()
    {
        await using var test = await TestServer.StartGame();
        using (var player = await test.Enter("liubei"))
        {
            var first = await Record(player, Gongsun);
            Assert.True(first is { Lock: 1, Level: 1, Equips.Count: 8, Totems.Count: 0, SkillInfo.Count: > 2, Fighting: > 100 });
            player.GmLevel(20);

            player.Send(MsgId.CCMD_HERO_LEVELINGUP, subId: Gongsun, param2: 21);
            Assert.Equal(ErrorConst.武將等級已達到上限, await player.Refused());
            player.Send(MsgId.CCMD_HERO_LEVELINGUP, subId: Gongsun, param2: 20);
            Assert.Equal(ErrorConst.儲備經驗不足, await player.Refused());
            player.Gm((int)ItemID.ExpPool, 10_000_000);
            player.Send(MsgId.CCMD_HERO_LEVELINGUP, subId: Gongsun, param2: 20);
            Assert.True((await player.Receive<Msg.HeroFighting>(MsgId.SCMD_HEROFIGHTING)).FightingMap[Gongsun] > first.Fighting * 10);
            var grown = await player.Receive<Msg.HeroMsg>(MsgId.SCMD_HERO_LEVELINGUP);
            Assert.Equal((20, 2), (grown.Level, grown.Totems.Count));

            player.Send(MsgId.CCMD_HERO_STARUP, subId: Gongsun);
            Assert.Equal(ErrorConst.武將好感度不足, await player.Refused());
            player.Gm(Gongsun, 500);
            player.Gm(StarItem, 500);
            player.Gm((int)ItemID.Cash, 1_000_000);
            player.Send(MsgId.CCMD_NEXTSTARFIGHTING, subId: Gongsun);
            uint promised = (await player.Receive(MsgId.SCMD_NEXTSTARFIGHTING)).Head.param1;
            player.Send(MsgId.CCMD_HERO_STARUP, subId: Gongsun);
            var risen = await player.Receive<Msg.HeroMsg>(MsgId.SCMD_HERO_STARUP);
            Assert.Equal((grown.Star + 1, promised), (risen.Star, (uint)risen.Fighting));

            int skill = risen.SkillInfo[1].SkillID;
            player.Send(MsgId.CCMD_UP_SKILL, subId: Gongsun, param1: 50, param2: skill);
            Assert.Equal(20, (await player.Receive<Msg.SkillInfo>(MsgId.SCMD_UP_SKILL)).Lv);
            player.Send(MsgId.CCMD_UP_SKILL, subId: Gongsun, param1: 1, param2: skill);
            Assert.Equal(ErrorConst.技能等級已達到上限, await player.Refused());
        }
        using var back = await test.Enter("liubei");
        var kept = await Record(back, Gongsun);
        Assert.Equal((20, 20), (kept.Level, kept.SkillInfo[1].Lv));
    }

    [Fact]
    public async Task Pieces_become_a_hero_and_a_second_hero_becomes_pieces()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("guanyu");
        player.Send(MsgId.CCMD_UNLOCK_HERO, subId: HuaTuo);
        Assert.Equal(ErrorConst.武將好感度不足, await player.Refused());
        player.Gm(HuaTuo, 200);
        Assert.Equal((0, 200), await Record(player, HuaTuo) is var pieces ? (pieces.Lock, pieces.Piece) : default);
        player.Send(MsgId.CCMD_UNLOCK_HERO, subId: HuaTuo);
        var joined = await player.Receive<Msg.HeroMsg>(MsgId.SCMD_UNLOCK_HERO);
        Assert.True(joined is { Lock: 1, Piece: < 200, Fighting: > 0 });
        player.Gm(HuaTuo + HeroItems, 1);
        Assert.True((await Record(player, HuaTuo)).Piece > joined.Piece);
    }

    [Fact]
    public async Task Posts_pass_from_one_holder_to_the_next_and_bonds_follow_the_stars()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("caocao");
        player.GmLevel(60);
        // 桃園之盟: Liu Bei, Guan Yu and Zhang Fei.
        const int oath = 33001;
        int[] brothers = test.Tables.GetRelationByID(oath)!.relation;
        player.Gm((int)ItemID.Medal, 1_000_000);
        player.Gm(brothers[0] + HeroItems, 1);
        player.Send(MsgId.CCMD_RELATION_LIVE, subId: brothers[0], param2: oath);
        Assert.Null(await player.Refused());
        foreach (int hero in brothers.Skip(1)) player.Gm(hero + HeroItems, 1);
        player.Send(MsgId.CCMD_RELATION_LIVE, subId: brothers[0], param2: oath);
        var bond = (await player.Gear()).Single();
        Assert.Equal((oath, brothers[0]), (bond.EquipID, bond.HeroID));
        Assert.Equal([bond.Ul], (await player.Receive<Msg.HeroMsg>(MsgId.SCMD_RELATION_LIVE)).RelationInfo);

        int post = test.Tables.GetHeroRareByID(2)!.UnLock[0];
        foreach (int hero in brothers.Take(2))
        {
            player.Send(MsgId.CCMD_UP_HERO_RARE, subId: hero);
            await player.Receive(MsgId.SCMD_UP_HERO_RARE);
            player.Send(MsgId.CCMD_TAKE_OFFICER, subId: hero, param2: post);
        }
        var changed = await player.Receive<Msg.HeroOfficerCollect>(MsgId.SCMD_TAKE_OFFICER);
        Assert.Equal([(brothers[0], 0), (brothers[1], post)], changed.Heros.Select(hero => (hero.Id, hero.Officer)));
    }

    [Fact]
    public async Task Gear_changes_hands_only_where_it_fits_and_is_sold_once()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("zhangfei");
        player.Gm(HuaTuo + HeroItems, 1);
        await Record(player, HuaTuo);
        var (cap, other) = (await player.NewGear(Cap), await player.NewGear(Cap));
        var body = new Msg.EquipCommon { Ul = cap.Ul };

        player.Send(MsgId.CCMD_TAKE_EQIUP, body, Gongsun);
        Assert.Equal((uint)Gongsun, (await player.Receive(MsgId.SCMD_TAKE_EQIUP)).Head.sub_id);
        player.Send(MsgId.CCMD_SALE_EQUIP, new Item { Ul = cap.Ul });
        Assert.Null(await player.Refused());

        // The other piece leaves the slot first, and then the first one its wearer.
        player.Send(MsgId.CCMD_TAKE_EQIUP, new Msg.EquipCommon { Ul = other.Ul }, HuaTuo);
        await player.Receive(MsgId.SCMD_TAKE_EQIUP);
        player.Send(MsgId.CCMD_TAKE_EQIUP, body, HuaTuo);
        Assert.Equal(other.Ul, (await player.Receive<Msg.EquipCommon>(MsgId.SCMD_TAKEOFF_EQUIP)).Ul);
        Assert.Equal(cap.Ul, (await player.Receive<Msg.EquipCommon>(MsgId.SCMD_TAKEOFF_EQUIP)).Ul);
        await player.Receive(MsgId.SCMD_TAKE_EQIUP);

        player.Send(MsgId.CCMD_TAKE_EQIUP, new Msg.EquipCommon { Ul = (await player.NewGear(IronCap)).Ul }, HuaTuo);
        Assert.Null(await player.Refused());

        player.Gm((int)ItemID.Cash, -int.MaxValue);
        player.Send(MsgId.CCMD_SALE_EQUIP, new Item { Ul = other.Ul });
        Assert.Equal(test.Tables.GetItemConfigByID(Cap)!.price, await player.Receive(ItemID.Cash));
        await player.Receive(MsgId.SCMD_SALE_EQUIP);
        player.Send(MsgId.CCMD_SALE_EQUIP, new Item { Ul = other.Ul });
        Assert.Null(await player.Refused());
    }

    [Fact]
    public async Task Totems_need_an_open_place()
    {
        await using var test = await TestServer.StartGame();
        using var player = await test.Enter("zhaoyun");
        player.Gm(Turtle, 1);
        var totem = new Msg.TotemCommon { Ul = (await player.Totems()).Single().Ul };
        player.Send(MsgId.CCMD_TAKE_TOTEM, totem, Gongsun);
        Assert.Equal(ErrorConst.沒有可供裝備氣運的位置, await player.Refused());
        player.GmLevel(20);
        player.Gm((int)ItemID.ExpPool, 1_000_000);
        player.Send(MsgId.CCMD_HERO_LEVELINGUP, subId: Gongsun, param2: 10);
        player.Send(MsgId.CCMD_TAKE_TOTEM, totem, Gongsun);
        var worn = await player.Receive<Msg.TotemMsg>(MsgId.SCMD_TAKE_TOTEM);
        Assert.Equal((Gongsun, 0), (worn.HeroID, worn.Groove));
        player.Send(MsgId.CCMD_TAKEOFF_TOTEM, totem);
        Assert.Equal((uint)Gongsun, (await player.Receive(MsgId.SCMD_TAKEOFF_TOTEM)).Head.sub_id);
    }

    [Fact]
    public async Task Lieutenants_are_the_players_own_heroes()
    {
        await using var test = await TestServer.StartGame();
        using (var player = await test.Enter("huangzhong"))
        {
            LieutenantData[] wished = [new() { HeroId = Gongsun, DeputyId = HuaTuo }, new() { HeroId = HuaTuo }];
            player.Send(MsgId.CCMD_STUB_EXT_CHANGE, new LieutenantMsg { Pve = { wished } });
            await player.Receive(MsgId.SCMD_STUB_EXT_CHANGE);
        }
        using var back = await test.Enter("huangzhong");
        Assert.Equal(new LieutenantData { HeroId = Gongsun }, (await back.Receive<LieutenantMsg>(MsgId.SCMD_STUB_EXT_SYNC)).Pve.Single());
    }
}
