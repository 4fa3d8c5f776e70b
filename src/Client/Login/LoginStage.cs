using Qingshi.Engine.Figures;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.Login;

/// <summary>What stands in the login scene.</summary>
static class LoginStage
{
    const int Warrior = 10302;

    /// <summary>Seen from behind, on the rock of the title picture.</summary>
    public static Node Lookout()
    {
        var place = new Node("Login", World.Scene);
        var figure = new Node("warrior", place) { Turn = new(0, 40, 0), Scale = new(3) };
        figure.Add(new FigureModel { Spec = Cast.Find(Warrior) });
        return place;
    }
}
