using Qingshi.Art.Backdrops;
using Qingshi.Art.Maps;
using Qingshi.Engine.Drawing;
using Qingshi.Sheets;

namespace Qingshi.Art.Pictures;

/// <summary>
/// The choice of a kingdom: the land as wide as the screen and veiled, and on it three washes. The chosen one lifts the
/// veil. Each wash is as large as its realm with a margin; SelectStateView.xml puts it back in its place.
/// </summary>
public static class Realms
{
    const float Margin = 24, Scale = 1920 / 5000f;

    static readonly SKRect Screen = Area.At(0, 0, 1920, 1080);
    static readonly SKMatrix ToScreen = SKMatrix.CreateScaleTranslation(Scale, Scale, 0, -36);
    static readonly Lazy<Chart> Chart = new(() => Charts.Of(Charts.Land));
    static readonly Lazy<SKImage> Settled = new(Settle);

    public static readonly Dictionary<string, Func<string, SKImage>> Table = new()
    {
        ["realms"] = _ => Painting.Of(Screen.Width, Screen.Height, Veiled),
        ["realm"] = words => Wash(words[..1], words.EndsWith("chosen", StringComparison.Ordinal)),
    };

    /// <summary>Where the picture of a realm lies on the screen.</summary>
    public static SKRectI PlaceOf(string sign)
    {
        using var realm = Outline(sign);
        return SKRectI.Round(SKRect.Intersect(realm.Bounds.Inset(-Margin), Screen));
    }

    static void Veiled(SKCanvas canvas)
    {
        canvas.Picture(Settled.Value, Screen);
        canvas.Fill(Screen, Palette.PaperLight.At(0.3f));
        canvas.Fill(Screen, Tint.Round(Screen.MidX, Screen.MidY, 1160,
            [Palette.LacquerWarm.At(0), Palette.LacquerWarm.At(0), Palette.LacquerWarm.At(0.42f)], [0, 0.68f, 1]));
    }

    static SKImage Wash(string sign, bool chosen)
    {
        using var realm = Outline(sign);
        var (box, colour) = (PlaceOf(sign), Landmarks.ColourOf(sign));
        return Painting.Of(box.Width, box.Height, canvas =>
        {
            canvas.Translate(-box.Left, -box.Top);
            if (chosen) canvas.Shadow(realm, 6, 6, 0.7f);
            canvas.Save();
            canvas.ClipPath(realm, antialias: true);
            if (chosen) canvas.Picture(Settled.Value, Screen);
            canvas.Fill(realm, colour.At(chosen ? 0.08f : 0.14f));
            // Wet colour runs to the edge and dries darker there.
            foreach (var (width, opacity) in new[] { (90f, chosen ? 0.5f : 0.34f), (14f, 0.5f) })
            {
                using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, width * 0.36f);
                using var pool = new SKPaint { IsStroke = true, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round,
                    Color = colour.At(opacity), MaskFilter = blur };
                canvas.DrawPath(realm, pool);
            }
            // Inside the border, where the neighbours' washes don't cover it.
            if (chosen) canvas.Line(realm, Palette.BrightGold, 9);
            canvas.Restore();
            canvas.Line(realm, colour.Darker(0.5f).At(chosen ? 1 : 0.4f), 1.6f);
            Inscribe(canvas, sign, colour, chosen);
        });
    }

    static void Inscribe(SKCanvas canvas, string sign, SKColor colour, bool chosen)
    {
        var mark = Chart.Value.All("sign").Single(feature => feature.Word == sign);
        var (place, size) = (ToScreen.MapPoint(mark.Points[0]), mark.Size * Scale);
        foreach (float reach in new[] { 2.2f, 1.7f })
            canvas.Haze(place.X, place.Y, size * reach * 1.1f, size * reach,
                chosen ? colour.Darker(0.35f).At(0.85f) : colour.Lighter(0.85f).At(0.6f));
        using var letter = Calligraphy.Write(sign, size, chosen ? Palette.Cream : colour.Darker(0.68f));
        canvas.Picture(letter, Area.Around(place.X, place.Y, letter.Width, letter.Height));

        var capital = Charts.Cities.Single(city => city.Int("kingdom") == (int)Landmarks.KingdomOf(sign));
        var seat = ToScreen.MapPoint(PlaceOf(capital));
        using SKImage walls = Atlas.Table["stronghold"]($"capital {sign}"), plate = Atlas.Table["cityplate"](capital["name"]);
        canvas.Picture(walls, Area.Around(seat.X, seat.Y, walls.Width * 0.56f, walls.Height * 0.56f));
        canvas.Picture(plate, Area.Around(seat.X, seat.Y + 46, plate.Width * 0.85f, plate.Height * 0.85f));
    }

    static SKPath Outline(string sign)
    {
        var border = Chart.Value.All("realm").Single(feature => feature.Word == sign);
        using SKPath claim = Shapes.Polygon(Curve.Through(border.Points, 8, closed: true).Wandering(50, 150)),
            sea = Site.Coast(Chart.Value.All("water").First().Points);
        // As regions, because the operations on paths fail on a coast of so many points.
        using SKRegion dry = new(claim), wet = new(sea);
        dry.Op(wet, SKRegionOperation.Difference);
        var realm = dry.GetBoundaryPath();
        realm.Transform(ToScreen);
        return realm;
    }

    /// <summary>The land with its lesser cities, at the size of the screen.</summary>
    static SKImage Settle() => Painting.Of(Screen.Width, Screen.Height, canvas =>
    {
        canvas.Concat(ToScreen);
        canvas.Picture(Atlas.Land.Value, Chart.Value.Area);
        foreach (var city in Charts.Cities.Where(city => city.Int("kingdom") == 0))
            canvas.Placed(PlaceOf(city), 1.15f, () => Landmarks.Draw(Atlas.EmblemOf(city.Int("rank"), city["name"]), canvas, Draft.Slate));
    });

    static SKPoint PlaceOf(Line city) => Chart.Value.Stops[Array.IndexOf(Charts.Cities, city)];
}
