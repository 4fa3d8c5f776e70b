using System.Numerics;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using SkiaSharp;

namespace Qingshi.Engine.Tests;

public sealed class UILayoutTests : UITestBase
{
    // Upper left corner and size, seen from the parent's upper left corner.
    static (float, float, float, float) Place(Node node)
    {
        var (own, outer) = (Flat.OnScreen(node), Flat.OnScreen(node.Parent!));
        return (own.Left - outer.Left, own.Top - outer.Top, own.Width, own.Height);
    }

    [Fact]
    public void Rows_and_columns_fit_align_share_and_leave_out()
    {
        var column = Box("column", 0, 0, 300, 10);
        column.Add(new Column { Padding = new(10), Gap = 5, Across = Align.Stretch });
        column.Add(new Fit { Wide = false });
        var row = Box("row", 0, 0, 0, 40, column);
        row.Add(new Row { Down = Align.Middle, Across = Align.End });
        var (a, b) = (Box("a", 0, 0, 50, 20, row), Box("b", 0, 0, 60, 40, row));
        var text = Put<Label>(0, 0, 0, 0, column, "text");
        text.Text = "話說天下大勢分久必合合久必分";
        text.Node.Add<Fit>();
        Box("hidden", 0, 0, 10, 100, column).Active = false;
        var free = Box("free", 7, 7, 10, 100, column);
        free.Add<LayoutHint>().Free = true;

        Arrangement.Arrange(column);
        Assert.Equal(10 + 40 + 5 + 80 + 10, column.Box.Height);
        Assert.Equal((10, 10, 280, 40), Place(row));
        Assert.Equal((170, 10, 50, 20), Place(a));
        Assert.Equal((220, 0, 60, 40), Place(b));
        Assert.Equal((10, 55, 280, 80), Place(text.Node));
        Assert.Equal(new(7, 7, 0), free.Position);

        a.Add<LayoutHint>().Grow = 1;
        Driver.Frames();
        Assert.Equal((0, 10, 220, 20), Place(a));
        a.Position += new Vector3(0, 5, 0); // a motion is not disturbed until something changes
        Driver.Frames();
        Assert.Equal((0, 5, 220, 20), Place(a));
        column.Box.Width = 200;
        Driver.Frames();
        Assert.Equal((0, 10, 120, 20), Place(a));
    }

    [Fact]
    public void A_picture_of_its_own_size_keeps_it_when_the_parent_grows()
    {
        var parent = Box("parent", 0, 0, 300, 200);
        var picture = Square(SKColors.Red, 0, 0, 40, parent);
        picture.Node.Box.Fill();
        (picture.Node.Box.Pivot, picture.Node.Box.Position) = (new(0, 1), new(20, -10));
        picture.TakeOwnSize();
        var place = Place(picture.Node);
        Assert.Equal((20, 10, picture.Sprite!.Size.X, picture.Sprite.Size.Y), place);
        parent.Box.Size = new(700, 100);
        Assert.Equal(place, Place(picture.Node));
    }

    [Fact]
    public void A_grid_wraps_its_cells_and_knows_whole_rows()
    {
        var node = Box("grid", 0, 0, 330, 0);
        var grid = node.Add(new Grid { CellSize = new(100, 50), Gap = new(10, 10) });
        node.Add(new Fit { Wide = false });
        Node[] cells = [.. Enumerable.Range(0, 6).Select(i => Box($"{i}", 0, 0, 30, 20, node))];
        cells[4].Add<LayoutHint>().WholeRow = true;
        Driver.Frames();
        Assert.Equal((220, 0, 100, 50), Place(cells[2]));
        Assert.Equal((0, 60, 100, 50), Place(cells[3]));
        Assert.Equal((0, 120, 330, 20), Place(cells[4]));
        Assert.Equal((0, 150, 100, 50), Place(cells[5]));
        Assert.Equal(200, node.Box.Height);
        (grid.Columns, grid.Across) = (2, Align.Middle);
        Driver.Frames();
        Assert.Equal((60, 60, 100, 50), Place(cells[2]));
    }

    [Fact]
    public void Heads_stand_over_the_columns_of_a_list()
    {
        var row = Box("row", 0, 40, 400, 40);
        row.Add(new Row { Gap = 10, Padding = new(20, 0) });
        Box("name", 0, 0, 0, 40, row).Add<LayoutHint>().Grow = 1;
        Box("level", 0, 0, 80, 40, row);
        var heads = Box("heads", 0, 0, 400, 40);
        heads.Add(new Row { Down = Align.Stretch, Like = row.Get<Row>() });
        var (first, last) = (Box("first", 0, 0, 5, 5, heads), Box("last", 0, 0, 5, 5, heads));
        row.Active = false; // as a template is
        Driver.Frames();
        Assert.Equal((20, 0, 270, 40), Place(first));
        Assert.Equal((300, 0, 80, 40), Place(last));
    }

    [Fact]
    public void The_check_finds_what_a_player_would_see_as_a_fault()
    {
        var board = Put<Surface>(0, 0, 800, 600, name: "board");
        board.Style = Styles.Get("board");
        Write("fine", 0, 0, 300);
        Write("cut", 0, 100, 80);
        Write("over", 20, 0, 300);
        Write("outside", 1000, 0, 300);
        Put<Picture>(0, -200, 50, 50, name: "empty");
        Square(SKColors.Red, 200, -200, 50).Sprite = new(Plain(SKColors.Red).Image) { IsStandIn = true, Name = "20069" };
        Driver.Frames();
        string[] faults = [.. LayoutCheck.Run()];
        Assert.Equal(5, faults.Length);
        Assert.Single(faults, fault => fault.Contains("/cut has no room"));
        Assert.Single(faults, fault => fault.Contains("/over") && fault.Contains("lies over /ui/fine"));
        Assert.Single(faults, fault => fault.Contains("/outside reaches beyond"));
        Assert.Single(faults, fault => fault.Contains("/empty has no picture"));
        Assert.Single(faults, fault => fault.Contains("20069 is missing"));

        var window = Put<Surface>(0, 0, 1900, 1000, name: "window");
        window.Style = Styles.Get("board");
        Write("above", 0, 0, 300);
        Assert.DoesNotContain(LayoutCheck.Run(), fault => fault.Contains("above"));

        void Write(string name, float x, float y, float width)
        {
            var label = Put<Label>(x, y, width, 40, name: name);
            label.Text = "天下大勢";
        }
    }
}
