using Qingshi.Engine.Drawing;

namespace Qingshi.Engine.UI;

/// <summary>
/// Looks over what is on the screen now and tells what a player would see as a fault: texts that don't fit or lie over each
/// other, missing pictures, texts and controls beyond the edge.
/// </summary>
public static class LayoutCheck
{
    const float Slack = 3;

    static readonly Dictionary<Style, bool> s_opaque = [];

    readonly record struct Written(Label Label, SKRect Area);

    public static List<string> Run()
    {
        var faults = new List<string>();
        var texts = new List<Written>();
        var screen = SKRect.Create(Display.Pixels.Width, Display.Pixels.Height);
        using var canvas = new SKNoDrawCanvas(Display.Pixels.Width, Display.Pixels.Height);
        new Painter { Watch = Look }.Draw(canvas);
        return faults;

        void Look(Visual visual, SKRect area, SKRect seen)
        {
            string name = visual.Node.Path;
            bool masked = !seen.Contains(screen);
            if (!masked && visual is Label or Surface { Style.IsControl: true } && !Inflated(screen).Contains(area) && !(visual is Label { Text: "" }))
                faults.Add($"{name} reaches beyond the screen");
            if (!area.IntersectsWith(seen)) return;
            switch (visual)
            {
                case Picture { Sprite: null, Instead: null } when visual.Node.Get<Surface>() == null: faults.Add($"{name} has no picture"); break;
                case Picture { Sprite: { IsStandIn: true } sprite }: faults.Add($"{name}: the picture {sprite.Name} is missing"); break;
                case RawPicture { Image: null }: faults.Add($"{name} has no picture"); break;
                case Label { Text.Length: > 0 } label: Read(label, area, seen); break;
            }
            if (IsOpaque(visual)) texts.RemoveAll(text => Inflated(area).Contains(text.Area));
        }

        void Read(Label label, SKRect area, SKRect seen)
        {
            var own = SKRect.Create(label.Node.Box.Width, label.Node.Box.Height);
            var set = label.Fitted(own);
            if (set.Height > own.Height + Slack && set.LineCount > 1 || set.Width > own.Width + Slack)
                faults.Add($"{label.Node.Path} has no room for \"{label.Text}\": {set.Width:0}×{set.Height:0} in {own.Width:0}×{own.Height:0}");

            float scale = area.Width / Math.Max(1, own.Width);
            var ink = set.Ink(own);
            var place = SKRect.Create(area.Left + ink.Left * scale, area.Top + ink.Top * scale, ink.Width * scale, ink.Height * scale);
            place.Intersect(seen);
            if (place.IsEmpty) return;
            foreach (var other in texts)
            {
                var common = SKRect.Intersect(place, other.Area);
                if (common.Width > Slack && common.Height > Slack)
                    faults.Add($"{label.Node.Path} \"{label.Text}\" lies over {other.Label.Node.Path} \"{other.Label.Text}\"");
            }
            texts.Add(new(label, place));
        }
    }

    static SKRect Inflated(SKRect area) => area.Inset(-Slack);

    // What was written before lies behind it.
    static bool IsOpaque(Visual visual)
    {
        if (visual.Alpha < 1) return false;
        return visual switch
        {
            Surface { Style: { } style } => s_opaque.TryGetValue(style, out bool known) ? known : s_opaque[style] = Middle(style) > 220,
            Picture { Sprite: { } sprite } => sprite.OpacityAt(.5f, .5f) > .9f,
            RawPicture { Image: { } image } => image.AlphaType == SKAlphaType.Opaque,
            _ => false,
        };
    }

    static byte Middle(Style style)
    {
        using var bitmap = new SKBitmap(200, 200);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        style.Draw(canvas, SKRect.Create(200, 200));
        return bitmap.GetPixel(100, 100).Alpha;
    }
}
