/*
 * Cuts the course of a wall into equal stretches and yields a curtain and a tower for each, to be
 * sorted among the other uprights by the Y of their feet. Nothing is drawn until their Paint is
 * called.
 */
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Maps;

/// <summary>The Great Wall, climbing and falling between its towers. The size is its height.</summary>
static class LongWall
{
    const int Stretch = 22;

    public static SKPoint[] Course(Feature wall) => Curve.Through(wall.Points, 4).Wandering(46, 90, 1);

    public static IEnumerable<Upright> Of(Feature wall)
    {
        var course = Course(wall);
        // Only full stretches are built: a course of 50 points gives 0 to 22 and 22 to 44.
        // Neighbours share a point, so no gap opens.
        for (int start = 0; start + Stretch < course.Length; start += Stretch)
        {
            var part = course[start..(start + Stretch + 1)];
            // The foot lies just behind the stretch's furthest point, so the curtains on both
            // sides of a tower are painted before it.
            yield return new(new(part[0].X, part.Min(point => point.Y) - 1), canvas => Curtain(canvas, part, wall.Size));
            bool roofed = start / Stretch % 3 == 0;
            // The tower is drawn for a wall 15 high and enlarged to fit.
            yield return new(part[0], canvas => canvas.Placed(part[0], wall.Size / 15, () => Tower(new(canvas), roofed)));
        }
    }

    static void Curtain(SKCanvas canvas, SKPoint[] foot, float height)
    {
        SKPoint[] top = [.. foot.Select(point => point - new SKPoint(0, height))];
        canvas.Trace([.. foot.Select(point => point + new SKPoint(2, 2))], FineBrush.Ink.At(0.14f), 9);
        canvas.Inked(Shapes.Polygon([.. foot, .. top.Reverse()]), Draft.Brick.Darker(0.2f));
        canvas.Trace([.. foot.Select(point => point - new SKPoint(0, height * 0.4f))], FineBrush.Ink.At(0.18f), 0.7f);
        canvas.Inked(top.Ribbon(_ => height * 0.36f), Draft.Brick.Lighter(0.55f));
        for (int i = 0; i < top.Length; i += 2)
            canvas.Inked(Shapes.Rounded(Area.Around(top[i].X, top[i].Y + 1, 4, 4), 0), Draft.Brick, 0.6f);
    }

    static void Tower(Draft draft, bool roofed)
    {
        draft.Wall(0, 0, 21, 17, 24);
        draft.Gate(0, -8.5f, 4, 8);
        if (roofed) draft.Hall(0, 0, 24, 12, Draft.Slate);
    }
}
