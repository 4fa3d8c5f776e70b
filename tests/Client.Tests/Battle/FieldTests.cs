using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using SkiaSharp;

namespace Qingshi.Client.Tests.Battle;

/// <summary>The camera and the figures of the battle scene, without a fight.</summary>
public sealed class FieldTests : IDisposable
{
    readonly GameWorld _game = new();

    public void Dispose() => _game.Dispose();

    static CamMgr Camera() => new Node("Main Camera", NodeTree.Scene).Add<CamMgr>();

    [Fact]
    public void A_close_up_holds_through_a_glide_until_it_is_taken_back()
    {
        var (camera, watched) = (Camera(), new Vector3(14, 1, -3));
        var seenBefore = camera.ToScreen(watched);
        camera.SetCloseUp(watched + CamMgr.CloseUpOffset);
        camera.ChangeCam(forward: false);
        _game.Driver.Wait(2 * CamMgr.ChangeTime);
        Assert.Equal(watched + CamMgr.CloseUpOffset, camera.GetCameraPos());
        Assert.InRange(camera.ToScreen(watched).Length(), 0, 1);

        camera.SetCloseUp(default);
        Assert.Equal(seenBefore, camera.ToScreen(watched));
    }

    [Fact]
    public void The_field_dissolves_in_blots_within_a_second_and_stays_gone()
    {
        var camera = Camera();
        camera.StartDissolve();
        var dissolve = camera.Node.GetBelow<ScreenDissolve>()!;
        Assert.Equal(0, Covered(dissolve));
        _game.Driver.Wait(.5);
        Assert.InRange(Covered(dissolve), .15, .85);
        _game.Driver.Wait(1);
        Assert.Equal((1f, 1d), (dissolve.Dissolve, Covered(dissolve)));
    }

    static double Covered(ScreenDissolve dissolve)
    {
        using var picture = new SKBitmap(32, 32);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        dissolve.Paint(canvas);
        return picture.Pixels.Average(pixel => pixel.Alpha / 255d);
    }

    [Fact]
    public void A_prop_is_shown_only_during_its_movement()
    {
        var node = new Node("Figure", NodeTree.Scene);
        var figure = node.Add(new FigureModel { Spec = Cast.Find("關羽") });
        node.Add<HideOrShow>();
        _game.Driver.Frames();
        Node first = new("Cylinder001", node), last = new("Cylinder001", node);
        _game.Driver.Frames();
        Assert.Equal((true, false), (first.Active, last.Active));
        figure.Actor.Play("Skill2");
        _game.Driver.Frames();
        Assert.True(last.Active);
        _game.Driver.Wait(figure.Actor.LengthOf("Skill2") + .1);
        Assert.False(last.Active);
    }

    [Fact]
    public void Slow_motion_sinks_to_a_fifth_and_ends_at_the_usual_pace()
    {
        ProcessCtrl.Instance.GoCoroutine("TimeSlow", Fights.TimeSlow(.5f));
        List<float> paces = [];
        for (int frame = 0; frame < 2 / ScreenDriver.FrameTime; frame++)
        {
            _game.Driver.Frames();
            paces.Add(Clock.Scale);
        }
        Assert.InRange(paces.Min(), .2f, .25f);
        Assert.Equal(1, paces[^1]);
    }
}
