using System.Numerics;
using System.Text;
using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Battle;

/// <summary>Fights as they are played on the screen, under a kind that only notes what it is told.</summary>
public sealed class BattleScreenTests : IDisposable
{
    const int Cloth = 60401;

    sealed class Noted() : FightKind(EFightType.Pve)
    {
        public readonly List<FightOutcome> Reports = [];
        public bool Answers = true, WasAbandoned;

        public override void Report(FightOutcome outcome)
        {
            Reports.Add(outcome);
            if (Answers) Fights.Instance.Settle(outcome.Win, new() { Star = outcome.Stars, Cash = 700, Items = [(Cloth, 1), (Cloth, 2)] });
        }

        public override void Abandon() => WasAbandoned = true;

        public override void Retry() => Fights.Instance.Start(Plan with { Recovers = false, IsRecorded = true });
    }

    readonly PlayWorld _game = PlayWorld.InCity();
    readonly Noted _kind = new();

    public void Dispose() => _game.Dispose();

    static Fights Fights => Fights.Instance;
    static FightLogic Logic => Fights.Logic;

    MatchUIView Start(FightPlan plan)
    {
        Logic.Random = new(1);
        Assert.True(Fights.Start(plan with { Kind = _kind }));
        _game.Until(() => Logic.State == FightState.Fight);
        return _game.View<MatchUIView>();
    }

    /// <summary>One wave that is decided by the first blows.</summary>
    static FightPlan Short(bool won)
    {
        var plan = SampleFights.Stage();
        static FightUnitData[] Frail(IEnumerable<FightUnitData> side) => [side.First() with { MaxHP = 1 }];
        return won ? plan with { Waves = [Frail(plan.Waves[0])] } : plan with { Own = Frail(plan.Own) };
    }

    [Fact]
    public void Three_waves_are_fought_with_every_order_and_settled_once()
    {
        var plan = SampleFights.Stage();
        var view = Start(plan with { Own = [.. plan.Own.Select(unit => unit with { MaxHP = 10 * unit.MaxHP })] });
        Assert.False(view.pause_btn.Usable);

        var target = Logic.EnemyFighters[0][^1];
        _game.Click(view.focus_btn);
        _game.Click(view.Info_obj.GetAll<FightUnitInfoView>().Single(info => info.Running && info.Unit == target).focus_btn);
        Assert.Equal((target, FocusState.Cd), (Logic.FocusTarget, view.Focus));

        _game.Click("施放");
        _game.Until(() => Logic.UnitPause);
        _game.Read(Logic.Rules.Tables.GetSkillByID(Logic.Fighters.Single(unit => unit.IsUsingActiveSkill).SkillMgrObj.ActiveSkill)!.name);

        _game.Click(view.speed_btn);
        _game.Until(() => view.pause_btn.Usable);
        _game.Click(view.pause_btn);
        float time = Logic.AccRoundTime;
        for (int i = 0; i < 2; i++) _game.Driver.Click(ScreenDriver.MiddleOf(view.music_btn.Node));
        _game.Click("音樂：關");
        _game.Read("音樂：開");
        _game.Click("戰況");
        _game.Read(AttrUtil.GetAttribute(Attr.CritInc));
        _game.Click(view.Inspection.close_btn);
        Assert.Equal(time, Logic.AccRoundTime);
        _game.Click("繼續");
        Assert.Equal(FightLogic.SpeedUpScale, Clock.Scale);

        view.PlayFightMask(forward: false); // as when the next wave comes in
        _game.Wait(.1);
        _game.Driver.Click(view.auto_fight_btn.Node);
        Assert.True(Logic.IsAutoFight);
        _game.Until(() => Fights.IsSettled, patience: 120);
        Assert.Equal((3, "3/3", 1f), (Assert.Single(_kind.Reports).Stars, view.round_txt.Text, Clock.Scale));
        _game.Read("+700");
        _game.Wait(1);
        Assert.Equal(plan.Treasures, ((MatchUICtrl)UIFace.GetSingleton().GetCtrl(UIID.Match)!).TreasureCnt);
        Assert.Equal(3, view.victory.spoils_obj.GetAll<ItemUIView>().Single(icon => icon.Running).num);
        _game.Click("戰鬥統計");
        _game.Read($"{Logic.Fighters[0].HarmCount:N0}");
        _game.Click(view.Damage.DataAnalyzeClose_btn);
        _game.Click("回城");
        _game.WaitForScene(Scene.Main);
        (Logic.PVEAutoFight, Logic.FightSpeedUp) = (false, false);
        Fights.TakeChoices(); // at the next sign-in
        Assert.True(Logic.PVEAutoFight && Logic.FightSpeedUp);
    }

