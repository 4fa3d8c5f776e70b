namespace Qingshi.Art.Maps;

/// <summary>A number for every place of a map, kept on a coarse grid.</summary>
sealed class Field
{
    const int Cell = 4;

    readonly int _columns, _rows;
    readonly float[] _values;

    /// <summary>How opaque a painting is, from 0 to 1.</summary>
    public Field(SKSizeI size, Action<SKCanvas> paint)
    {
        (_columns, _rows) = (size.Width / Cell + 1, size.Height / Cell + 1);
        using var mask = new SKBitmap(_columns, _rows, SKColorType.Alpha8, SKAlphaType.Premul);
        using var canvas = new SKCanvas(mask);
        canvas.Clear();
        canvas.Scale(1f / Cell);
        paint(canvas);
        _values = Array.ConvertAll(mask.Bytes, opacity => opacity / 255f);
    }

    public float this[SKPoint place] => this[place.X, place.Y];

    public float this[float x, float y]
    {
        get
        {
            (x, y) = (Math.Clamp(x / Cell - 0.5f, 0, _columns - 1.01f), Math.Clamp(y / Cell - 0.5f, 0, _rows - 1.01f));
            int left = (int)x, top = (int)y, i = top * _columns + left;
            return float.Lerp(float.Lerp(_values[i], _values[i + 1], x - left),
                float.Lerp(_values[i + _columns], _values[i + _columns + 1], x - left), y - top);
        }
    }

    /// <summary>The distance from the edge of what is painted; negative inside it.</summary>
    public static Field Distance(SKSizeI size, Action<SKCanvas> paint)
    {
        var field = new Field(size, paint);
        float[] outside = field.DistanceFrom(painted: true), inside = field.DistanceFrom(painted: false);
        for (int i = 0; i < outside.Length; i++) field._values[i] = (outside[i] > 0 ? outside[i] - 0.5f : 0.5f - inside[i]) * Cell;
        return field;
    }

    /// <summary>One sweep down and one up; each cell takes the shortest way of the neighbours that the sweep has passed.</summary>
    float[] DistanceFrom(bool painted)
    {
        float[] ways = Array.ConvertAll(_values, value => value > 0.5f == painted ? 0 : 999f);
        foreach (int step in new[] { 1, -1 })
        {
            for (int y = step > 0 ? 0 : _rows - 1; y >= 0 && y < _rows; y += step)
            {
                for (int x = step > 0 ? 0 : _columns - 1; x >= 0 && x < _columns; x += step)
                {
                    float straight = MathF.Min(Way(x - step, y), Way(x, y - step)),
                        slanting = MathF.Min(Way(x - 1, y - step), Way(x + 1, y - step));
                    ways[y * _columns + x] = MathF.Min(ways[y * _columns + x], MathF.Min(straight + 1, slanting + 1.41f));
                }
            }
        }
        return ways;

        float Way(int x, int y) => (uint)x < _columns && (uint)y < _rows ? ways[y * _columns + x] : 999;
    }

    /// <summary>A soft patch at each point of the features of a kind, so many times their size across and down.</summary>
    public static Field Patches(Chart chart, string kind, float across, float down) => new(chart.Size, canvas =>
    {
        foreach (var patch in chart.All(kind))
            foreach (var point in patch.Points) canvas.Haze(point.X, point.Y, across * patch.Size, down * patch.Size, SKColors.Black);
    });
}
