using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Client.Klotski;

/// <summary>A piece on a flat board, whose middle is that of its parent.</summary>
public sealed class KlotskiItemView : KlotskiItemViewBase
{
    const float Joint = .07f;

    float _cell;

    /// <summary>How many cells it covers, across and down.</summary>
    public static Vector2 SizeOf(ChessType type) =>
        new(type is ChessType.Main or ChessType.Row ? 2 : 1, type is ChessType.Main or ChessType.Column ? 2 : 1);

    /// <summary>The middle of a piece, in cells from the middle of the board, with y up.</summary>
    public static Vector2 GetVectorByType(ChessType type, int cell)
    {
        var corner = new Vector2(cell % KlotskiRules.NextRow - 1, cell / KlotskiRules.NextRow - 1);
        return (corner + (SizeOf(type) - new Vector2(KlotskiRules.Columns, KlotskiRules.Rows)) / 2) * new Vector2(1, -1);
    }

    /// <param name="cell">The size of one cell.</param>
    public void SetHero(Chess piece, float cell)
    {
        _cell = cell;
        Node.Name = $"{piece.pos}";
        Node.Box.Size = (SizeOf(piece.type) - new Vector2(Joint)) * cell;
        hero_img.Show(piece.id);
        Node.Get<Surface>()!.Traits = new() { Rarity = ColourOf(piece.type) };
        PlaceAt(GetVectorByType(piece.type, piece.pos));
    }

    static Rarity ColourOf(ChessType type) => type switch
    {
        ChessType.Main => Rarity.Red,
        ChessType.Row => Rarity.Orange,
        ChessType.Column => Rarity.Blue,
        _ => Rarity.Green,
    };

    public void PlaceAt(Vector2 cells) => Node.Box.Position = cells * _cell;
}
