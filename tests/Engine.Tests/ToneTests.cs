using Qingshi.Art;
using SkiaSharp;

namespace Qingshi.Engine.Tests;

public sealed class ToneTests
{
    [Fact]
    public void A_glaring_colour_is_darkened_on_paper_and_paled_on_lacquer_while_the_palette_stays()
    {
        var book = new LacquerAndPaper();
        SKColor onPaper = book.Tone(SKColors.Lime, TextStyles.Body), onLacquer = book.Tone(SKColors.Lime, TextStyles.LacquerBody);
        Assert.InRange(onPaper.Green, 100, 180);
        Assert.InRange(onLacquer.Red, 80, 160);
        foreach (var own in Enum.GetValues<Rarity>().Select(Palette.Of).Append(Palette.Alert))
            Assert.Equal(own, book.Tone(own, TextStyles.Body));
    }
}
