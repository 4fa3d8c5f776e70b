using System.Numerics;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Klotski;

public sealed class KlotskiGameView : KlotskiGameViewBase
{
    const int PassQuestion = 33, ResetQuestion = 34, ReplayQuestion = 35, MoveSound = 100637;
    const float Cell = 136, DragReach = 66, mMoveTime = 1 / 3f, WayOutTime = 1.2f;

    RowPool<KlotskiItemView> chessUIList = null!;
    KlotskiBoard klotski = null!;
    Routine? _move;

    /// <summary>The piece of the last drag, how far the pointer has pulled it, how far it has followed, and its last step.</summary>
    int _dragged = -1;
    Vector2 _pulled, _followed, _last;

    /// <summary>The puzzle was won or bought on this screen.</summary>
    bool _isPassTip;

    /// <summary>The line by which the server was told of the win.</summary>
    int _wonBy;

    static KlotskiMgr Puzzle => KlotskiMgr.Instance;

    public IReadOnlyList<KlotskiItemView> Pieces => [.. chessUIList.Rows];

    public override void OnCreate()
    {
        (chessUIList, klotski) = (new(piece), NodeTree.Scene.GetBelow<KlotskiBoard>()!);
        TakeDrags(field_obj, pointer => klotski.PieceAt(Display.ToPixel(pointer.PressedAt)));
        pass_btn.Offer(null, new Price(ItemID.Gold, Puzzle.Prices.clear));
        reset_btn.Offer(null, new Price(ItemID.Gold, Puzzle.Prices.reset));
        (back_btn.Clicked, pass_btn.Clicked, reset_btn.Clicked, replay_btn.Clicked) = (CloseUI, PassTip, ResetTip, ReplayTip);
    }

    /// <summary>Lays out a puzzle that isn't the last one again.</summary>
    public void KlotskiRefresh()
    {
        var (layout, last) = (new KlotskiLayout(JsonMgr.GetSingleton(), Role.Instance, Random.Shared), Puzzle.InitialChesskey);
        do Puzzle.Begin(layout.StartGame(Puzzle._type));
        while (Puzzle.InitialChesskey.Select(piece => piece.Block).SequenceEqual(last.Select(piece => piece.Block)));
        Puzzle.SendData();
        Assignment();
    }

    /// <summary>Builds the pieces where they stand.</summary>
    public void Assignment()
    {
        _move?.Stop();
        _move = null;
        klotski.Show(Puzzle.ChesskeyValues);
        chessUIList.Show(Puzzle.ChesskeyValues.Index(), (widget, piece) =>
        {
            widget.SetHero(piece.Item, Cell);
            TakeDrags(widget.Node, _ => piece.Index);
        });
        (level_txt.Text, stepcount_txt.Text) = (KlotskiView.NameOf(Puzzle._type), $"{Puzzle.stepcount}");
    }

    /// <summary>The line broke between the last move and its reward, now or before the player came here.</summary>
    public void WinAgain()
    {
        if (Puzzle is { IsWon: true, isKlotskiPass: false } && _wonBy < Client.GetSiongleton().LineNumber) Win();
    }

    /// <summary>The others leave the board, and the lord walks to the exit.</summary>
    public void EscapeFrom()
    {
        isPassTip();
        klotski.ClearWay(Puzzle.ChesskeyValues);
        foreach (var (widget, piece) in Pieces.Zip(Puzzle.ChesskeyValues)) widget.Node.Active = piece.type == ChessType.Main;
        int lord = Puzzle.ChesskeyValues.FindIndex(piece => piece.type == ChessType.Main);
        Move(lord, Puzzle.ChesskeyValues[lord].pos, KlotskiRules.Exit, Direction.Down, WayOutTime, done: () => { });
    }

