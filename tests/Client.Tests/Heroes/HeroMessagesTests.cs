using Google.Protobuf;
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Heroes;

/// <summary>What the server's messages do to the roster, the gear and the bag.</summary>
public sealed class HeroMessagesTests : IDisposable
{
    const int Huangfu = 11300, Liubei = 11310, Cap = 31111;

    readonly GameWorld _world = new();

    static HeroMgr Roster => HeroMgr.Instance;

    public void Dispose() => _world.Dispose();

    static void Receive(MsgId id, IMessage? body = null, int subId = 0, int param2 = 0)
    {
        var bytes = body?.ToByteArray();
        HeroModule.GetSiongleton().OnMsg(new(id, (uint)subId, 0, (uint)param2, bytes is [] ? null : bytes));
    }

    static Msg.HeroMsg Hero(int id, int level = 20, int officer = 0, int piece = 0) => new()
    {
        Id = id, Lock = 1, Level = level, Star = 3, Rare = 2, Officer = officer, Piece = piece, Fighting = 1000 + id,
        Equips = { 0, 0, 0, 0, 0, 0, 0, 0 }, Totems = { HeroRules.NoTotem, HeroRules.NoTotem },
        SkillInfo = { new Msg.SkillInfo { SkillID = 5, Lv = 1 } },
    };

    [Fact]
    public void The_roster_lists_everybody_and_owned_heroes_first()
    {
        Assert.All(Roster.Heros, hero => Assert.False(hero.UnLock));
        var locked = Roster.GetHeroData(Huangfu)!;
        Assert.Equal((1, locked.JsonData.initstar, 1), (locked.Level, locked.Star, locked.Rare));
        Assert.Null(locked.GetEquip());

        Receive(MsgId.SCMD_LOAD_HREO_DATA, new Msg.HeroMsgCollect { Heros = { Hero(Liubei), Hero(Huangfu, level: 30), Hero(999, 5) } });
        Assert.Equal([Huangfu, Liubei], Roster.UnLockHero.Select(hero => hero.HeroId));
        Assert.Same(locked, Roster.UnLockHero[0]);
        Assert.Equal(2000 + Huangfu + Liubei, Role.Instance.TotalFightPower);
        Roster.GetHeroData(Liubei)!.isInStub = true;
        Assert.Equal(Liubei, Roster.UnLockHero[0].HeroId);

        var strange = HeroData.Read(new Msg.HeroMsg { Id = Liubei, Lock = 1, Star = 90, Level = 5000, Rare = 70 })!;
        Assert.Equal((HeroMgr.MaxHeroStar, HeroMgr.MaxHeroLevel, HeroMgr.MaxHeroRare), (strange.Star, strange.Level, strange.Rare));
        Assert.True(strange.AttrDic.Of(Attr.MaxHp) > 0);
        Assert.Null(HeroData.Read(new Msg.HeroMsg { Id = 999 }));

        Role.Instance.Clear();
        Assert.Empty(Roster.UnLockHero);
    }

    [Fact]
    public void Heroes_reckon_what_consorts_give_them_anew_after_each_message_and_level()
    {
        Receive(MsgId.SCMD_LOAD_HREO_DATA, new Msg.HeroMsgCollect { Heros = { Hero(Liubei) } });
        float before = MaxHp();
        Misc(MsgId.SCMD_COPPERPEACOCK_DATA, 100);
        Assert.Equal(before, MaxHp());
        Role.Instance.Level = 40;
        Assert.Equal(before + 100, MaxHp(), 1f);
        Misc(MsgId.SCMD_COPPERPEACOCK_CULTIVATE, 200);
        Assert.Equal(before + 200, MaxHp(), 1f);

        static float MaxHp() => Roster.GetHeroData(Liubei)!.AttrDic.Of(Attr.MaxHp);

        static void Misc(MsgId id, int given) => GameWorld.Receive(
            id, new PeacockInfo { Id = 1, Enable = true, Attr1 = new() { AttrId = (int)Attr.MaxHp, Content = given } }, subId: 1);
    }

    [Fact]
    public void Places_for_totems_open_with_the_level()
    {
        var hero = new HeroData(Hero(Liubei, level: 29));
        Assert.Equal(2, hero.Totems!.Length);
        hero.Level = 50;
        Assert.Equal(5, hero.Totems.Length);
        hero.Level = 10;
        Assert.Single(hero.Totems);
        Assert.Equal(hero.ToMsg().SkillInfo, Hero(Liubei).SkillInfo);
    }

    [Fact]
    public void A_post_has_one_holder_also_after_a_promotion()
    {
        const int general = 3;
        Receive(MsgId.SCMD_LOAD_HREO_DATA,
            new Msg.HeroMsgCollect { Heros = { Hero(Liubei, officer: general), Hero(Huangfu, officer: 5) } });
        Receive(MsgId.SCMD_UP_HERO_RARE, Hero(Liubei, officer: general));
        Assert.Equal(Liubei, Roster.IsTake(general));

        Receive(MsgId.SCMD_TAKE_OFFICER, new Msg.HeroOfficerCollect { Heros = { Hero(Huangfu, officer: general), Hero(Liubei) } });
        Assert.Equal((Huangfu, 0, 0), (Roster.IsTake(general), Roster.IsTake(5), Roster.GetHeroData(Liubei)!.Officer));

        Roster.TakeOfficer(Roster.GetHeroData(Liubei)!, general);
        Assert.Equal((Liubei, 0), (Roster.IsTake(general), Roster.GetHeroData(Huangfu)!.Officer));
    }

