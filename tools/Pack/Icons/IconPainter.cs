namespace Qingshi.Pack.Icons;

/// <summary>Paints icons as pictures. The same name always gives the same picture.</summary>
public static class IconPainter
{
    /// <summary>Every drawing, without the colours and characters that can be added after a dot.</summary>
    public static IEnumerable<string> Names => Icon.Families.SelectMany(family => family).Select(drawing => drawing.Name);

    /// <summary>Whether the name has a drawing. Others are shown as a wooden tally with their first character.</summary>
    public static bool Knows(string name) => !Icon.Find(name).IsStandIn;

    public static SKImage Draw(string name, int size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        Icon.Draw(surface.Canvas, name, size / 2f, size / 2f, size);
        return surface.Snapshot();
    }

    public static byte[] Png(string name, int size)
    {
        using var image = Draw(name, size);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Paints many icons on all processors, in the order of their names.</summary>
    public static (string Name, byte[] Png)[] PaintAll(IEnumerable<string> names, int size) =>
        [.. names.Distinct().Order(StringComparer.Ordinal).AsParallel().AsOrdered().Select(name => (name, Png(name, size)))];
}
