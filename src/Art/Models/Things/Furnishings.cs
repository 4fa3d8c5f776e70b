using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Things that stand about: chests, which players open and collect, and a seat of honour. Their front looks along z.</summary>
public static class Furnishings
{
    static readonly Solids s_shapes = new(Detail.Scene);

    static readonly Paint s_lacquer = new(Rgb(0x8f2f26)) { Shade = 0.2, Gloss = 0.35 }, s_dark = new(Rgb(0x3a1c16)) { Shade = 0.1 };

    static readonly Paint s_jade = new(Rgb(0x4f8f74)) { Gloss = 0.6 };

    /// <summary>Where the lid of a chest turns.</summary>
    public static readonly Vector3 Hinge = new(0, 0.66f, -0.4f);

    /// <summary>Degrees by which an open lid leans back.</summary>
    public const float LidOpen = -74;

    /// <summary>A lacquer chest with golden fittings, 1.2 units wide.</summary>
    public static Mesh Chest(bool open)
    {
        var mesh = new MeshBuilder(Detail.Scene);
        AddBox(mesh, filled: open);
        AddLid(mesh, Turn(open ? LidOpen : 0) * Move(Hinge));
        return mesh.Build();
    }

    /// <summary>The same in two parts, for a chest that is seen to open. The lid has its hinge at the origin.</summary>
    public static (Mesh Box, Mesh Lid) ChestInParts()
    {
        MeshBuilder box = new(Detail.Scene), lid = new(Detail.Scene);
        AddBox(box, filled: true);
        AddLid(lid, Matrix4x4.Identity);
        return (box.Build(), lid.Build());
    }

    /// <summary>The seat of whoever sits at the origin.</summary>
    public static Mesh Throne()
    {
        var mesh = new MeshBuilder(Detail.Scene);
        mesh.Add(s_lacquer, s_shapes.Box(0, 0.24, -0.2, 1.2, 0.48, 0.72, 0.04), s_shapes.Box(0, 1.02, -0.58, 1.3, 1.2, 0.09, 0.04));
        mesh.Add(Paint.Gold, s_shapes.Box(0, 0.5, -0.2, 1.26, 0.06, 0.78, 0.02), s_shapes.Box(0, 1.65, -0.58, 1.5, 0.1, 0.15, 0.04));
        foreach (int side in (int[])[-1, 1])
            mesh.Add(Paint.Gold, s_shapes.Box(0.68 * side, 0.85, -0.58, 0.09, 1.7, 0.13, 0.03),
                s_shapes.Ball(0.74 * side, 1.7, -0.58, 0.1, 0.1, 0.1));
        return mesh.Build();
    }

    static void AddBox(MeshBuilder mesh, bool filled)
    {
        mesh.Add(s_lacquer, s_shapes.Box(0, 0.32, 0, 1.2, 0.64, 0.8, 0.05));
        var gold = new Shape();
        foreach (double x in (double[])[-0.54, 0, 0.54]) gold.With(s_shapes.Box(x, 0.32, 0, x == 0 ? 0.16 : 0.14, 0.68, 0.84, 0.02));
        mesh.Add(Paint.Gold, gold, s_shapes.Box(0, 0.04, 0, 1.26, 0.1, 0.86, 0.02));
        if (!filled) return;
        mesh.Add(s_dark with { Outline = 0 }, s_shapes.Box(0, 0.645, 0, 1.08, 0.02, 0.68));
        (double X, double Z)[] heap = [(-0.3, 0), (0.02, 0.1), (0.32, -0.04), (-0.12, -0.16), (0.2, 0.2), (-0.34, 0.2)];
        foreach (var (i, (x, z)) in heap.Index())
            mesh.Add(i % 3 == 1 ? s_jade : Paint.Gold, s_shapes.Ball(x, 0.68 + 0.03 * (i % 2), z, 0.17, 0.12, 0.17));
    }

    /// <summary>The lid is half a barrel.</summary>
    static void AddLid(MeshBuilder mesh, Matrix4x4 hinge)
    {
        var place = Move(0, 0, -Hinge.Z) * hinge;
        mesh.Add(s_lacquer, Lid(1.2, 0.40).By(place));
        mesh.Add(s_dark, s_shapes.Box(0, 0.01, 0, 1.16, 0.02, 0.76).By(place));
        foreach (double x in (double[])[-0.54, 0, 0.54]) mesh.Add(Paint.Gold, Lid(x == 0 ? 0.16 : 0.13, 0.425).At(x, 0, 0).By(place));
        mesh.Add(Paint.Gold, s_shapes.Ball(0, 0.06, 0.43, 0.13, 0.15, 0.05).By(place));
    }

    static Shape Lid(double width, double radius)
    {
        var lid = new Shape();
        const int parts = 8;
        for (int i = 0; i < parts; i++)
        {
            Vector3 a = On(i), b = On(i + 1), half = Point(width / 2, 0, 0);
            lid.Quad(new(a + half), new(b + half), new(b - half), new(a - half));
            lid.Triangle(new(half), new(b + half), new(a + half)).Triangle(new(-half), new(a - half), new(b - half));
        }
        return lid;

        Vector3 On(int part) => Point(0, 0.85 * radius * Math.Sin(Math.PI * part / parts), radius * Math.Cos(Math.PI * part / parts));
    }
}
