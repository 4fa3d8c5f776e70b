using Qingshi.Art.Models;

namespace Qingshi.Art.Figures;

/// <summary>Something on the head. Its coordinates count from the middle of the head.</summary>
abstract class HeadPart(Workshop shop)
{
    protected static readonly int[] BothSides = [-1, 1];

    protected FigureSpec Spec => shop.Spec;
    protected Outfit Outfit => shop.Outfit;
    protected Solids Shapes => shop.Shapes;
    protected bool Crowd => shop.Crowd;

    protected void Add(Paint paint, params ReadOnlySpan<Shape> shapes) => Add(Joint.Head, paint, shapes);

    /// <summary>Adds a part that swings when the head moves.</summary>
    protected void AddLoose(Paint paint, params ReadOnlySpan<Shape> shapes) => Add(Joint.Plume, paint, shapes);

    void Add(Joint joint, Paint paint, ReadOnlySpan<Shape> shapes)
    {
        foreach (var shape in shapes) shape.At(0, Head.Centre, 0);
        shop.Mesh.Add(joint, paint, shapes);
    }
}
