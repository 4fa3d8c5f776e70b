using System.Collections;

namespace Qingshi.Art.Icons;

/// <summary>What an icon stands on.</summary>
public enum IconGround { Bare, Slot, Dish }

/// <summary>One drawing and its main colour, made in a box of 100.</summary>
public sealed record IconDrawing(string Name, SKColor Colour, Action<IconPen> Draw);

/// <summary>The icons of one kind, written as a table of name, main colour and drawing.</summary>
public sealed class IconFamily(IconGround ground) : IEnumerable<IconDrawing>
{
    readonly List<IconDrawing> _drawings = [];

    public IconGround Ground => ground;

    public void Add(string name, SKColor colour, Action<IconPen> draw) => _drawings.Add(new(name, colour, draw));

    public IEnumerator<IconDrawing> GetEnumerator() => _drawings.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
