/*
 * Tests that a picture kept from frame to frame ends up, byte for byte, like one drawn from
 * nothing, while nodes that a change doesn't touch aren't painted again. The constructor builds a
 * small scene; Frame steps the world and then lets _kept draw onto _screen, which lasts through a
 * test, so stale pixels from earlier frames would show. Counter stands in for real drawing: it
 * counts its Paint calls, and its Look tells whether it still looks the same.
 */
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using SkiaSharp;

namespace Qingshi.Engine.Tests;

public sealed class KeptPictureTests : UITestBase, IDisposable
{
    readonly KeptPicture _kept = new();
    readonly SKSurface _screen = SKSurface.Create(new SKImageInfo(640, 360, SKColorType.Rgba8888, SKAlphaType.Premul));
    readonly Counter _far;

    public KeptPictureTests()
    {
        Display.Resize(640, 360);
        Put<Surface>(0, 0, 600, 400, name: "sheet").Style = Styles.Get("sheet");
        // The two buttons are 240 by 80 and stand 120 and 20 apart, so they share an area of 120
        // by 60, where a wrong order or a stale pixel shows.
        Put<Surface>(-60, 0, 240, 80, Root["sheet"], "left").Style = Styles.Get("button primary");
        Put<Surface>(60, 20, 240, 80, Root["sheet"], "right").Style = Styles.Get("button jade");
        Put<Label>(0, 120, 120, 40, Root["sheet"], "words").Text = "桃園";
        _far = Put<Counter>(800, 400, 50, 50);
    }

    /// <summary>
    /// The key names the theory case, and the action is applied to the sheet between two frames.
    /// "masked" also switches the sheet's own surface off, so only its children are left to be cut.
    /// </summary>
    static readonly Dictionary<string, Action<Node>> s_changes = new()
    {
        ["moved"] = sheet => sheet["left"].Box.Position = new(-200, -120),
        ["scaled"] = sheet => sheet["left"].Scale = new(1.5f),
        ["gone"] = sheet => sheet["right"].DestroyNow(),
        ["copied"] = sheet => sheet["right"].Clone(sheet).Box.Position = new(0, -120),
        ["brought to the front"] = sheet => sheet["left"].Order = 2,
        ["faded"] = sheet => sheet.Add(new Fade { Alpha = .5f }),
        ["chosen"] = sheet => sheet["left"].Get<Surface>()!.State = ControlState.Disabled,
        ["masked"] = sheet => (sheet.Add<Mask>().Node.Box.Size, sheet.Get<Surface>()!.IsOn) = (new(200, 60), false),
        ["spilled"] = sheet => sheet["words"].Get<Label>()!.Text = new('長', 40),
        ["coloured"] = sheet => sheet["words"].Get<Label>()!.Colour = SKColors.Red,
    };

    public static TheoryData<string> Changes => [.. s_changes.Keys];

    [Theory, MemberData(nameof(Changes))]
    public void A_change_looks_as_if_all_were_drawn_anew_and_leaves_what_is_far_alone(string change)
    {
        Frame();
        Frame();
        // The count is a baseline taken after two frames, so the test doesn't depend on how often
        // the scene is painted while it settles.
        int painted = _far.Paintings;
        s_changes[change](Root["sheet"]);
        Frame();
        Assert.Equal(painted, _far.Paintings);

        // Drawn only after the count is checked, since drawing everything may paint the counter
        // too. The canvas is first cleared to the shade that the kept picture must show where
        // nothing stands.
        using var whole = Painting.Of(640, 360, canvas =>
        {
            canvas.Clear(Colours.Shade);
            Display.Draw(canvas);
        });
        using var shown = _screen.Snapshot();
        Assert.True(whole.PeekPixels().GetPixelSpan().SequenceEqual(shown.PeekPixels().GetPixelSpan()));
    }

    [Fact]
    public void What_a_backdrop_hides_is_not_drawn_until_it_shines_through()
    {
        var backdrop = Put<Surface>(0, 0, Display.Units.X, Display.Units.Y);
        backdrop.Style = new() { IsOpaque = true };
        Frame();
        Assert.Equal(0, _far.Paintings);
        backdrop.Alpha = .9f;
        Frame();
        Assert.Equal(1, _far.Paintings);
    }

    [Fact]
    public void What_glitters_rests_behind_a_veil()
    {
        _far.Glitters = true;
        var veil = Put<Surface>(0, 0, Display.Units.X, Display.Units.Y);
        veil.Style = new() { IsVeil = true };
        // The veil lets the counter rest only from the third frame on; without the veil Look gives
        // null again and every frame paints it.
        Assert.Equal([1, 1, 0, 0], Paintings());
        veil.Node.Active = false;
        Assert.Equal([1, 1, 1, 1], Paintings());

        // Each call runs four real frames and returns the paintings of each one, so the world
        // moves on between the two assertions.
        int[] Paintings() => [.. Enumerable.Range(0, 4).Select(_ =>
        {
            int before = _far.Paintings;
            Frame();
            return _far.Paintings - before;
        })];
    }

    [Fact]
    public void What_a_picture_cuts_to_its_shape_is_drawn_only_when_it_changes()
    {
        var mask = _far.Node.Add(new Mask { ByPicture = true });
        var inside = Put<Counter>(0, 0, 20, 20, _far.Node);
        Frame();
        Frame();
        int painted = inside.Paintings;
        Frame();
        Assert.Equal(painted, inside.Paintings);
        foreach (var change in new Action[] { () => mask.ShowsPicture = false, () => mask.IsOn = false })
        {
            change();
            Frame();
            // Raising the expected count within the assertion demands exactly one new painting for
            // each of the two changes.
            Assert.Equal(++painted, inside.Paintings);
        }
    }

    [Fact]
    public void A_wrapped_text_is_set_once()
    {
        var text = Put<Label>(0, 0, 200, 300);
        text.Text = new('長', 40);
        var area = SKRect.Create(200, 300);
        int? look = text.Look(area);
        // Measuring at the width of the area must leave the text's look as it was, or the text
        // would count as changed.
        Assert.True(text.HeightFor(200) > 0);
        Assert.Equal(look, text.Look(area));
    }

    public void Dispose()
    {
        _kept.Dispose();
        _screen.Dispose();
    }

    void Frame()
    {
        Driver.Frames();
        _kept.Draw(_screen.Canvas);
    }

    sealed class Counter : Visual
    {
        public int Paintings { get; private set; }

        public bool Glitters { get; set; }

        protected internal override int? Look(SKRect area) => Glitters && !IsVeiled ? null : 0;

        protected internal override void Paint(Painter painter, SKRect area) => Paintings++;
    }
}
