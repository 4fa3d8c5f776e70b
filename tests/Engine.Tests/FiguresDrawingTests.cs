using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Art.Shows;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.Rendering;
using SkiaSharp;

namespace Qingshi.Engine.Tests;

public sealed class FiguresDrawingTests
{
    static readonly SKSizeI s_size = new(400, 300);

    readonly Node _eye;
    readonly SceneCamera _camera;

    public FiguresDrawingTests()
    {
        NodeTree.Reset();
        _eye = new("eye", NodeTree.Scene) { Position = new(1000, 1001, 1000) };
        _camera = _eye.Add(new SceneCamera { FieldOfView = 30 });
    }

    [Fact]
    public void A_camera_draws_the_figures_of_its_layers_where_it_says_that_they_are()
    {
        var right = Stand(new(1002, 1000, 1010));
        Stand(new(998, 1000, 1010)).Node.Layer = Layers.Named("Hero");
        using var picture = Draw();
        var middle = _camera.ToPixel(right.Node.WorldPosition + new Vector3(0, 0.95f, 0), s_size);
        Assert.True(middle.X > 200);
        Assert.Equal(255, At(middle).Alpha);
        Assert.Equal(0, At(middle with { X = 400 - middle.X }).Alpha);
        Assert.Same(right, _camera.Hit(middle, s_size));
        Assert.Null(_camera.Hit(middle with { X = 400 - middle.X }, s_size));

        SKColor At(Vector2 pixel) => picture.PeekPixels().GetPixelColor((int)pixel.X, (int)pixel.Y);
    }

    [Fact]
    public void Figures_look_along_their_nodes_and_a_flat_camera_shows_the_near_as_large_as_the_far()
    {
        var figure = Stand(new(1000, 1000, 1010));
        using var back = Draw();
        figure.Node.Turn = new(0, 180, 0);
        using var front = Draw();
        Assert.True(Skin(front) > 4 * Skin(back) + 20, $"{Skin(front)} pixels of skin from the front, {Skin(back)} from behind");

        _camera.FlatSize = 2;
        Vector3 near = new(1000, 1001, 1003), far = new(1000, 1001, 1030);
        Assert.Equal(TallAt(near), TallAt(far), 0.01f);

        float TallAt(Vector3 place) => _camera.ToPixel(place, s_size).Y - _camera.ToPixel(place + Vector3.UnitY, s_size).Y;
    }

    [Fact]
    public void A_camera_takes_the_standard_views_of_a_scenery()
    {
        var view = Cameras.City(s_size.Width, s_size.Height);
        _camera.Take(view, new(500, 0, 100));
        var tower = City.Build().Spots["酒館"];
        var (wanted, seen) = (view.Pixel(tower), _camera.ToPixel(new(500 + tower.X, tower.Y, 100 - tower.Z), s_size));
        Assert.True(Vector2.Distance(wanted, seen) < 0.1f, $"{seen} in place of {wanted}");
    }

    [Fact]
    public void A_horse_below_its_rider_carries_him()
    {
        var rider = Stand(new(1000, 1000, 1012));
        float onFoot = rider.Box.High.Y;
        var horse = new Node("horse", rider.Node).Add(new FigureModel { Spec = Cast.Find("趙雲").HorseAlone });
        Assert.True(rider.Box.High.Y > onFoot);
        using (var both = Draw()) Assert.True(Covered(both) > 2500);
        horse.Node.DestroyNow();
        Assert.Equal(onFoot, rider.Box.High.Y);
    }

