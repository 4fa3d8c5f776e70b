using System.Text;
using Qingshi.Art;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.UI;
using SkiaSharp;

namespace Qingshi.Engine.Tests;

public sealed class UITextTests : UITestBase
{
    [Theory]
    [InlineData("a<color=#FF8000>b<color=red>c</color>d</color>e", "abcde", "1:ffff8000 2:ffff0000 3:ffff8000 4:")]
    [InlineData("<color=ff800080>x</color> <color=#ff8000>y", "x y", "0:80ff8000 1: 2:ffff8000")]
    [InlineData("3 < 4 <color=nothing>!</color>", "3 < 4 <color=nothing>!</color>", "")]
    [InlineData("哈<quad name=20011 />哈", "哈\uFFFC哈", "")]
    public void Markup_is_taken_out_and_everything_else_stays(string text, string plain, string colours)
    {
        var marked = new MarkedText(text, Markup.Full);
        Assert.Equal(plain, marked.Plain);
        Assert.Equal(colours, string.Join(' ', marked.Colours.Skip(1).Select(mark => $"{mark.Start}:{mark.Colour?.ToString()[1..]}")));
        Assert.Equal(text, new MarkedText(text, Markup.None).Plain);
        Assert.Equal(text.Length, marked.SourceOf(plain.Length));
    }

    [Fact]
    public void Lines_break_between_characters_but_not_before_closing_marks_nor_within_words()
    {
        Assert.Equal(["話說天下大", "勢，分久必", "合"], Lines("話說天下大勢，分久必合", 5));
        Assert.Equal(["話說天下", "大，分"], Lines("話說天下大，分", 5));
        Assert.Equal(["劉備 loves", "wine"], Lines("劉備 loves wine", 6));
        Assert.Equal(["一", "", "二"], Lines("一\n\n二", 9));
        Assert.Equal(["收下的不只是城池，", "還有人心。"], Lines("收下的不只是城池，還有人心。", 12));
        Assert.Equal(["搗毀一座爐就能帶走", "一車銅錢"], Lines("搗毀一座爐就能帶走一車銅錢", 12));
        string rare = string.Concat(Enumerable.Repeat("𠮷😀", 7)); // two units of a string for each
        for (int letters = 2; letters < 14; letters++)
            Assert.DoesNotContain(Lines(rare, letters), line => line.EnumerateRunes().Contains(Rune.ReplacementChar));

        string[] Lines(string text, int letters)
        {
            var paragraph = new Paragraph(text, TextStyles.Body, letters * TextStyles.Body.Size + 1);
            return [.. Enumerable.Range(0, paragraph.LineCount).Select(paragraph.LineText)];
        }
    }

    [Fact]
    public void A_label_knows_its_wanted_size_and_can_shrink_or_shorten()
    {
        var label = Put<Label>(0, 0, 130, 40);
        label.Text = "話說天下大勢";
        Assert.Equal(6 * 26, label.WantedWidth, 2f);
        Assert.Equal(80, label.HeightFor(label.Node.Box.Width));
        var area = SKRect.Create(130, 40);
        label.Overflow = Overflow.Shorten;
        Assert.Equal("話說天下…", label.Fitted(area).LineText(0));
        label.Overflow = Overflow.Shrink;
        var set = label.Fitted(area);
        Assert.True(set is { LineCount: 1, Width: <= 130, Height: <= 40 });
    }

    [Fact]
    public void Text_without_a_style_is_written_as_its_ground_wants_it()
    {
        var button = Put<Button>(0, 0, 200, 68);
        var surface = button.Node.Add<Surface>();
        surface.Style = Styles.Get("button primary");
        var label = Put<Label>(0, 0, 180, 60, button.Node);
        var usual = label.Letters;
        Assert.Equal((Face.Title, SKTextAlign.Center), (usual.Face, usual.Align));
        button.Usable = false;
        Assert.NotEqual(usual.Colour, label.Letters.Colour);
        label.Align = SKTextAlign.Right;
        label.Colour = SKColors.Red;
        Assert.Equal((SKTextAlign.Right, SKColors.Red), (label.Letters.Align, label.Colour));
    }

    [Fact]
    public void Pictures_stand_in_the_line()
    {
        Paragraph.PictureOf = name => name == "20011" ? Plain(SKColors.Red) : null;
        var label = Put<Label>(0, 0, 300, 40);
        label.Text = "<quad name=20011 />";
        Assert.Equal(Paragraph.PictureSize, label.WantedWidth);
        Assert.Equal([SKColors.Red], PixelsAt(new System.Numerics.Vector2(-150 + 15, 0)));
        label.Text = "\uFFFC<quad name=20011 />"; // a player can write the sign that stands for pictures, too
        Assert.InRange(label.WantedWidth, Paragraph.PictureSize + 1, 3 * Paragraph.PictureSize);
        Paragraph.PictureOf = static _ => null;
    }
}
