namespace Qingshi.Art.Places;

/// <param name="IsInk">It belongs to an outline.</param>
readonly record struct Triangle(int A, int B, int C, short Part, bool IsInk);

/// <summary>All triangles of a set in one list, and where the lens sees their corners.</summary>
sealed class Bodies
{
    const float InkWidth = 1.35f; // pixels

    public Bodies(Set set)
    {
        var parts = set.Build().ToArray();
        Finishes = [.. parts.Select(part => part.Finish)];
        Vertices = new Vertex[parts.Sum(part => part.Mesh.Vertices.Length)];
        Pixels = new Vector3[Vertices.Length];
        List<Triangle> seen = [], solid = [];
        int first = 0;
        foreach (var (part, (mesh, finish)) in parts.Index())
        {
            mesh.Vertices.CopyTo(Vertices, first);
            for (int i = first; i < first + mesh.Vertices.Length; i++) Pixels[i] = Pixel(Vertices[i], set.Lens);
            for (int i = 0; i < mesh.Corners.Length; i += 3)
            {
                var triangle = new Triangle(
                    first + (int)mesh.Corners[i], first + (int)mesh.Corners[i + 1], first + (int)mesh.Corners[i + 2],
                    (short)part, i >= mesh.OutlineStart);
                if (FacesLens(triangle) != triangle.IsInk) seen.Add(triangle);
                if (!triangle.IsInk && finish.Glow == 0) solid.Add(triangle);
            }
            first += mesh.Vertices.Length;
        }
        (Seen, Solid) = ([.. seen], [.. solid]);
    }

    public Vertex[] Vertices { get; }

    public Vector3[] Pixels { get; }

    public Finish[] Finishes { get; }

    /// <summary>Faces that look at the lens, and the backs of the outlines.</summary>
    public Triangle[] Seen { get; }

    /// <summary>Those that throw shadows.</summary>
    public Triangle[] Solid { get; }

    /// <summary>Outlines are pushed out by a constant width in the picture, as those of the figures are.</summary>
    static Vector3 Pixel(in Vertex vertex, Lens lens)
    {
        float depth = lens.Eye.Z - vertex.Place.Z;
        if (depth < Lens.Near) return default;
        if (vertex.Outwards == default) return lens.See(vertex.Place);
        var pixel = lens.See(vertex.Place + vertex.Outwards.AsDirection() * (InkWidth * depth / Lens.Focal * vertex.Traits.W / 100));
        return pixel with { Z = pixel.Z * 0.9988f }; // a little back, or it would cover thin cloth
    }

    bool FacesLens(Triangle triangle) =>
        Vector3.Cross(Pixels[triangle.B] - Pixels[triangle.A], Pixels[triangle.C] - Pixels[triangle.A]).Z < 0;
}
