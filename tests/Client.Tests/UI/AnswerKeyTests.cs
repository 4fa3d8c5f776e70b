using Qingshi.Client.Core;
using Qingshi.Client.Tutorial;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.UI;

public sealed class AnswerKeyTests
{
    const int Question = 37, Talk = 1108;

    [Fact]
    public void Enter_and_the_space_bar_lead_on_and_answer_no_question()
    {
        using var game = PlayWorld.InCity(level: 20);
        int answers = 0;
        UIDialogCtrl.Open(Talk);
        game.Wait(.2);
        TipCtrl.Ask(Question, () => answers++);
        foreach (var key in new[] { Key.Space, Key.Enter }) Press(key);
        Assert.True(game.IsOpen(UIID.Tip) && game.IsOpen(UIID.Dialog)); // they don't reach through it, either
        Press(Key.Escape);
        Assert.Equal((false, 0), (game.IsOpen(UIID.Tip), answers));

        Input.Post(new KeyPressed(Key.Space, Repeated: true));
        game.Wait(.2);
        for (int i = 0; i < 20 && game.IsOpen(UIID.Dialog); i++) Press(i % 2 == 0 ? Key.Space : Key.Enter);
        Assert.False(game.IsOpen(UIID.Dialog));

        void Press(Key key)
        {
            game.Driver.Press(key);
            game.Wait(.5);
        }
    }
}
