/*
 * Checks how tallies are composed from pieces, grown by melting material, priced, and won from
 * other holders. The growth tests work in the grow panel of EquipRobbedView: they choose a tally,
 * fill in material by hand or automatically, melt it, and compare the result with the promise on
 * the screen or with the pieces in EquipMgr. Where a test changes gear directly on the server, it
 * restarts the game so that the client loads the change. The last test calls Holders.Offered on
 * the server after the client has opened the list, because that list decides who may be attacked.
 */
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Client.Tallies;
using Qingshi.Client.Tests.Equipment;
using Qingshi.Client.UI;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Server.Tallies;
using Qingshi.Tables;
using static Qingshi.Client.Tests.Equipment.Crafting;

namespace Qingshi.Client.Tests.Tallies;

public sealed class TallyTests
{
    /// <summary>
    /// The pieces of the bronze tally run from Head to Tail without a gap, four in all.
    /// </summary>
    const int Tally = 30082, Silver = 30087, Head = 30083, Tail = 30086, Filings = 60301;

    [Fact]
    public void A_tally_is_composed_and_grows_as_promised()
    {
        using var game = PlayWorld.InCity(40, (Head, 1), (Head + 1, 1), (Head + 2, 1), (Silver, 1), (Filings, 1500));
        // The last of the four pieces is still missing, so the compose button leads to raiding;
        // once Tail is given, the same button composes.
        game.Visit(UIID.EquipRobbed);
        var view = game.View<EquipRobbedView>();
        game.Click("青銅虎符");
        game.Click("合成虎符", afterwards: "奪取碎片");
        UIFace.GetSingleton().CallBack();
        game.OnServer(player => player.Give(Tail, 1));
        game.Click("合成虎符", afterwards: "合成青銅虎符成功");

        game.Click(view.sidegrow_tog);
        game.Click("自動放入", afterwards: "請先選一件");
        game.Click(view.grow.add_btn);
        game.Pick(view.tokens, Tally);
        game.Pick(view.grow.candidates, Filings);
        // Closing the question for the amount puts nothing in, which is why melting then asks for
        // material.
        game.Click(game.View<UseItemView>().useclose_btn);
        game.Click(view.grow.devoured_btn);
        game.Read("請先放入材料");
        game.Pick(view.grow.candidates, Silver);
        game.Pick(view.grow.candidates, Silver);
        game.Click("自動放入");
        // Read before melting, because afterwards the same panel shows the new values as present
        // ones.
        string[] promised = view.grow.gains.Promised();
        game.Wait(.5);
        game.Click(view.grow.devoured_btn);
        game.Read("要熔掉錯銀虎符、銅屑");
        game.Click("熔掉");
        Assert.Equal(promised, view.grow.gains.Present());

        game.Restart();
        // Single also proves that the silver tally was used up; the first promise is the level as
        // text, such as +7 for level 7.
        Assert.Equal(promised[0], $"+{Assert.Single(EquipMgr.Instance.AllEquip).StrengthenLv}");
        Assert.True(Piece(Tally).StrengthenLv > 0);
    }

    [Fact]
    public void Filling_up_stops_at_the_level_that_can_be_reached_and_spares_what_has_grown()
    {
        const int oldPiece = 60303;
        using var game = PlayWorld.InCity(25, (Tally, 3), (oldPiece, 900));
        // Sorting by id fixes which tally is grown and which is the target. Index 0 gets level 20
        // and must be spared, index 1 is the one to grow.
        long[] tallies = game.OnServer(player => player.Gear().Pieces.Keys.Order().ToArray());
        game.OnServer(player => player.Gear().Pieces[tallies[0]].StrengthenLv = 20);
        game.Restart();
        EquipRobbedCtrl.Open(tallies[1]);
        game.Click("自動放入");
        game.Read("會升到 +25");
        game.Click("熔鑄");
        game.Until(() => EquipMgr.Instance.GetEquipData(tallies[1])!.StrengthenLv == 25);
        Assert.Equal(20, EquipMgr.Instance.GetEquipData(tallies[0])!.StrengthenLv);
        // Some of the 900 were melted and some are left: filling takes what the level needs and
        // not the whole stock.
        Assert.InRange(Holdings.Of(oldPiece), 1, 899);
        game.Click("自動放入", afterwards: "已經夠升到 +25");
    }

