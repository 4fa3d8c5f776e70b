using System.Numerics;
using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.Mischief;

// How he finds out that a screen lies. Time stands still between two looks that he compares, so what moves by itself is no matter.
partial class Monkey
{
    /// <summary>After so many seconds whatever tells an age has changed again; the server's time is whole seconds.</summary>
    const double Minute = 61;

    /// <summary>Nothing is left on the screen but what he could come back to: no question and no show.</summary>
    static bool IsOnWay => SceneMgr.Instance is { SceneName: Scene.Main, IsLoadingScene: false } && Open.All(Face.BackList.Contains);

    /// <summary>Every screen shows already what it would write if there were news.</summary>
    void LookAgain()
    {
        if (!IsStill()) return;
        var (seen, now) = (new Sight(), LookAnew());
        var lies = seen.Changes(now);
        if (lies.Count == 0) return;
        game.Wait(Minute);
        foreach (string age in now.Changes(LookAnew()).Keys) lies.Remove(age);
        Tell("After news, though there were none", lies);
    }

    /// <summary>Whoever comes back from a fight finds everything as he has left it.</summary>
    void LeaveAndReturn() => Do("leaves the city and comes back", () =>
    {
        game.Driver.Point(Vector2.Zero);
        Focus.Set(null); // what he typed is judged when he leaves the field
        game.Until(() => !IsOnWay || IsStill());
        if (!IsOnWay) return;
        foreach (var screen in Face.Way) Face.GetCtrl(screen.Id)!.Ask(); // it does so again when it opens
        game.StandStill();
        var left = LookAnew();
        SceneMgr.Instance.ReturnToCity(Face.Way);
        while (CanvasView.Instance.IsLoading) game.StandStill();
        Tell("After a way out of the city and back", left.Changes(LookAnew()));
    });

    /// <summary>Nothing is on its way any more.</summary>
    bool IsStill()
    {
        var seen = new Sight();
        game.StandStill();
        return seen.Changes(new()).Count == 0;
    }

    Sight LookAnew()
    {
        News.Touch();
        game.StandStill();
        return new();
    }

    static void Tell(string when, Dictionary<string, string> lies) =>
        Assert.True(lies.Count == 0, $"{when}:\n{string.Join('\n', lies.Select(lie => $"{lie.Key}: {lie.Value}"))}");
}
