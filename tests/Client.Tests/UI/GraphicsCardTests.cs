using Qingshi.Engine.Rendering;
using SkiaSharp;

namespace Qingshi.Client.Tests.UI;

/// <summary>With a graphics card, figures, outlines and smoothing are drawn in other ways than without.</summary>
public sealed class GraphicsCardTests : IDisposable
{
    const int Width = 64, Height = 36;

    public void Dispose() => Studio.HasCard = null;

    [Theory]
    [InlineData("battle")]
    [InlineData("main-city")]
    public void The_world_looks_the_same_with_a_graphics_card_and_without(string sample)
    {
        SKColor[] plain = Draw(sample, false), card = Draw(sample, true);
        Assert.True(plain.Distinct().Count() > 500, "There is next to nothing to see.");
        // Not the same, or only one way was drawn; where the figures are missing, it is many times as much.
        Assert.InRange(plain.Zip(card, Difference).Average(), .1, 6);
    }

    static int Difference(SKColor one, SKColor other) =>
        Math.Abs(one.Red - other.Red) + Math.Abs(one.Green - other.Green) + Math.Abs(one.Blue - other.Blue);

    /// <summary>So small that fine lines and edges don't count.</summary>
    static SKColor[] Draw(string sample, bool hasCard)
    {
        Studio.HasCard = hasCard;
        using var game = new GameWorld();
        Sample.Open(sample);
        game.Driver.Wait(1);
        using var picture = game.Driver.Render();
        using var pixels = SKBitmap.FromImage(picture);
        using var small = pixels.Resize(new SKSizeI(Width, Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return small.Pixels;
    }
}
