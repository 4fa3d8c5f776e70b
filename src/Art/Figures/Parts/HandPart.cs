using Qingshi.Art.Models;

namespace Qingshi.Art.Figures;

/// <summary>
/// Something held in a hand or carried on the body. Held things are built round the grip: a shaft runs up along y,
/// an edge looks forwards.
/// </summary>
abstract class HandPart(Workshop shop)
{
    protected FigureSpec Spec => shop.Spec;
    protected Outfit Outfit => shop.Outfit;
    protected Solids Shapes => shop.Shapes;
    protected Rig Rig => shop.Rig;
    protected bool Crowd => shop.Crowd;

    protected void Hold(Side side, Paint paint, params ReadOnlySpan<Shape> shapes)
    {
        foreach (var shape in shapes) shape.At(Rig[side.Hand]);
        shop.Mesh.Add(side.Hand, paint, shapes);
    }

    /// <summary>Fastens something to the body, in the figure's own coordinates.</summary>
    protected void Wear(Joint joint, Matrix4x4 place, Paint paint, params ReadOnlySpan<Shape> shapes)
    {
        foreach (var shape in shapes) shape.By(place);
        shop.Mesh.Add(joint, paint, shapes);
    }

    /// <summary>Adds a part that follows two joints.</summary>
    protected void Span(Func<Vector3, Joint> jointAt, Paint paint, params ReadOnlySpan<Shape> shapes) =>
        shop.Mesh.Add(jointAt, paint, shapes);

    /// <summary>Red hair or silk that hangs from a grip or a blade.</summary>
    protected Shape Tassel(double x, double y, double z, double length) => Shapes.Sweep(
        [(x, y, z, 0.012, 0.012), (x, y - 0.4 * length, z + 0.01, 0.028, 0.028), (x, y - length, z + 0.01, 0.02, 0.02)], 6, 1);
}
