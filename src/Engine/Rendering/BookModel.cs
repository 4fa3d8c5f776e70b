/*
 * Adds one of two shared meshes to the scene, chosen by Open at each Enter. Each mesh is built on
 * first use and then serves all books.
 */
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Models;

namespace Qingshi.Engine.Rendering;

/// <summary>A bamboo book that can be unrolled and rolled up.</summary>
public sealed class BookModel : Solid
{
    static readonly Lazy<Mesh> s_closed = new(() => Furnishings.Book(false, Palette.Vermilion)), s_open = new(() => Furnishings.Book(true, Palette.Vermilion));

    /// <summary>
    /// Reused by each Enter, so entering a scene needs no new array.
    /// </summary>
    readonly Matrix4x4[] _place = new Matrix4x4[1];

    public bool Open { get; set; }

    protected internal override (Vector3 Low, Vector3 High) Box => (new(-0.8f, 0, -0.4f), new(0.8f, Open ? 1.3f : 0.6f, 0.4f));

    internal override void Enter(SceneView scene, in Matrix4x4 place, float sharpness, Studio studio)
    {
        _place[0] = place;
        scene.Things.Add(new((Open ? s_open : s_closed).Value, _place));
    }
}
