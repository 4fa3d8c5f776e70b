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
    int _depth;

    /// <summary>In canvas units with y down.</summary>
    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>The opacity with which the present element is to be drawn.</summary>
    public float Alpha { get; private set; }

    /// <summary>Draws the live tree as large as the <see cref="Display"/> is.</summary>
    public void Draw(SKCanvas canvas)
    {
        Canvas = canvas;
        _depth = canvas.Save();
        canvas.Scale(Display.Scale);
        canvas.Translate(Display.Units.X / 2, Display.Units.Y / 2);
        var sorted = UI.Canvas.Sorted();
        for (int i = 0; i < sorted.Count; i++)
            if (sorted[i].Apart) DrawApart(sorted[i].Node);
        canvas.RestoreToCount(_depth);
        Canvas = null!;
    }

    // A canvas drawn out of its turn still stands where its parents are, as opaque as they are, and behind their masks.
    void DrawApart(Node node)
    {
        int saved = Save();
        float alpha = 1;
        for (var above = node.Parent; above != null; above = above.Parent)
        {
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
        Restore(saved);
    }

    // x and y: the parent's pivot.
    void Walk(Node node, float x, float y, Vector2 outer, Vector2 outerPivot, float alpha, bool apart = false)
    {
        if (!node.Live) return;
        Fade? fade = null;
        Mask? mask = null;
        Control? control = null;
        bool visuals = false;
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.Running) continue;
            if (component is Visual) visuals = true;
            else if (component is Fade found) fade = found;
            else if (component is Mask cut) mask = cut;
            else if (component is Control handled) control = handled;
            else if (!apart && component is Canvas { Apart: true }) return;
        }
        if (fade != null) alpha *= fade.Alpha;
        if (alpha <= 0) return;

        var place = Flat.Place(node, outer, outerPivot, out var size, out var pivot);
        x += place.X;
        y -= place.Y;
        var seen = _visible;
        int saved = 0;
        if (!Flat.Straight(node) || control is { Moved: true })
        {
            saved = Save();
            Canvas.Translate(x, y);
            if (control != null) Canvas.Concat(control.Motion(size, pivot));
            Canvas.Concat(Flat.Turn(node));
            (x, y) = (0, 0);
            _visible = Canvas.LocalClipBounds;
        }

        var area = Flat.Area(size, pivot, x, y);
        bool shown = node.Layer != Layers.HideUI;
        if (mask is { ByPicture: true }) DrawMasked(node, mask, area, x, y, size, pivot, alpha, shown);
        else
        {
            if (visuals && shown) PaintVisuals(components, area, alpha);
            if (mask == null) Children(node, x, y, size, pivot, alpha);
            else if (area.IntersectsWith(_visible))
            {
                int clipped = Save();
                Canvas.ClipRect(area);
                _visible.Intersect(area);
                Children(node, x, y, size, pivot, alpha);
                Restore(clipped);
            }
        }
        if (control is IOverlay over && shown) Guarded(over, area, alpha);
        _visible = seen;
        if (saved != 0) Restore(saved);
    }

    void Children(Node node, float x, float y, Vector2 size, Vector2 pivot, float alpha)
    {
        var children = node.Children;
        for (int i = 0; i < children.Count; i++) Walk(children[i], x, y, size, pivot, alpha);
    }

    void PaintVisuals(IReadOnlyList<Component> components, SKRect area, float alpha)
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not Visual { Running: true } visual) continue;
            Alpha = alpha * visual.Alpha;
            if (Alpha <= 0) continue;
            float reach = visual.Reach;
            if (area.Left - reach > _visible.Right || area.Right + reach < _visible.Left
                || area.Top - reach > _visible.Bottom || area.Bottom + reach < _visible.Top) continue;
            Guarded(visual, area);
        }
    }

    void DrawMasked(Node node, Mask mask, SKRect area, float x, float y, Vector2 size, Vector2 pivot, float alpha, bool shown)
    {
        if (!area.IntersectsWith(_visible)) return;
        if (mask.ShowsPicture && shown) PaintVisuals(node.Components, area, alpha);
        int layer = _depth = Canvas.SaveLayer(area, null);
        Children(node, x, y, size, pivot, alpha);
        Canvas.SaveLayer(area, s_cut);
        PaintVisuals(node.Components, area, 1);
        Restore(layer);
    }

    // A drawing that fails is logged once and left out from then on; the others are still drawn.
    void Guarded(Visual visual, SKRect area)
    {
        int depth = _depth;
        try { visual.Paint(this, area); }
        catch (Exception failure)
        {
            Log.Failure($"drawing {visual.GetType().Name} on {visual.Node.Path}", failure);
            visual.IsOn = false;
            Canvas.RestoreToCount(depth + 1);
        }
    }

    void Guarded(IOverlay over, SKRect area, float alpha)
    {
        Alpha = alpha;
        over.PaintOver(this, area);
    }

    int Save() => _depth = Canvas.Save();

    void Restore(int saved)
    {
        Canvas.RestoreToCount(saved);
        _depth = saved - 1;
    }
}

/// <summary>A control that draws over its own children.</summary>
interface IOverlay
{
    void PaintOver(Painter painter, SKRect area);
}
