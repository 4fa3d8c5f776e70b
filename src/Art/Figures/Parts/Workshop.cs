using Qingshi.Art.Models;

namespace Qingshi.Art.Figures;

/// <summary>What the parts of one figure are made with.</summary>
sealed class Workshop(FigureSpec spec, Detail detail)
{
    public FigureSpec Spec => spec;

    public Outfit Outfit { get; } = new(spec);

    public Rig Rig { get; } = new(spec);

    public Solids Shapes { get; } = new(detail);

    public MeshBuilder Mesh { get; } = new(detail);

    /// <summary>Crowd figures leave small things out.</summary>
    public bool Crowd => detail == Detail.Crowd;

    public void Deconstruct(out FigureSpec figure, out Outfit outfit, out Solids shapes, out MeshBuilder mesh) =>
        (figure, outfit, shapes, mesh) = (spec, Outfit, Shapes, Mesh);
}
