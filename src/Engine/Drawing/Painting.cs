namespace Qingshi.Engine.Drawing;

/// <summary>Fills, lines, shadows and textures, each in one call.</summary>
public static class Painting
{
    /// <summary>A new picture, painted on a clear ground.</summary>
    public static SKImage Of(float width, float height, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(
            new SKImageInfo((int)MathF.Ceiling(width), (int)MathF.Ceiling(height), SKColorType.Rgba8888, SKAlphaType.Premul));
        paint(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>A large picture that somebody waits for: its strokes are noted once, and all processors paint a strip each.</summary>
    public static SKImage InStrips(int width, int height, Action<SKCanvas> paint)
    {
        const int Strips = 16;
        using var recorder = new SKPictureRecorder();
        paint(recorder.BeginRecording(SKRect.Create(width, height), useRTree: true));
        using var strokes = recorder.EndRecording();
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        Parallel.For(0, Strips, strip =>
        {
            using var canvas = new SKCanvas(bitmap);
            canvas.ClipRect(new SKRect(0, strip * height / Strips, width, (strip + 1) * height / Strips));
            canvas.Clear();
            canvas.DrawPicture(strokes);
        });
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    public static byte[] ToPng(this SKImage picture)
    {
        using var pixels = picture.PeekPixels();
        using var png = pixels?.Encode(QuickPng) ?? picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    public static void Fill(this SKCanvas canvas, SKPath shape, Tint tint)
    {
        using var paint = tint.Paint();
        canvas.DrawPath(shape, paint);
    }

    public static void Fill(this SKCanvas canvas, SKRect area, Tint tint, float radius = 0)
    {
        using var paint = tint.Paint();
        canvas.DrawRoundRect(area, radius, radius, paint);
    }

    public static void Disc(this SKCanvas canvas, float x, float y, float radius, Tint tint)
    {
        using var paint = tint.Paint();
        canvas.DrawCircle(x, y, radius, paint);
    }

    public static void Line(this SKCanvas canvas, SKPath shape, Tint tint, float width)
    {
        using var paint = Stroke(tint, width);
        canvas.DrawPath(shape, paint);
    }

    public static void Line(this SKCanvas canvas, string svg, Tint tint, float width)
    {
        using var shape = Shapes.Svg(svg);
        canvas.Line(shape, tint, width);
    }

    public static void Line(this SKCanvas canvas, float x1, float y1, float x2, float y2, Tint tint, float width)
    {
        using var paint = Stroke(tint, width);
        canvas.DrawLine(x1, y1, x2, y2, paint);
    }

    /// <summary>The line around a rectangle.</summary>
    public static void Frame(this SKCanvas canvas, SKRect area, Tint tint, float width, float radius = 0)
    {
        using var paint = Stroke(tint, width);
        canvas.DrawRoundRect(area, radius, radius, paint);
    }

    public static void Ring(this SKCanvas canvas, float x, float y, float radius, Tint tint, float width)
    {
        using var paint = Stroke(tint, width);
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>A soft shadow that falls straight down. The blur is its Gaussian sigma.</summary>
    public static void Shadow(this SKCanvas canvas, SKPath shape, float down, float blur, float opacity)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(0, down);
        canvas.Glow(shape, Colours.Shade.At(opacity), blur);
    }

    public static void Glow(this SKCanvas canvas, SKPath shape, SKColor colour, float blur)
    {
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { IsAntialias = true, Color = colour, MaskFilter = filter };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Lays a texture over a shape. The tile repeats and is never stretched to the shape.</summary>
    public static void Texture(this SKCanvas canvas, SKPath shape, Textures texture, float opacity = 1)
    {
        using var shader = texture.Shader(canvas.TotalMatrix.ScaleX);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader, Color = SKColors.White.At(opacity) };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>The same for a great rectangle: whole tiles are copied, which is many times as fast.</summary>
    public static void Texture(this SKCanvas canvas, SKRect area, Textures texture, float opacity = 1)
    {
        var matrix = canvas.TotalMatrix;
        var tile = texture.Tile(matrix.ScaleX);
        var place = matrix.MapRect(area);
        using var paint = new SKPaint { Color = SKColors.White.At(opacity) };
        canvas.Save();
        canvas.ClipRect(area);
        canvas.ResetMatrix();
        for (float y = MathF.Floor(place.Top); y < place.Bottom; y += tile.Height)
        {
            for (float x = MathF.Floor(place.Left); x < place.Right; x += tile.Width) canvas.DrawImage(tile, x, y, Exact, paint);
        }
        canvas.Restore();
    }

    /// <summary>
    /// Paints a wide surface that looks the same everywhere but at its ends. Only the ends and a strip between them are
    /// painted; the strip is stretched. The painting may reach out of the area by the given distance.
    /// </summary>
    public static void Stretched(this SKCanvas canvas, SKRect area, float ends, float reach, Action<SKCanvas, SKRect> paint)
    {
        const int strip = 64;
        float scale = canvas.TotalMatrix.ScaleX;
        int side = (int)MathF.Ceiling((ends + reach) * scale), width = 2 * side + strip;
        var place = canvas.TotalMatrix.MapRect(area.Inset(-reach));
        int left = (int)MathF.Floor(place.Left), top = (int)MathF.Floor(place.Top);
        int right = (int)MathF.Ceiling(place.Right), bottom = (int)MathF.Ceiling(place.Bottom);
        if (right - left <= width)
        {
            paint(canvas, area);
            return;
        }

        using var surface = SKSurface.Create(new SKImageInfo(width, bottom - top, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Translate(place.Left - left + reach * scale, place.Top - top + reach * scale);
        surface.Canvas.Scale(scale);
        paint(surface.Canvas, Area.At(0, 0, (width - (right - left - place.Width)) / scale - 2 * reach, area.Height));
        using SKImage start = Cut(0, side), middle = Cut(side, side + strip), end = Cut(side + strip, width);
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(start, left, top, Exact);
        canvas.DrawImage(end, right - side, top, Exact);
        canvas.ClipRect(new SKRect(left + side, top, right - side, bottom));
        for (int x = left + side; x < right - side; x += strip) canvas.DrawImage(middle, x, top, Exact);
        canvas.Restore();

        SKImage Cut(int from, int to) => surface.Snapshot(new SKRectI(from, 0, to, bottom - top));
    }

    public static void Picture(this SKCanvas canvas, SKImage picture, SKRect area) => canvas.DrawImage(picture, area, Smooth);

    /// <summary>Draws something as a whole at a lower opacity, without its parts shining through each other.</summary>
    public static void Faded(this SKCanvas canvas, float opacity, Action draw)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        if (opacity < 1)
        {
            using var paint = new SKPaint { Color = SKColors.White.At(opacity) };
            canvas.SaveLayer(paint);
        }
        draw();
    }

    /// <summary>Turns portraits of the fallen grey, and of those who can't be chosen.</summary>
    public static readonly SKColorFilter Grey = SKColorFilter.CreateColorMatrix(
    [
        0.25f, 0.45f, 0.10f, 0, 0,
        0.25f, 0.45f, 0.10f, 0, 0,
        0.24f, 0.42f, 0.10f, 0, 0,
        0, 0, 0, 1, 0,
    ]);

    static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest);
    /// <summary>Compressed harder, pictures take twice as long and get smaller by a fifteenth.</summary>
    static readonly SKPngEncoderOptions QuickPng = new(SKPngEncoderFilterFlags.AllFilters, 3);

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    static SKPaint Stroke(Tint tint, float width)
    {
        var paint = tint.Paint();
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.StrokeCap = SKStrokeCap.Round;
        return paint;
    }
}
