/*
 * Builds a crane from a body and two wings and flies it with three joints. Take finds the place on
 * the current path, points the body along it and hangs both wings on the body's matrix. Joint
 * numbers tie the two halves together: Build binds the wings to joints 1 and 2, and Take must fill
 * the same ones. The mesh is built once, on first use, and shared by all cranes.
 */
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>A white crane that crosses the sky on one of three ways, 24 units long, and comes back unseen.</summary>
public sealed class Crane : Creature
{
    static readonly Lazy<Mesh> s_mesh = new(Build);

    internal override Mesh Mesh => s_mesh.Value;

    internal override int Joints => 3;

    public override IReadOnlyList<string> Movements { get; } = ["Fly_01", "Fly_02", "Fly_03"];

    public override double LengthOf(string movement) => 8;

    internal override void Take(double now, string movement, double second, Span<Matrix4x4> joints)
    {
        double done = Math.Min(1, second / LengthOf(movement));
        var place = Path(done);
        // Path also works beyond 1, so looking ahead still gives a direction at the very end.
        var body = Along(place, Path(done + 0.01) - place);
        // The scale comes first, so the crane shrinks about its own origin, not towards the
        // node's.
        if (done >= 1) body = Matrix4x4.CreateScale(0.001f) * body;
        // Some strokes, then it glides.
        double beat = now % 3.6 < 2.2 ? Math.Sin(Math.Tau * now * 1.4) : 0.25;
        joints[0] = body;
        // The beat follows now, not second, so a new movement does not restart it: 2.2 seconds
        // hold about three strokes, then the wings rest at 0.25 * 34 = 8.5 degrees.
        joints[1] = Turn(0, 0, 34 * beat) * body;
        joints[2] = Turn(0, 0, -34 * beat) * body;

        Vector3 Path(double t) => movement switch
        {
            "Fly_02" => Point(12 - 24 * t, 1.5 * Math.Sin(Math.PI * t), 3 * t),
            "Fly_03" => Point(24 * t - 12, 2.5 * t, -4 * Math.Sin(Math.PI * t)),
            _ => Point(24 * t - 12, Math.Sin(Math.Tau * t), 0),
        };
    }

    static Mesh Build()
    {
        var mesh = new MeshBuilder(Detail.Scene);
        var shapes = new Solids(Detail.Scene);
        Paint white = new(Rgb(0xf8f4ea)) { Shade = 0.12, Gloss = -1, Crease = 70, Outline = 0.6 },
            black = new(Rgb(0x2b2a30)) { Outline = 0.5 };
        const Joint body = Joint.Root;
        mesh.Add(body, white,
            shapes.Sweep([(0, 0, -0.3, 0.03, 0.03), (0, 0, 0, 0.13, 0.12), (0, 0.02, 0.26, 0.05, 0.05),
                (0, 0.1, 0.6, 0.035, 0.035), (0, 0.12, 0.72, 0.05, 0.05), (0, 0.11, 0.8, 0.01, 0.01)], 8, 2));
        mesh.Add(body, new(Rgb(0xc2432e)) { Outline = 0 }, shapes.Ball(0, 0.16, 0.71, 0.035, 0.025, 0.045, 6));
        mesh.Add(body, black, shapes.Rod(Point(0, 0.11, 0.78), Point(0, 0.09, 0.96), 0.018, 0.004, 5),
            shapes.Rod(Point(0, -0.02, -0.3), Point(0, -0.05, -0.75), 0.018, 0.012, 5));
        foreach (int side in (int[])[1, -1])
        {
            var wing = (Joint)(side > 0 ? 1 : 2);
            // With UnitY as flat, the small last number is the wing's half height and the wide one
            // runs along z.
            mesh.Add(wing, white,
                shapes.Sweep([(side * 0.06, 0.03, 0.06, 0.16, 0.025), (side * 0.45, 0.06, 0.08, 0.17, 0.02),
                    (side * 0.85, 0.05, -0.02, 0.12, 0.015)], 6, 2, Vector3.UnitY));
            mesh.Add(wing, black,
                shapes.Sweep([(side * 0.84, 0.05, -0.02, 0.12, 0.014), (side * 1.12, 0.03, -0.14, 0.02, 0.01)], 6, 2, Vector3.UnitY));
        }
        return mesh.Build();
    }
}
