using System.Numerics;
using Qingshi.Client.Core;
using Qingshi.Client.Klotski;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Klotski;

public sealed class PuzzleTests
{
    const int Level = 24, Souls = 71012;

    static KlotskiMgr Puzzle => KlotskiMgr.Instance;
    static Block[] Board => [.. Puzzle.ChesskeyValues.Select(piece => piece.Block)];

    [Theory]
    [InlineData("普通", 1)]
    [InlineData("困難", 2)]
    [InlineData("極難", 4)]
    public void A_board_is_dragged_to_its_end_and_paid_once(string difficulty, int souls)
    {
        using var game = PlayWorld.InCity(Level);
        var board = Enter(game, difficulty);
        var way = KlotskiRules.Solve(Board)!;
        foreach (var move in way.SkipLast(1)) Drag(game, board, move);

        // The line breaks before the last move.
        game.StopServer();
        Drag(game, board, way[^1]);
        game.Read("重新連線");
        game.StartServer();
        game.Click("重新連線");
        game.TakeReward();
        game.Click(board.back_btn);
        game.Read("已通關");
        game.Click("入局");
        game.Read("已經解開");
        KlotskiModule.GetSiongleton().SendKlost(MsgId.CCMD_KLOTSKI_CLEARANCE);
        game.Wait(1);
        Assert.Equal(souls, game.OnServer(player => player.Count(Souls)));
    }

    [Fact]
    public void A_win_of_which_the_answer_was_lost_shows_its_reward_and_pays_once()
    {
        using var game = PlayWorld.InCity(Level);
        var board = Enter(game, "普通");
        var way = KlotskiRules.Solve(Board)!;
        foreach (var move in way.SkipLast(1)) Drag(game, board, move);
        game.LoseNetwork(answersOnly: true);
        Drag(game, board, way[^1]);
        game.AwaitNetwork();
        game.TakeReward();
        Assert.False(game.Sees("已經解開"));
        Assert.Equal(1, game.OnServer(player => player.Count(Souls)));
    }

