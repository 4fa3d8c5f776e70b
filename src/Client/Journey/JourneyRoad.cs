using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Client.Players;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.Journey;

/// <summary>
/// The road west before the gate of one stage, and who stands on it. It has a layer of its own, so that it can lie in any scene:
/// the journey's screen opens in the city as well as over a fight that has ended.
/// </summary>
public sealed class JourneyRoad : Component
{
    const int Resource = 10192;
    const string Layer = "Road";
    const float Facing = 180, FigureSize = 1.08f;

    /// <summary>Degrees by which a figure turns towards the middle for each unit that it stands aside.</summary>
    const float Inwards = 5;

    Node? _guests;

    /// <summary>Where the gate's keeper stands.</summary>
    public static Vector3 Rampart => WestRoad.Rampart with { Z = -WestRoad.Rampart.Z };

    /// <summary>The middle of the road before the gate.</summary>
    public static Vector3 Middle => new(0, 0, -.6f);

    [Builds(Scene.JourneyScene)]
    public static void Build(Node scene) => In(scene).ShowIn(new Node("Main Camera", scene).Add<SceneCamera>());

    /// <summary>The road of a scene; it is laid when it is first needed.</summary>
    public static JourneyRoad In(Node scene)
    {
        if (scene.GetBelow<JourneyRoad>() is { } laid) return laid;
        var road = ((Node)ResourceMgr.Instance.LoadResource(Resource)!).Clone(scene);
        road.Active = true;
        Expand.SetLayer(road, Layer);
        road.Get<JourneyRoad>()!.LeadTo(Role.Instance.Journey?.JsonData);
        return road.Get<JourneyRoad>()!;
    }

    /// <summary>The resources "journey_road" and "journey_chest".</summary>
    public static Node Make(string what)
    {
        if (what == "chest") return JourneyChest.Make();
        var road = Templates.With(new SceneryModel());
        road.Add<JourneyRoad>();
        return road;
    }

    /// <summary>Has a stage's land painted on other processors, before the player looks at it.</summary>
    public static void Prepare(JsonData.Journey stage) => SceneryModel.Prepare(() => LandOf(stage));

    /// <summary>The five places of a line-up, from the middle outwards.</summary>
    public static Vector3 PlaceOf(int hero)
    {
        int outwards = (hero + 1) / 2;
        return Middle + new Vector3((hero % 2 == 0 ? 2.55f : -2.55f) * outwards, 0, .35f * outwards);
    }

    /// <summary>Where a point of the road is seen on a screen of this height, from its middle and upwards.</summary>
    public static Vector2 OnScreen(Vector3 point, float height)
    {
        var (view, pixel) = (WestRoad.View, WestRoad.View.Pixel(point with { Z = -point.Z }));
        return new Vector2(pixel.X - view.Width / 2f, view.Height / 2f - pixel.Y) * (height / view.Height);
    }

    public void ShowIn(SceneCamera camera)
    {
        camera.Shows = Layers.Mask(Layers.Named(Layer));
        camera.Take(WestRoad.View, Node.WorldPosition);
    }

    /// <summary>Shows the gate of a stage, with nobody before it yet.</summary>
    public void LeadTo(JsonData.Journey? stage)
    {
        Clear();
        Node.Get<SceneryModel>()!.Scenery = LandOf(stage);
    }

    public void Clear()
    {
        if (_guests.Exists()) _guests.DestroyNow();
    }

    /// <summary>Stands a copy of a resource there, turned to the viewer. Null if there is no such resource.</summary>
    public Node? Put(int resource, Vector3 place, float size = FigureSize)
    {
        if (ResourceMgr.Instance.LoadResource(resource) is not Node template) return null;
        if (!_guests.Exists()) _guests = new("guests", Node);
        var guest = template.Clone(_guests);
        (guest.Position, guest.Turn, guest.Scale, guest.Active) = (place, new(0, Facing + Inwards * place.X, 0), new(size), true);
        Expand.SetLayer(guest, Layer);
        guest.Get<FigureModel>()?.GameTime = false;
        return guest;
    }

    public void Put(JsonData.Hero hero, Vector3 place) =>
        Put(hero.resid, place)?.Get<FigureModel>()?.Ride(hero.horseid == 0 ? null : Cast.Find(hero.horseid));

    static Scenery LandOf(JsonData.Journey? stage) => WestRoad.In(stage == null ? default : Enum.Parse<Land>(stage.land, ignoreCase: true));
}
