/*
 * Builds chests and bamboo books as meshes, each in an open and a closed form. Each public method
 * starts its own MeshBuilder, gathers pieces from the shared s_shapes, moves them into place and
 * adds them paint by paint before Build. Pieces of one paint are often collected in a Shape first.
 * The sizes depend on each other, so a changed body needs its fittings, lid and hinge changed too.
 */
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Models.Space;

namespace Qingshi.Engine.Models;

/// <summary>Things that players open and collect: chests, books, totems. Their front looks along z.</summary>
public static class Furnishings
{
    static readonly Solids s_shapes = new(Detail.Scene);

    static readonly Paint s_lacquer = new(Rgb(0x8f2f26)) { Shade = 0.2, Gloss = 0.35 }, s_dark = new(Rgb(0x3a1c16)) { Shade = 0.1 },
        s_bamboo = new(Rgb(0xd9b873)) { Shade = 0.14 }, s_cord = new(Rgb(0xb5382a)) { Shade = 0.1, Outline = 0.6 };

    /// <summary>A lacquer chest with golden fittings, 1.2 units wide.</summary>
    public static Mesh Chest(bool open)
    {
        var mesh = new MeshBuilder(Detail.Scene);
        mesh.Add(s_lacquer, s_shapes.Box(0, 0.32, 0, 1.2, 0.64, 0.8, 0.05));
        var gold = new Shape();
        // The bands are 0.04 higher and deeper than the body, so they stand out 0.02 on each side.
        // Their top, 0.32 + 0.34 = 0.66, is the height at which the lid rests.
        foreach (double x in (double[])[-0.54, 0, 0.54]) gold.With(s_shapes.Box(x, 0.32, 0, x == 0 ? 0.16 : 0.14, 0.68, 0.84, 0.02));
        mesh.Add(Paint.Gold, gold, s_shapes.Box(0, 0.04, 0, 1.26, 0.1, 0.86, 0.02));
        if (open)
        {
            // The body is a solid box with its top at 0.64; this dark slab reaches 0.655 and so
            // passes for the inside.
            mesh.Add(s_dark with { Outline = 0 }, s_shapes.Box(0, 0.645, 0, 1.08, 0.02, 0.68));
            // The index varies the treasure: 1 and 4 are green, the others gold, and odd ones lie
            // 0.03 higher.
            foreach (var (i, x, z) in ((int, double, double)[])[(0, -0.3, 0), (1, 0.02, 0.1), (2, 0.32, -0.04), (3, -0.12, -0.16), (4, 0.2, 0.2), (5, -0.34, 0.2)])
                mesh.Add(i % 3 == 1 ? new(Rgb(0x4f8f74)) { Gloss = 0.6 } : Paint.Gold, s_shapes.Ball(x, 0.68 + 0.03 * (i % 2), z, 0.17, 0.12, 0.17));
        }
        // The lid is half a barrel; open, it leans back on its hinges.
        var place = open ? Move(0, 0, 0.4) * Turn(-74) * Move(0, 0.66, -0.4) : Move(0, 0.66, 0);
        // The steps of the open place work from left to right: the lid's back edge at z = -0.4
        // comes to the origin, the lid turns there, then goes back and up to 0.66.
        mesh.Add(s_lacquer, Lid(1.2, 0.40).By(place));
        mesh.Add(Paint.Gold, Lid(0.16, 0.425).By(place), Lid(0.13, 0.425).At(-0.54, 0, 0).By(place), Lid(0.13, 0.425).At(0.54, 0, 0).By(place));
        mesh.Add(Paint.Gold, s_shapes.Ball(0, 0.06, 0.43, 0.13, 0.15, 0.05).By(place));
        return mesh.Build();
    }

    /// <summary>
    /// Eight flat strips over a half circle from front to back, squeezed to 0.85 of its height:
    /// radius 0.40 rises to 0.34. Triangles from the middle close both ends, wound in opposite
    /// order so that both look outwards. There is no underside.
    /// </summary>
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

    /// <summary>A book of bamboo slips, rolled up or spread out.</summary>
    public static Mesh Book(bool open, SKColor binding)
    {
        var mesh = new MeshBuilder(Detail.Scene);
        if (!open)
        {
            mesh.Add(s_bamboo with { Pattern = Pattern.Folds }, s_shapes.Lathe([(0.24, -0.6), (0.26, -0.56), (0.26, 0.56), (0.24, 0.6)], 16, tilesAround: 3).Turned(0, 0, 82).At(0, 0.28, 0));
            mesh.Add(new(binding) { Shade = 0.12, Outline = 0.8 }, s_shapes.Lathe([(0.275, -0.07), (0.275, 0.07)], 16, open: true).Turned(0, 0, 82).At(0, 0.28, 0));
            mesh.Add(s_cord, s_shapes.Sweep([(0.02, 0.28, 0.27, 0.03, 0.03), (0.06, 0.10, 0.34, 0.03, 0.03), (0.10, 0.01, 0.44, 0.04, 0.03)], 6, 2));
            return mesh.Build();
        }
        // An odd count puts one slip straight ahead: the whole-number half is 7, so the angles run
        // from -36.4 to 36.4.
        const int slips = 15;
        Shape strips = new(), signs = new(), cords = new();
        for (int i = 0; i < slips; i++)
        {
            double angle = 5.2 * (i - slips / 2); // bent towards the reader
            var place = Move(0, 0, -1.1) * Turn(0, angle) * Move(0, 0.62, 1.05) * Turn(-14);
            strips.With(s_shapes.Box(0, 0, 0, 0.092, 1.1, 0.03, 0.01).By(place));
            for (int sign = 0; sign < 6; sign++) signs.With(s_shapes.Box(0, 0.32 - 0.13 * sign, 0.018, 0.045 - 0.012 * ((i + sign) % 3), 0.05, 0.006).By(place));
            // Slips 5.2 degrees apart at radius 1.1 stand about 0.1 from each other, so cord
            // pieces 0.1 wide meet although the slips are only 0.092.
            foreach (double y in (double[])[-0.46, 0.43]) cords.With(s_shapes.Box(0, y, 0.016, 0.1, 0.035, 0.02).By(place));
        }
        mesh.Add(s_bamboo, strips);
        mesh.Add(s_dark with { Outline = 0 }, signs);
        mesh.Add(new(binding) { Outline = 0 }, cords);
        return mesh.Build();
    }
}
