using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>Finds what lies under a point, by the same rules by which the <see cref="Painter"/> draws.</summary>
public static class HitTester
{
    /// <summary>The least side of an area that a finger finds.</summary>
    const float LeastSide = 56;

    /// <summary>What a click at a point of the screen would meet.</summary>
    public static Node? Front(Vector2 point)
    {
        var hits = new List<Node>();
        Find(point, hits);
        return hits.FirstOrDefault();
    }

    /// <summary>Where a node stands on the screen, in units from the middle with y down.</summary>
    public static SKRect AreaOf(Node node) => Flat.OnScreen(node);

    /// <summary>Whether a click in the middle of a node would meet it or something within it.</summary>
    public static bool Reaches(Node node)
    {
        var area = Flat.OnScreen(node);
        return Front(new(area.MidX, -area.MidY))?.IsWithin(node) == true;
    }

    /// <summary>Fills the list with the nodes under a point of the screen, the frontmost first.</summary>
    internal static void Find(Vector2 point, List<Node> hits)
    {
        hits.Clear();
        var sorted = Canvas.Sorted();
        for (int i = 0; i < sorted.Count; i++)
        {
            var canvas = sorted[i];
            if (!canvas.Apart || !canvas.TakesHits || IsClosed(canvas.Node, point)) continue;
            var (size, pivot, own) = (Vector2.Zero, Vector2.Zero, point);
            if (canvas.Node.Parent is { } parent)
            {
                var inside = parent.FromWorld(new(point, 0));
                own = new(inside.X, inside.Y);
                if (parent.Flat) (size, pivot) = (parent.Box.Size, parent.Box.Pivot);
            }
            Walk(canvas.Node, own, size, pivot, hits, apart: true);
        }
        hits.Reverse();
    }

    static bool IsClosed(Node node, Vector2 point)
    {
        for (var above = node.Parent; above != null; above = above.Parent)
        {
            if (above.Layer == Layers.HideUI) return true;
            if (above.Get<Fade>() is { Running: true, TakesHits: false }) return true;
            if (above.Get<Mask>() is not { Running: true }) continue;
            var inside = above.FromWorld(new(point, 0));
            if (!Flat.Area(above.Box.Size, above.Box.Pivot, 0, 0).Contains(inside.X, -inside.Y)) return true;
        }
        return false;
    }

    // The point is counted from the parent's pivot.
    static void Walk(Node node, Vector2 point, Vector2 outer, Vector2 outerPivot, List<Node> hits, bool apart = false)
    {
        if (!node.Live || node.Layer == Layers.HideUI) return;
        point -= Flat.Place(node, outer, outerPivot, out var size, out var pivot);
        point = Flat.Inside(node, point);
        if (float.IsNaN(point.X)) return;
        var area = Flat.Area(size, pivot, 0, 0);
        var at = new SKPoint(point.X, -point.Y);

        bool hit = false, cut = false;
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            switch (components[i])
            {
                case { Running: false }: break;
                case Visual visual: hit |= visual.TakesHits && visual.Covers(area, at); break;
                case Canvas canvas when !apart: if (canvas.Apart || !canvas.TakesHits) return; break;
                case Fade { TakesHits: false }: return;
                case Mask: cut = true; break;
                case Control control: hit |= control.Covers(Grown(area), at); break;
                case IPointerTarget target: hit |= target.Takes != Takes.Nothing && area.Contains(at); break;
            }
        }
        if (hit) hits.Add(node);
        if (cut && !area.Contains(at)) return;
        var children = node.Children;
        for (int i = 0; i < children.Count; i++) Walk(children[i], point, size, pivot, hits);
    }

    static SKRect Grown(SKRect area)
    {
        if (area.IsEmpty) return area;
        area.Inflate(Math.Max(0, (LeastSide - area.Width) / 2), Math.Max(0, (LeastSide - area.Height) / 2));
        return area;
    }
}
