using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Items;

public sealed class BagTests
{
    const int Wine = 70002, Steel = 60123, Hide = 60133, Ruby = 50103, TallyHead = 30083, CraftsBox = 70091, LockedBox = 70081;
    const int SunJian = 11760;
    const int PlainBlade = 31411, FineBlade = 31414;

    static Role Me => Role.Instance;

    static int Held(int item) => ItemMgr.Instance.GetItemNum(item);

    static ItemView OpenBag(PlayWorld game)
    {
        game.Click("背包");
        return game.View<ItemView>();
    }

    static BagCell[] Cells(ItemView bag) =>
        [.. bag.Node.GetAll<BagCell>().Where(cell => cell.Running && cell.Entry != null)
            .OrderBy(cell => (-cell.Node.Box.Position.Y, cell.Node.Box.Position.X))];

    static void Choose(PlayWorld game, ItemView bag, int item) => game.Click(Cells(bag).First(cell => cell.Entry!.ItemId == item));

    static void PutAwayGains(PlayWorld game)
    {
        if (game.IsOpen(UIID.JourneySuccess)) game.Driver.Click(new System.Numerics.Vector2(40, 700));
        game.Wait(.1);
    }

    [Fact]
    public void Each_tab_shows_its_kinds_and_begins_with_the_first()
    {
        using var game = PlayWorld.InCity(1, (Wine, 3), (Steel, 2), (PlainBlade, 1), (Ruby, 1), (TallyHead, 1));
        var bag = OpenBag(game);
        foreach (var (tab, items) in new (string, int[])[]
        {
            ("消耗", [Wine]), ("裝備", [PlainBlade]), ("材料", [Steel]), ("其他", [TallyHead, Ruby]),
            ("全部", [Steel, TallyHead, Ruby, Wine, PlainBlade]),
        })
        {
            game.Click(tab);
            Assert.Equal(items, Cells(bag).Select(cell => cell.Entry!.ItemId));
            Assert.Equal(ItemData.ConfigOf(items[0]).name, bag.itemname_txt.Text);
        }

        UIFace.GetSingleton().CallBack();
        game.SwitchTo("司馬仲達");
        Assert.Empty(Cells(OpenBag(game)));
        game.Read("這裡還沒有東西");
    }

    [Fact]
    public void The_player_uses_one_then_the_rest_and_opens_boxes()
    {
        using var game = PlayWorld.InCity(1, (Wine, 12), (CraftsBox, 1), (LockedBox, 2));
        var bag = OpenBag(game);
        Choose(game, bag, Wine);
        game.Click("使用");
        game.Click("-10");
        game.Click(game.View<UseItemView>().count.sub_btn);
        game.Click("確定");
        game.Read("儲備經驗×");
        PutAwayGains(game);
        Assert.Equal((1000, "11"), (Me.ExpPool, bag.quantity_txt.Text));

        game.Click("使用");
        game.Click("確定");
        PutAwayGains(game);
        Assert.Equal((12_000, 0), (Me.ExpPool, Held(Wine)));
        Assert.Null(bag.Chosen);

        Choose(game, bag, CraftsBox);
        game.Click("使用");
        game.Click("打開");
        game.Click(game.View<UnpackView>().Node.GetAll<UnpackUIView>().Single(cell => cell.ItemUI.itemUIid == Hide).acquisition);
        PutAwayGains(game);
        Assert.Equal((0, 15), (Held(CraftsBox), Held(Hide)));
        Assert.False(game.IsOpen(UIID.UseItem) || game.IsOpen(UIID.Unpack));

        game.OnServer(player => player.Take(ItemID.Gold, player.Count(ItemID.Gold) - 60));
        Choose(game, bag, LockedBox);
        for (int tries = 0; tries < 2; tries++)
        {
            game.Click("使用");
            game.Read("打開它需要50 金錠");
            game.Click("打開");
            PutAwayGains(game);
            Assert.Equal((1, 10), (Held(LockedBox), Me.Gold));
        }
    }

    [Fact]
    public void A_count_goes_only_to_the_screen_that_asked_and_still_waits()
    {
        using var game = PlayWorld.InCity(1, (Wine, 5));
        OpenBag(game);
        List<int> picked = [];
        game.Click("使用");
        game.Click(game.View<UseItemView>().useclose_btn);

        UseItemCtrl.Ask(UIID.Bag, Wine, picked.Add);
        game.Type(game.View<UseItemView>().count.select_input, "3");
        game.Click("確定");
        Assert.Equal([3], picked);
        Assert.Equal(5, Held(Wine));

        UseItemCtrl.Ask(UIID.Bag, Wine, picked.Add);
        UIFace.GetSingleton().Close(UIID.Bag);
        game.Wait(.1);
        Assert.False(game.IsOpen(UIID.UseItem));
    }

