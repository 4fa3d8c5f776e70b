using Qingshi.Client.Core;
using Qingshi.Client.Tutorial;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.UI;

public sealed class AnswerKeyTests
{
    const int Question = 37, Talk = 1108;

    [Fact]
    public void Enter_and_the_space_bar_answer_what_the_player_has_read()
    {
        using var game = PlayWorld.InCity(level: 20);
        int answers = 0;
        TipCtrl.Ask(Question, () => answers++);
        game.Wait(.3);
        game.Driver.Press(Key.Enter);
        Assert.Equal((1, false), (answers, game.IsOpen(UIID.Tip)));

        // He hastens through a talk, and then there is a question.
        UIDialogCtrl.Open(Talk);
        for (game.Wait(.2); game.IsOpen(UIID.Dialog); game.Wait(.2)) game.Driver.Press(Key.Space);
        TipCtrl.Ask(Question, () => answers++);
        for (int i = 0; i < 8; i++)
        {
            game.Wait(.2);
            game.Driver.Press(Key.Space);
        }
        game.Wait(1);
        Input.Post(new KeyPressed(Key.Space, Repeated: true));
        game.Wait(.1);
        Assert.Equal(1, answers);
        game.Driver.Press(Key.Space);
        Assert.Equal(2, answers);
    }

    [Fact]
    public void They_reach_through_no_page_to_a_panel_below_it()
    {
        using var game = PlayWorld.InCity(level: 20);
        UIFace.GetSingleton().Open(UIID.Majesty);
        game.Click("登出");
        UIFace.GetSingleton().Open(UIID.Stronger);
        game.Wait(1);
        game.Driver.Press(Key.Enter);
        game.Wait(1);
        Assert.True(game.IsOpen(UIID.Stronger));
        UIFace.GetSingleton().Close(UIID.Stronger);
        game.Wait(1);
        game.Driver.Press(Key.Enter);
        game.Until(() => SceneMgr.Instance.SceneName == Scene.Login);
    }
}