    [Fact]
    public void Escape_pauses_a_fight_and_takes_it_up_again_but_never_asks_to_quit_in_it()
    {
        var view = Start(SampleFights.Stage());
        Escape(paused: false);
        _game.Until(() => view.pause_btn.Usable);
        Escape(paused: true);
        Escape(paused: false);

        void Escape(bool paused)
        {
            _game.Driver.Press(Key.Escape);
            _game.Wait(.3);
            Assert.Equal((paused, false), (view.Pause_obj.Active, _game.IsOpen(UIID.Tip)));
        }
    }

    [Fact]
    public void Giving_up_reports_nothing_and_time_runs_again_in_the_city()
    {
        var view = Start(SampleFights.Stage());
        _game.Until(() => view.pause_btn.Usable);
        _game.Click(view.pause_btn);
        _game.Click("退出戰鬥");
        _game.WaitForScene(Scene.Main);
        Assert.Equal((true, 0, 1f), (_kind.WasAbandoned, _kind.Reports.Count, Clock.Scale));
    }

    [Fact]
    public void A_defeat_without_an_answer_leaves_a_way_out_and_a_late_answer_is_still_shown()
    {
        _kind.Answers = false;
        var view = Start(Short(won: false));
        _game.Read("戰果未能確認");
        Assert.Equal((false, 0), (_kind.Reports[0].Win, _kind.Reports[0].Stars));
        Fights.Settle(false, new());
        _game.Read("整軍再戰");
        _game.Click(view.FailExit_btn);
        _game.WaitForScene(Scene.Main);
    }

    [Fact]
    public void A_page_that_has_ended_during_the_fight_is_not_on_the_way_back()
    {
        var face = UIFace.GetSingleton();
        face.Open(UIID.Bag);
        face.Open(UIID.VIP);
        Start(Short(won: false));
        face.Close(UIID.VIP);
        _game.Until(() => Fights.IsSettled);
        _game.Click(_game.View<MatchUIView>().FailExit_btn);
        _game.WaitForScene(Scene.Main);
        _game.Until(() => face.OpenList.Contains(UIID.Bag));
        Assert.Equal([UIID.Main, UIID.Bag], face.BackList);
    }

    [Fact]
    public void Who_loses_with_skills_unused_is_told_of_them_first()
    {
        var plan = SampleFights.Stage();
        Start(plan with { Own = [.. plan.Own.Select(unit => unit with { MaxHP = 3 * unit.MaxHP })],
            Waves = [[.. plan.Waves[0].Select(unit => unit with { MaxHP = 100 * unit.MaxHP })]] });
        _game.Until(() => Fights.IsSettled, patience: 200);
        Assert.False(Fights.HasWin);
        _game.Read("開啟「自動」");
    }

    [Fact]
    public void A_new_level_is_shown_over_the_result_and_hides_no_cheering_winners()
    {
        Start(Short(won: true));
        _game.Until(() => Logic.State == FightState.Over);
        Role.Instance.Level++;
        _game.Wait(1);
        Assert.False(_game.IsOpen(UIID.TeamUpgrade));
        _game.Until(() => Fights.IsSettled);
        Assert.True(_game.IsOpen(UIID.TeamUpgrade));
    }

