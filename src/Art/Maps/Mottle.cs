using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Maps;

/// <summary>Cloudy noise from a ready tile, quick enough to be asked several times for every pixel of the land.</summary>
static class Mottle
{
    const int Side = 512, Blot = 32;

    static readonly float[] Tile =
        [.. Enumerable.Range(0, Side * Side)
            .Select(i => Noise.Cloudy(i % Side / (float)Blot, i / Side / (float)Blot, 4, 41, Side / Blot, Side / Blot) - 0.5f)];

    /// <summary>Mostly between -0.3 and 0.3; a blot is about 1 wide.</summary>
    public static float At(float x, float y)
    {
        (x, y) = (x * Blot + 64 * Side, y * Blot + 64 * Side);
        int left = (int)x, top = (int)y;
        int x0 = left & (Side - 1), x1 = (left + 1) & (Side - 1), y0 = (top & (Side - 1)) * Side, y1 = ((top + 1) & (Side - 1)) * Side;
        return float.Lerp(float.Lerp(Tile[y0 + x0], Tile[y0 + x1], x - left), float.Lerp(Tile[y1 + x0], Tile[y1 + x1], x - left), y - top);
    }
}
