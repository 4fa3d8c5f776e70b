using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;

namespace Qingshi.Client.Tests.UI;

public sealed class TipTests : IDisposable
{
    readonly GameWorld _game = new();

    public void Dispose() => _game.Dispose();

    static bool IsOpen => UIFace.GetSingleton().GetCtrl(UIID.Tip)!.IsOpen();

    [Fact]
    public void Each_button_answers_once_and_closing_otherwise_refuses()
    {
        var answers = new List<string>();
        void Ask() => TipCtrl.Ask(37, () => answers.Add("ok"), () => answers.Add("cancel"));
        Ask();
        _game.Driver.Wait(.5);
        _game.Driver.Click(_game.View<TipView>().right_btn.Node);
        Assert.False(IsOpen);
        Ask();
        _game.Driver.Frames(2);
        _game.Driver.Click(_game.View<TipView>().left_btn.Node);
        Ask();
        UIFace.GetSingleton().Close(UIID.Tip);
        Assert.Equal(["ok", "cancel", "cancel"], answers);
    }

    [Fact]
    public void Who_closes_a_question_between_two_deeds_does_neither()
    {
        string done = "";
        TipCtrl.AskWhich(2, () => done = "save", () => done = "discard");
        _game.Driver.Wait(.5);
        _game.Driver.Click(_game.View<TipView>().close_btn.Node);
        Assert.Equal((false, ""), (IsOpen, done));
        TipCtrl.AskWhich(2, () => done = "save", () => done = "discard");
        _game.Driver.Wait(.5);
        _game.Driver.Click(_game.View<TipView>().left_btn.Node);
        Assert.Equal((false, "discard"), (IsOpen, done));
    }

    [Fact]
    public void A_question_goes_once_it_has_decided_itself_and_looks_no_longer()
    {
        int looks = 0;
        bool holds = true;
        TipCtrl.AskWhile(() => holds && ++looks > 0, 37, () => { });
        _game.Driver.Frames(2);
        Assert.True(IsOpen);
        UIFace.GetSingleton().Close(UIID.Tip);
        int seen = looks;
        _game.Driver.Frames(2);
        Assert.Equal(seen, looks);
        TipCtrl.AskWhile(() => holds, 37, () => { });
        holds = false;
        _game.Driver.Frames(2);
        Assert.False(IsOpen);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_question_closes_while_the_screen_that_asked_is_still_there(bool everythingEnds)
    {
        var face = UIFace.GetSingleton();
        var asker = face.Open(UIID.Bag)!;
        bool? isThere = null;
        TipCtrl.Ask(37, null, () => isThere = asker.IsOpen() && asker.GetView().Exists());
        if (everythingEnds) face.DestroyUI();
        else face.Close(UIID.Bag);
        Assert.Equal((false, true), (IsOpen, isThere));
    }

    [Fact]
    public void A_handler_may_ask_the_next_question()
    {
        bool refused = false;
        TipCtrl.Ask(37, () => TipCtrl.Ask(36, null, () => refused = true));
        _game.Driver.Frames(2);
        var view = _game.View<TipView>();
        string first = view.content_txt.Text;
        _game.Driver.Click(view.right_btn.Node);
        Assert.True(IsOpen);
        Assert.NotEqual(first, view.content_txt.Text);
        UIFace.GetSingleton().Close(UIID.Tip);
        Assert.True(refused);
    }
}
