/*
 * Adds rocks, tents, fences, arrows, shields and straw men to a mesh handed in by the owner, and
 * builds banners as meshes of their own. A prop method of CampProps shapes its solids round the
 * origin and passes them to Add with a place and a paint; the fence instead works straight in
 * scene coordinates. These methods return nothing, so the owner must build the mesh after the
 * calls. Banner.Build stands apart: it makes its own MeshBuilder, paints the sign and returns the
 * finished mesh.
 */
using Qingshi.Engine.Drawing;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>What stands and lies about in a camp and on a battlefield.</summary>
sealed class CampProps(MeshBuilder mesh) : ScenePart(mesh)
{
    /// <summary>
    /// The seed both turns the rock and shifts the two waves that dent its outline, so equal seeds
    /// give equal rocks. Together the waves keep the radius factor between 0.66 and 1.34. The
    /// profile starts at -0.1, below the ground, so no gap shows under the rock.
    /// </summary>
    public void Rock(double x, double z, double size, int seed) =>
        Add(Place(x, z, seed * 77, size), new(Rgb(0x8f8778)) { Shade = 0.28, Crease = 20 }, Shapes.Lathe(
            [(0.95, -0.1), (1, 0.15), (0.72, 0.55), (0.3, 0.78)], 7, depth: 0.8,
            wave: (angle, _) => 1 + 0.22 * Math.Sin(2 * angle + seed) + 0.12 * Math.Cos(3 * angle + 2 * seed)));

    /// <summary>A round felt tent with coloured trimming.</summary>
    public void Tent(double x, double z, double yaw, double size, SKColor felt, SKColor trim)
    {
        var place = Place(x, z, yaw, size);
        Add(place, new(felt) { Shade = 0.25, Crease = 30 },
            Shapes.Lathe([(1.5, 0), (1.42, 0.95), (1.62, 1), (0.10, 2.15)], 12, open: true));
        Add(place, new(trim), Shapes.Lathe([(1.66, 0.86), (1.66, 1.03)], 12, open: true));
        Add(place, Paint.Gold, Shapes.Ball(0, 2.2, 0, 0.13, 0.16, 0.13));
        // Door and trim lie in layers to stay visible: the felt has radius 1.50 at the foot, the
        // door 1.53, the strips beside it 1.57. The strips start at 0.30 where the door ends at
        // 0.32, so they cover its edges.
        Add(place, new(Rgb(0x4a2e28)), Shapes.Plate([(1.53, 0), (1.46, 0.92)], -0.32, 0.32, 0.03, 3));
        foreach (int side in BothSides)
            Add(place, new(trim) { Shade = 0.2 }, Shapes.Plate([(1.57, 0), (1.50, 0.94)], 0.46 * side - 0.16, 0.46 * side + 0.16, 0.04, 3));
    }

    /// <summary>A row of pointed stakes with a rail.</summary>
    public void Fence(Vector3 from, Vector3 to, int stakes, int seed)
    {
        var random = new Random(seed);
        var fence = new Shape();
        for (int i = 0; i < stakes; i++)
        {
            // Needs at least two stakes, because the step divides by stakes - 1. With 22 stakes i
            // / 21 runs from 0 to 1, so the first and last stand exactly on from and to.
            var foot = Vector3.Lerp(from, to, i / (stakes - 1f));
            var top = foot + Point(0.1 * (random.NextDouble() - 0.5), 0.85 + 0.25 * random.NextDouble(), 0);
            fence.With(Shapes.Rod(foot, top, 0.085, 0.08, 6)).With(Shapes.Rod(top, top + Point(0, 0.18, 0), 0.08, 0.005, 6));
        }
        fence.With(Shapes.Rod(from + Point(0, 0.45, 0.09), to + Point(0, 0.45, 0.09), 0.04, sides: 5));
        Add(Matrix4x4.Identity, new(Rgb(0x7a5a42)) { Shade = 0.25 }, fence);
    }

    /// <summary>An arrow that missed.</summary>
    public void SpentArrow(double x, double z, double yaw)
    {
        var place = Turn(0, 0, 28) * Place(x, z, yaw);
        Add(place, new(Rgb(0xa67c4c)), Shapes.Rod(Point(0, -0.05, 0), Point(0, 0.75, 0), 0.022, sides: 5));
        Add(place, new(Palette.Silk) { Outline = 0.7 }, Shapes.Box(0, 0.68, 0, 0.12, 0.20, 0.012, 0.005),
            Shapes.Box(0, 0.68, 0, 0.012, 0.20, 0.12, 0.005));
    }

