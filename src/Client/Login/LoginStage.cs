using Qingshi.Engine.Figures;
using Qingshi.Engine.Models;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.Login;

/// <summary>What stands in the login scene.</summary>
static class LoginStage
{
    static FigureSpec Warrior => Cast.Find((int)RoleSort.ManSecond);

    /// <summary>Begins to build the one who stands on the rock.</summary>
    public static void Prepare() => Task.Run(() => FigureBodies.Prepare([Warrior], Detail.Crowd));

    /// <summary>Seen from behind, on the rock of the title picture.</summary>
    public static Node Lookout()
    {
        var place = new Node("Login", World.Scene);
        var figure = new Node("warrior", place) { Turn = new(0, 40, 0), Scale = new(3) };
        figure.Add(new FigureModel { Spec = Warrior });
        return place;
    }

    /// <summary>The clearing where the new player's looks stand, and the camera that sees them.</summary>
    public static (SceneCamera, Dictionary<RoleSort, FigureModel>) Build(IEnumerable<RoleSort> looks)
    {
        if (World.Scene.Find("Stage") is { } old) old.DestroyNow();
        var stage = new Node("Stage", World.Scene);
        new Node("Login", stage).Add(new SceneryModel { Scenery = Battleground.All["forest"].Build() });
        var camera = new Node("Camera", stage) { Position = new(0, 1.6f, -4.9f), Turn = new(7, 0, 0) }.Add<SceneCamera>();
        SceneMgr.Instance.Main = camera;
        var place = new Node("SelectPer", stage);
        return (camera, looks.ToDictionary(look => look, look =>
            new Node($"{look}", place) { Turn = new(0, 180, 0), Active = false }.Add(new FigureModel { Spec = Cast.Find((int)look) })));
    }
}
