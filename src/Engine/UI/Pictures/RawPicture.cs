namespace Qingshi.Engine.UI;

/// <summary>Shows any image, such as a 3D scene that is drawn anew each frame.</summary>
public class RawPicture : Visual
{
    public SKImage? Image { get; set; }

    /// <summary>Fills the rectangle without distortion; what reaches beyond it is cut.</summary>
    public bool Covering { get; set; }

    protected internal override float Reach => 0;

    protected internal override int? Look(SKRect area) => HashCode.Combine(Image?.UniqueId, Covering, Colour);

    protected internal override void Paint(Painter painter, SKRect area)
    {
        if (Image == null) return;
        var part = SKRect.Create(Image.Width, Image.Height);
        if (Covering)
        {
            float scale = Math.Min(part.Width / area.Width, part.Height / area.Height);
            part = SKRect.Create((part.Width - area.Width * scale) / 2, (part.Height - area.Height * scale) / 2,
                area.Width * scale, area.Height * scale);
        }
        painter.Image(Image, part, area, Colour, changes: true);
    }
}
