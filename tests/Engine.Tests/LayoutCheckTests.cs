/*
 * Tests the layout check with small layouts that either hold one planted fault or look faulty but
 * are meant so. Check wraps the markup in a view that fills the screen, builds it under Root, runs
 * the frames and returns the faults that LayoutCheck finds in the live tree. Later elements lie
 * over earlier ones, so the order in which the constants are joined decides what covers what.
 */
using Qingshi.Engine.UI;

namespace Qingshi.Engine.Tests;

public sealed class LayoutCheckTests : UITestBase
{
    const string Button = """<button name="ok" style="primary" size="200 76"><text>確定</text></button>""";
    const string Icon = """<image name="icon" size="64 64"/>""";
    /// <summary>
    /// The title begins 20 above its parent's top edge, so a mask there cuts half of its height of
    /// 40.
    /// </summary>
    const string Title = """<text name="title" style="body" at="top 0 -20" size="200 40">天下大勢</text>""";
    const string Panel = """<box name="panel" style="board" size="600 400"/>""";

    /// <summary>
    /// Assert.Single also fails on a second, unexpected fault. In the scroll the title is 200 wide
    /// in a box of 100, so it is cut at the sides, where scrolling doesn't help.
    /// </summary>
    [Theory]
    [InlineData($"""<box name="row" size="400 80"><Mask/>{Title}</box>""", "title \"天下大勢\" is cut by the mask of /ui/Planted/row")]
    [InlineData($"""<scroll name="list" size="100 400"><box size="100 900">{Title}</box></scroll>""",
        "is cut by the mask of /ui/Planted/list")]
    [InlineData(Button + Panel, "ok can't be clicked: /ui/Planted/panel covers it")]
    [InlineData(Button + """<box name="panel" style="board" at="fill"/>""", "ok can't be clicked: /ui/Planted/panel covers it")]
    [InlineData(Icon + Button, "ok lies over /ui/Planted/icon")]
    [InlineData("""<text name="cost" size="400 40">天下大勢</text><button name="ok" style="dark" at="centre -230 0" size="120 56"/>""",
        "ok lies over")]
    [InlineData("""<text name="cost" size="400 40">花費{0}元寶</text>""", "shows a raw {0}")]
    [InlineData("""<text name="cost" size="400 40">花費&#x10FFF0;</text>""", "no font has U+10FFF0")]
    public void A_planted_fault_is_named(string layout, string fault) => Assert.Contains(fault, Assert.Single(Check(layout)));

    /// <summary>
    /// The last button covers just a corner of 20 by 20 of the icon, as a badge does.
    /// </summary>
    [Theory]
    [InlineData($"""<scroll size="400 400"><box size="400 900">{Title}</box></scroll>""")]
    [InlineData($"""<box size="400 80"><Mask/><Floating/>{Title}</box>""")]
    [InlineData(Button + """<box style="veil" at="fill"/>""" + Panel)]
    [InlineData(Button + """<box style="board" size="600 400"><Floating/></box>""")]
    [InlineData(Icon + """<button style="dark" at="centre 40 -40" size="56 56"/>""")]
    public void What_is_meant_so_passes(string layout) => Faults.None(Check(layout));

    List<string> Check(string layout)
    {
        Layouts.Add("Planted", $"""<view name="Planted" base="Component" at="fill">{layout}</view>""");
        foreach (var picture in Layouts.Make("Planted", Root).GetAll<Picture>()) picture.Sprite = Plain(SkiaSharp.SKColors.Red);
        Driver.Frames();
        return LayoutCheck.Run();
    }
}
