/*
 * Moves a chain of rigid pieces along one closed path and builds the mesh they carry. Take places
 * each joint by asking Path where the dragon was a little earlier, so the body follows the head
 * without any stored state. Build hangs the shapes of segment i on joint i, and Head hangs its own
 * on the last joint, so both must number the joints as Take does. The mesh is built on first use
 * and shared by all dragons.
 */
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>A dragon that winds through the air in a ring of 8 units. Now and then it leaves the ring: up, down, across.</summary>
public sealed class Dragon : Creature
{
    const int Segments = 18; // of the body; the head comes after them
    /// <summary>
    /// From segment 0 to segment 17 the body takes up 17 * 0.019 = 0.323 of the ring, which is 2.9
    /// seconds of flight.
    /// </summary>
    const double Round = 9, Lag = 0.019; // seconds for the ring; parts of it between two segments

    static readonly Lazy<Mesh> s_mesh = new(Build);

    internal override Mesh Mesh => s_mesh.Value;

    internal override int Joints => Segments + 1;

    public override IReadOnlyList<string> Movements { get; } = ["Action03", "1", "2", "3"];

    /// <summary>
    /// The first movement lasts exactly one ring, and Path adds no offset for it. Any other name
    /// gets 6 seconds, even an unknown one.
    /// </summary>
    public override double LengthOf(string movement) => movement == Movements[0] ? Round : 6;

    /// <summary>
    /// Fills Joints matrices, so the span must hold at least 19.
    /// </summary>
    internal override void Take(double now, string movement, double second, Span<Matrix4x4> joints)
    {
        for (int i = 0; i <= Segments; i++)
        {
            double late = Lag * (i == Segments ? -1.2 : i); // the head goes before the first segment
            var place = Path(late);
            // The direction is that to a point 0.01 of the ring further on, so each piece points
            // along the path, also while it leaves the ring.
            joints[i] = Along(place, Path(late - 0.01) - place);
        }

        Vector3 Path(double late)
        {
            // The place on the ring follows now, the progress of the movement follows second. Both
            // are shifted by late: segment 10 runs 0.19 of the ring behind and begins a movement
            // 1.71 seconds after segment 0.
            double turn = Math.Tau * (now / Round - late), done = (second - late * Round) / LengthOf(movement);
            // The squared sine is 0 and flat at both ends and 1 halfway, so a piece leaves the
            // ring and rejoins it without a jerk.
            double away = done is > 0 and < 1 ? Math.Pow(Math.Sin(Math.PI * done), 2) : 0; // of the ring
            var ring = Point(4 * Math.Sin(turn), 0.5 * Math.Sin(3 * turn), 4 * Math.Cos(turn));
            // The switch binds tighter than the product, so away scales the whole offset. At its
            // peak "3" gives ring - 1.4 * ring = -0.4 * ring: a piece at x = 4 crosses the middle
            // to x = -1.6.
            return ring + (float)away * movement switch
            {
                "1" => Point(0, 2.6, 0),
                "2" => Point(0, -1.4 + 0.8 * Math.Sin(2 * turn), 0),
                "3" => ring * -1.4f + Point(0, 1, 0),
                _ => default,
            };
        }
    }

