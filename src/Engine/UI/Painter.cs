using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>
/// Walks the live tree and draws it. Places are handed down as sums, so that only turned and scaled nodes cost a change of
/// the canvas's matrix; what lies outside the visible part is left out.
/// </summary>
public sealed partial class Painter
{
    static readonly SKPaint s_cut = new() { BlendMode = SKBlendMode.DstIn };

    SKRect _visible;
    Visual? _awaited;

    /// <summary>In canvas units with y down.</summary>
    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>The opacity with which the present element is to be drawn.</summary>
    public float Alpha { get; private set; }

    /// <summary>Hears of every visual before it is drawn: its place in pixels, and the part of the screen that it can be seen in.</summary>
    internal Action<Visual, SKRect, SKRect>? Watch { get; init; }

    /// <summary>The visuals are only shown to <see cref="Watch"/>.</summary>
    internal bool OnlyWatches { get; init; }

    /// <summary>The visuals are only told to it.</summary>
    internal Damage? Survey { get; init; }

    /// <summary>Draws the live tree as large as the <see cref="Display"/> is.</summary>
    /// <param name="first">It hides all that comes before it, which is left out.</param>
    public void Draw(SKCanvas canvas, Visual? first = null)
    {
        (Canvas, _awaited) = (canvas, first);
        int saved = canvas.Save();
        canvas.Scale(Display.Scale);
        canvas.Translate(Display.Units.X / 2, Display.Units.Y / 2);
        var sorted = UI.Canvas.Sorted();
        for (int i = 0; i < sorted.Count; i++)
            if (sorted[i].Apart) DrawApart(sorted[i].Node);
        canvas.RestoreToCount(saved);
        Canvas = null!;
    }

    // A canvas drawn out of its turn still stands where its parents are, as opaque as they are, and behind their masks.
    void DrawApart(Node node)
    {
        int saved = Canvas.Save();
        float alpha = 1;
        for (var above = node.Parent; above != null; above = above.Parent)
        {
            if (above.Layer == Layers.HideUI) alpha = 0;
            if (above.Get<Fade>() is { Running: true } fade) alpha *= fade.Alpha;
            if (above.Get<Mask>() is not { Running: true }) continue;
            var matrix = Canvas.TotalMatrix;
            Canvas.Concat(Flat.Matrix(above.ToWorld));
            Canvas.ClipRect(Flat.Area(above.Box.Size, above.Box.Pivot, 0, 0));
            Canvas.SetMatrix(matrix);
        }
        if (node.Parent != null) Canvas.Concat(Flat.Matrix(node.Parent.ToWorld));
        _visible = Canvas.LocalClipBounds;
        var (size, pivot) = node.Parent is { Flat: true } parent ? (parent.Box.Size, parent.Box.Pivot) : default;
        Walk(node, 0, 0, size, pivot, alpha, apart: true);
        Canvas.RestoreToCount(saved);
    }

    // x and y: the parent's pivot.
    void Walk(Node node, float x, float y, Vector2 outer, Vector2 outerPivot, float alpha, bool apart = false)
    {
        if (!node.Live || node.Layer == Layers.HideUI) return;
        Fade? fade = null;
        Mask? mask = null;
        Surface? surface = null;
        bool visuals = false, covers = false;
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.Running) continue;
            if (component is Visual visual)
            {
                visuals = true;
                covers |= visual.HasCover;
                surface ??= visual as Surface;
            }
            else if (component is Fade found) fade = found;
            else if (component is Mask cut) mask = cut;
            else if (!apart && component is Canvas { Apart: true }) return;
        }
        if (fade != null) alpha *= fade.Alpha;
        if (alpha <= 0) return;

        var place = Flat.Place(node, outer, outerPivot, out var size, out var pivot);
        x += place.X;
        y -= place.Y;
        var seen = _visible;
        int saved = 0;
        var nudge = Nudge.Still;
        if (surface != null && surface.Moves(out nudge) || !Flat.Straight(node))
        {
            saved = Canvas.Save();
            Canvas.Translate(x, y);
            Canvas.Concat(Flat.Turn(node));
            var middle = Flat.Area(size, pivot, 0, 0);
            Canvas.Translate(0, nudge.Down);
            Canvas.Scale(nudge.Scale, nudge.Scale, middle.MidX, middle.MidY);
            (x, y) = (0, 0);
            _visible = Canvas.LocalClipBounds;
        }

        var area = Flat.Area(size, pivot, x, y);
        if (mask is { ByPicture: true }) DrawMasked(node, mask, area, x, y, size, pivot, alpha);
        else
        {
            if (visuals) PaintVisuals(components, area, alpha);
            if (mask == null) Children(node, x, y, size, pivot, alpha);
            else if (area.IntersectsWith(_visible))
            {
                int clipped = Canvas.Save();
                Canvas.ClipRect(area);
                _visible.Intersect(area);
                Children(node, x, y, size, pivot, alpha);
                Canvas.RestoreToCount(clipped);
            }
        }
        if (covers) PaintVisuals(components, area, alpha, covers: true);
        _visible = seen;
        if (saved != 0) Canvas.RestoreToCount(saved);
    }

    void Children(Node node, float x, float y, Vector2 size, Vector2 pivot, float alpha)
    {
        var children = node.Children;
        for (int i = 0; i < children.Count; i++) Walk(children[i], x, y, size, pivot, alpha);
    }

    void PaintVisuals(IReadOnlyList<Component> components, SKRect area, float alpha, bool covers = false, Mask? mask = null)
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not Visual { Running: true } visual || covers && !visual.HasCover) continue;
            Alpha = alpha * visual.Alpha;
            if (Alpha <= 0) continue;
            if (!covers) Watch?.Invoke(visual, Canvas.TotalMatrix.MapRect(area), Canvas.TotalMatrix.MapRect(_visible));
            if (OnlyWatches) continue;
            if (visual == _awaited) _awaited = null;
            if (_awaited != null || visual.Extent(area) is var extent && (extent.IsEmpty || !extent.IntersectsWith(_visible))) continue;
            if (Survey == null) Paint(visual, area, covers);
            else if (!covers) Survey.Note(visual, area, Canvas.TotalMatrix, _visible, Alpha, mask);
        }
    }

    void DrawMasked(Node node, Mask mask, SKRect area, float x, float y, Vector2 size, Vector2 pivot, float alpha)
    {
        if (!area.IntersectsWith(_visible)) return;
        if (Survey != null)
        {
            // Drawn up to two times, but one thing that may change.
            PaintVisuals(node.Components, area, mask.ShowsPicture ? alpha : 1, mask: mask);
            Children(node, x, y, size, pivot, alpha);
            return;
        }
        if (mask.ShowsPicture) PaintVisuals(node.Components, area, alpha);
        int layer = Canvas.SaveLayer(area, null);
        Children(node, x, y, size, pivot, alpha);
        Canvas.SaveLayer(area, s_cut);
        PaintVisuals(node.Components, area, 1);
        Canvas.RestoreToCount(layer);
    }

    // A drawing that fails is logged once and left out from then on; the others are still drawn.
    void Paint(Visual visual, SKRect area, bool cover)
    {
        int saved = Canvas.Save();
        try
        {
            if (cover) visual.PaintCover(this, area);
            else visual.Paint(this, area);
        }
        catch (Exception failure)
        {
            Log.Failure($"drawing {visual.GetType().Name} on {visual.Node.Path}", failure);
            visual.IsOn = false;
        }
        Canvas.RestoreToCount(saved);
    }
}