    [Fact]
    public void The_player_sells_a_huge_stack_and_just_the_piece_that_he_confirmed()
    {
        const int many = 20_000_000;
        using var game = PlayWorld.InCity(1, (Steel, many), (FineBlade, 2), (ChatRules.Trumpet, 1));
        var bag = OpenBag(game);
        ulong copper = Me.Cash;
        Choose(game, bag, Steel);
        game.Click("出售");
        game.Type(game.View<SaleItemView>().count.select_input, "77");
        game.LoseLine();
        Assert.Equal(77, game.View<SaleItemView>().count.Value);
        game.Click("最大");
        Assert.Equal(200L * many, game.View<SaleItemView>().Total);
        game.Click("賣出");
        Assert.Equal((copper + 200UL * many, 0), (Me.Cash, Held(Steel)));

        long[] blades = [.. ItemMgr.Instance.GetItemByType(FuncType.EQUIP).Select(entry => entry.Ul)];
        Choose(game, bag, FineBlade);
        game.Click("出售");
        game.Click("賣出");
        game.Read("確定賣掉");
        SaleItemCtrl.Open(ItemMgr.Instance.GetItemByType(FuncType.EQUIP).Single(entry => entry.Ul == blades[1]));
        game.Click("賣掉");
        Assert.Equal(blades[1], Assert.Single(EquipMgr.Instance.AllEquip).Ul);
        game.Restart();
        Assert.Equal(blades[1], Assert.Single(ItemMgr.Instance.GetItemByType(FuncType.EQUIP)).Ul);
    }

    [Fact]
    public void A_reward_that_finds_no_room_waits_in_the_mail_and_a_box_stays_shut()
    {
        const int BladeBox = 70094;
        using var game = PlayWorld.InCity(1, (PlainBlade, Armoury.MostPieces - 1), (BladeBox, 1));
        game.OnServer(player => player.Give(FineBlade, 3));
        game.Read("已寄到郵件");
        var mail = game.OnServer(player => player.Mails()[^1]);
        Assert.Equal((1, FineBlade, 2), (Held(FineBlade), mail.Items[0].Id, mail.Items[0].Number));

        ItemView.UseItem(BladeBox, 1, choice: FineBlade);
        game.Read("裝備太多");
        Claim();
        Assert.Equal((1, 1), (Held(FineBlade), Held(BladeBox)));

        game.OnServer(player => player.Take(PlainBlade, 2));
        Claim();
        Assert.Equal(3, Held(FineBlade));

        void Claim()
        {
            Client.GetSiongleton().Send(MsgId.CCMD_MAIL_DELETE, subId: (int)mail.MailId);
            game.Wait(.2);
        }
    }

    [Fact]
    public void Gear_that_the_tables_lack_is_left_out_and_the_server_is_told()
    {
        using var game = PlayWorld.InCity();
        GameWorld.Receive(MsgId.SCMD_LOAD_EQUIP_DATA, new Msg.EquipMsgCollect { Equips = { new Msg.EquipMsg { Ul = 7, EquipID = 99 } } });
        game.Await("或装备表不存在相关装备 -- 7");
        Assert.Empty(EquipMgr.Instance.AllEquip);
    }

    [Fact]
    public void The_ways_to_an_item_lead_away_and_back()
    {
        using var game = PlayWorld.InCity(20, (CraftsBox, 1));
        var face = UIFace.GetSingleton();
        ItemWays.Show((int)ItemID.Medal);
        game.Click("烽火臺");
        game.Read("烽火臺：26級開啟");
        Assert.True(game.IsOpen(UIID.Goto));
        ItemWays.Show(SunJian);
        game.Read("效忠別國");

        ItemWays.Show(Steel, 10);
        game.Read("0/10");
        game.OnServer(player => player.Give(Steel, 4));
        game.Read("4/10");
        game.Click("打開匠作匣");
        Assert.Equal(CraftsBox, game.View<ItemView>().Chosen!.ItemId);
        face.CallBack();
        game.Read("4/10");

        ItemWays.Show((int)ItemID.Honor);
        game.Click(game.View<GotoView>().Node.GetAll<GotoDepView>().First(row => row.Running));
        face.CallBack();
        Assert.Equal(UIID.Main, face.BackList[^1]);
    }

