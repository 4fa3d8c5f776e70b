using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using SkiaSharp;

namespace Qingshi.Engine.Tests;

public sealed class UIMotionTests : UITestBase
{
    [Fact]
    public void Curves_go_through_their_keys_by_their_slopes()
    {
        foreach (float t in new[] { -1f, 0, .25f, .7f, 1, 2 }) Assert.Equal(Math.Clamp(t, 0, 1), Curve.Straight.At(t), 1e-5f);
        var hill = new Curve(new(2, 0, 0, 0), new(0, 0, 0, 0), new(1, 10, 0, 0), new(3, 5, float.PositiveInfinity, 0));
        Assert.Equal((5, 10, 0, 5), (hill.At(.5f), hill.At(1), hill.At(2.9f), hill.At(3)));
        Assert.Equal(0, new Curve().At(1));
    }

    [Fact]
    public void A_tween_ends_at_exactly_one_and_with_its_owner()
    {
        var values = new List<float>();
        var picture = Square(SKColors.Red, 0, 0, 10);
        int done = 0;
        picture.Tweened(.1, values.Add, Ease.Linear, () => done++);
        Clock.Scale = 0; // a pause panel still opens
        Driver.Wait(.2);
        Assert.Equal((0, 1, 1), (values[0], values[^1], done));
        Assert.Equal(values.Order(), values);
        picture.Tweened(.1, values.Add, done: () => done++);
        picture.Node.DestroyNow();
        Driver.Wait(.2);
        Assert.Equal(1, done);
    }

    [Fact]
    public void Particles_come_at_their_rate_and_die_away()
    {
        var particles = Put<Particles>(0, 0, 10, 10);
        (particles.Sprite, particles.Loops, particles.Delay, particles.Duration, particles.Life) =
            (Plain(SKColors.Red), false, .2f, .5f, .3f);
        Driver.Wait(.15);
        Assert.False(Painted());
        Driver.Wait(.3);
        Assert.True(Painted());
        Driver.Wait(1);
        Assert.False(Painted() || particles.IsAlive);

        bool Painted()
        {
            using var image = Driver.Render();
            using var pixels = image.PeekPixels();
            return pixels.GetPixelSpan<uint>().ContainsAnyExcept(0u);
        }
    }

    [Fact]
    public void Buttons_sink_while_pressed_and_bars_are_filled_by_their_picture()
    {
        var button = Put<Button>(0, 0, 200, 68);
        var surface = button.Node.Add<Surface>();
        surface.Style = Styles.Get("button primary");
        Driver.Render();
        Assert.False(surface.Moves(out _));
        var pixel = ScreenDriver.MiddleOf(button.Node);
        Input.Post(new PointerPressed(pixel.X, pixel.Y));
        Driver.Frames();
        surface.Moves(out _);
        Driver.Wait(.1);
        Assert.True(surface.Moves(out var pose));
        Assert.Equal(new(1, 2), pose);

        var bar = Put<Surface>(0, 100, 200, 14);
        bar.Style = Styles.Get("bar experience");
        bar.Node.Add<Picture>().Share = .4f;
        Assert.Equal(.4f, bar.Share);
    }
}
