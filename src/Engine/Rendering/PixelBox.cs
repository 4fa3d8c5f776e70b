/*
 * Finds which pixels a box in the world covers, so that SceneView copies and lays down only those.
 * Around makes a box from a view; callers drop an Empty one, then join those that meet by Overlaps
 * and With.
 */
namespace Qingshi.Engine.Rendering;

/// <summary>Part of a picture, in pixels from its upper left corner.</summary>
readonly record struct PixelBox(int Left, int Top, int Right, int Bottom)
{
    const int Margin = 4; // for outlines

    /// <summary>
    /// Sides that only touch don't count: 0 to 10 and 10 to 20 stay apart.
    /// </summary>
    public bool Overlaps(PixelBox other) => Left < other.Right && other.Left < Right && Top < other.Bottom && other.Top < Bottom;

    public PixelBox With(PixelBox other) =>
        new(Math.Min(Left, other.Left), Math.Min(Top, other.Top), Math.Max(Right, other.Right), Math.Max(Bottom, other.Bottom));

    public bool Empty => Right <= Left || Bottom <= Top;

    public long Area => (long)(Right - Left) * (Bottom - Top);

    /// <summary>Where something is seen that lies between two corners of the world.</summary>
    public static PixelBox Around(Vector3 low, Vector3 high, View view)
    {
        Vector2 first = new(float.MaxValue), last = new(float.MinValue);
        for (int corner = 0; corner < 8; corner++)
        {
            var pixel =
                view.Pixel(new((corner & 1) == 0 ? low.X : high.X, (corner & 2) == 0 ? low.Y : high.Y, (corner & 4) == 0 ? low.Z : high.Z));
            (first, last) = (Vector2.Min(first, pixel), Vector2.Max(last, pixel));
        }
        // Clipped to the picture, so what lies wholly outside comes out Empty: a last.X of -20
        // gives Right -16 and Left 0.
        return new(
            Math.Max(0, (int)first.X - Margin), Math.Max(0, (int)first.Y - Margin),
            Math.Min(view.Width, (int)last.X + Margin), Math.Min(view.Height, (int)last.Y + Margin));
    }
}
