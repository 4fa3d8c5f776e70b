using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Art.Shows;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.Town;

/// <summary>Builds the town that lies under the main city screen.</summary>
static class TownScene
{
    /// <summary>Width to height: beyond it the ground ends and the sky repeats itself.</summary>
    const float PaintedShape = 2.2f;

    /// <summary>Begins while the player is still signing in, a moment after the login screen has taken the processors.</summary>
    public static void Prepare() => Task.Delay(TimeSpan.FromSeconds(1)).ContinueWith(static _ => SceneryModel.Prepare(City.Build));

    [Builds(Scene.Main)]
    public static void Build(Node scene)
    {
        Eye(scene);
        new Node("City", scene).Add(new SceneryModel { Scenery = City.Build() });
        var handler = new Node("WuJiangs", scene);
        foreach (var building in TownPlan.Buildings) Add(building, handler);
        // The brushes of all effects are made once the city stands, so that the first fight doesn't wait for them.
        handler.Add<PointerHandler>().After(1, ShowBrush.Prepare);
        Animal(new Dragon(), new(23.5f, 5.5f, -3), scene, .7f).Add<DragonFlight>();
        Animal(new Dragon(), new(-19, 13, 30), scene, .55f).Add<Dragon_RandomAction>();
        Animal(new Crane(), new(6, 15, 20), scene).Add<RandomAction>();
        Animal(new Crane(), new(-14, 12, 12), scene).Add(new RandomAction { RepeateRate = 23 });
        var people = new Node("Townsfolk", scene);
        foreach (var (name, place, turn) in TownPlan.Townsfolk) Person(Cast.Find(name), people, place, turn);
        foreach (var (name, from, to) in TownPlan.Walkers)
            Person(Cast.Find(name), people, from, 0).Add(new Stroll { From = On(from), To = On(to) });
    }

    static void Eye(Node scene)
    {
        var eye = new Node("Main Camera", scene);
        eye.Add(new SceneCamera { Ink = 1.15f }).Take(Cameras.City(1920, 1080));
        eye.Add(new CamScale { Widest = PaintedShape });
    }

    static void Add(TownBuilding building, Node handler)
    {
        var node = new Node($"{building.Id}", handler) { Position = On(building.Place) };
        node.Add(new HitBox { Size = building.Size });
        _ = new Node("point", node) { Position = new(0, building.Size.Y, 0) };
        if (building.Officer is { } place) Person(Cast.Find(building.Ction), node, place - building.Place, 0).Name = "officer";
        node.Add(new PointerItem { Building = building });
    }

    static Node Person(FigureSpec spec, Node parent, Vector2 place, float turn)
    {
        var node = new Node(spec.Name, parent) { Position = On(place), Turn = new(0, turn, 0), Scale = new(.92f) };
        node.Add(new FigureModel { Spec = spec });
        return node;
    }

    static Node Animal(Creature creature, Vector3 place, Node scene, float size = 1)
    {
        var node = new Node(creature.GetType().Name, scene) { Position = place, Scale = new(size) };
        node.Add(new CreatureModel(creature));
        return node;
    }

    static Vector3 On(Vector2 ground) => new(ground.X, 0, ground.Y);
}
