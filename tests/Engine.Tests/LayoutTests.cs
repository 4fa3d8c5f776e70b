/*
 * Tests how layout markup becomes nodes: where boxes stand, how rows and columns share room, how
 * templates are reused, and what the error messages say. Make wraps the markup in a root element,
 * registers it as "Try", builds it under the screen's root and arranges it at once, so boxes can
 * be read without running a frame. Margins turns a box into its distances from the parent's edges,
 * which most numbers here are. The node tree is shared by the whole process, so the constructor
 * resets it before it makes a new root.
 */
using System.Numerics;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Engine.Tests;

public sealed class LayoutTests
{
    readonly Node _parent;

    public LayoutTests()
    {
        NodeTree.Reset();
        Layouts.Register<GoodsCell>("GoodsCell");
        _parent = new ScreenDriver().Root;
    }

    public sealed class GoodsCell : Component, IBinder
    {
        /// <summary>
        /// Both fields are null until Bind has looked up their paths; a layout that lacks one of
        /// the paths fails with a LayoutException.
        /// </summary>
        public Label Price = null!;
        public Picture Icon = null!;
        void IBinder.Bind() => (Price, Icon) = (this.Part<Label>("buy_btn/price_txt"), this.Part<Picture>("icon_img"));
    }

    Node Make(string content, string root = "<view name=\"Try\">", string end = "</view>")
    {
        Layouts.Add("Try", root + content + end);
        var view = Layouts.Make("Try", _parent);
        Arrangement.Arrange(_parent);
        return view;
    }

    /// <summary>The distances from the edges of the parent: left, top, right, bottom.</summary>
    static Vector4 Margins(Node node)
    {
        var (own, outer) = (node.Box, node.Parent!.Box);
        // Finds the lower left corner, counted from the parent's lower left corner. Since y grows
        // upwards, the top margin is high.Y. A box of 100 by 50 with its corner at (524, 296) in
        // 640 by 370 leaves 640 - 524 - 100 = 16 at the right and 370 - 296 - 50 = 24 at the top.
        var low = own.LocalPoint - own.Pivot * own.Size + outer.Pivot * outer.Size;
        var high = outer.Size - low - own.Size;
        return new(low.X, high.Y, high.X, low.Y);
    }

    /// <summary>
    /// The numbers rest on a parent of 640 by 370. "bottom 5 32" centres 100 in 640, which gives
    /// 270, and moves it 5 to the right: 275 and 265. "50%-20" is 320 - 20 = 300 wide, which leaves
    /// 340; the pivot doesn't shift the edges.
    /// </summary>
    [Theory]
    [InlineData("at=\"fill\"", 0, 0, 0, 0)]
    [InlineData("at=\"fill 10\"", 10, 10, 10, 10)]
    [InlineData("at=\"fill 1 2 3 4\"", 1, 2, 3, 4)]
    [InlineData("at=\"top right 16 24\" size=\"100 50\"", 524, 24, 16, 296)]
    [InlineData("at=\"bottom 5 32\" size=\"100 50\"", 275, 288, 265, 32)]
    [InlineData("at=\"top\" size=\"fill-64 88\"", 32, 0, 32, 282)]
    [InlineData("at=\"left\" size=\"25% fill\"", 0, 0, 480, 0)]
    [InlineData("at=\"bottom right\" size=\"50%-20 37\" pivot=\"0.5 0.5\"", 340, 333, 0, 0)]
    [InlineData("size=\"100 50\"", 270, 160, 270, 160)]
    [InlineData("", 24, 88, 24, 24)] // the padding of the window
    public void Boxes_stand_where_the_layout_says(string place, float left, float top, float right, float bottom)
    {
        var view = Make($"<box name=\"a\" {place}/>", "<view name=\"Try\" style=\"window small\">");
        Assert.Equal(new(640, 370), view.Box.Size);
        Assert.Equal(new Vector4(left, top, right, bottom), Margins(view["a"]));
    }

