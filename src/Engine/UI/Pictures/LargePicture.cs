namespace Qingshi.Engine.UI;

/// <summary>
/// A picture that is larger than all that Skia keeps on the graphics card, and would be unpacked anew for each frame. It holds
/// its own texture for as long as it lives.
/// </summary>
public sealed class LargePicture : Visual
{
    static readonly SKSamplingOptions s_sampling = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    SKImage? _texture;
    GRContext? _context;

    public Sprite? Sprite
    {
        get;
        set
        {
            Destroyed();
            field = value;
        }
    }

    protected internal override float Reach => 0;

    protected internal override int? Look(SKRect area) => HashCode.Combine(Sprite);

    protected internal override void Paint(Painter painter, SKRect area)
    {
        if (Sprite == null) return;
        var context = painter.Canvas.Context as GRContext;
        if (context != _context)
        {
            Destroyed();
            if ((_context = context) != null) _texture = Sprite.Image.ToTextureImage(context, mipmapped: true, budgeted: false);
        }
        painter.Canvas.DrawImage(_texture ?? Sprite.Image, area, s_sampling);
    }

    protected override void Destroyed()
    {
        _texture?.Dispose();
        (_texture, _context) = (null, null);
    }
}
