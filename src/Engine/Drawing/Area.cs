namespace Qingshi.Engine.Drawing;

/// <summary>Words for placing rectangles. All lengths are pixels of a screen 1080 high; the canvas scales them.</summary>
public static class Area
{
    public static SKRect At(float x, float y, float width, float height) => SKRect.Create(x, y, width, height);

    public static SKRect Around(float x, float y, float width, float height) => SKRect.Create(x - width / 2, y - height / 2, width, height);

    public static SKRect Square(float x, float y, float size) => Around(x, y, size, size);

    public static SKRect Inset(this SKRect area, float by) => area.Inset(by, by);

    public static SKRect Inset(this SKRect area, float x, float y) => new(area.Left + x, area.Top + y, area.Right - x, area.Bottom - y);

    public static SKRect Moved(this SKRect area, float x, float y) => new(area.Left + x, area.Top + y, area.Right + x, area.Bottom + y);

    /// <summary>Where a picture must lie to cover an area without being distorted.</summary>
    public static SKRect Covering(this SKRect area, SKImage picture)
    {
        float scale = MathF.Max(area.Width / picture.Width, area.Height / picture.Height);
        return Around(area.MidX, area.MidY, picture.Width * scale, picture.Height * scale);
    }

    public static SKPoint Middle(this SKRect area) => new(area.MidX, area.MidY);
}