    [Fact]
    public void Rows_and_columns_share_their_room()
    {
        var view = Make("""
            <column at="fill" gap="10">
              <row name="head" size="fill 100">
                <text name="title_txt">劉備</text>
                <box/>
                <button name="close_btn" style="close"/>
              </row>
              <scroll name="list_sr"><column><box name="cell" size="fill 2000"/></column></scroll>
            </column>
            """);
        Assert.Equal(new Vector4(0, 0, 0, 980), Margins(view["head"]));
        // The empty box takes the spare width and pushes the button to the right edge. The button
        // is 1920 - 1864 = 56 wide and stands in the middle of the row's 100: 22 + 56 + 22.
        Assert.Equal(new Vector4(1864, 22, 0, 22), Margins(view["head/close_btn"]));
        Assert.InRange(view["head/title_txt"].Box.Width, 40, 80);
        // The list begins below the head's 100 and the gap of 10, and takes the rest. Its cell
        // keeps its height of 2000, although less room is in view.
        Assert.Equal(new Vector4(0, 110, 0, 0), Margins(view["list_sr"]));
        Assert.Equal(new(1920, 2000), view["list_sr/cell"].Box.Size);
    }

    [Fact]
    public void A_template_without_a_size_takes_the_one_that_it_is_given()
    {
        Layouts.Add("Line", "<template name=\"Line\"><text>劉備</text></template>");
        var view = Make("""
            <column name="list" at="centre" size="300 fit"><use template="Line" size="fill 40"/><box size="fill 60"/></column>
            """);
        // The height fits the content: 40 from the use and 60 from the box.
        Assert.Equal(new(300, 100), view["list"].Box.Size);
    }

    [Fact]
    public void Templates_are_changed_where_they_are_used_and_bring_their_class()
    {
        Layouts.Add("GoodsCell", """
            <template name="GoodsCell" size="300 80">
              <image name="icon_img" at="left 8 0" size="64 64"/>
              <button name="buy_btn" style="jade" at="right 8 0"><text name="price_txt">?</text></button>
            </template>
            """);
        // In this raw string \n is a backslash and a letter, which the layout turns into a line
        // break. The toggle names its mark before that image appears, so the link can't depend on
        // the order.
        var view = Make("""
            <row at="centre">
              <use template="GoodsCell" name="first"><text name="buy_btn/price_txt">50\n銅錢</text></use>
              <template name="pattern" class="GoodsCell" size="10 10">
                <image name="icon_img"/><button name="buy_btn"><text name="price_txt">20</text></button>
              </template>
            </row>
            <toggle name="all_tog" style="check" mark="tick_img"/>
            <image name="tick_img" off="true"/>
            """);
        var cell = view["first"].Get<GoodsCell>()!;
        Assert.Equal("50\n銅錢", cell.Price.Text);
        Assert.Equal(new(300, 80), cell.Node.Box.Size);
        Assert.Same(view["tick_img"].Get<Picture>(), view["all_tog"].Get<Toggle>()!.Mark);
        Assert.False(view["tick_img"].Active);

        var pattern = view["pattern"].Get<GoodsCell>()!;
        Assert.False(pattern.Node.Active);
        var copy = pattern.Copy();
        Assert.True(copy.Node.Live);
        // The copy must be bound to its own children, or changing its price would change the
        // pattern's.
        Assert.NotSame(pattern.Price, copy.Price);
        Assert.Equal("20", copy.Price.Text);
    }

    /// <summary>
    /// The fault may arise while the layout is added or while it is built; Make does both within
    /// the lambda, so either is caught.
    /// </summary>
    [Theory]
    [InlineData("<box>\n<txt/></box>", "Try.xml(2): <txt> is unknown. Near it: \"text\"")]
    [InlineData("\n\n<row gpa=\"3\"/>", "Try.xml(3): <row> has no \"gpa\". Near it: \"gap\"")]
    [InlineData("<box at=\"up 3 4\"/>", "Try.xml(1): \"up\" is no place")]
    [InlineData("<button style=\"primry\"/>", "Near it: \"button primary\"")]
    [InlineData("<box>words</box>", "write it within <text>")]
    [InlineData("<use template=\"Nothing\"/>", "there is no such layout")]
    [InlineData("<use template=\"Try\"/>", "it stands within itself")]
    [InlineData("<box class=\"GoodsCell\"/>", "has no child \"buy_btn/price_txt\"")]
    [InlineData("<box>", "Try.xml(1): ")]
    public void Faults_name_the_place_and_what_is_near(string content, string message) =>
        Assert.Contains(message, Assert.Throws<LayoutException>(() => Make(content)).Message);
}
