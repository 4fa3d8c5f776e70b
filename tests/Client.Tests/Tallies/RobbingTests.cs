/*
 * Plays raids on other holders of tally pieces, and the protection against them, through the
 * screens and the server together. A raid goes from the EquipRobbed screen to a tally, a piece,
 * the list of holders and a fight; its price and booty are then compared in the client's Holdings
 * and in the server's counts. Opponents join with a given number of pieces, since only who has
 * more than one can lose any.
 */
using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Tallies;
using Qingshi.Client.Tests.Equipment;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using static Qingshi.Client.Tests.Trial;

namespace Qingshi.Client.Tests.Tallies;

public sealed class RobbingTests
{
    /// <summary>
    /// The first and the last piece of the same tally, reached on the screen by the indices 0 and
    /// ^1.
    /// </summary>
    const int FirstPiece = 30083, Piece = 30086;

    [Fact]
    public void A_holder_is_raided_for_vigour_and_protection_lasts_eight_hours()
    {
        using var game = WithTeam();
        // The end of a fight that never began is refused, so no piece can be claimed without a
        // raid.
        Send(game, MsgId.CCMD_ROBBEDBATTLEEND, new Msg.RobbedFight { Piece = 1 }, refused: NotGranted);
        game.Join("袁本初", Level, (Piece, 2));
        var (vigour, honour) = (Holdings.Of(ItemID.Vigour), Holdings.Of(ItemID.Honor));
        game.Visit(UIID.EquipRobbed);
        game.Click("青銅虎符");
        game.Click(game.View<EquipRobbedView>().Shown<RobbedItemView>()[^1].icon);
        game.Read("袁本初");
        var row = game.View<RobbedListView>().Shown<RobbedListItemView>().Single(holder => holder.name_txt.Text == "袁本初");
        // The player's own id stands for a target that is not on the list he was shown.
        var unlisted = new Msg.RobbedFight { Piece = Piece, RoleId = (int)Role.Instance.RoleId };
        Send(game, MsgId.CCMD_ROBBEDBATTLE_REQ, unlisted, refused: "名單上沒有");
        Fight(game, () => game.Click(row.robbed_btn));
        Assert.Equal("袁本初", Fights.Instance.Plan.Title);
        // One raid costs 2 vigour and brings 2 honour. The sum over all players stays 2, so a
        // piece only changes hands and is neither made nor lost.
        Assert.Equal((vigour - 2, honour + 2), (Holdings.Of(ItemID.Vigour), Holdings.Of(ItemID.Honor)));
        Assert.Equal(2, game.OnWorld(world => world.Players.Sum(player => player.Count(Piece))));
        Leave(game, UIID.EquipRobbed);

        game.Click("青銅虎符");
        game.Click(game.View<EquipRobbedView>().Shown<RobbedItemView>()[0].icon);
        game.Click("一鍵奪取");
        // Ten attempts at 2 vigour each make the 20 that the question names.
        game.Read("最多出手10次，花費20點精力");
        game.Click(game.View<TipView>().right_btn);
        game.Read("第 1 次");
        game.Click(game.View<SweepView>().Quit_btn);
        // Gives him pieces worth protecting; with a single one the button would not be offered.
        game.OnServer(player =>
        {
            player.Give(Piece, 2);
            player.SendRecord();
        });
        game.Click("開啟保護");
        game.Click(game.View<TipView>().right_btn);
        game.Until(() => Role.Instance.Protected);

        // After a restart the piece and the protection can only come from what the server has
        // kept.
        game.Restart();
        Assert.Equal((1L, true), (Holdings.Of(FirstPiece), Role.Instance.Protected));
        Send(game, MsgId.CCMD_ROB_PROTECT, refused: "已經受到保護");
        game.Pass(TimeSpan.FromHours(8));
        game.Restart();
        Assert.False(Role.Instance.Protected);
    }

    [Fact]
    public void Protection_is_offered_to_who_has_pieces_to_lose_and_somebody_to_fear()
    {
        using var game = WithTeam();
        game.OnServer(player => player.Give(Piece, 2));
        game.Visit(UIID.EquipRobbed);
        game.Read("沒有碎片會被人奪走");
        Assert.False(game.Sees("開啟保護"));

        // The screen stays open from here on, so both changes of the text have to reach it without
        // another visit. Taking 1 of 2 pieces leaves one, which nobody can rob.
        var other = game.Join("袁本初", Level);
        game.OnWorld(world => world.Find(other.Id)!.Did(DeedKind.LevelReached, Level));
        game.Read("碎片可能被人奪走");
        Assert.True(game.Sees("開啟保護"));
        game.OnServer(player => player.Take(Piece, 1));
        game.Read("沒有碎片會被人奪走");
    }

    [Fact]
    public void Who_beats_a_holder_after_another_has_robbed_him_gets_his_vigour_back()
    {
        using var game = WithTeam();
        var holder = game.Join("袁本初", Level, (Piece, 2));
        long vigour = Holdings.Of(ItemID.Vigour);
        game.Visit(UIID.EquipRobbed);
        game.Click("青銅虎符");
        game.Click(game.View<EquipRobbedView>().Shown<RobbedItemView>()[^1].icon);
        game.Read("袁本初");
        game.Click(game.View<RobbedListView>().Shown<RobbedListItemView>().Single(row => row.name_txt.Text == "袁本初").robbed_btn);
        game.WaitForScene(Scene.Game);
        // The piece goes while the fight is running: the holder is down to 1 and has none to
        // spare. The fight still counts as won, and the vigour returns to what it was before the
        // raid.
        game.OnWorld(world => world.Find(holder.Id)!.Take(Piece, 1));
        game.WatchFight();
        game.Read("袁本初的碎片剛被別人奪走");
        Assert.Equal((true, vigour), (Fights.Instance.HasWin, Holdings.Of(ItemID.Vigour)));
    }
}
