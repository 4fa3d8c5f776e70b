using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

partial class LayoutCheck
{
    /// <summary>In units. Larger pictures are grounds, on which anything may stand.</summary>
    const float LargestIcon = 160;

    /// <summary>So much of a neighbour a button may hide: a small one on the corner of a slot does.</summary>
    const float MostHidden = .3f;

    readonly record struct Seen(Visual Visual, SKRect Area);

    /// <summary>The texts, icons and buttons that nothing has covered so far.</summary>
    readonly List<Seen> _inSight = [];

    /// <summary>The controls that no veil has put out of use so far, with what can be seen of them.</summary>
    readonly Dictionary<Control, SKRect> _controls = [];

    void Lay(Visual visual, SKRect area, SKRect seen)
    {
        var node = visual.Node;
        var shown = SKRect.Intersect(area, seen);
        if (Holds(shown, _screen))
        {
            if (visual.TakesHits) Veil(visual);
            return;
        }
        var control = node.Get<Control>();
        bool opaque = IsOpaque(visual), floats = Floats(node), button = control != null && opaque;
        if (control != null && !floats && Holds(seen, area) && Holds(_screen, area)) _controls[control] = area;
        if (button && !floats) FindHiddenBy(node, shown);
        if (opaque) _inSight.RemoveAll(other => Holds(area, other.Area));
        bool icon = visual is Picture { Sprite: not null } && Math.Max(area.Width, area.Height) <= LargestIcon * Display.Scale;
        if (!floats && (icon || button)) _inSight.Add(new(visual, shown));
    }

    /// <summary>Something fills the screen. A screen's own controls stay in question if it is a plain panel.</summary>
    void Veil(Visual visual)
    {
        _inSight.Clear();
        bool panel = visual is Surface { Style: { } style } && IsOpaque(visual)
            && !style.Name.StartsWith("backdrop", StringComparison.Ordinal);
        if (!panel) _controls.Clear();
    }

    void FindHiddenBy(Node button, SKRect area)
    {
        foreach (var (other, place) in _inSight)
        {
            if (button.IsWithin(other.Node) || other.Node.IsWithin(button) || !OnOneCanvas(button, other.Node)) continue;
            var common = SKRect.Intersect(area, place);
            bool hides = other is Label ? common.Width > Slack && common.Height > Slack
                : common.Width * common.Height > MostHidden * place.Width * place.Height;
            if (hides) _faults.Add($"{button.Path} lies over {Named(other)}");
        }
    }

    /// <summary>Points at the middle of each control, as a player would.</summary>
    void TryControls()
    {
        var hits = new List<Node>();
        foreach (var (control, area) in _controls)
        {
            HitTester.Find(Display.ToUnits(new(area.MidX, area.MidY)), hits);
            if (!hits.Contains(control.Node)) continue;
            var front = hits[0];
            if (front.IsWithin(control.Node) || !OnOneCanvas(front, control.Node) || Floats(front)) continue;
            // A row may have a button in its middle, a slot a lock on it; an unseen catcher of clicks hides nothing.
            bool panel = front.Get<Visual>() is not (null or HitArea) && front.Box.Height > 1.5f * control.Node.Box.Height;
            if (panel) _faults.Add($"{control.Node.Path} can't be clicked: {front.Path} covers it");
        }
    }

    static bool OnOneCanvas(Node one, Node other) => one.GetAbove<Canvas>() == other.GetAbove<Canvas>();
}
