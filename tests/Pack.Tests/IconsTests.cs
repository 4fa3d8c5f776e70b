/*
 * Checks that icons differ from one another, come out the same each time and agree with the
 * figures on the stage. Pictures are compared by their PNG bytes, so a single changed pixel
 * counts.
 */
using Qingshi.Art.Figures;
using Qingshi.Art.Icons;
using Qingshi.Sheets;
using Qingshi.Tables;

namespace Qingshi.Pack.Tests;

public class IconsTests
{
    [Fact]
    public void Every_icon_is_its_own_picture_and_always_the_same()
    {
        string[] first = PaintAll(), again = PaintAll();
        Assert.True(first.Length >= 140);
        Assert.Equal(first.Length, first.Distinct().Count());
        Assert.Equal(first, again);

        // Painting in parallel also shows whether painters disturb one another; AsOrdered keeps
        // the names' order, so both runs can be compared place by place.
        static string[] PaintAll() =>
            [.. IconPainter.Names.AsParallel().AsOrdered().Select(name => Convert.ToBase64String(IconPainter.Png(name, 48)))];
    }

    [Fact]
    public void A_horse_has_the_same_coat_on_its_icon_and_on_the_stage()
    {
        var horses = new Sheet(ContentFolder.Path, "tables/equipment").Lines
            .Where(line => line.Int("part") == (int)EquipPart.Mount).ToArray();
        // Assert.All passes on an empty list, so this guards the check below.
        Assert.NotEmpty(horses);
        Assert.All(horses, horse => Assert.Equal(Cast.Find(horse.Id).HorseColour, Icon.Find(horse["icon"]).Colour));
    }

    [Theory]
    [InlineData("虎符·銀", true)] // in another colour
    [InlineData("虎符·殘", true)] // with a character
    [InlineData("頭盔·布", true)] // a drawing of its own
    [InlineData("銀票", false)]
    [InlineData("", false)]
    public void Unknown_names_give_a_tally(string name, bool known)
    {
        // An unknown name still gets a picture, and not that of the plain 虎符.
        Assert.Equal(known, IconPainter.Knows(name));
        Assert.NotEqual(IconPainter.Png("虎符", 48), IconPainter.Png(name, 48));
    }
}
