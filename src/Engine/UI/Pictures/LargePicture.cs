using Qingshi.Engine.Graphics;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>
/// An opaque picture that is larger than all that Skia keeps on the graphics card, and would be unpacked anew for each frame. It holds
/// its own texture for as long as it lives. While another processor unpacks it, its <see cref="Visual.Colour"/> stands in its place.
/// </summary>
public sealed class LargePicture(Sprite? sprite) : Visual
{
    const double FadeTime = .2;

    static readonly SKSamplingOptions s_sampling = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    /// <summary>One picture is unpacked at a time, and none that has gone meanwhile.</summary>
    static readonly TaskScheduler s_inTurn = new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler;

    readonly CancellationTokenSource _gone = new();
    Task<SKImage>? _unpacked;
    SKImage? _texture;
    double _shownSince;

    protected internal override float Reach => 0;

    protected internal override bool IsOpaque => true;

    float Veil => _texture == null ? 1 : (float)Math.Max(0, 1 - (Clock.RealNow - _shownSince) / FadeTime);

    protected internal override int? Look(SKRect area) => Veil > 0 ? null : 0;

    protected internal override void Paint(Painter painter, SKRect area)
    {
        var context = painter.Canvas.Context as GRContext;
        if (sprite != null && context == null)
        {
            painter.Canvas.DrawImage(sprite.Image, area, s_sampling);
            return;
        }
        if (sprite != null && _texture == null) Load(sprite.Image, context!);
        if (_texture != null) painter.Canvas.DrawImage(_texture, area, s_sampling);
        if (Veil > 0) painter.Fill(area, Colour.WithAlpha((byte)(Veil * byte.MaxValue)));
    }

    protected override void Destroyed()
    {
        _gone.Cancel();
        _texture?.Dispose();
        _unpacked?.ContinueWith(static done => done.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
    }

    void Load(SKImage packed, GRContext context)
    {
        _unpacked ??= Task.Factory.StartNew(() => Unpack(packed), _gone.Token, TaskCreationOptions.None, s_inTurn);
        if (!_unpacked.IsCompleted) return;
        GraphicsDevice.Main?.MakeRoom();
        using var pixels = _unpacked.Result;
        (_texture, _unpacked, _shownSince) = (pixels.ToTextureImage(context, mipmapped: true, budgeted: false), null, Clock.RealNow);
    }

    /// <summary>Straight into its place: asking the image for its pixels takes the room twice.</summary>
    static SKImage Unpack(SKImage packed)
    {
        using var bitmap = new SKBitmap(packed.Width, packed.Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var codec = packed.EncodedData is { } file ? SKCodec.Create(file) : null;
        if (codec != null) codec.GetPixels(bitmap.Info, bitmap.GetPixels());
        else packed.ReadPixels(bitmap.Info, bitmap.GetPixels());
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }
}