    [Fact]
    public void A_tally_that_opponents_see_too_is_gone_once_it_was_swallowed()
    {
        using var game = PlayWorld.InCity(40, (Tally, 6));
        long[] tallies = [.. EquipMgr.Instance.AllEquip.Select(piece => piece.Ul)];
        EquipRobbedCtrl.Open(tallies[0]);
        var grow = game.View<EquipRobbedView>().grow;
        // Enters the same pieces as opponents' gear too, so that a swallowed one could still be
        // found there.
        EquipMgr.Instance.AddMonsterEquip(EquipMgr.Instance.AllEquip);
        game.Click("自動放入");
        game.Click("熔鑄");
        game.Wait(.5);
        // The ids owned before, less those owned now, are the swallowed ones; First throws if
        // nothing was swallowed.
        long swallowed = tallies.Except(EquipMgr.Instance.AllEquip.Select(piece => piece.Ul)).First();
        EquipRobbedCtrl.Open(swallowed);
        Assert.Null(grow.ed);
    }

    [Fact]
    public void Composing_makes_nothing_that_sells_for_more_than_its_parts()
    {
        using var world = new GameWorld();
        var tables = JsonMgr.GetSingleton();
        // A gem with target 0 cannot be composed further. For the others, the result may cost at
        // most as much as the GemsTogether gems that go into it, or composing and selling would
        // yield money without end.
        Assert.All(tables.GetDiamonds().Where(gem => gem.target != 0),
            gem => Assert.True(Price(gem.target) <= Crafts.GemsTogether * Price(gem.ID), $"gem {gem.target}"));
        foreach (int tally in EquipRobbedView.Tokens())
            Assert.InRange(Price(tally), 0, EquipRobbedView.PiecesOf(tally).Sum(piece => piece.num * Price(piece.material)));

        long Price(int item) => tables.GetItemConfigByID(item)!.price;
    }

    [Fact]
    public void Only_a_listed_holder_who_can_spare_the_piece_may_be_attacked()
    {
        using var game = PlayWorld.InCity(30);
        game.Join("袁本初", 30, (Tail, 2));
        game.Join("袁公路", 30, (Tail, 1));
        game.OnServer(player => player.Give(Head, 1));
        ItemCtrl.Open(Head);
        game.Click("合成");
        Assert.Equal("青銅虎符", game.View<EquipRobbedView>().targetname_txt.Text);
        game.Click("青銅虎符");
        game.Click(game.View<EquipRobbedView>().Shown<RobbedItemView>()[^1].icon);
        game.Read("袁本初");
        var rows = game.View<RobbedListView>().Shown<RobbedListItemView>();
        Assert.Equal(5, rows.Length);
        // Of the two who joined, only the one with two pieces is listed; the other would be left
        // with none.
        Assert.DoesNotContain(rows, row => row.power_txt.Text == "0" || row.name_txt.Text == "袁公路");

        game.OnServer(player =>
        {
            var (rich, poor) = (Named("袁本初"), Named("袁公路"));
            // Being listed holds for one piece and one holder: the same man is refused for Head,
            // and so is the holder of a single piece. Protection that begins after the listing
            // refuses him as well.
            Assert.Same(rich, Holders.Offered(player, Tail, rich.Id));
            Assert.Throws<Refusal>(() => Holders.Offered(player, Head, rich.Id));
            Assert.Throws<Refusal>(() => Holders.Offered(player, Tail, poor.Id));
            Assert.Throws<Refusal>(() => Holders.Offered(player, Tail, player.World.Rivals.Last().Id));
            rich.Role.ProtectTm = player.World.Now.AddHours(1).ToUnixTimeSeconds();
            Assert.Throws<Refusal>(() => Holders.Offered(player, Tail, rich.Id));

            Server.Core.Player Named(string name) => player.World.Players.Single(other => other.Name == name);
        });
        // A new list is drawn under the present state, so the holder who is protected by now drops
        // out.
        game.Click("換一批");
        Assert.False(game.Sees("袁本初"));
    }
}
