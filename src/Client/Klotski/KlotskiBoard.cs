using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Engine.Rendering;
using Qingshi.Tables;

namespace Qingshi.Client.Klotski;

/// <summary>The carved board in the puzzle's scene, on which each piece is a figure on its tile.</summary>
public sealed class KlotskiBoard : Component
{
    const int Resource = 10189;

    readonly List<Node> _pieces = [];

    [Builds(Scene.Klotski)]
    public static void Build(Node scene)
    {
        new Node("Main Camera", scene).Add<SceneCamera>().Take(PuzzleBoard.View);
        var board = ((Node)ResourceMgr.Instance.LoadResource(Resource)!).Clone(scene);
        (board.Name, board.Active) = ("klotski", true);
        board.Add<KlotskiBoard>();
    }

    public void Show(IEnumerable<Chess> pieces)
    {
        _pieces.ForEach(node => node.DestroyNow());
        _pieces.Clear();
        foreach (var piece in pieces) _setHero(piece);
    }

    /// <param name="cells">From the middle of the board.</param>
    public void PlaceAt(int key, Vector2 cells) => _pieces[key].Position = new Vector3(cells.X, 0, cells.Y) * PuzzleBoard.Cell;

    public void Walk(int key, Direction direction, bool moving)
    {
        var figure = _pieces[key].GetBelow<FigureModel>()!;
        (figure.Node.Turn, figure.Actor.Moving) = (new(0, (float)direction, 0), moving);
    }

    /// <summary>All but the main piece leave the board.</summary>
    public void ClearWay(IEnumerable<Chess> pieces)
    {
        foreach (var (node, piece) in _pieces.Zip(pieces)) node.Active = piece.type == ChessType.Main;
    }

    /// <summary>The key of the piece under a pixel, or -1.</summary>
    public int PieceAt(Vector2 pixel) =>
        NodeTree.Scene.GetBelow<SceneCamera>()?.Hit(pixel, Display.Pixels)?.Node.Parent is { } node ? _pieces.IndexOf(node) : -1;

    void _setHero(Chess piece)
    {
        var (node, size) = (new Node($"{piece.id}", Node), KlotskiItemView.SizeOf(piece.type));
        _pieces.Add(node);
        new Node("frame", node).Add(new ThingModel { Mesh = PuzzleBoard.Tile((int)size.X, (int)size.Y) });
        var figure = new Node("hero", node) { Position = new(0, PuzzleBoard.TileHeight, 0), Turn = new(0, (float)piece.orientation, 0) };
        figure.Scale = new(piece.type switch { ChessType.Main => 1.3f, ChessType.Single => .8f, _ => .95f });
        var spec = Cast.Find(piece.ResID);
        figure.Add(new FigureModel { Spec = piece.type == ChessType.Single ? spec.OnFoot : spec });
        PlaceAt(_pieces.Count - 1, KlotskiItemView.GetVectorByType(piece.type, piece.pos));
    }
}
