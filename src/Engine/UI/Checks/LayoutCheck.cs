using Qingshi.Engine.Drawing;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>
/// Looks over what is on the screen now and tells what a player would see as a fault: texts that don't fit, are cut or can't be
/// read, missing pictures, things beyond the edge or over each other, controls that no click reaches.
/// </summary>
public sealed partial class LayoutCheck
{
    const float Slack = 3;

    static readonly Dictionary<Style, bool> s_opaque = [];

    readonly List<string> _faults = [];
    readonly SKRect _screen = SKRect.Create(Display.Pixels.Width, Display.Pixels.Height);

    /// <param name="paints">Off: only places are looked at. That is much quicker, but a drawing that fails isn't found.</param>
    public static List<string> Run(bool paints = true)
    {
        var check = new LayoutCheck();
        using var canvas = new SKNoDrawCanvas(Display.Pixels.Width, Display.Pixels.Height);
        new Painter { Watch = check.Look, OnlyWatches = !paints }.Draw(canvas);
        check.TryControls();
        return [.. check._faults.Distinct()];
    }

    void Look(Visual visual, SKRect area, SKRect seen)
    {
        var node = visual.Node;
        bool masked = !seen.Contains(_screen), matters = visual is Label { Text.Length: > 0 } or Surface { Style.IsControl: true };
        if (matters && !masked && !Floats(node) && !Holds(_screen, area)) _faults.Add($"{node.Path} reaches beyond the screen");
        if (visual is Label { Text.Length: > 0 } label) Read(label, area, seen);
        if (!area.IntersectsWith(seen)) return;
        switch (visual)
        {
            case Picture { Sprite: null, Instead: null } when node.Get<Surface>() == null:
                _faults.Add($"{node.Path} has no picture");
                break;
            case Picture { Sprite: { IsStandIn: true } sprite }: _faults.Add($"{node.Path}: the picture {sprite.Name} is missing"); break;
        }
        if (visual is not (Label or HitArea)) Lay(visual, area, seen);
    }

    static bool Holds(SKRect outer, SKRect inner) => outer.Inset(-Slack).Contains(inner);

    static bool Floats(Node node) => node.GetAbove<Floating>() != null;

    static bool IsOpaque(Visual visual) => visual.Alpha >= 1 && visual switch
    {
        Surface { Style: { } style } => s_opaque.TryGetValue(style, out bool known) ? known : s_opaque[style] = Middle(style) > 220,
        Picture { Sprite: { } sprite } => sprite.OpacityAt(.5f, .5f) > .9f,
        _ => false,
    };

    static byte Middle(Style style)
    {
        using var bitmap = new SKBitmap(200, 200);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        style.Draw(canvas, SKRect.Create(200, 200));
        return bitmap.GetPixel(100, 100).Alpha;
    }
}
