/*
 * Runs the whole painting of a chart, each step covering or tinting the ones before. The peaks are
 * placed first, because the wash, the countryside and the mist all depend on them. Flat ground,
 * water and roads follow, then everything upright in order of depth, and lastly air, light, fire,
 * weather and writing.
 */
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Maps;

/// <summary>Paints any chart on silk in the blue-green manner, from the ground upwards and from the back to the front.</summary>
static class MapPainter
{
    public static SKImage Paint(Chart chart) => Painting.Of(chart.Size.Width, chart.Size.Height, canvas =>
    {
        var site = new Site(chart);
        var trees = new Trees(chart.Season.Snowy);
        var mountains = new Mountains(site, trees);
        // Kept as an array, since Range is lazy and would otherwise fit every mountain anew for
        // each reader.
        Upright[] peaks = [.. chart.All("range").SelectMany(mountains.Range)];
        var country = new Countryside(site, trees, peaks);

        using var wash = Ground.Wash(site, peaks);
        using var land = wash.Spread(chart.Size);
        canvas.DrawPaint(land);
        Ground.Tufts(canvas, site);
        country.Plough(canvas);
        Water.Paint(canvas, site, land);
        Air.Distance(canvas, chart);
        Roads.Paint(canvas, site);

        Upright[] uprights =
        [
            .. peaks, .. Clouds.Mist(peaks, site), .. mountains.Knolls(country.IsWild), .. country.Woods(), .. country.Hamlets(),
            .. chart.All("wall").SelectMany(LongWall.Of), .. site.Landmarks.Select(landmark => landmark.Stand(chart.Season)),
        ];
        // A larger Y is nearer. The sort is stable, so uprights at equal depth keep their order in
        // the list.
        foreach (var upright in uprights.OrderBy(upright => upright.Foot.Y)) upright.Paint(canvas);

        Air.Rim(canvas, chart);
        foreach (var bank in chart.All("cloudbank")) Clouds.Bank(canvas, bank, chart.Season.Mist);
        foreach (var clouds in chart.All("clouds")) Clouds.Paint(canvas, clouds, chart.Season.Mist);
        Air.Light(canvas, site);
        foreach (var fire in chart.All("fire")) Fire.Paint(canvas, fire, site);
        Air.Weather(canvas, chart);
        Inscriptions.Paint(canvas, site);
        canvas.Texture(chart.Area, Textures.Fibre, 0.8f);
    });
}
