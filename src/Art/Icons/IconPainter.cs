using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Icons;

/// <summary>Paints icons as pictures. The same name always gives the same picture.</summary>
public static class IconPainter
{
    /// <summary>Every drawing, without the colours and characters that can be added after a dot.</summary>
    public static IEnumerable<string> Names => Icon.Families.SelectMany(family => family).Select(drawing => drawing.Name);

    /// <summary>Whether the name has a drawing. Others are shown as a wooden tally with their first character.</summary>
    public static bool Knows(string name) => !Icon.Find(name).IsStandIn;

    public static SKImage Draw(string name, int size) =>
        Painting.Of(size, size, canvas => Icon.Draw(canvas, name, size / 2f, size / 2f, size));

    public static byte[] Png(string name, int size)
    {
        using var image = Draw(name, size);
        return image.ToPng();
    }
}
