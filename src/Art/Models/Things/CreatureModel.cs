/*
 * Keeps a creature's clocks and, whenever it enters a scene, asks the creature for its joints,
 * multiplies them by the node's place and adds the mesh with the results.
 */
using Qingshi.Engine.Nodes;

namespace Qingshi.Art.Models;

/// <summary>A dragon or bird that moves round its node.</summary>
public sealed class CreatureModel(Creature creature) : Solid
{
    Matrix4x4[] _joints = [], _placed = [];
    /// <summary>
    /// Play resets only _second; _now runs on, so motion that depends on it does not jump.
    /// </summary>
    double _now, _second;

    public string Playing { get; private set; } = creature.Movements[0];

    /// <summary>How much of the movement is done; it goes on over 1 until the next begins.</summary>
    public double Progress => _second / creature.LengthOf(Playing);

    public float Speed { get; set; } = 1;

    public void Play(string movement)
    {
        // An unknown name leaves the current movement running; the current name starts it again.
        if (!creature.Movements.Contains(movement)) return;
        (Playing, _second) = (movement, 0);
    }

    protected override (Vector3 Low, Vector3 High) Box => (new(-4.5f, -1.5f, -4.5f), new(4.5f, 3, 4.5f));

    protected override void Frame()
    {
        float step = Clock.Delta * Speed;
        (_now, _second) = (_now + step, _second + step);
    }

    protected override void Enter(SceneView scene, in Matrix4x4 place, float sharpness, Studio studio)
    {
        if (_joints.Length == 0) (_joints, _placed) = (new Matrix4x4[creature.Joints], new Matrix4x4[creature.Joints]);
        creature.Take(_now, Playing, _second, _joints);
        for (int i = 0; i < _joints.Length; i++) _placed[i] = _joints[i] * place;
        scene.Things.Add(new Placed(creature.Mesh, _placed));
    }
}
