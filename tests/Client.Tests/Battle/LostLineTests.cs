using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Tests.Login;
using Qingshi.Client.Tutorial;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Client.Tests.Battle;

/// <summary>A stage whose fight is broken into: it counts once or not at all, and the player can always go on.</summary>
public sealed class LostLineTests : IDisposable
{
    const int Stage = 10101;

    readonly PlayWorld _game = PlayWorld.InCity(level: 20);
    readonly int _stamina = Role.Instance.Power;

    public void Dispose() => _game.Dispose();

    static FightLogic Logic => Fights.Instance.Logic;

    void FightUntil(FightState state)
    {
        (Logic.Random, Logic.PVEAutoFight) = (new(1), true);
        BattleMgr.Instance.BeginCombat(Stage);
        _game.Until(() =>
        {
            if (_game.IsOpen(UIID.Dialog)) _game.View<UIDialogView>().ClickDialog();
            return Logic.State == state;
        }, patience: 90);
    }

    void Reconnect()
    {
        _game.Read("重新連線");
        _game.StartServer();
        _game.Click("重新連線");
    }

    /// <summary>The server goes away, and what it has sent last never reaches the game.</summary>
    void LoseAnswers()
    {
        var line = Client.GetSiongleton();
        Assert.True(line.Remote!.SendKeepAlive());
        Patience.Until(() => line.Remote.IsCaughtUp);
        _game.StopServer();
        Assert.Contains(line.TakeUnread(), answer => answer.MsgId == MsgId.SCMD_RESP_BATTLE_END);
    }

    void GetThrownOut()
    {
        _game.Expect("RemoteObj"); // whose line the server has closed
        _game.Wait(.1);
        SignInTests.AtAnotherMachine(other => other.Receive(MsgId.SCMD_AUTH_SUCCEEDED));
        _game.Read("在別處登入");
    }

    void AssertCounted(bool counted)
    {
        _game.Restart();
        int paid = counted ? Logic.Rules.Tables.GetCopyLevelByID(Stage)!.power : 0;
        Assert.Equal((counted, _stamina - paid), (BattleMgr.Instance.GetSection(Stage)!.Completed, Role.Instance.Power));
    }

    [Fact]
    public void A_report_waits_for_the_line_to_come_back()
    {
        FightUntil(FightState.Fight);
        _game.StopServer();
        _game.Until(() => Logic.State == FightState.Over, patience: 90);
        _game.Wait(10);
        Reconnect();
        _game.Until(() => Fights.Instance.IsSettled);
        _game.Click("回城");
        _game.WaitForScene(Scene.Main);
        AssertCounted(true);
    }

    /// <summary>Plays on until the report is on the line, and lets the server deal with it.</summary>
    void Report()
    {
        FightUntil(FightState.Over);
        _game.Until(() => CanvasView.Instance.IsWaiting);
        Patience.Until(() => _game.OnServer(player => player.Count(ItemID.Power)) < _stamina);
    }

    [Fact]
    public void A_line_that_breaks_before_the_answer_is_read_leaves_a_way_out_and_the_stage_won()
    {
        Report();
        LoseAnswers();
        Reconnect();
        _game.Read("戰果已經記下");
        _game.Click("離開");
        _game.WaitForScene(Scene.Main);
        Assert.True(BattleMgr.Instance.GetSection(Stage)!.Completed);
        Assert.False(Fights.Instance.IsSettled || CanvasView.Instance.IsWaiting);
        AssertCounted(true);
    }

    [Fact]
    public void A_report_that_is_sent_again_counts_once()
    {
        Report();
        Fights.Instance.Kind.Report(new(true, [], [], ""));
        _game.Until(() => Fights.Instance.IsSettled && !CanvasView.Instance.IsWaiting);
        AssertCounted(true);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_closes_the_game_or_is_thrown_out_at_the_last_blow_keeps_his_victory(bool isThrownOut)
    {
        FightUntil(FightState.Over);
        if (isThrownOut) GetThrownOut();
        else ProcessCtrl.Instance.OnQuit();
        AssertCounted(true);
    }

    [Fact]
    public void Who_is_thrown_out_of_a_fight_finds_nothing_of_it_over_the_login()
    {
        FightUntil(FightState.Fight);
        Role.Instance.TotalFightPower += 100; // he would see it at home
        GetThrownOut();
        for (int moment = 0; moment < 20; moment++)
        {
            Assert.False(CanvasView.Instance.FightPower_obj.Active);
            _game.Wait(.1);
        }
    }

    [Fact]
    public void A_report_that_is_refused_says_why_and_leaves_a_way_out()
    {
        FightUntil(FightState.Fight);
        _game.OnServer(player => player.CancelFight());
        _game.Read("這場戰鬥已經結算或逾時");
        _game.Click("離開");
        _game.WaitForScene(Scene.Main);
        AssertCounted(false);
    }

    [Fact]
    public void Closing_the_window_before_the_end_costs_nothing()
    {
        FightUntil(FightState.Fight);
        AssertCounted(false);
    }
}