    static Mesh Build()
    {
        var mesh = new MeshBuilder(Detail.Scene);
        var shapes = new Solids(Detail.Scene);
        Paint scales = new(Rgb(0x3f8f74)) { Shade = 0.25, Pattern = Pattern.Scales, Crease = 80, Gloss = 0.2 },
            fins = new(Rgb(0xd8653a)) { Shade = 0.2 },
            belly = new(Rgb(0xf0dca0)) { Shade = 0.1, Outline = 0 }, claw = new(Rgb(0xe8dcc0)), dark = new(Rgb(0x241a18)) { Outline = 0.4 };
        for (int i = 0; i < Segments; i++)
        {
            var joint = (Joint)i;
            // Full thickness up to segment 2, then thinner towards the tail: 0.30 * (1.15 - 17 /
            // 18) = 0.06 at the last. The cast keeps the division from being one of integers.
            double thick = 0.30 * Math.Min(1, 1.15 - i / (double)Segments) * (i == 0 ? 0.9 : 1);
            mesh.Add(joint, scales, shapes.Ball(0, 0, 0, thick, thick, 0.40, 10));
            mesh.Add(joint, belly, shapes.Ball(0, -0.28 * thick, 0, 0.8 * thick, 0.8 * thick, 0.34, 8));
            mesh.Add(joint, fins, shapes.Rod(Point(0, 0.8 * thick, 0.05), Point(0, 1.7 * thick, -0.16), 0.09, 0.01, 5));
            // Only these two segments bear a pair of legs.
            if (i is not (3 or 10)) continue;
            foreach (int side in (int[])[-1, 1])
            {
                mesh.Add(joint, scales,
                    shapes.Sweep([(side * 0.2, -0.05, 0, 0.11, 0.11), (side * 0.42, -0.26, -0.1, 0.09, 0.09),
                        (side * 0.46, -0.5, 0.1, 0.06, 0.06)], 7, 2));
                for (int toe = -1; toe <= 1; toe++)
                    mesh.Add(joint, claw,
                        shapes.Rod(Point(side * 0.46, -0.5, 0.1), Point(side * (0.46 + 0.09 * toe), -0.62, 0.26), 0.035, 0.006, 5));
            }
        }
        mesh.Add((Joint)(Segments - 1), fins,
            shapes.Sweep([(0, 0, -0.2, 0.05, 0.05), (0, 0.08, -0.6, 0.16, 0.05), (0, 0.16, -1.0, 0.01, 0.01)], 6, 3));
        Head(mesh, shapes, scales, fins, dark);
        return mesh.Build();
    }

    static void Head(MeshBuilder mesh, Solids shapes, Paint scales, Paint fins, Paint dark)
    {
        // The same index that Take gives to the piece that flies ahead.
        const Joint head = (Joint)Segments;
        mesh.Add(head, scales, shapes.Ball(0, 0.04, 0.05, 0.34, 0.32, 0.38, 13), shapes.Ball(0, -0.02, 0.42, 0.23, 0.15, 0.3, 10));
        mesh.Add(head, new(Rgb(0xb5382a)), shapes.Ball(0, -0.14, 0.34, 0.18, 0.06, 0.28, 8));
        mesh.Add(head, scales, shapes.Ball(0, -0.22, 0.3, 0.17, 0.07, 0.28, 8));
        mesh.Add(head, fins,
            shapes.Sweep(
                [(0, 0.3, 0.0, 0.16, 0.1), (0, 0.34, -0.3, 0.24, 0.12), (0, 0.2, -0.66, 0.14, 0.08), (0, 0.3, -0.9, 0.01, 0.01)], 8, 3));
        foreach (int side in (int[])[-1, 1])
        {
            mesh.Add(head, new(SKColors.White) { Outline = 0.5 }, shapes.Ball(side * 0.21, 0.18, 0.26, 0.085, 0.095, 0.07, 9));
            // Further forward than the white, or it would be buried in it.
            mesh.Add(head, dark, shapes.Ball(side * 0.22, 0.18, 0.325, 0.035, 0.05, 0.02, 6));
            mesh.Add(head, Paint.Gold,
                shapes.Sweep([(side * 0.15, 0.28, -0.02, 0.05, 0.05), (side * 0.27, 0.56, -0.24, 0.035, 0.035),
                    (side * 0.24, 0.78, -0.4, 0.005, 0.005)], 6, 2),
                shapes.Rod(Point(side * 0.25, 0.52, -0.2), Point(side * 0.44, 0.66, -0.22), 0.03, 0.006, 5));
            mesh.Add(head, fins,
                shapes.Sweep([(side * 0.16, 0.0, 0.62, 0.025, 0.025), (side * 0.42, 0.1, 0.72, 0.02, 0.02),
                    (side * 0.66, -0.08, 0.36, 0.006, 0.006)], 5, 3));
        }
    }
}
