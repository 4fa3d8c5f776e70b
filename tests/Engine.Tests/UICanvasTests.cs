using System.Numerics;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using SkiaSharp;

namespace Qingshi.Engine.Tests;

public sealed class UICanvasTests : UITestBase
{
    static readonly SKColor s_red = SKColors.Red, s_blue = SKColors.Blue, s_lime = SKColors.Lime;

    [Theory]
    [InlineData(1280, 720, 1920, 1080)]
    [InlineData(1440, 1080, 1920, 1440)]
    [InlineData(2560, 1080, 2560, 1080)]
    public void The_root_matches_the_height_on_wide_windows_and_else_the_width(int width, int height, float across, float down)
    {
        int resized = 0;
        Action count = () => resized++;
        Display.Resized += count;
        Input.Post(new WindowResized(width, height));
        Driver.Frames(2);
        Display.Resized -= count;
        Assert.Equal(1, resized);
        Assert.Equal(across, Root.Box.Width, .5f);
        Assert.Equal(down, Root.Box.Height, .5f);
        Square(s_red, -across / 2 + 10, down / 2 - 10, 10);
        Assert.Equal([s_red], PixelsAt(new Vector2(-across / 2 + 10, down / 2 - 10)));
    }

    [Fact]
    public void Canvases_are_drawn_and_hit_by_layer_and_order()
    {
        Canvas.LayerNames = ["back", "middle", "front"];
        var front = Put<Canvas>(0, 0, 100, 100, name: "front");
        var first = Put<Canvas>(0, 0, 100, 100, name: "first");
        var second = Put<Canvas>(0, 0, 100, 100, name: "second");
        (front.Layer, first.Layer, first.Order, second.Layer, second.Order) = ("front", "middle", 5, "middle", 4);
        Square(s_red, 0, 0, 50, front.Node);
        Square(s_blue, 0, 0, 60, first.Node, "blue");
        Square(s_lime, 0, 0, 70, second.Node, "lime");
        Assert.Equal([s_red, s_blue, s_lime], PixelsAt(new(20, 0), new(27, 0), new(33, 0)));

        front.TakesHits = false;
        Driver.Point(Root);
        Assert.Equal("blue", Input.Mouse.Over?.Name);
        front.Node.SetLayer(Layers.HideUI);
        Assert.Equal([s_blue], PixelsAt(Vector2.Zero));
    }

    [Fact]
    public void Places_turns_masks_and_fades_hold_for_drawing_and_hits_alike()
    {
        var window = Box("window", 100, 50, 200, 100);
        window.Add<Mask>();
        window.Scale = new(2);
        window.Turn = new(0, 0, 90);
        var square = Square(s_red, 40, 0, 40, window); // turned: 80 above the window's middle
        Assert.Equal([s_red, SKColors.Empty], PixelsAt(new(100, 130), new(180, 50)));
        Driver.Point(square.Node);
        Assert.Equal(Display.ToPixel(new(100, 130)), ScreenDriver.MiddleOf(square.Node));
        Assert.Same(square.Node, Input.Mouse.Over);

        square.Node.Box.Position = new(100, 0); // half of it lies beyond the mask now
        Assert.Equal([s_red, SKColors.Empty], PixelsAt(new(100, 245), new(100, 255)));
        Driver.Point(Display.ToPixel(new(100, 255)));
        Assert.Null(Input.Mouse.Over);

        window.Add<Fade>().Alpha = .5f;
        square.Alpha = .5f;
        Assert.Equal(64, PixelsAt(new Vector2(100, 245))[0].Alpha, 2.0);
        Driver.Point(square.Node);
    }

    [Fact]
    public void A_picture_gives_a_mask_its_shape_and_can_stay_hidden()
    {
        var shape = Square(s_blue, 0, 0, 100);
        (shape.Fill, shape.Share) = (FillWay.FromLeft, .5f);
        var mask = shape.Node.Add(new Mask { ByPicture = true, ShowsPicture = false });
        Square(s_red, 0, 0, 40, shape.Node);
        Vector2[] points = [new(-10, 0), new(10, 0), new(-40, 0)];
        Assert.Equal([s_red, SKColors.Empty, SKColors.Empty], PixelsAt(points));
        mask.ShowsPicture = true;
        Assert.Equal([s_red, SKColors.Empty, s_blue], PixelsAt(points));
        mask.IsOn = false;
        Assert.Equal([s_red, s_red, s_blue], PixelsAt(points));
    }

    [Fact]
    public void Pictures_are_filled_tinted_and_greyed()
    {
        var picture = Square(s_red, 0, 0, 100);
        (picture.Fill, picture.Share) = (FillWay.Round, .25f);
        Assert.Equal([s_red, SKColors.Empty, SKColors.Empty], PixelsAt(new(20, 20), new(20, -20), new(-20, 20)));
        (picture.Fill, picture.Colour) = (FillWay.Whole, new(0x80, 0xff, 0xff));
        Assert.Equal([new SKColor(0x80, 0, 0)], PixelsAt(Vector2.Zero));
        (picture.Colour, picture.Grey) = (SKColors.White, true);
        Assert.Equal([new SKColor(76, 76, 76)], PixelsAt(Vector2.Zero));
    }

    [Fact]
    public void A_drawing_that_fails_is_left_out_and_the_rest_is_drawn()
    {
        var log = Log.Output;
        Log.Output = new StringWriter();
        Square(s_blue, 0, 0, 50);
        var broken = Put<Broken>(0, 0, 50, 50);
        Square(s_red, 100, 0, 50);
        Assert.Equal([s_blue, s_red], PixelsAt(new(0, 0), new(100, 0)));
        Assert.False(broken.IsOn);
        Log.Output = log;
    }

    sealed class Broken : Visual
    {
        protected internal override void Paint(UI.Painter painter, SKRect area)
        {
            painter.Canvas.Translate(500, 0);
            throw new InvalidOperationException("broken");
        }
    }

    [Fact]
    public void A_screen_at_rest_allocates_nothing()
    {
        var board = Put<Surface>(0, 0, 800, 800);
        board.Style = Styles.Get("board");
        var content = Put<ScrollView>(0, 0, 700, 700, board.Node).Node;
        var list = Box("list", 0, 0, 700, 700, content);
        list.Add<Grid>().CellSize = new(120, 60);
        for (int i = 0; i < 50; i++)
        {
            var button = Put<Button>(0, 0, 120, 60, list);
            button.Node.Add<Surface>().Style = Styles.Get("button dark");
            Put<Label>(0, 0, 100, 40, button.Node).Text = $"第{i}名";
        }
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));
        Driver.Point(board.Node);
        Assert.Equal(0, Allocation.Of(() =>
        {
            Driver.Frames();
            Display.Draw(surface.Canvas);
        }));
    }
}
