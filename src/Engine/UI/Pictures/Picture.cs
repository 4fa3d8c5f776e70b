namespace Qingshi.Engine.UI;

public enum FillWay
{
    Whole,
    FromLeft,
    FromRight,
    FromTop,
    FromBottom,
    /// <summary>Clockwise from the top.</summary>
    Round,
}

/// <summary>
/// Shows a sprite: stretched by its slices, or filled up to a share. Without a sprite it shows nothing but still takes hits.
/// </summary>
public class Picture : Visual
{
    SKPath? _wedge;
    (SKRect, float) _wedgeOf;

    public Sprite? Sprite { get; set; }

    /// <summary>Shown in place of the sprite while set, such as the picture of a pressed button.</summary>
    public Sprite? Instead { get; set; }

    public FillWay Fill { get; set; }

    /// <summary>
    /// How much of it is shown, 0 to 1, by the way that <see cref="Fill"/> names. On the node of a bar's surface it fills the bar.
    /// </summary>
    public float Share
    {
        get;
        set
        {
            field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            FillSurface();
        }
    } = 1;

    /// <summary>As large as fits into the rectangle without distortion.</summary>
    public bool KeepsShape { get; set; }

    /// <summary>Fills the rectangle without distortion; what reaches beyond it is cut.</summary>
    public bool Covering { get; set; }

    /// <summary>Without colours, as locked things are shown.</summary>
    public bool Grey { get; set; }

    /// <summary>Hits count only where the picture is at least this opaque.</summary>
    public float HitOpacity { get; set; }

    protected internal override float Reach => 0;

    protected internal override bool IsOpaque =>
        (Instead ?? Sprite) is { Image.AlphaType: SKAlphaType.Opaque } && Fill == FillWay.Whole && !KeepsShape
            && Colour.Alpha == byte.MaxValue;

    protected override void Enabled() => FillSurface();

    void FillSurface()
    {
        if (Sprite == null && Node?.Get<Surface>() is { } bar) bar.Share = Share;
    }

    /// <summary>Gives the node the sprite's own size, also when the parent's changes later.</summary>
    public void TakeOwnSize()
    {
        if (Sprite != null) Node.Box.Fix(Sprite.Size);
    }

    protected internal override int? Look(SKRect area) =>
        HashCode.Combine(Instead ?? Sprite, Fill, Share, KeepsShape, Covering, Grey, Colour);

    protected internal override void Paint(Painter painter, SKRect area)
    {
        if ((Instead ?? Sprite) is not { } sprite || Share <= 0 && Fill != FillWay.Whole) return;
        area = Placed(sprite, area);
        if (Fill == FillWay.Whole || Share >= 1)
        {
            Draw(painter, sprite, area);
            return;
        }
        var canvas = painter.Canvas;
        int saved = canvas.Save();
        if (Fill == FillWay.Round) canvas.ClipPath(Wedge(area), antialias: true);
        else canvas.ClipRect(Filled(area), antialias: true);
        Draw(painter, sprite, area);
        canvas.RestoreToCount(saved);
    }

    void Draw(Painter painter, Sprite sprite, SKRect area)
    {
        if (Covering) painter.Image(sprite.Image, Middle(sprite.Part, area), area, Colour, Grey);
        else painter.Sprite(sprite, area, Colour, Grey);
    }

    /// <summary>As much of the picture as has the area's proportions.</summary>
    static SKRect Middle(SKRect part, SKRect area)
    {
        float scale = Math.Min(part.Width / area.Width, part.Height / area.Height);
        return SKRect.Inflate(part, (area.Width * scale - part.Width) / 2, (area.Height * scale - part.Height) / 2);
    }

    protected internal override bool Covers(SKRect area, SKPoint point)
    {
        if (!area.Contains(point)) return false;
        if (HitOpacity <= 0 || Sprite == null) return true;
        area = Placed(Sprite, area);
        return Sprite.OpacityAt((point.X - area.Left) / area.Width, (point.Y - area.Top) / area.Height) >= HitOpacity;
    }

    SKRect Placed(Sprite sprite, SKRect area)
    {
        if (!KeepsShape) return area;
        var size = sprite.Size * Math.Min(area.Width / sprite.Size.X, area.Height / sprite.Size.Y);
        return SKRect.Create(area.MidX - size.X / 2, area.MidY - size.Y / 2, size.X, size.Y);
    }

    SKRect Filled(SKRect area)
    {
        switch (Fill)
        {
            case FillWay.FromLeft: area.Right = area.Left + area.Width * Share; break;
            case FillWay.FromRight: area.Left = area.Right - area.Width * Share; break;
            case FillWay.FromTop: area.Bottom = area.Top + area.Height * Share; break;
            case FillWay.FromBottom: area.Top = area.Bottom - area.Height * Share; break;
        }
        return area;
    }

    SKPath Wedge(SKRect area)
    {
        if (_wedge != null && _wedgeOf == (area, Share)) return _wedge;
        _wedgeOf = (area, Share);
        float reach = area.Width + area.Height; // beyond every corner
        using var path = new SKPathBuilder();
        path.MoveTo(area.MidX, area.MidY);
        path.ArcTo(SKRect.Create(area.MidX - reach, area.MidY - reach, 2 * reach, 2 * reach), -90, 360 * Share, false);
        path.Close();
        return _wedge = path.Detach();
    }
}
