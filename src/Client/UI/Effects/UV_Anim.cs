using System.Numerics;
using SkiaSharp;

namespace Qingshi.Client.UI;

/// <summary>A picture that slides through its node without end: what leaves at one edge comes in at the other.</summary>
public sealed class UV_Anim : Visual
{
    public Sprite? Sprite { get; set; }

    /// <summary>Widths and heights of the picture in a second.</summary>
    public Vector2 _Speed { get; set; }

    /// <summary>The point of the picture that lies in the node's upper left corner, each from 0 to below 1.</summary>
    public Vector2 Offset { get; private set; }

    protected override void Frame()
    {
        var moved = Offset + _Speed * Clock.Delta;
        Offset = moved - new Vector2(MathF.Floor(moved.X), MathF.Floor(moved.Y));
    }

    protected override void Paint(Painter painter, SKRect area)
    {
        if (Sprite == null || area.Width < 1 || area.Height < 1) return;
        int saved = painter.Canvas.Save();
        painter.Canvas.ClipRect(area);
        for (float top = area.Top - Offset.Y * area.Height; top < area.Bottom; top += area.Height)
        {
            for (float left = area.Left - Offset.X * area.Width; left < area.Right; left += area.Width)
                painter.Sprite(Sprite, SKRect.Create(left, top, area.Width, area.Height), Colour);
        }
        painter.Canvas.RestoreToCount(saved);
    }
}
