using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;

namespace Qingshi.Client.Login;

/// <summary>What stands in the login scene.</summary>
static class LoginStage
{
    /// <summary>Where a look stands, seen from the camera.</summary>
    static readonly Vector3 s_feet = new(0, -1.3f, 4.6f);

    static FigureSpec Warrior => Cast.Find((int)RoleSort.ManSecond);

    /// <summary>Begins to build the one who stands on the rock.</summary>
    public static void Prepare() => Task.Run(() => FigureBodies.Prepare([Warrior], Detail.Crowd));

    /// <summary>Seen from behind, on the rock of the title picture.</summary>
    public static Node Lookout()
    {
        var place = new Node("Login", NodeTree.Scene);
        var figure = new Node("warrior", place) { Turn = new(0, 40, 0), Scale = new(3) };
        figure.Add(new FigureModel { Spec = Warrior });
        return place;
    }

    /// <summary>Stands the new player's looks before the camera of a board, all hidden.</summary>
    public static Dictionary<RoleSort, FigureModel> Build(IEnumerable<RoleSort> looks, UIBillboard board)
    {
        var place = new Node("SelectPer", NodeTree.Scene);
        var figures = looks.ToDictionary(look => look, look =>
            new Node($"{look}", place) { Turn = new(0, 180, 0), Active = false }
                .Add(new FigureModel { Spec = Cast.Find((int)look), Fine = true }));
        board.Stand(place, s_feet);
        return figures;
    }

    /// <summary>Sets how much the board's camera sees, and moves the board so that the feet stay in the middle of its parent.</summary>
    public static void Zoom(UIBillboard board, float angle)
    {
        board.Fov = angle;
        float below = -s_feet.Y / s_feet.Z / MathF.Tan(float.DegreesToRadians(angle / 2));
        board.Node.Box.Position = new(0, below * board.Node.Box.Height / 2);
    }
}
