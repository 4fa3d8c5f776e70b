using Qingshi.Engine.UI;

namespace Qingshi.Engine.Tests;

public sealed class UIFieldTests : UITestBase
{
    readonly InputField _field;

    public UIFieldTests()
    {
        _field = Put<InputField>(0, 0, 300, 56);
        Driver.Click(_field.Node);
    }

    [Fact]
    public void Composed_text_is_shown_but_not_part_of_the_text_until_it_is_finished()
    {
        int changes = 0;
        _field.Changed = _ => changes++;
        Driver.Type("劉");
        var caret = Focus.Caret!.Value;
        Input.Post(new TextComposed("bei"));
        Driver.Press(Key.Backspace); // the input method's, not the field's
        Assert.Equal("劉", _field.Text);
        Assert.True(Focus.Caret!.Value.Left > caret.Left + 30);
        Driver.Type("備");
        Assert.Equal("劉備", _field.Text);
        _field.Text = "劉備";
        Assert.Equal(2, changes);
    }

    [Fact]
    public void The_candidates_leave_the_line_under_the_word_free()
    {
        Input.Post(new TextComposed("nnn"));
        Driver.Frames();
        var caret = Focus.Caret!.Value;
        using var picture = SkiaSharp.SKBitmap.FromImage(Driver.Render());
        int column = (int)caret.Left - 10, ground = (int)caret.Bottom + 4;
        int line = Enumerable.Range((int)caret.MidY, ground - (int)caret.MidY)
            .Last(row => picture.GetPixel(column, row) != picture.GetPixel(column, ground));
        Assert.InRange(line, caret.MidY + 10, caret.Bottom);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Composed_text_takes_the_place_of_what_is_marked_and_stays_when_the_player_goes_on(bool systemEntersIt)
    {
        Driver.Type("劉備");
        Driver.Press(Key.Left, KeyModifiers.Shift);
        Input.Post(new TextComposed("禪"));
        Driver.Click(new System.Numerics.Vector2(5, 5));
        Assert.Equal("劉禪", _field.Text);
        _field.Select();
        Input.Post(new TextComposed(""));
        if (systemEntersIt) Driver.Type("禪");
        Input.Post(new TextComposed("禪"));
        Driver.Type("禪");
        Assert.Equal("劉禪禪", _field.Text);
    }

    [Fact]
    public void A_click_waits_until_its_player_has_seen_what_is_left_of_a_word_that_is_too_long()
    {
        var button = Put<Button>(0, 200, 200, 56);
        var (given, told) = ("", 0);
        button.Clicked = () => given = _field.Text;
        InputField.Overfilled = most => told += most;
        _field.Limit = 3;
        Input.Post(new TextComposed("諸葛孔明"));
        Driver.Click(button.Node);
        Assert.Equal(("諸葛孔", "", 3), (_field.Text, given, told));
        Driver.Click(button.Node);
        Assert.Equal("諸葛孔", given);

        var level = Put<InputField>(0, 100, 300, 56);
        _field.Select();
        Input.Post(new TextComposed("明"));
        Driver.Click(level.Node);
        Driver.Type("20");
        Assert.Equal(("諸葛孔", "20", 6), (_field.Text, level.Text, told));
    }

    [Fact]
    public void The_enter_that_ends_a_word_ends_nothing_else()
    {
        _field.Submitted = _ => _field.Text = "";
        Input.Post(new TextComposed("禪"));
        Input.Post(new TextComposed(""));
        Input.Post(new KeyPressed(Key.Enter));
        Driver.Type("禪");
        Assert.Equal("禪", _field.Text);
    }

    [Fact]
    public void Text_is_selected_copied_cut_and_pasted()
    {
        Driver.Type("關羽張飛");
        Driver.Press(Key.Left, KeyModifiers.Shift);
        Driver.Press(Key.Left, KeyModifiers.Shift);
        Driver.Press(Key.X, KeyModifiers.Control);
        Assert.Equal(("關羽", "張飛"), (_field.Text, Input.Clipboard.Text));
        Driver.Press(Key.Home);
        Driver.Press(Key.V, KeyModifiers.Control);
        Driver.Press(Key.Delete);
        Assert.Equal("張飛羽", _field.Text);
        Driver.Press(Key.A, KeyModifiers.Control);
        Driver.Type("趙雲");
        Assert.Equal("趙雲", _field.Text);
    }

    [Fact]
    public void Who_chooses_a_number_types_another()
    {
        var number = Put<InputField>(0, 100, 300, 56);
        (number.Kind, number.Text) = (FieldKind.Digits, "1");
        Driver.Click(number.Node);
        Driver.Type("x");
        Assert.Equal("1", number.Text);
        Driver.Type("12");
        Assert.Equal("12", number.Text);
        Driver.Drag(number.Node, new(-20, 0)); // a hand that trembles
        Driver.Type("3");
        Assert.Equal("3", number.Text);
    }

    [Fact]
    public void A_text_that_is_not_the_players_own_is_marked_until_he_has_clicked_there()
    {
        var name = Put<InputField>(0, 100, 300, 56);
        name.Propose("紀子孝");
        name.Select();
        Driver.Click(name.Node);
        Input.Post(new TextComposed("赵云"));
        Driver.Type("赵云");
        Assert.Equal(("赵云", false), (name.Text, name.IsProposal));
        name.Propose("紀子孝");
        Driver.Click(_field.Node);
        Driver.Click(name.Node);
        Driver.Wait(1);
        Driver.Click(name.Node);
        Driver.Type("兒");
        Assert.Equal("紀子孝兒", name.Text);
    }

    [Fact]
    public void A_double_click_marks_a_word()
    {
        (_field.ShowsPictures, _field.Text) = (true, "今晚攻城，帶足軍糧草料弓箭<quad name=20011 />");
        Driver.Wait(1);
        Driver.Click(_field.Node);
        Assert.Equal("", _field.Selected);
        Driver.Drag(_field.Node, new(-20, 0));
        Assert.Equal("帶足軍糧草料弓箭", _field.Selected);
    }

    [Theory]
    [InlineData(FieldKind.Any, 3, "a<quad name=20011 />𠮷xyz", "a<quad name=20011 />𠮷")]
    [InlineData(FieldKind.Digits, 0, "1a2,3\n", "123")]
    [InlineData(FieldKind.Any, 0, "兩\r\n行\t", "兩行")]
    public void Only_what_the_field_takes_gets_in(FieldKind kind, int limit, string typed, string expected)
    {
        (_field.Kind, _field.Limit, _field.ShowsPictures) = (kind, limit, true);
        Driver.Type(typed);
        Assert.Equal(expected, _field.Text);
    }

    [Fact]
    public void A_mark_for_a_picture_is_one_character_to_the_caret()
    {
        _field.ShowsPictures = true;
        _field.Text = "哈<quad name=20011 />";
        Driver.Press(Key.Backspace);
        Assert.Equal("哈", _field.Text);
    }

    [Fact]
    public void Fields_are_left_by_tab_enter_and_a_click_elsewhere()
    {
        var second = Put<InputField>(0, -100, 300, 56);
        var ended = new List<string>();
        _field.Ended = ended.Add;
        Driver.Type("甲");
        Driver.Press(Key.Tab);
        Driver.Type("乙");
        Assert.Equal(("甲", "乙", "甲"), (_field.Text, second.Text, string.Concat(ended)));
        Driver.Press(Key.Enter);
        Assert.Null(Focus.Current);
        _field.Submitted = _ => _field.Text = "";
        _field.Select();
        Driver.Press(Key.Enter);
        Assert.True(_field is { Text: "", HasFocus: true });
        var list = Put<ScrollView>(0, 300, 300, 200).Node;
        _ = new Nodes.Node("rows", list);
        Driver.Drag(list, new(0, 60)); // he reads on while he writes
        Assert.True(_field.HasFocus);
        Driver.Click(new System.Numerics.Vector2(5, 5));
        Assert.Null(Focus.Caret);

        Key unhandled = Key.Other;
        Input.KeyDown += e => unhandled = e.Key;
        _field.Select();
        Driver.Press(Key.F12);
        Assert.Equal(Key.F12, unhandled);
    }
}
