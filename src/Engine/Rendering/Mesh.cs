using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Qingshi.Engine.Rendering;

/// <summary>One corner as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public readonly record struct Vertex(Vector3 Place, Bytes Normal, Bytes Outwards, Bytes Colour, Vector2 Pattern, Bytes Traits)
{
    public const int Size = 36;

    [UnscopedRef]
    ReadOnlySpan<uint> Words => MemoryMarshal.Cast<Vertex, uint>(new(in this));

    // Building a mesh looks each corner up: comparing the fields one by one takes several times as long.
    public bool Equals(Vertex other) => Words.SequenceEqual(other.Words);

    public override int GetHashCode()
    {
        uint hash = 0;
        foreach (uint word in Words) hash = (uint.RotateLeft(hash, 5) ^ word) * 0x9E3779B1;
        return (int)hash;
    }
}

/// <summary>
/// Four bytes: a direction or colour in signed or unsigned parts of one, or the traits of a vertex
/// (pattern, gloss in 1/127, joint, outline width in hundredths).
/// </summary>
public readonly record struct Bytes(byte X, byte Y, byte Z, byte W)
{
    public static Bytes Direction(Vector3 v) => new(Signed(v.X), Signed(v.Y), Signed(v.Z), 0);

    public static Bytes Colour(Vector3 v, float fourth = 1)
    {
        var bytes = Vector4.Clamp(new Vector4(v, fourth), Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return new((byte)bytes.X, (byte)bytes.Y, (byte)bytes.Z, (byte)bytes.W);
    }

    public static Bytes Traits(int pattern, double gloss, int joint, double outline) =>
        new((byte)pattern, Signed((float)gloss), (byte)joint, (byte)Math.Round(outline * 100));

    public Vector3 AsDirection() => new Vector3((sbyte)X, (sbyte)Y, (sbyte)Z) / 127;

    public Vector3 AsColour() => new Vector3(X, Y, Z) / 255;

    static byte Signed(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
}

/// <summary>A finished body of triangles; the outline has triangles of its own, after the coloured ones.</summary>
public sealed class Mesh
{
    public Mesh(Vertex[] vertices, uint[] corners, int outlineStart, PatternBook patterns, SKImage? picture)
    {
        (Vertices, Corners, OutlineStart, Patterns, Picture) = (vertices, corners, outlineStart, patterns, picture);
        foreach (var vertex in vertices) (Low, High) = (Vector3.Min(Low, vertex.Place), Vector3.Max(High, vertex.Place));
    }

    public Vertex[] Vertices { get; }

    public uint[] Corners { get; }

    public int OutlineStart { get; }

    internal PatternBook Patterns { get; }

    /// <summary>What the parts with pattern 1 show: a face, the sign on a flag.</summary>
    internal SKImage? Picture { get; }

    /// <summary>The corners of the box that holds the body and its foot point.</summary>
    public Vector3 Low { get; }

    /// <inheritdoc cref="Low"/>
    public Vector3 High { get; }

    /// <summary>For each joint that moves any vertices, the box that holds them.</summary>
    internal (int Joint, Vector3 Middle, Vector3 Half)[] Limbs => field ??= FindLimbs();

    public int Triangles => OutlineStart / 3;

    public int OutlineTriangles => (Corners.Length - OutlineStart) / 3;

    (int, Vector3, Vector3)[] FindLimbs()
    {
        var boxes = new (Vector3 Low, Vector3 High)?[byte.MaxValue + 1];
        foreach (ref readonly var vertex in Vertices.AsSpan())
        {
            var (low, high) = boxes[vertex.Traits.Z] ?? (vertex.Place, vertex.Place);
            boxes[vertex.Traits.Z] = (Vector3.Min(low, vertex.Place), Vector3.Max(high, vertex.Place));
        }
        List<(int, Vector3, Vector3)> limbs = [];
        foreach (var (joint, box) in boxes.Index())
            if (box is var (low, high)) limbs.Add((joint, (low + high) / 2, (high - low) / 2));
        return [.. limbs];
    }
}
