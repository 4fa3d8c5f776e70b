using Qingshi.Engine.Drawing;

namespace Qingshi.Art;

/// <summary>
/// The perspective of a formation's five by five tiles on a board that fills an area. Columns and rows run from 0 to 5; the
/// front row is far away, where the board is narrower.
/// </summary>
public readonly struct TileBoard
{
    public const int Side = 5;

    /// <summary>Thickness of the board's near edge.</summary>
    internal const float Edge = 24;

    const float Depth = 0.4f, FarShare = 0.71f, Gap = 0.045f;

    readonly float _middle, _far, _near, _half;

    public TileBoard(SKRect area)
    {
        // What the rim adds around the tiles, as shares of their width and height.
        const float rimAside = 1.21f, rimAbove = 0.042f, rimHeight = 1.13f;
        float height = (area.Height - Edge) / rimHeight;
        (_middle, _half) = (area.MidX, area.Width / 2 / rimAside);
        (_far, _near) = (area.Top + rimAbove * height, area.Top + (1 + rimAbove) * height);
    }

    public SKPoint At(float column, float row)
    {
        const float farthest = 1 / (1 + Depth);
        float distance = 1 / (1 + (1 - row / Side) * Depth), closeness = (distance - farthest) / (1 - farthest);
        return new(_middle + (column / Side - 0.5f) * 2 * _half * float.Lerp(FarShare, 1, closeness), float.Lerp(_far, _near, closeness));
    }

    /// <summary>The rectangle around a tile; the style "tile" draws the tile into it.</summary>
    public SKRect TileArea(int place)
    {
        using var shape = Tile(place);
        return shape.Bounds;
    }

    internal SKPath Quad(float left, float top, float right, float bottom) =>
        Shapes.Polygon(At(left, top), At(right, top), At(right, bottom), At(left, bottom));

    internal static SKPath TileShape(SKRect area, int place)
    {
        using var shape = new TileBoard(Area.At(0, 0, 1000, 1000)).Tile(place);
        var from = shape.Bounds;
        var fit = SKMatrix.CreateTranslation(-from.Left, -from.Top)
            .PostConcat(SKMatrix.CreateScale(area.Width / from.Width, area.Height / from.Height))
            .PostConcat(SKMatrix.CreateTranslation(area.Left, area.Top));
        var fitted = new SKPath(shape);
        fitted.Transform(fit);
        return fitted;
    }

    SKPath Tile(int place)
    {
        int column = place % Side, row = place / Side;
        return Quad(column + Gap, row + Gap, column + 1 - Gap, row + 1 - Gap);
    }
}
