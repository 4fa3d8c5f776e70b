namespace Qingshi.Tables.Tests;

public class AttrUtilTests
{
    [Theory]
    [InlineData(Attr.DefRate, 0.125f, 0, "12.5%")]
    [InlineData(Attr.DefRate, 0.1f, 0, "10%")]
    [InlineData(Attr.Atk, 1234.5f, 0, "1234")]
    [InlineData(Attr.Atk, 1235.5f, 0, "1236")]
    [InlineData(Attr.Atk, 10, 20, "20%")]
    [InlineData(Attr.Asp, 1, 0, "1.0")]
    [InlineData(Attr.AspRate, 0.25f, 0, "25%")]
    [InlineData(Attr.VigourRec, 150, 0, "150")]
    [InlineData(Attr.CritInc, 1.7f, 0, "160%")]
    [InlineData(Attr.CritInc, 0.1f, 0, "5%")]
    public void Attributes_are_shown_as_players_read_them(Attr attr, float num, float per, string text) =>
        Assert.Equal(text, AttrUtil.ShowText(attr, num, per));

    [Fact]
    public void Growth_and_speed_keep_their_rounding_and_bounds()
    {
        Assert.Equal((45, 2), (AttrUtil.CalMaxHp(10, 3, 1.5f), AttrUtil.CalMaxHp(1, 5, 0.5f)));
        Assert.Equal((1, 1.25f, 0.4f), (AttrUtil.CalAsp(1, 0), AttrUtil.CalAsp(1, 2), AttrUtil.CalAsp(0.2f, 0)));
        Assert.All(Enum.GetValues<Attr>(), attr => Assert.NotEqual("", AttrUtil.GetAttribute(attr)));
    }
}