    [Fact]
    public void A_lacking_material_is_swept_for_and_followed_to_its_stage_and_the_player_comes_back()
    {
        const int iron = 60121;
        using var game = PlayWorld.InCity(40, (iron, 1));
        game.OnServer(player => Stages.WinUpTo(player, 101));
        var (bag, face) = (OpenBag(game), UIFace.GetSingleton());
        var material = Engine.Layouts.Make<MateralItem>(bag.Node);
        material.SetView(iron, 2);
        game.Click(material.icon);
        game.Read("未開啟");
        game.Click(game.View<GotoView>().Node.GetAll<GotoDepView>().First(row => row.Running).onekey_btn);
        game.Read("花費60點體力");
        game.Click(game.View<TipView>().right_btn);
        game.Click(game.View<SweepView>().Quit_btn);
        Assert.InRange(Held(iron), 2, 3);
        game.Read($"{Held(iron)}/2");
        Assert.False(game.Sees("一鍵掃蕩"));

        game.Click("涿郡外圍");
        game.Click(game.View<CustomsPassView>().close_btn);
        face.CallBack();
        game.Click(game.View<GotoView>().close_btn);
        Assert.Equal((UIID.Bag, iron), (face.BackList[^1], bag.Chosen!.ItemId));

        // From the bag there is no goal: one may always sweep for more.
        game.Click(ItemWays.Of(iron).Single(way => way.IsStages).Label);
        game.Read($"擁有 {Held(iron)}");
        Assert.True(game.Sees("一鍵掃蕩"));
    }

    [Fact]
    public void Many_items_at_once_redraw_the_bag_once_and_keep_the_choice()
    {
        using var world = new GameWorld();
        BagSamples.Fill(pieces: 300);
        ItemCtrl.Open(Steel);
        var bag = world.View<ItemView>();
        world.Driver.Frames(2);
        int before = bag.Redraws;
        var news = ItemMgr.Instance.itemList.TakeLast(200).Select(entry => new Item { ItemID = entry.ItemId, ItemNum = 1, Ul = entry.Ul });
        GameWorld.Receive(MsgId.SCMD_ROLE_ITEMS, new ItemCollect { Items = { news } });
        world.Driver.Frames(3);
        Assert.Equal((before + 1, Steel, "1"), (bag.Redraws, bag.Chosen!.ItemId, bag.quantity_txt.Text));
        Assert.InRange(bag.Node.GetAll<BagCell>().Count, 1, 100);
    }

    [Fact]
    public void Every_item_shows_its_panel_and_its_tip_without_a_cut_text()
    {
        using var world = new GameWorld();
        PlayerSamples.SignIn();
        var face = UIFace.GetSingleton();
        List<string> faults = [];
        var rows = JsonMgr.GetSingleton().GetItemConfigArray()
            .Where(row => JsonMgr.GetSingleton().GetEquipByID(row.ID) is not { EquipPrat: 0 }).ToArray();
        foreach (var row in rows)
        {
            long ul = row.type == (int)FuncType.EQUIP ? row.ID : 0;
            if (ul != 0) EquipMgr.Instance.AddEquip(new(new Msg.EquipMsg { Ul = ul, EquipID = row.ID, StrengthenLv = 100 }));
            ItemMgr.Instance.Clear();
            ItemMgr.Instance.UpdateItem(new(row.ID, ul == 0 ? 9999 : 1, ul));
            face.Open(UIID.Bag);
            TipsMgr.OpenItemTip(new(-300, 0), row.ID, Alignment.M, default);
            world.Driver.Frames();
            faults.AddRange(LayoutCheck.Run().Select(fault => $"{row.name}: {fault}"));
        }
        Faults.None(faults);
    }

    [Fact]
    public void A_resting_mouse_shows_the_tip_until_it_leaves()
    {
        using var game = PlayWorld.InCity();
        UnpackCtrl.Open(CraftsBox);
        game.Wait(.3);
        game.Driver.Point(game.View<UnpackView>().Node.GetAll<UnpackUIView>().Last(cell => cell.Running).ItemUI.Node);
        game.Read("售價");
        game.Driver.Point(game.View<UnpackView>().close_btn.Node);
        Assert.False(game.Sees("售價"));
    }
}
