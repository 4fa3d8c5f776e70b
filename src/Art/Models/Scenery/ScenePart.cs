using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Models;

/// <summary>Builds things that stand still in a scene. They are shaped round the origin and then put in their place.</summary>
abstract class ScenePart(MeshBuilder mesh)
{
    protected static readonly int[] BothSides = [-1, 1];

    protected Solids Shapes { get; } = new(Detail.Scene);

    protected void Add(Matrix4x4 place, Paint paint, params ReadOnlySpan<Shape> shapes)
    {
        foreach (var shape in shapes) shape.By(place);
        mesh.Add(paint, shapes);
    }

    protected static Matrix4x4 Place(double x, double z, double yaw = 0, double size = 1, double y = 0) =>
        Scale(size) * Turn(0, yaw) * Move(x, y, z);
}