    [Fact]
    public void A_board_left_half_done_is_the_same_after_a_restart_and_belongs_to_nobody_else()
    {
        using var game = PlayWorld.InCity(Level);
        var board = Enter(game, "極難");
        var start = Board;
        foreach (var move in KlotskiRules.Solve(Board)!.Take(4)) Drag(game, board, move);
        var left = Puzzle.ChesskeyValues.ToArray();
        game.Click(board.back_btn);
        game.Read("進行中");
        Assert.Equal([UIID.Main, UIID.MainFunction, UIID.Klotski], UIFace.GetSingleton().BackList);
        game.Restart();
        Enter(game, "極難");
        Assert.Equal(left, Puzzle.ChesskeyValues);
        Assert.Equal(4, Puzzle.stepcount);

        game.Click("重來");
        game.Click(game.View<TipView>().right_btn);
        Assert.Equal(start, Board);
        game.SwitchTo("關雲長", Level);
        Assert.False(Puzzle.IsBegun || game.IsOpen(UIID.Klotski));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_moved_without_network_stays_moved_whenever_the_player_leaves(bool leavesBefore)
    {
        using var game = PlayWorld.InCity(Level);
        var board = Enter(game, "極難");
        foreach (var (i, move) in KlotskiRules.Solve(Board)!.Take(3).Index())
        {
            if (i == 1) game.LoseNetwork();
            Drag(game, board, move);
        }
        var left = Puzzle.ChesskeyValues.ToArray();
        if (leavesBefore) game.Click(board.back_btn);
        game.AwaitNetwork();
        if (!leavesBefore) game.Click(board.back_btn);
        game.Read("進行中");
        game.Click("入局");
        game.Until(() => game.IsOpen(UIID.KlotskiGame));
        Assert.Equal(left, Puzzle.ChesskeyValues);
    }

    [Fact]
    public void A_refused_purchase_leaves_the_board_in_play_and_a_reset_opens_another()
    {
        using var game = PlayWorld.InCity(Level);
        game.OnServer(player => player.Take(ItemID.Gold, player.Count(ItemID.Gold)));
        var board = Enter(game, "極難");
        var way = KlotskiRules.Solve(Board)!;
        Drag(game, board, way[0]);
        game.Click("換局");
        game.Read("金錠不足");
        UIFace.GetSingleton().Close(UIID.Recharge);
        Drag(game, board, way[1]);

        game.OnServer(player => player.Give(ItemID.Gold, 100));
        game.Click("換局");
        game.Click(game.View<TipView>().right_btn);
        Assert.Equal(0, Puzzle.stepcount);
        game.Click("買路");
        game.Click(game.View<TipView>().right_btn);
        game.TakeReward();
        Assert.Equal((0, 4L), game.OnServer(player => (player.Role.Gold, player.Count(Souls))));
        Assert.Single(board.Pieces, piece => piece.Node.Active);

        game.Click(board.back_btn);
        var levels = game.View<KlotskiView>();
        game.Click(levels.reset_btn);
        game.Click(levels.putong_btn);
        game.Click(game.View<TipView>().right_btn);
        Assert.Equal((DifficultyType.Easy, false, 1), (Puzzle._type, Puzzle.isKlotskiPass, KlotskiModule.ResetsLeft));
    }

    [Fact]
    public void Another_board_is_never_the_last_one()
    {
        using var game = PlayWorld.InCity(Level);
        var board = Enter(game, "極難");
        for (int i = 0; i < 60; i++)
        {
            var last = Board;
            board.KlotskiRefresh();
            Assert.NotEqual(last, Board);
        }
    }

    [Fact]
    public void The_server_keeps_only_whole_boards_and_pays_only_what_they_show()
    {
        using var game = PlayWorld.InCity();
        var other = game.Join("關雲長", Level);
        Block main = new(ChessType.Main, 12), soldier = new(ChessType.Single, 11);
        Block[][] broken =
        [
            [main, soldier with { Pos = 13 }], [main, new((ChessType)9, 11)], [main with { Pos = 14 }], [main with { Pos = 42 }], [soldier],
        ];
        foreach (var pieces in broken) other.Ask(MsgId.CCMD_SAVE_KLOTSKI, MsgId.ECMD_GM_OPERATION, Saved(DifficultyType.Easy, pieces));
        other.Send(MsgId.CCMD_SAVE_KLOTSKI, Saved(DifficultyType.Easy, main, soldier));
        other.Ask(MsgId.CCMD_SAVE_KLOTSKI, MsgId.ECMD_GM_OPERATION, Saved(DifficultyType.Limit, main, soldier));
        other.Ask(MsgId.CCMD_KLOTSKI_CLEARANCE, MsgId.ECMD_GM_OPERATION, subId: (int)DifficultyType.Easy);
        foreach (var answer in new[] { MsgId.SCMD_KLOTSKI_RESET, MsgId.SCMD_KLOTSKI_RESET, MsgId.ECMD_GM_OPERATION })
            other.Ask(MsgId.CCMD_KLOTSKI_RESET, answer);

        static klotski_collect Saved(DifficultyType difficulty, params Block[] blocks)
        {
            var pieces = blocks.Select(block => new Chess(11310, block.Type, block.Pos, 11310).ToMessage());
            return new() { Type = (int)difficulty, Klotskis = { pieces }, Initialklotskis = { pieces } };
        }
    }

    [Fact]
    public void A_piece_follows_the_pointer_over_two_squares()
    {
        using var game = PlayWorld.InCity(Level);
        var board = Enter(game, "極難");
        Puzzle.Begin([new(11310, ChessType.Main, 31, 11310), new(11320, ChessType.Single, 11, 11320)]);
        board.Assignment();
        game.Driver.Drag(board.Pieces[1].Node, new(2 * 136, 0));
        game.Wait(1);
        Assert.Equal((13, 2), (Puzzle.ChesskeyValues[1].pos, Puzzle.stepcount));
    }

    [Fact]
    public void A_board_with_one_free_cell_has_no_way_out()
    {
        var soldiers = KlotskiRules.posList[8..^1].Select(cell => new Block(ChessType.Single, cell));
        Assert.Null(KlotskiRules.Solve([new(ChessType.Main, 11), new(ChessType.Row, 13), new(ChessType.Row, 23), .. soldiers]));
    }

    static KlotskiGameView Enter(PlayWorld game, string difficulty)
    {
        game.Visit(UIID.Klotski);
        game.Click(difficulty);
        game.Click("入局");
        game.Until(() => game.IsOpen(UIID.KlotskiGame) && !CanvasView.Instance.IsLoading);
        return game.View<KlotskiGameView>();
    }

    static void Drag(PlayWorld game, KlotskiGameView board, (int Piece, int Step) move)
    {
        int before = Puzzle.stepcount;
        game.Driver.Drag(board.Pieces[move.Piece].Node, 100 * new Vector2(move.Step % 10, -move.Step / 10), frames: 3);
        game.Wait(.4);
        Assert.Equal(before + 1, Puzzle.stepcount);
    }
}
