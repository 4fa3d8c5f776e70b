using Qingshi.Engine.Drawing;
using SkiaSharp;

namespace Qingshi.Client.UI;

/// <summary>Dims everything behind a window, at every size of the canvas, and closes screens when it is clicked.</summary>
public sealed class FullMask(string layer) : Component
{
    readonly List<int> closeList = [];

    /// <summary>Behind the window's own, which may have a ground.</summary>
    public Canvas Canvas => field ??= new() { Layer = layer };

    public float Darkness { get; init; } = .62f;

    protected override void Created()
    {
        // As large as the root canvas, whatever the window's own layout is.
        Node.Box.Size = CanvasView.CanvasRoot.Box.Size * 2;
        Node.Add(Canvas);
        Node.Add(new Shade { Colour = Palette.Night.At(Darkness) });
        Node.GetOrAdd<EventListener>().OnClick = _ =>
        {
            foreach (int id in closeList.ToArray()) UIFace.GetSingleton().Close((UIID)id);
        };
    }

    public void SetClick(int id) => closeList.Add(id);

    sealed class Shade : Visual
    {
        protected override bool IsVeil => Colour.Alpha > 0;

        protected override int? Look(SKRect area) => (int)(uint)Colour;

        protected override void Paint(Painter painter, SKRect area) => painter.Fill(area, Colour);
    }
}
