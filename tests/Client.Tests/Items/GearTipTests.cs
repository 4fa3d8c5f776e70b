using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Items;

public sealed class GearTipTests
{
    const int GuanYu = 11370, HuaXiong = 11490, Cap = 31111, Helmet = 31131, FineHelmet = 31135;

    static EquipData Piece(int id) => EquipMgr.Instance.AllEquip.Single(piece => piece.EquipId == id);

    static void OpenTip(int hero, int worn = 0)
    {
        var wearer = HeroMgr.Instance.GetHeroData(hero)!;
        if (worn == 0) EquipTipCtrl.Open(EquipPart.Helmet, wearer);
        else EquipTipCtrl.Open(Piece(worn), wearer);
    }

    static void Wear(PlayWorld game, int id)
    {
        game.Wait(.3);
        var cells = game.View<EquipTipView>().equipbag_obj.GetAll<EquipPrefabView>();
        game.Click(cells.Single(cell => cell.Running && cell.Piece == Piece(id)));
        game.Wait(.3);
        game.Click("穿戴");
    }

    [Fact]
    public void Heroes_wear_exchange_and_take_off_and_a_refusal_leaves_nobody_bare()
    {
        using var game = PlayWorld.InCity(1,
            (GuanYu + HeroRules.AsItem, 1), (HuaXiong + HeroRules.AsItem, 1), (Cap, 1), (Helmet, 1), (FineHelmet, 1));
        OpenTip(GuanYu);
        Wear(game, Cap);
        Assert.Equal((GuanYu, 0, 0), Wearers());

        OpenTip(GuanYu, worn: Cap);
        game.Click("更換");
        Wear(game, FineHelmet);
        game.Read("武將等級不足");
        Assert.Equal((GuanYu, 0, 0), Wearers());

        OpenTip(HuaXiong);
        Wear(game, Helmet);
        OpenTip(GuanYu, worn: Cap);
        game.Click("更換");
        Wear(game, Helmet);
        game.Read("這件裝備正由華雄穿戴，要換給關羽嗎？");
        game.Click("換上");
        Assert.Equal((0, GuanYu, 0), Wearers());

        OpenTip(GuanYu, worn: Helmet);
        game.Click("卸下");
        Assert.Equal((0, 0, 0), Wearers());
        Assert.All(HeroMgr.Instance.GetHeroData(GuanYu)!.GetEquip()!, Assert.Null);

        static (int, int, int) Wearers() => (Piece(Cap).HeroId, Piece(Helmet).HeroId, Piece(FineHelmet).HeroId);
    }

    [Fact]
    public void A_shared_piece_is_shown_only_as_far_as_the_tables_know_it()
    {
        using var world = new GameWorld();
        PlayerSamples.SignIn();
        var shared = new Msg.EquipMsg
        {
            Ul = 7, EquipID = FineHelmet, StrengthenLv = int.MaxValue, Diamond = { 1, 50103, Enumerable.Repeat(50101u, 5000) },
            RandomWish = { Enumerable.Range(0, 5000).Select(i => new Msg.WishInfo { Attr = i * 2, Num = 5, Color = i - 3 }) },
        };
        Share(shared);
        var tip = world.View<EquipTipView>();
        Assert.InRange(tip.attributes.Node.GetAll<GearAttributeLine>().Count(line => line.Running), 3, 20);
        Assert.Equal([tip.close_btn], tip.Node.GetAll<Button>().Where(button => button.Running && button.Clicked != null));
        UIFace.GetSingleton().Close(UIID.EquipTip);

        Share(new() { Ul = 8, EquipID = 99 });
        Assert.DoesNotContain(UIID.EquipTip, UIFace.GetSingleton().OpenList);

        void Share(Msg.EquipMsg piece)
        {
            EquipTipCtrl.Open(new EquipData(piece));
            world.Driver.Frames(2);
        }
    }

    [Fact]
    public void Sharing_takes_some_copper_and_a_yes()
    {
        using var game = PlayWorld.InCity(1, (Cap, 1));
        game.OnServer(player => player.Take(ItemID.Cash, player.Count(ItemID.Cash)));
        game.Click("背包");
        game.Click("分享");
        game.Read("銅錢不足，無法分享", "聚寶盆");
        UIFace.GetSingleton().CallBack();

        game.OnServer(player => player.Give(ItemID.Cash, 10_000));
        game.Click("分享");
        Assert.False(game.Sees("已分享"));
        game.Click(game.View<TipView>().right_btn);
        game.Read("已分享到聊天頻道");
    }
}