    [Fact]
    public void A_moving_crowd_in_a_scenery_takes_next_to_no_memory()
    {
        Assert.NotNull(Studio.Main);
        using var scene = new SceneView(Studio.Main) { Scenery = new Battleground("test", Skyline.Rocks, SKColors.White).Build() };
        var view = Cameras.Battle(320, 180);
        var spec = Cast.Find("魏軍大盾");
        var walk = Movements.Of(spec, "Move");
        Figure[] crowd = [.. Enumerable.Range(0, 6).Select(_ => new Figure(spec, Detail.Crowd))];
        scene.Figures.AddRange(crowd);
        double time = 0;
        Assert.InRange(Allocation.Of(() =>
        {
            time += 1 / 60.0;
            for (int i = 0; i < 6; i++) crowd[i].Take(walk.At(time), 2 * i - 5, 0, 60);
            scene.Draw(view);
        }), 0, 4000); // what it takes to wake the other processors
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_blow_lights_a_figure_up(bool isFine)
    {
        var figure = Stand(new(1000, 1000, 1010));
        figure.Fine = isFine;
        using var calm = Draw();
        figure.Flash = .5f;
        using var hit = Draw();
        Assert.True(Bright(hit) > 2 * Bright(calm) + 500, $"{Bright(calm)} bright pixels before the blow, {Bright(hit)} in it");

        static int Bright(SKImage picture) => Count(picture, colour => colour is { Red: > 170, Green: > 170, Blue: > 170 });
    }

    [Fact]
    public void Copies_of_a_figure_act_alone()
    {
        var template = new Node("template");
        template.Add(new FigureModel { Spec = Cast.Find("劉備") }).Actor.Play("Sit");
        var first = template.Clone(NodeTree.Scene).Get<FigureModel>()!;
        var second = first.Node.Clone(NodeTree.Scene).Get<FigureModel>()!;
        first.Actor.Play("Die");
        NodeTree.Step(0.1);
        Assert.Equal("Idle", second.Actor.Playing);
        Assert.True(first.Actor.Progress > 0);
    }

    [Fact]
    public void Every_effect_is_seen_and_those_that_end_are_over()
    {
        var brush = new ShowBrush();
        foreach (string name in Show.Names)
        {
            using var surface = SKSurface.Create(new SKImageInfo(240, 240));
            brush.Paint(Show.Find(name), 0.3f, surface.Canvas, new(120, 150), 40);
            using var picture = surface.Snapshot();
            Assert.True(Count(picture, colour => colour.Alpha > 40) > 30, name);
        }
        var effect =
            new Node("effect", NodeTree.Scene) { Position = new(1000, 1000, 1010) }.Add(new EffectModel { Show = Show.Find("fire_hit") });
        using (var burst = Draw()) Assert.True(Count(burst, colour => colour.Alpha > 40) > 500);
        for (int i = 0; i < 4; i++) NodeTree.Step(0.2);
        Assert.True(effect.Clock.Finished);
        using var after = Draw();
        Assert.Equal(0, Count(after, colour => colour.Alpha > 0));
    }

    [Fact]
    public void Portraits_are_drawn_once_and_come_back_from_the_disk()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Portraits.Folder = folder;
            var hero = Cast.Find(Cast.Heroes[3].Id);
            var head = Portraits.Head(hero, 72);
            Assert.Same(head, Portraits.Head(hero, 72));
            Assert.InRange(Covered(head), 72 * 72 / 3, 72 * 72 * 9 / 10);
            using var again = SKBitmap.Decode(Assert.Single(Directory.GetFiles(folder)));
            Assert.Equal((72, 72), (again.Width, again.Height));
        }
        finally
        {
            Portraits.Folder = null;
            Directory.Delete(folder, true);
        }
    }

    static FigureModel Stand(Vector3 place) =>
        new Node("figure", NodeTree.Scene) { Position = place }.Add(new FigureModel { Spec = Cast.Find("劉備") });

    SKImage Draw()
    {
        NodeTree.Step(0.02);
        using var surface = SKSurface.Create(new SKImageInfo(s_size.Width, s_size.Height));
        _camera.Draw(surface.Canvas, SKRect.Create(s_size.Width, s_size.Height), s_size);
        return surface.Snapshot();
    }

    static int Covered(SKImage picture) => Count(picture, colour => colour.Alpha > 200);

    static int Skin(SKImage picture) =>
        Count(picture, colour => colour is { Alpha: 255, Red: > 190, Blue: > 110 and < 175 } && colour.Red - colour.Green is > 25 and < 75);

    static int Count(SKImage picture, Predicate<SKColor> wanted)
    {
        using var pixels = SKBitmap.FromImage(picture);
        return pixels.Pixels.Count(colour => wanted(colour));
    }
}
