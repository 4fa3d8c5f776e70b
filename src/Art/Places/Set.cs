using Qingshi.Art.Models;

namespace Qingshi.Art.Places;

/// <summary>
/// A place as on a stage: things, lamps, a painted sky behind them and painted veils between them. Figures stand round
/// the origin; x runs to the right, z towards the viewer. Props add themselves as extensions.
/// </summary>
sealed class Set(Lens lens, Mood mood)
{
    readonly OrderedDictionary<Finish, MeshBuilder> _meshes = [];
    readonly Random _chance = new(1);

    public Lens Lens => lens;

    public Mood Mood => mood;

    /// <summary>What is seen where nothing stands, in pixels of the picture.</summary>
    public Action<SKCanvas>? Sky { get; set; }

    public List<Lamp> Lamps { get; } = [];

    /// <summary>
    /// Smoke, clouds and sparks, painted in pixels of the picture. What stands before their z hides them. Far ones first.
    /// </summary>
    public List<(double Z, Action<SKCanvas> Paint)> Veils { get; } = [];

    /// <summary>For the builders of the city and the battlegrounds.</summary>
    public MeshBuilder Mesh => MeshOf(default);

    /// <summary>Chance that is the same each time the place is built.</summary>
    public double Any(double from, double to) => Space.Mix(from, to, _chance.NextDouble());

    /// <summary>A little lighter or darker, as boards and stones are.</summary>
    public Paint Varied(Paint paint, double by = 0.08)
    {
        double factor = 1 + Any(-by, by);
        return paint with { Colour = new(Part(paint.Colour.Red), Part(paint.Colour.Green), Part(paint.Colour.Blue)) };

        byte Part(byte part) => (byte)Math.Min(255, part * factor);
    }

    public void Add(Paint paint, params ReadOnlySpan<Shape> shapes) => Mesh.Add(paint, shapes);

    public void Add(Matrix4x4 place, Paint paint, params ReadOnlySpan<Shape> shapes) => Add(default, place, paint, shapes);

    public void Add(Finish finish, Matrix4x4 place, Paint paint, params ReadOnlySpan<Shape> shapes)
    {
        foreach (var shape in shapes) shape.By(place);
        MeshOf(finish).Add(finish.Picture == null ? paint : paint with { Pattern = Pattern.Own }, shapes);
    }

    public IEnumerable<(Mesh Mesh, Finish Finish)> Build() => _meshes.Select(part => (part.Value.Build(), part.Key));

    MeshBuilder MeshOf(Finish finish) => _meshes.TryGetValue(finish, out var mesh) ? mesh : _meshes[finish] = new(Detail.Scene);
}

/// <summary>What a part is beyond its paint.</summary>
/// <param name="Glow">It shines by itself and throws no shadow; above 1 it bleeds into the air.</param>
/// <param name="Mirror">How much of what stands on it it reflects. Only for what lies at the mood's mirror level.</param>
/// <param name="Picture">A tile that is laid over its colour.</param>
readonly record struct Finish(float Glow = 0, float Mirror = 0, SKImage? Picture = null);

/// <param name="Reach">Its light ends so far away.</param>
sealed record Lamp(Vector3 At, SKColor Colour, double Strength, double Reach)
{
    /// <summary>Radius of the glow in the air round it.</summary>
    public double Halo { get; init; } = 0.5;

    /// <summary>If set, it throws shadows in this direction. That is dear: one lamp of a place at most.</summary>
    public Vector3? Throws { get; init; }
}