    [Fact]
    public void Gear_goes_from_the_bag_to_the_hero_and_back_and_changes_his_attributes()
    {
        Receive(MsgId.SCMD_LOAD_HREO_DATA, new Msg.HeroMsgCollect { Heros = { Hero(Liubei) } });
        var piece = new Msg.EquipMsg { Ul = 77, EquipID = Cap, StrengthenLv = 2 };
        Receive(MsgId.SCMD_LOAD_EQUIP_DATA, new Msg.EquipMsgCollect { Equips = { new Msg.EquipMsg { Ul = 76, EquipID = 5 }, piece } });
        var (hero, bag) = (Roster.GetHeroData(Liubei)!, ItemMgr.Instance);
        Assert.Equal(1, bag.GetItemNum(Cap));
        Assert.Equal(77, EquipMgr.Instance.HasCanDress(EquipPart.Helmet, hero));
        float bare = hero.AttrDic.Of(Attr.MaxHp), grows = JsonMgr.GetSingleton().GetEquipByID(Cap)!.Attribute[0].num;

        Receive(MsgId.SCMD_TAKE_EQIUP, new Msg.EquipCommon { Ul = 77 }, Liubei);
        Assert.Equal((0, 77L, Liubei), (bag.GetItemNum(Cap), hero.Equips![0], hero.GetEquip()![0]!.HeroId));
        Assert.Equal(bare + grows * 3, hero.AttrDic.Of(Attr.MaxHp), 0.5f);

        piece.HeroID = Liubei;
        piece.StrengthenLv = 4;
        Receive(MsgId.SCMD_STRENGTHEN_EQUIP, piece);
        Assert.Equal(bare + grows * 5, hero.AttrDic.Of(Attr.MaxHp), 0.5f);

        Receive(MsgId.SCMD_TAKEOFF_EQUIP, new Msg.EquipCommon { Ul = 77 });
        Assert.Equal((1, 0L), (bag.GetItemNum(Cap), hero.Equips[0]));
        Assert.Equal(bare, hero.AttrDic.Of(Attr.MaxHp));

        Receive(MsgId.SCMD_EQUIP_DESTORY, new Msg.EquipMsgCollect { Equips = { piece } });
        Assert.Equal(0, bag.GetItemNum(Cap));
        Assert.Empty(EquipMgr.Instance.AllEquip);
    }

    [Fact]
    public void Totems_are_worn_in_their_place_and_won_ones_tell_their_tree()
    {
        const int turtle = 40001;
        Receive(MsgId.SCMD_LOAD_HREO_DATA, new Msg.HeroMsgCollect { Heros = { Hero(Liubei) } });
        var heard = new Heard();
        heard.To(EventConst.BUYTOTEM);
        Receive(MsgId.SCMD_BUY_TOTEM, new Msg.TotemMsgCollect
        {
            Totems = { new Msg.TotemMsg { Ul = 1, ItemID = turtle, Level = 3 }, new Msg.TotemMsg { Ul = 2, ItemID = 40043 } },
        }, subId: 3, param2: 40);
        Assert.Equal((2, 40, 1, 2),
            (Role.Instance.DiviProgress, Role.Instance.DiviLucky, TotemMgr.Instance.Totems.Length, heard.Names.Count));

        Receive(MsgId.SCMD_TAKE_TOTEM, new Msg.TotemMsg { Ul = 1, ItemID = turtle, Level = 3, HeroID = Liubei, Groove = 1 });
        var hero = Roster.GetHeroData(Liubei)!;
        Assert.Equal([HeroRules.NoTotem, 1], hero.Totems!);
        Assert.Equal(0.9f, hero.TotemAttr().Single().per, 0.001f);
        Receive(MsgId.SCMD_TAKEOFF_TOTEM, new Msg.TotemMsg { Ul = 1, ItemID = turtle, Level = 3 }, Liubei, 1);
        Assert.Empty(hero.TotemAttr());

        var weak = new TotemData(new Msg.TotemMsg { Ul = 3, ItemID = turtle });
        Assert.Equal(JsonMgr.GetSingleton().GetTotemExpById(1)!.exp[weak.Rare - 1], weak.LevelUpExp(0));
    }

    [Fact]
    public void Refining_is_answered_by_the_next_gear_once()
    {
        var heard = new Heard();
        heard.To(EventConst.UPSTRENGTHENVIEW);
        var gear = new Msg.EquipMsgCollect { Equips = { new Msg.EquipMsg { Ul = 77, EquipID = Cap } } };
        HeroModule.GetSiongleton().LockRandomWish(77, 0);
        HeroModule.GetSiongleton().LockRandomWish(77, 1);
        Receive(MsgId.SCMD_LOAD_EQUIP_DATA, gear);
        Receive(MsgId.SCMD_LOAD_EQUIP_DATA, gear);
        Assert.Single(heard.Names);
    }

    [Fact]
    public void A_hero_who_can_get_a_star_lights_his_dot()
    {
        Receive(MsgId.SCMD_LOAD_HREO_DATA, new Msg.HeroMsgCollect { Heros = { Hero(Liubei) } });
        var dot = new NotifyNode("Hero_btn_HeroInfo" + Liubei);
        var hero = Roster.GetHeroData(Liubei)!;
        hero.AddOwnedDots(dot);
        Assert.False(dot.NotifyState);
        Receive(MsgId.SCMD_HERO_LEVELINGUP, Hero(Liubei, piece: hero.StarUpPiece));
        ItemMgr.Instance.UpdateItem(new(HeroRules.StarItem, 1000));
        ZEventSystem.Dispatch(EventConst.NOTIFYCHECK, NotifyCheckType.StarUp);
        Qingshi.Engine.Nodes.NodeTree.Step(0);
        Assert.True(dot.NotifyState);
    }
}
