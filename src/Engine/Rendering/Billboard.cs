using Qingshi.Engine.UI;

namespace Qingshi.Engine.Rendering;

/// <summary>Shows in its rectangle what a camera sees: a hero on a stand, fighters in a list.</summary>
public class Billboard : Visual
{
    static readonly SKPaint s_shadow = new() { ColorFilter = SKColorFilter.CreateBlendMode(SKColors.Black, SKBlendMode.SrcIn) };

    /// <summary>Shows only the outline of things, filled with black.</summary>
    public bool IsShadow { get; set; }

    /// <summary>Should be <see cref="SceneCamera.OffScreen"/>.</summary>
    public SceneCamera? Camera { get; set; }

    protected internal override float Reach => 0;

    protected internal override void Paint(Painter painter, SKRect area)
    {
        if (Camera is not { Running: true }) return;
        var pixels = painter.Canvas.TotalMatrix.MapRect(area);
        var size = new SKSizeI((int)MathF.Round(pixels.Width), (int)MathF.Round(pixels.Height));
        if (size.Width <= 0 || size.Height <= 0) return;
        if (IsShadow) painter.Canvas.SaveLayer(area, s_shadow);
        Camera.Draw(painter.Canvas, area, size, painter.Alpha);
        if (IsShadow) painter.Canvas.Restore();
    }

    /// <summary>Closed screens are kept, and their pictures would add up.</summary>
    protected override void Disabled() => Camera?.Rest();
}
