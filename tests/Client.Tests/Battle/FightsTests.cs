using System.Text;
using System.Text.RegularExpressions;
using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.Battle;

/// <summary>The player's fights without the battle screen: what is kept of them, and what is refused.</summary>
public sealed class FightsTests : IDisposable
{
    const int Liubei = 11310, ExplainsTheActiveSkill = 1;

    readonly GameWorld _game = new();

    public void Dispose() => _game.Dispose();

    static Fights Fights => Fights.Instance;

    static string? LastNotice => CanvasView.Instance.notice_pop.GetAll<Label>().LastOrDefault(label => label.Running)?.Text;

    static FightUnitData Hero() => LineUps.Others([(53, new HeroData(Liubei))]).Single();

    static FightPlan Duel(FightUnitData enemy) => new(EFightType.Show, [Hero()], [[enemy]], Battlefield.Duel);

    void Fight()
    {
        Fights.CreateFight();
        for (int frame = 0; !Fights.IsSettled; frame++)
        {
            Assert.True(frame < 10_000);
            _game.Driver.Frames();
        }
        Fights.Clear();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_recorded_fight_is_kept_and_shown_again_even_when_the_disk_refuses(bool diskRefuses)
    {
        _game.Expect("Record.json");
        _game.Expect("not in skilldata");
        _game.Expect("选择技能失败");
        string file = Path.Combine(AppFolders.Data, "Record.json");
        if (diskRefuses) Directory.CreateDirectory(file);
        Assert.True(Fights.SetUp(Duel(Hero()) with { IsRecorded = true }));
        Fight();
        bool won = RecordText.Read(Encoding.UTF8.GetBytes(Fights.RecordData))!.Win;
        if (!diskRefuses) Assert.Equal(Fights.RecordData, File.ReadAllText(file));
        Assert.Equal(diskRefuses, _game.Errors.All.Any(error => error.Contains("Record.json")));

        bool? shown = null;
        Assert.True(Fights.SetRecord(Encoding.UTF8.GetBytes(Fights.RecordData), EFightType.Show));
        Fights.Logic.Events.FightOver += win => shown = win;
        Fight();
        Assert.Equal(won, shown);
    }

    [Fact]
    public void What_cannot_be_fought_is_refused_and_leaves_nobody_in_the_battle_scene()
    {
        _game.Expect("fighters is empty");
        _game.Expect("The record can't be played");
        Assert.False(Fights.SetUp(Duel(Hero() with { ID = 5 })));
        Assert.Equal("陣容有誤，無法開戰", LastNotice);
        Assert.False(Fights.SetRecord("""{"Fighters":[{}]}"""u8, EFightType.Arena));
        Assert.Equal("錄影檔案格式有誤", LastNotice);

        CanvasView.Instance.OpenLoading();
        Fights.CreateFight();
        for (int frame = 0; SceneMgr.Instance.IsLoadingScene || CanvasView.Instance.IsLoading; frame++)
        {
            Assert.True(frame < 2000);
            _game.Driver.Frames();
        }
        Assert.Equal(Scene.Main, SceneMgr.Instance.SceneName);
    }

    [Fact]
    public void The_projectiles_and_buffs_of_the_fighters_are_loaded_with_the_scene()
    {
        var needed = new HashSet<int>();
        Fights.Logic.Events.CreateBullet += bullet => needed.Add(bullet.Row.resid);
        Fights.Logic.Events.FightUnitAddBuff += (_, visual, _, _) => needed.Add(visual);
        Assert.True(Fights.SetUp(SampleFights.Duel()));
        var loaded = PreloadMgr.Instance.GetPreloadList(Scene.Game);
        FightRunner.Run(Fights.Logic);
        Assert.True(needed.Count > 3);
        Assert.Empty(needed.Concat([Battlefield.Duel.Maps[0], Battlefield.Duel.Music]).Except(loaded));
    }

    [Fact]
    public void A_script_hears_a_fighter_fall_a_skill_and_the_end_of_a_round()
    {
        LuaMgr.Instance.luaEnv.DoString("""
            local role = CS.Role.Instance
            local function hear(event, tell)
                CS.ZEventSystem.Register(event, function(...) role.CoprsName = role.CoprsName .. tell(...) end, 'Call')
            end
            hear(CS.EventConst.ONFIGHTUNITDIE, function(unit) return unit.HeroName .. '陣亡\n' end)
            hear(CS.EventConst.ONFIGHTUNITSKILL, function(unit, skill) return unit.HeroName .. '：' .. skill.name .. '\n' end)
            hear(CS.EventConst.ONFIGHTROUNDOVER, function() return '下一波\n' end)
            """);
        var plan = SampleFights.Stage();
        Assert.True(Fights.SetUp(plan));
        var (events, told) = (Fights.Logic.Events, "");
        events.FightUnitDie += unit => told += $"{unit.HeroName}陣亡\n";
        events.FightUnitSkill += (unit, skill, _, _) => told += $"{unit.HeroName}：{skill.name}\n";
        events.FightRoundOver += () => told += "下一波\n";
        FightRunner.Run(Fights.Logic);
        Assert.Equal(told, Role.Instance.CoprsName);
        Assert.Equal(2, Regex.Count(told, "下一波"));
        Assert.True(Regex.Count(told, "陣亡") >= plan.Waves.Sum(wave => wave.Count)); // heroes may fall, too
    }

    [Fact]
    public void The_last_map_is_kept_for_the_last_round()
    {
        MapMgr.Instance.SetMaps(new([1, 2, 3], []), null, 3);
        Assert.Equal([1, 2], Enumerable.Range(0, 100).Select(_ => MapMgr.Instance.Choose(2, 3)).Distinct().Order());
        Assert.Equal(3, MapMgr.Instance.Choose(3, 3));
    }

    [Fact]
    public void A_dialogue_of_the_story_holds_the_fight()
    {
        _game.Expect("not in skilldata");
        _game.Expect("选择技能失败");
        Assert.True(Fights.SetUp(Duel(Hero()) with { Stories = [[ExplainsTheActiveSkill]] }));
        Assert.Single(Fights.HeroExpBuffer);
        Fights.CreateFight();
        for (int frame = 0; !Fights.Logic.FightPause; frame++)
        {
            Assert.True(frame < 1000);
            _game.Driver.Frames();
        }
        float time = Fights.Logic.AccRoundTime;
        _game.Driver.Frames(60);
        Assert.Equal(time, Fights.Logic.AccRoundTime);
        UIFace.GetSingleton().Close(UIID.Dialog);
        _game.Driver.Frames(60);
        Assert.InRange(Fights.Logic.AccRoundTime, time + 0.5f, time + 1.5f);
        Fights.Clear();
    }
}
