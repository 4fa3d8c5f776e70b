using System.Numerics;
using Qingshi.Art.Shows;
using Qingshi.Battle;
using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Client.Battle;

/// <summary>
/// The effects of one fight. They are used again by their id, stand still with their owner while another's active skill
/// holds the fight, and go when they have played.
/// </summary>
/// <param name="root">Holds those that follow nobody.</param>
public sealed class EffectMgr(Node root)
{
    /// <summary>An effect sounds if the sound table has a row of its id plus this.</summary>
    const int SoundOfEffect = 200_000;
    const float LifeTime = 3;

    sealed class EffectObj(int resid, Node node)
    {
        public readonly int ResId = resid;
        public readonly Node Node = node;
        public readonly EffectModel? Model = node.Get<EffectModel>();
        public FightUnit? Owner;
        public bool Loop, Freezes;
        public float AccTime, FlySpeed;
        public Vector3 Destination;
    }

    readonly List<EffectObj> _effects = [];
    readonly HashSet<int> _sounding = [.. JsonMgr.GetSingleton().GetSoundArray().Select(sound => sound.ID - SoundOfEffect)];

    /// <summary>What begins while an active skill holds the fight belongs to that skill, and plays on.</summary>
    /// <param name="place">Counted from the parent, or in the world without one.</param>
    public Node? CreateEffect(FightUnit? owner, int id, Vector3 place, Node? parent = null, bool loop = false, float speed = 1) =>
        Show(owner, id, place, parent, loop, speed)?.Node;

    /// <summary>An effect that arrives after so many seconds; after one if the time is 0.</summary>
    public Node? CreateFlyEffect(FightUnit owner, int id, Vector3 from, Vector3 destination, float time)
    {
        if (Show(owner, id, from, null, false, 1) is not { } effect) return null;
        (effect.Destination, effect.FlySpeed) = (destination, Vector3.Distance(from, destination) / (time > 0 ? time : 1));
        return effect.Node;
    }

    EffectObj? Show(FightUnit? owner, int id, Vector3 place, Node? parent, bool loop, float speed)
    {
        if (Take(id) is not { Node: var node } effect) return null;
        (effect.Owner, effect.Loop, effect.AccTime, effect.FlySpeed) = (owner, loop, 0, 0);
        effect.Freezes = loop || owner is not { Fight.UnitPause: true };
        (node.Parent, node.Layer) = (parent ?? root, Layers.Default);
        (node.Position, node.Rotation, node.Scale) = (place, Quaternion.Identity, Vector3.One);
        if (effect.Model is { } model) (model.Clock.Loops, model.Clock.Speed, model.Clock.Paused, model.Alpha) = (loop, speed, false, 1);
        node.Active = true;
        return effect;
    }

    EffectObj? Take(int id)
    {
        foreach (var known in _effects)
            if (known.ResId == id && !known.Node.Active) return known;
        if (ResourceMgr.Instance.LoadResource(id) is not Node template) return null;
        var node = template.Clone(root);
        node.Active = false;
        if (_sounding.Contains(id)) node.Add(new EffectSound { Sounds = [new(id + SoundOfEffect)] });
        _effects.Add(new(id, node));
        return _effects[^1];
    }

    /// <summary>Hides the effects of an owner that have this id, or without one all that would go on for ever.</summary>
    public void RemoveEffect(FightUnit owner, int? id = null)
    {
        foreach (var effect in _effects)
            if (effect.Owner == owner && (id == null ? effect.Loop : effect.ResId == id)) Hide(effect);
    }

    public void RemoveEffect(Node? shown)
    {
        foreach (var effect in _effects)
            if (effect.Node == shown) Hide(effect);
    }

    /// <summary>Adds the parts of the screen by which the skills that play now are recognised.</summary>
    public void FindEmblems(CamMgr camera, List<SKRect> areas)
    {
        foreach (var effect in _effects)
            if (effect is { Node.Active: true, Model: { } model })
                foreach (var part in model.Show.Telling) areas.Add(camera.ToScreen(model, part));
    }

    internal void ClearPassing() => _effects.FindAll(effect => !effect.Loop).ForEach(Hide);

    public void Update(float delta)
    {
        foreach (var effect in _effects)
        {
            if (!effect.Node.Active) continue;
            bool frozen = effect.Freezes && effect.Owner is { } owner && FightUnitView.IsHeld(owner);
            effect.Model?.Clock.Paused = frozen;
            if (frozen) continue;
            if (effect.FlySpeed > 0) effect.Node.Position = Ways.Towards(effect.Node.Position, effect.Destination, effect.FlySpeed * delta);
            effect.AccTime += delta;
            if (!effect.Loop && (effect.AccTime >= LifeTime || effect.Model is { Clock.Finished: true })) Hide(effect);
        }
    }

    void Hide(EffectObj effect) => (effect.Node.Active, effect.Node.Parent, effect.Owner) = (false, root, null);
}
