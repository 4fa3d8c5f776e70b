namespace Qingshi.Engine.Drawing;

/// <summary>The outlines that the interface is cut from.</summary>
public static class Shapes
{
    /// <summary>A rectangle whose corners are cut by concave quarter circles.</summary>
    public static SKPath Tablet(SKRect area, float radius)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(area.Left + radius, area.Top);
        path.LineTo(area.Right - radius, area.Top);
        Notch(path, radius, area.Right, area.Top + radius);
        path.LineTo(area.Right, area.Bottom - radius);
        Notch(path, radius, area.Right - radius, area.Bottom);
        path.LineTo(area.Left + radius, area.Bottom);
        Notch(path, radius, area.Left, area.Bottom - radius);
        path.LineTo(area.Left, area.Top + radius);
        Notch(path, radius, area.Left + radius, area.Top);
        path.Close();
        return path.Detach();
    }

    /// <summary>How deep the corners of a tablet of this height are cut.</summary>
    public static float TabletRadius(float height) => height switch { < 56 => 8, < 72 => 10, _ => 12 };

    /// <summary>A tablet whose lower edge is open, so that it melts into the sheet below.</summary>
    public static SKPath Tab(SKRect area, float radius)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(area.Left, area.Bottom);
        path.LineTo(area.Left, area.Top + radius);
        Notch(path, radius, area.Left + radius, area.Top);
        path.LineTo(area.Right - radius, area.Top);
        Notch(path, radius, area.Right, area.Top + radius);
        path.LineTo(area.Right, area.Bottom);
        return path.Detach();
    }

    public static SKPath Rounded(SKRect area, float radius)
    {
        using var path = new SKPathBuilder();
        path.AddRoundRect(area, radius, radius);
        return path.Detach();
    }

    public static SKPath Circle(float x, float y, float radius) => Oval(Area.Around(x, y, 2 * radius, 2 * radius));

    public static SKPath Oval(SKRect area)
    {
        using var path = new SKPathBuilder();
        path.AddOval(area);
        return path.Detach();
    }

    public static SKPath Diamond(float x, float y, float radius) =>
        Polygon(new(x, y - radius), new(x + radius, y), new(x, y + radius), new(x - radius, y));

    public static SKPath Star(float x, float y, float radius) =>
        Polygon([.. Enumerable.Range(0, 10).Select(i =>
        {
            float reach = i % 2 == 0 ? radius : radius / 2;
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
            return new SKPoint(x + reach * sin, y - reach * cos);
        })]);

    public static SKPath Polygon(params SKPoint[] corners)
    {
        using var path = new SKPathBuilder();
        path.AddPoly(corners, true);
        return path.Detach();
    }

    /// <summary>An outline in the notation of SVG path data.</summary>
    public static SKPath Svg(string data) => SKPath.ParseSvgPathData(data) ?? throw new FormatException($"no path data: {data}");

    static void Notch(SKPathBuilder path, float radius, float x, float y) =>
        path.ArcTo(radius, radius, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, x, y);
}
