using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Maps;

/// <summary>A chart surveyed: where the water is, and what mountains and trees must leave free.</summary>
sealed class Site
{
    public Site(Chart chart)
    {
        Chart = chart;
        Roads = [.. chart.Roads.Select(road => Curve.Through(road, 3).Wandering(9, 90, 1))];
        Rivers = [.. chart.All("river").Select(river => new River(river, Scale))];
        Lakes = [.. chart.All("water").Select(lake => Coast(lake.Points))];
        SKPath[] waters = [.. Lakes, .. Rivers.Select(river => river.Bed)];
        var open = Field.Distance(chart.Size, canvas => Flood(canvas, waters, []));
        // A stop that would lie in the water gets an island.
        Islands =
            [.. chart.All("island").Select(island => Coast(island.Points)), .. chart.Stops.Where(stop => open[stop] < 8).Select(Islet)];
        Shore = Field.Distance(chart.Size, canvas => Flood(canvas, waters, Islands));

        Landmarks = [.. Maps.Landmarks.Of(chart)];
        Room = Field.Distance(chart.Size, canvas =>
        {
            foreach (var road in Roads) canvas.Trace(road, SKColors.Black, 12 * Scale);
            foreach (var stop in chart.Stops) canvas.Dab(stop.X, stop.Y - 4, 230 / Scale, 170 / Scale, SKColors.Black);
            foreach (var landmark in Landmarks) canvas.Fill(landmark.Plot, SKColors.Black, landmark.Plot.Height / 2);
            foreach (var wall in chart.All("wall")) canvas.Trace(LongWall.Course(wall), SKColors.Black, 16);
            foreach (var sun in chart.All("sun")) canvas.Disc(sun.Points[0].X, sun.Points[0].Y, sun.Size, SKColors.Black);
            foreach (var name in chart.All("name")) canvas.Fill(Inscriptions.Plot(name), SKColors.Black);
        });
    }

    public Chart Chart { get; }
    public Season Season => Chart.Season;
    public float Scale => Chart.Scale;
    public SKPoint[][] Roads { get; }
    public River[] Rivers { get; }
    public SKPath[] Lakes { get; }
    public SKPath[] Islands { get; }
    public Landmark[] Landmarks { get; }

    /// <summary>The distance from the water; negative on it.</summary>
    public Field Shore { get; }

    /// <summary>The distance from roads, stops, landmarks and names.</summary>
    public Field Room { get; }

    /// <summary>Under a sky, what stands lower in the picture is nearer and greater.</summary>
    public float ScaleAt(SKPoint place) => Chart.Horizon == 0 ? Scale : Scale * float.Lerp(0.6f, 1.5f, place.Y / Chart.Size.Height);

    public bool IsFree(SKPoint place, float margin) => Shore[place] > margin && Room[place] > margin && place.Y > Chart.Horizon;

    /// <summary>Places all over the map, about so far apart, in no visible order.</summary>
    public IEnumerable<SKPoint> Scatter(Random chance, float across, float down)
    {
        for (float y = Chart.Horizon; y < Chart.Size.Height + down; y += down)
            for (float x = 0; x < Chart.Size.Width + across; x += across)
                yield return new(x + chance.Spread(across / 2), y + chance.Spread(down / 2));
    }

    public static SKPath Coast(SKPoint[] corners) => Shapes.Polygon([.. Curve.Through(corners, 3, closed: true).Select(Capes)]);

    /// <summary>Seen aslant, a shore runs out in long flat tongues.</summary>
    static SKPoint Capes(SKPoint p) => new(p.X + 130 * Mottle.At(p.X / 400, p.Y / 56), p.Y + 46 * Mottle.At(p.X / 110 + 5, p.Y / 200));

    static SKPath Islet(SKPoint stop) =>
        Coast([stop + new SKPoint(-80, 4), stop + new SKPoint(0, -36), stop + new SKPoint(80, 4), stop + new SKPoint(0, 42)]);

    static void Flood(SKCanvas canvas, SKPath[] waters, SKPath[] islands)
    {
        using var dry = new SKPaint { BlendMode = SKBlendMode.Clear };
        foreach (var water in waters) canvas.Fill(water, SKColors.Black);
        foreach (var island in islands) canvas.DrawPath(island, dry);
    }
}

/// <summary>It widens from its first point to its last. A narrow one begins as a thread.</summary>
sealed class River
{
    readonly float _mouth, _spring;

    public River(Feature river, float scale)
    {
        (_mouth, _spring) = (river.Size, river.Size < 30 * scale ? 0.12f : 0.5f);
        Silty = river.Word == "yellow";
        Course = Curve.Through(river.Points, 4).Wandering(36, 84 + river.Size, 1).Wandering(6, 37, 1);
        Bed = Course.Ribbon(Width);
    }

    public bool Silty { get; }
    public SKPoint[] Course { get; }
    public SKPath Bed { get; }

    public float Width(float along) =>
        _mouth * float.Lerp(_spring, 1, MathF.Sqrt(along)) * (1 + 0.9f * Mottle.At(along * Course.Length / 50, _mouth));
}