    [Theory, InlineData(true, false), InlineData(true, true), InlineData(false, false)]
    public void The_result_and_what_opens_over_it_take_no_taps_that_are_still_meant_for_the_heads(bool won, bool byFinger)
    {
        var view = Start(Short(won));
        Vector2[] places = [.. view.Heads.Values.Select(head => ScreenDriver.MiddleOf(head.Node) + new Vector2(0, 20 * Display.Scale))];
        Action<Vector2> tap = byFinger ? _game.Driver.Tap : _game.Driver.Click;
        _game.Until(() => Logic.State == FightState.Over);
        if (won) Role.Instance.Level++;
        for (int i = 0; i < 20; i++)
        {
            tap(places[i / 2 % places.Length]);
            _game.Wait(.3);
        }
        _game.Read("別急");
        Assert.Equal((true, won, false, 1),
            (Fights.IsSettled, _game.IsOpen(UIID.TeamUpgrade), view.Damage.Node.Active, _kind.Reports.Count));

        _game.Wait(1.3);
        if (won) _game.Click(_game.View<TeamUpgradeView>().exit_btn);
        _game.Click(won ? view.PVEBack_btn : view.FailExit_btn);
        _game.WaitForScene(Scene.Main);
    }

    [Fact]
    public void The_last_blow_is_reported_at_once_and_once()
    {
        var view = Start(Short(won: true));
        _game.Until(() => Logic.State == FightState.Over);
        Assert.False(view.pause_btn.Running);
        Assert.True(Assert.Single(_kind.Reports).Win);
        SceneMgr.Instance.LoadScene(Scene.Main);
        _game.WaitForScene(Scene.Main);
        _game.Wait(3);
        Assert.Single(_kind.Reports);
    }

    [Fact]
    public void A_fight_that_is_started_from_a_result_keeps_what_was_set_for_it()
    {
        Start(Short(won: true));
        _game.Click("再戰");
        _game.Until(() => Logic.State == FightState.Fight);
        Assert.True(Logic is { FightOverAward: false, IsRecord: true });
        _game.Until(() => Fights.IsSettled);
        Assert.Equal([false, true], _kind.Reports.Select(report => report.Record != ""));
    }

    [Fact]
    public void A_replay_shows_the_same_deaths_on_the_same_field_and_takes_no_orders()
    {
        Logic.FightSpeedUp = true;
        var plan = SampleFights.Duel();
        Start(plan);
        _game.Until(() => Fights.IsSettled, patience: 90);
        bool[] deaths = [.. Logic.AllFighters.OrderBy(unit => unit.UID).Select(unit => unit.IsDead)];

        Assert.True(Fights.Replay(Encoding.UTF8.GetBytes(_kind.Reports[0].Record), EFightType.Show));
        _game.Read("戰鬥回放");
        Assert.Equal((plan.Field.Maps[0], plan.Field.Music), (MapMgr.Instance.GetMap().Single(), MapMgr.Instance.GetSoundId()));
        var view = _game.View<MatchUIView>();
        _game.Until(() => Fights.IsSettled || view.Heads.Values.Any(head => head.fire_obj.Active), patience: 90);
        Assert.True(Fights.IsSettled);
        Assert.Equal(deaths, Logic.AllFighters.OrderBy(unit => unit.UID).Select(unit => unit.IsDead));
        Assert.Single(_kind.Reports);
        Assert.False(view.UpGradeBg.Active);
        _game.Click(Logic.HasWin ? view.PVPRetry_btn : view.FailExit_btn);
        _game.WaitForScene(Scene.Main);
    }

    [Theory]
    [InlineData(10101, false, false, false)]
    [InlineData(10102, true, false, false)]
    [InlineData(10103, true, true, false)]
    [InlineData(10104, true, true, true)]
    public void The_first_stages_bring_one_order_after_the_other(int stage, bool auto, bool focus, bool pause)
    {
        var view = Start(SampleFights.Stage() with { StageId = stage });
        Assert.Equal((auto, auto), (view.auto_fight_btn.Running, view.speed_btn.Running));
        Assert.Equal((focus, pause), (view.focus_btn.Running, view.pause_btn.Running));
    }
}
