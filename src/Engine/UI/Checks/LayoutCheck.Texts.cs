using System.Text;
using System.Text.RegularExpressions;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

partial class LayoutCheck
{
    /// <summary>What a program should have replaced: "{0}", "{1:N0}", a colour mark, a line break written as two characters.</summary>
    [GeneratedRegex(@"\{\d+([:,][^}]*)?\}|</?color|\\n")]
    private static partial Regex Unfilled { get; }

    void Read(Label label, SKRect area, SKRect seen)
    {
        var own = SKRect.Create(label.Node.Box.Width, label.Node.Box.Height);
        var set = label.Fitted(own);
        if (set.Height > own.Height + Slack && set.LineCount > 1 || set.Width > own.Width + Slack)
            _faults.Add(
                $"{label.Node.Path} has no room for \"{label.Text}\": {set.Width:0}×{set.Height:0} in {own.Width:0}×{own.Height:0}");
        Spell(label);
        if (Floats(label.Node)) return;

        float scale = area.Width / Math.Max(1, own.Width);
        var ink = set.Ink(own);
        var place = SKRect.Create(area.Left + ink.Left * scale, area.Top + ink.Top * scale, ink.Width * scale, ink.Height * scale);
        if (MaskThatCuts(label.Node, place) is { } mask) _faults.Add($"{Named(label)} is cut by the mask of {mask.Path}");
        place.Intersect(seen);
        if (place.IsEmpty) return;
        foreach (var other in _inSight)
        {
            var common = SKRect.Intersect(place, other.Area);
            if (other.Visual is Label && common.Width > Slack && common.Height > Slack)
                _faults.Add($"{Named(label)} lies over {Named(other.Visual)}");
        }
        _inSight.Add(new(label, place));
    }

    void Spell(Label label)
    {
        string plain = new MarkedText(label.Text, label.Markup).Plain;
        if (label.Markup == Markup.Full && Unfilled.Match(plain) is { Success: true } raw)
            _faults.Add($"{Named(label)} shows a raw {raw.Value}");
        var font = Lettering.Font(label.Letters);
        foreach (var letter in plain.EnumerateRunes())
        {
            if (Rune.IsWhiteSpace(letter) || letter.Value == MarkedText.Picture) continue;
            if (font[letter].Id == 0 || letter == Rune.ReplacementChar) _faults.Add($"{Named(label)}: no font has U+{letter.Value:X4}");
        }
    }

    /// <summary>In the direction in which a list scrolls, its edge cuts nothing: the rest comes into sight.</summary>
    static Node? MaskThatCuts(Node text, SKRect ink)
    {
        bool sideways = false, upright = false;
        for (var node = text.Parent; node != null; node = node.Parent)
        {
            if (node.Get<Mask>() is not { Running: true }) continue;
            if (node.GetAbove<ScrollView>() is { Content: { } content } scroll && content.IsWithin(node)
                && (content != node || node == scroll.Node))
                (sideways, upright) = (sideways || scroll.Sideways, upright || scroll.Upright);
            var window = PixelsOf(node).Inset(-Slack);
            if (!sideways && (ink.Left < window.Left || ink.Right > window.Right)) return node;
            if (!upright && (ink.Top < window.Top || ink.Bottom > window.Bottom)) return node;
        }
        return null;
    }

    static SKRect PixelsOf(Node node) => Display.PixelsOf(Flat.OnScreen(node));

    static string Named(Visual visual) => visual is Label label ? $"{label.Node.Path} \"{label.Text}\"" : visual.Node.Path;
}