    void TakeDrags(Node node, Func<Pointer, int> pieceOf)
    {
        var listener = EventListener.Get(node);
        listener.BegineDragEvent = pointer => (_dragged, _followed, _last) = (pieceOf(pointer), default, default);
        listener.DragEvent = pointer =>
        {
            _pulled = pointer.At - pointer.PressedAt;
            Follow();
        };
    }

    /// <summary>The piece follows the pointer, square by square.</summary>
    void Follow()
    {
        var way = _pulled - _followed;
        if (_dragged < 0 || _isPassTip || _move != null || Math.Max(Math.Abs(way.X), Math.Abs(way.Y)) <= DragReach) return;
        bool isAside = Math.Abs(way.X) > Math.Abs(way.Y);
        var step = isAside ? new Vector2(Math.Sign(way.X), 0) : new(0, Math.Sign(way.Y));
        // It is on its square before the pointer is, and doesn't turn back for that.
        if (step == -_last || !ChessMove(_dragged, DirectionOf(step))) return;
        (_followed, _last) = (_followed + step * Cell, step);
    }

    static Direction DirectionOf(Vector2 step) =>
        step.X > 0 ? Direction.Right : step.X < 0 ? Direction.Left : step.Y < 0 ? Direction.Down : Direction.Up;

    bool ChessMove(int key, Direction direction)
    {
        var before = Puzzle.ChesskeyValues[key];
        if (!Puzzle.isMove(key, direction)) return false;
        SoundMgr.Instance.PlaySound(MoveSound);
        stepcount_txt.Text = $"{Puzzle.stepcount}";
        Puzzle.SendData(); // the game may be closed after any move

        Move(key, before.pos, Puzzle.ChesskeyValues[key].pos, direction, mMoveTime, done: () =>
        {
            if (Puzzle.IsWon) Win();
            else Follow();
        });
        return true;
    }

    /// <summary>A piece walks from cell to cell, on the plan and on the board.</summary>
    void Move(int key, int start, int goal, Direction direction, float time, Action done)
    {
        var (widget, type) = (Pieces[key], Puzzle.ChesskeyValues[key].type);
        var (from, to) = (KlotskiItemView.GetVectorByType(type, start), KlotskiItemView.GetVectorByType(type, goal));
        klotski.Walk(key, direction, moving: true);
        _move = this.Tweened(time, share =>
        {
            widget.PlaceAt(Vector2.Lerp(from, to, share));
            klotski.PlaceAt(key, Vector2.Lerp(from, to, share));
        }, done: () =>
        {
            klotski.Walk(key, direction, moving: false);
            _move = null;
            done();
        });
    }

    void Win()
    {
        isPassTip();
        _wonBy = Client.GetSiongleton().SendingLine;
        Puzzle.SendData();
        KlotskiModule.GetSiongleton().SendKlost(MsgId.CCMD_KLOTSKI_CLEARANCE);
    }

    void isPassTip()
    {
        _isPassTip = true;
        pass_btn.Usable = reset_btn.Usable = replay_btn.Usable = false;
        hint_txt.Text = "突圍成功！";
    }

    static void PassTip() =>
        TipCtrl.Ask(PassQuestion, () => KlotskiModule.GetSiongleton().SendKlost(MsgId.CCMD_KLOTSKI_ESCAPE), null, $"{Puzzle.Prices.clear}");

    static void ResetTip() => TipCtrl.Ask(ResetQuestion, BuyLayout, null, $"{Puzzle.Prices.reset}");

    static void BuyLayout() => KlotskiModule.GetSiongleton().SendKlost(MsgId.CCMD_KLOTSKI_REFRESH);

    void ReplayTip() => TipCtrl.Ask(ReplayQuestion, () =>
    {
        Puzzle.Clear(ison: false);
        Puzzle.SendData();
        Assignment();
    });

    /// <summary>The player leaves, back to where he came in.</summary>
    static void CloseUI() => SceneMgr.Instance.ReturnToCity(UIFace.GetSingleton().Way);
}
