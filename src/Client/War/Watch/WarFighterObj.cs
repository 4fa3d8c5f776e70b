using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>A hero or a soldier in a duel, on the node of his figure. His health bar goes with him.</summary>
public sealed class WarFighterObj : Component
{
    const int HitEffect = 10526;
    const float Size = .68f, MountedHeight = 3.5f, FootHeight = 2.7f, SecondsDead = 2;

    WarFightInfo? Info;
    Node? Effect;
    float _height;

    public int HeroId { get; private init; }
    public bool IsDead { get; private set; }

    /// <summary>Null for an id that is neither a hero nor a soldier.</summary>
    public static WarFighterObj? Stand(int id, Node field, Vector3 place, float degrees)
    {
        var tables = JsonMgr.GetSingleton();
        var (resid, horse) = WarRules.IsSoldier(id) && tables.GetWarSolider(id) is { } soldier ? (soldier.resid, soldier.horseid)
            : tables.GetHeroByID(id) is { } hero ? (hero.resid, hero.horseid) : default;
        if (Make(resid, field, place) is not { } model) return null;
        (model.Turn, model.Scale) = (new(0, degrees, 0), new(Size));
        Make(horse, model);
        return model.Add(new WarFighterObj
        {
            HeroId = id, _height = Size * (horse > 0 ? MountedHeight : FootHeight),
            Effect = Make(HitEffect, model, new(0, 1.3f, 0), isShown: false),
        });
    }

    /// <summary>A copy of a resource on its parent's layer.</summary>
    public static Node? Make(int resource, Node parent, Vector3 place = default, bool isShown = true)
    {
        if (resource <= 0 || ResourceMgr.Instance.Place(resource, parent) is not { } node) return null;
        node.SetLayer(parent.Layer);
        (node.Position, node.Active) = (place, isShown);
        return node;
    }

    public static void Restart(Node? effect)
    {
        if (effect == null) return;
        effect.Active = false;
        effect.Active = true;
    }

    public void Follow(WarFightInfo bar, Msg.WarHeroState state, Kingdom colour) =>
        (Info = bar).InitHp(Node.WorldPosition + Vector3.UnitY * _height, (int)state.Hp, (int)state.MaxHp, colour);

    public void Apply(Msg.WarHeroState state, string anim)
    {
        if (IsDead) return;
        IsDead = state.IsDied;
        Node.Get<FigureModel>()?.Actor.Play(IsDead ? "Die" : anim);
        if (Info?.SetHp((int)state.Hp, (int)state.MaxHp) < 0) Restart(Effect);
        if (IsDead) After(SecondsDead, Node.Destroy);
    }

    protected override void Destroyed()
    {
        if (Info.Exists()) Info.Node.Destroy();
    }
}
