namespace Qingshi.Art.Models;

/// <summary>A book that can be unrolled and rolled up.</summary>
public sealed class BookModel : Solid
{
    static readonly Dictionary<(int Kind, bool Open), Mesh> s_meshes = [];

    readonly Matrix4x4[] _place = new Matrix4x4[1];

    /// <summary>Which of the <see cref="Books"/> it is.</summary>
    public int Kind { get; set; }

    public bool Open { get; set; }

    protected override (Vector3 Low, Vector3 High) Box => (new(-0.8f, 0, -0.4f), new(0.8f, Open ? 1.3f : 0.6f, 0.4f));

    protected override void Enter(SceneView scene, in Matrix4x4 place, float sharpness, Studio studio)
    {
        _place[0] = place;
        if (!s_meshes.TryGetValue((Kind, Open), out var mesh)) s_meshes[(Kind, Open)] = mesh = Books.Build(Kind, Open);
        scene.Things.Add(new(mesh, _place));
    }
}
