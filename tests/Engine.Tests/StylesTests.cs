using Qingshi.Art;
using Qingshi.Art.Backdrops;
using Qingshi.Engine.Drawing;
using SkiaSharp;

namespace Qingshi.Engine.Tests;

public class StylesTests
{
    static readonly ControlState[] States =
        [.. Enum.GetValues<ControlState>(), ControlState.Selected | ControlState.Hover, ControlState.Selected | ControlState.Disabled];

    [Fact]
    public void A_landscape_that_was_unpacked_ahead_serves_once_and_one_that_is_damaged_gives_way()
    {
        var source = Landscapes.Source;
        Landscapes.Source = _ => Plain(SKColors.Blue);
        Landscapes.Prepare("dusk", _ => Plain(SKColors.Red));
        List<SKColor> seen = [Drawn(), Drawn()];
        Landscapes.Prepare("dusk", _ => throw new InvalidDataException());
        seen.Add(Drawn());
        Landscapes.Source = source;
        Assert.Equal([SKColors.Red, SKColors.Blue, SKColors.Blue], seen);

        static SKImage Plain(SKColor colour) => Painting.Of(8, 8, canvas => canvas.Clear(colour));

        static SKColor Drawn()
        {
            using var picture = Painting.Of(8, 8, canvas => Landscapes.Draw(canvas, SKRect.Create(8, 8), "dusk"));
            return picture.PeekPixels().GetPixelColor(4, 4);
        }
    }

    [Fact]
    public void Every_style_draws_something_in_every_state()
    {
        using var surface = SKSurface.Create(new SKImageInfo(400, 300));
        foreach (string name in Styles.Names.Where(name => !name.StartsWith("backdrop")))
        {
            var style = Styles.Get(name);
            var area = SKRect.Create(60, 60, Length(style.Size.Width, 200), Length(style.Size.Height, 100));
            foreach (var state in States)
            {
                surface.Canvas.Clear();
                var traits = new Traits { Rarity = Rarity.Red, Kingdom = Kingdom.Shu, Count = 3, Share = 0.5f,
                    Before = 0.6f, Visible = 0.3f, Written = 60 };
                style.Draw(surface.Canvas, area, state, traits);
                style.DrawOver(surface.Canvas, area, state, traits);
                surface.Canvas.Write("國", 100, 100, style.Letters(area.Height, state));
                using var image = surface.Snapshot();
                using var pixels = image.PeekPixels();
                Assert.True(pixels.GetPixelSpan().ContainsAnyExcept((byte)0), $"{name} {state}");
            }
        }

        static float Length(float usual, float otherwise) => usual == 0 ? otherwise : Math.Min(usual, 240);
    }

    [Theory]
    [InlineData("button primry", "\"button primary\"")]
    [InlineData("slot itm 96", "\"slot item\"")]
    [InlineData("text body centered", "\"centred\"")]
    [InlineData("chek", "\"check\"")]
    public void An_unknown_style_names_the_near_ones(string name, string near) =>
        Assert.Contains(near, Assert.Throws<ArgumentException>(() => Styles.Get(name)).Message);

    [Fact]
    public void Words_choose_size_and_letters()
    {
        Assert.Equal(new SKSize(76, 76), Styles.Get("slot item 76").Size);
        Assert.Equal(new SKSize(220, 104), Styles.Get("button primary 104").Size);
        var cost = Styles.Text("label lacquer unaffordable right 30");
        Assert.Equal((Palette.UnaffordableOnLacquer, SKTextAlign.Right, 30f), (cost.Colour, cost.Align, cost.Size));
        Assert.Same(Styles.Text("title gold"), Styles.Get("text title gold").Letters(0, ControlState.Normal));
    }

    [Fact]
    public void Drawing_again_allocates_nothing()
    {
        using var surface = SKSurface.Create(new SKImageInfo(400, 300));
        var styles = Styles.Names.Where(name => !name.StartsWith("backdrop")).Select(Styles.Get).ToArray();
        var run = Lettering.Run("青史餘墨 Qingshi 2,680", Styles.Text("title"));
        var area = SKRect.Create(60, 60, 120, 56);
        void Frame()
        {
            foreach (var style in styles)
            {
                style.Draw(surface.Canvas, area, ControlState.Hover, new Traits { Share = 0.5f, Before = 0.6f, Count = 2 }, 0.8f);
                _ = style.Letters(area.Height, ControlState.Hover);
            }
            run.Draw(surface.Canvas, 10, 40);
        }
        Assert.Equal(0, Allocation.Of(Frame));
    }

    [Fact]
    public void Controls_answer_in_their_tablet_and_at_least_56_wide()
    {
        var button = Styles.Get("button primary");
        var area = SKRect.Create(0, 0, 200, 68);
        Assert.True(button.Hits(area, new(100, 1)));
        Assert.False(button.Hits(area, new(2, 2)));
        Assert.True(Styles.Get("check").Hits(SKRect.Create(100, 100, 36, 36), new(92, 118)));
        Assert.False(Styles.Get("board").Hits(area, new(-1, 20)));
    }

    [Fact]
    public void Text_measures_and_draws_characters_that_the_face_lacks()
    {
        var style = TextStyles.Body;
        Assert.Equal(26 * 4, Lettering.Width("青史餘墨", style), 0.5f);
        Assert.Equal(Lettering.Width("青史", style) + 5, Lettering.Width("青史", style with { Tracking = 5 }), 0.01f);
        Assert.Equal(0, Lettering.Width("", style));
        Assert.True(Lettering.Width("한", style) > 10); // found in another font
        var upright = Lettering.Run("諸葛亮", Styles.Text("name upright 40"));
        Assert.True(upright.Height > 2.5f * upright.Width);
    }
}