    public void LostShield(double x, double z)
    {
        // Tilted first, then lifted by 0.10: the gold rim of radius 0.55 drops about 0.12 on its
        // low side, so that edge sinks slightly into the ground and the shield seems to lie there.
        var place = Turn(12.6) * Place(x, z, y: 0.10);
        Add(place, new(Rgb(0xa8553a)) { Shade = 0.2, Pattern = Pattern.Folds },
            Shapes.Lathe([(0.52, -0.02), (0.53, 0.03), (0.34, 0.12), (0, 0.16)], 16, tilesAround: 5, tilesUp: 2));
        Add(place, Paint.Gold, Shapes.Ball(0, 0.15, 0, 0.14, 0.08, 0.14),
            Shapes.Lathe([(0.55, -0.03), (0.56, 0.04), (0.48, 0.07)], 16, open: true));
    }

    /// <summary>A straw man for sword practice.</summary>
    public void StrawMan(double x, double z)
    {
        var place = Place(x, z);
        Add(place, new(Rgb(0x7a5a42)), Shapes.Rod(Point(0, 0, 0), Point(0, 1.9, 0), 0.09, sides: 6),
            Shapes.Rod(Point(-0.7, 1.35, 0), Point(0.7, 1.35, 0), 0.08, sides: 6));
        Add(place, new(Rgb(0xd2b26c)) { Shade = 0.2, Pattern = Pattern.Folds }, Shapes.Lathe([(0.30, 0.7), (0.36, 1.1), (0.30, 1.5)], 9),
            Shapes.Ball(0, 1.85, 0, 0.24, 0.26, 0.24));
    }
}

/// <summary>A banner is a model of its own, because its sign is a picture of its own.</summary>
static class Banner
{
    const double Pole = 3.4;

    /// <param name="wave">Where in the wind's wave the cloth hangs.</param>
    /// <param name="sign">The character on it.</param>
    public static Mesh Build(SKColor cloth, double wave, string sign)
    {
        var shapes = new Solids(Detail.Scene);
        var mesh = new MeshBuilder(Detail.Scene);
        mesh.Add(new(Rgb(0x4a2e24)), shapes.Rod(default, Point(0, Pole, 0), 0.045, 0.035),
            shapes.Rod(Point(-0.10, Pole - 0.16, 0), Point(0.82, Pole - 0.16, 0), 0.03));
        mesh.Add(Paint.Gold, shapes.Ball(0, Pole + 0.06, 0, 0.07, 0.11, 0.07));
        var flag = new Shape();
        foreach (int side in (int[])[1, -1])
            flag.Net(7, 2, (row, column) =>
            {
                // Row 0 is the lower hem and row 6 the bar. The swing in z is multiplied by down,
                // so the cloth stays fixed at the top. For the back, across runs the other way,
                // which reverses the corner order and turns that face outwards; the two faces lie
                // 0.02 apart.
                double down = 1 - row / 6.0, across = side > 0 ? column : 1 - column;
                return new(
                    Point(Mix(0.04, 0.78, across), Pole - 0.18 - 1.75 * down, 0.10 * down * Math.Sin(4.2 * down + wave) + 0.01 * side),
                    new((float)across, (float)down));
            });
        mesh.Add(new(cloth) { Shade = 0.18, Pattern = Pattern.Own }, flag);
        return mesh.Build(Sign(sign));
    }

    /// <summary>One character in a golden frame.</summary>
    static SKImage Sign(string character) => Patterns.Tile(canvas =>
    {
        canvas.Frame(26, 22, 460, 452, Rgb(0xe2be68), 26);
        using var font = new SKFont(Typefaces.Of(Face.Title), 330);
        using var paint = Wash.Fill(Rgb(0xfaeed2));
        // 256 is the middle of the frame, 26 + 460 / 2; 370 is the baseline of the character, not
        // its centre.
        canvas.DrawText(character, 256, 370, SKTextAlign.Center, font, paint);
    });
}
