using Qingshi.Engine.Graphics;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>
/// An opaque picture that is larger than all that Skia keeps on the graphics card, and would be unpacked anew for each frame. It holds
/// its own textures for as long as it lives. While another processor unpacks it, its <see cref="Visual.Colour"/> stands in its place.
/// </summary>
public sealed class LargePicture(Sprite? sprite) : Visual
{
    const double FadeTime = .2;

    /// <summary>It goes onto the card in strips, so that it is never in memory twice.</summary>
    const int StripRows = 512;

    static readonly SKSamplingOptions s_sampling = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    /// <summary>One picture is unpacked at a time, and none that has gone meanwhile.</summary>
    static readonly TaskScheduler s_inTurn = new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler;

    readonly CancellationTokenSource _gone = new();
    Task<SKImage[]>? _unpacked;
    SKImage[]? _strips;
    float _density; // of the screen for which they were unpacked
    double _shownSince;

    protected internal override float Reach => 0;

    protected internal override bool IsOpaque => true;

    float Veil => _strips == null ? 1 : (float)Math.Max(0, 1 - (Clock.RealNow - _shownSince) / FadeTime);

    protected internal override int? Look(SKRect area) => Veil > 0 || _unpacked != null ? null : 0;

    protected internal override void Paint(Painter painter, SKRect area)
    {
        var context = painter.Canvas.Context as GRContext;
        if (sprite != null && context == null)
        {
            painter.Canvas.DrawImage(sprite.Image, area, s_sampling);
            return;
        }
        if (sprite != null && (_density < Styles.Density || _unpacked != null)) Load(sprite.Image, context!);
        if (_strips != null) DrawStrips(painter.Canvas, area, _strips);
        if (Veil > 0) painter.Fill(area, Colour.WithAlpha((byte)(Veil * byte.MaxValue)));
    }

    protected override void Destroyed()
    {
        _gone.Cancel();
        if (_strips != null) Dispose(_strips);
        _unpacked?.ContinueWith(static done => Dispose(done.Result), TaskContinuationOptions.OnlyOnRanToCompletion);
    }

    static void Dispose(SKImage[] strips) => Array.ForEach(strips, static strip => strip.Dispose());

    void DrawStrips(SKCanvas canvas, SKRect area, SKImage[] strips)
    {
        float scale = area.Height / strips.Sum(static strip => strip.Height);
        for (int i = 0, row = 0; i < strips.Length; row += strips[i++].Height)
        {
            float top = area.Top + row * scale, bottom = area.Top + (row + strips[i].Height) * scale;
            canvas.DrawImage(strips[i], new SKRect(area.Left, top, area.Right, bottom), s_sampling);
        }
    }

    void Load(SKImage packed, GRContext context)
    {
        if (_unpacked == null)
        {
            float density = _density = Styles.Density;
            _unpacked = Task.Factory.StartNew(() => Unpack(packed, density), _gone.Token, TaskCreationOptions.None, s_inTurn);
        }
        if (!_unpacked.IsCompleted) return;
        GraphicsDevice.Main?.MakeRoom();
        if (_strips == null) _shownSince = Clock.RealNow;
        else Dispose(_strips);
        (_strips, _unpacked) = (Array.ConvertAll(_unpacked.Result, Upload), null);

        SKImage Upload(SKImage strip)
        {
            using (strip) return strip.ToTextureImage(context, mipmapped: true, budgeted: false);
        }
    }

    /// <summary>A JPEG is read row by row, no finer than the screen shows it; other pictures are unpacked whole.</summary>
    static SKImage[] Unpack(SKImage packed, float density)
    {
        const int Parts = 8; // its reader gives each eighth of the full size
        using var codec = packed.EncodedData is { } file ? SKCodec.Create(file) : null;
        var size = codec?.GetScaledDimensions(Math.Min(1, MathF.Ceiling(density * Parts) / Parts)) ?? new(packed.Width, packed.Height);
        var whole = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        bool byRows = codec?.EncodedFormat == SKEncodedImageFormat.Jpeg && codec.StartScanlineDecode(whole) == SKCodecResult.Success;
        int rows = byRows ? StripRows : whole.Height;
        List<SKImage> strips = [];
        for (int top = 0; top < whole.Height; top += rows)
        {
            using var strip = new SKBitmap(whole.WithSize(whole.Width, Math.Min(rows, whole.Height - top)));
            if (byRows) codec!.GetScanlines(strip.GetPixels(), strip.Height, strip.RowBytes);
            else packed.ScalePixels(strip.PeekPixels(), s_sampling, SKImageCachingHint.Disallow);
            strip.SetImmutable();
            strips.Add(SKImage.FromBitmap(strip));
        }
        return [.. strips];
    }
}
