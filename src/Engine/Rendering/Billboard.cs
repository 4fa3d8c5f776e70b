using Qingshi.Engine.UI;

namespace Qingshi.Engine.Rendering;

/// <summary>What a picture begins with: nothing but the camera's scenery, if it sees one, or a colour under it.</summary>
public enum ClearMode { Sky = 1, Colour }

/// <summary>Shows in its rectangle what a camera sees: a figure on a stand, figures in a list.</summary>
public class Billboard : Visual
{
    static readonly SKPaint s_shadow = new() { ColorFilter = SKColorFilter.CreateBlendMode(SKColors.Black, SKBlendMode.SrcIn) };
    static readonly SKPaint s_ground = new();

    int _pictures;
    SKSizeI _size, _wanted;

    /// <summary>Shows only the outline of things, filled with black.</summary>
    public bool IsShadow { get; set; }

    /// <summary>Should be <see cref="SceneCamera.OffScreen"/>.</summary>
    public SceneCamera? Camera { get; set; }

    /// <summary>Pixels of the picture, which is stretched over the rectangle. 0: as many as that covers on the screen.</summary>
    public int TexWidth { get; set; }

    /// <inheritdoc cref="TexWidth"/>
    public int TexHeight { get; set; }

    public ClearMode ClearFlag { get; set; } = ClearMode.Sky;

    /// <summary>For <see cref="ClearMode.Colour"/>.</summary>
    public SKColor BackgroundColor { get; set; }

    protected internal override float Reach => 0;

    protected internal override int? Look(SKRect area) =>
        Camera is not { Running: true } ? -1 : BillboardTurns.Waits(this) ? _pictures : _pictures + 1;

    protected internal override void Paint(Painter painter, SKRect area)
    {
        if (Camera is not { Running: true }) return;
        var matrix = painter.Canvas.TotalMatrix;
        SKRect pixels = SKRectI.Round(matrix.MapRect(area));
        // On whole pixels the picture is sharper, and is copied in a fraction of the time.
        if (matrix is { SkewX: 0, SkewY: 0 } && matrix.TryInvert(out var back)) area = back.MapRect(pixels);
        int finer = BillboardTurns.Enlargement(pixels.Size);
        var wanted = new SKSizeI(Pixels(TexWidth, pixels.Width) * finer, Pixels(TexHeight, pixels.Height) * finer);
        if (wanted.Width <= 0 || wanted.Height <= 0) return;
        // While it grows or shrinks, its picture is stretched: another size needs new memory.
        if (TexWidth > 0 || wanted == _wanted || wanted.Width > 2 * _size.Width) _size = wanted;
        _wanted = wanted;
        if (ClearFlag == ClearMode.Colour) PaintGround(painter, area);
        if (IsShadow) painter.Canvas.SaveLayer(area, s_shadow);
        bool waits = BillboardTurns.Waits(this);
        Camera.Draw(painter.Canvas, area, _size, painter.Alpha, again: waits);
        if (!waits)
        {
            _pictures++;
            BillboardTurns.Served(this, finer > 1);
        }
        if (IsShadow) painter.Canvas.Restore();
    }

    /// <summary>Closed screens are kept, and their pictures would add up.</summary>
    protected override void Disabled()
    {
        Camera?.Rest();
        BillboardTurns.Forget(this);
    }

    static int Pixels(int wanted, float onScreen) => wanted > 0 ? wanted : (int)MathF.Round(onScreen);

    void PaintGround(Painter painter, SKRect area)
    {
        s_ground.Color = BackgroundColor.WithAlpha((byte)(BackgroundColor.Alpha * painter.Alpha));
        painter.Canvas.DrawRect(area, s_ground);
    }
}
