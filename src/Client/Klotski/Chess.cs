using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Klotski;

/// <summary>Where a piece's figure faces, in degrees.</summary>
public enum Direction { Up = 0, Left = -90, Right = 90, Down = -180 }

/// <summary>One piece of the puzzle.</summary>
/// <param name="id">The hero whom it shows, which is also the number of his head.</param>
/// <param name="pos">Its upper left cell.</param>
/// <param name="ResID">Its figure.</param>
/// <param name="disheroid">A hero who may not stand on the same board.</param>
public sealed record Chess(int id, ChessType type, int pos, int ResID, int disheroid = 0, Direction orientation = Direction.Down)
{
    public Block Block => new(type, pos);

    public static Chess Of(klotski_data data) =>
        new(data.HeroID, (ChessType)data.Type, data.Leftid, data.ResID, data.Disheroid, (Direction)data.Orientation);

    public klotski_data ToMessage() =>
        new() { HeroID = id, Type = (int)type, Leftid = pos, ResID = ResID, Disheroid = disheroid, Orientation = (int)orientation };

    public Chess Moved(Direction direction) => this with
    {
        orientation = direction,
        pos = pos + direction switch
        {
            Direction.Left => -1,
            Direction.Right => 1,
            Direction.Up => -KlotskiRules.NextRow,
            _ => KlotskiRules.NextRow,
        },
    };
}
