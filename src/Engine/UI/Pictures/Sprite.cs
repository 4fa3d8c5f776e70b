namespace Qingshi.Engine.UI;

/// <summary>A picture, or a part of a sheet of pictures, with what is needed to stretch it.</summary>
public sealed class Sprite(SKImage image)
{
    SKLattice? _slices;
    byte[]? _opacities;

    public SKImage Image { get; } = image;

    /// <summary>The part of the sheet, in its pixels.</summary>
    public SKRectI Part { get; init; } = new(0, 0, image.Width, image.Height);

    /// <summary>The sides, in pixels, that keep their width while the middle is stretched.</summary>
    public Edges Edges { get; init; }

    /// <summary>Pixels for one canvas unit.</summary>
    public float Density { get; init; } = 1;

    public string Name { get; init; } = "";

    /// <summary>Drawn because the wanted picture is missing.</summary>
    public bool IsStandIn { get; init; }

    public Vector2 Size => new Vector2(Part.Width, Part.Height) / Density;

    internal bool Sliced => Edges != default;

    internal SKLattice Slices => _slices ??= new()
    {
        XDivs = [Part.Left + (int)Edges.Left, Part.Right - (int)Edges.Right],
        YDivs = [Part.Top + (int)Edges.Top, Part.Bottom - (int)Edges.Bottom],
        Bounds = Part,
    };

    /// <summary>The opacity, 0 to 1, at a place given in shares from the upper left corner.</summary>
    internal float OpacityAt(float x, float y)
    {
        if (x is < 0 or >= 1 || y is < 0 or >= 1) return 0;
        _opacities ??= ReadOpacities();
        return _opacities[(int)(y * Part.Height) * Part.Width + (int)(x * Part.Width)] / 255f;
    }

    /// <summary>All at once: for a single one the whole picture is unpacked, too.</summary>
    unsafe byte[] ReadOpacities()
    {
        var opacities = new byte[Part.Width * Part.Height];
        var info = new SKImageInfo(Part.Width, Part.Height, SKColorType.Alpha8, SKAlphaType.Premul);
        fixed (byte* first = opacities)
            if (!Image.ReadPixels(info, (nint)first, Part.Width, Part.Left, Part.Top)) Array.Fill(opacities, byte.MaxValue);
        return opacities;
    }
}
