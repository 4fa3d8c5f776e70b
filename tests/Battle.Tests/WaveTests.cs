using System.Text;
using JsonData;
using Qingshi.Battle.Record;
using Qingshi.Tables;
using static Qingshi.Battle.Tests.TestTables;

namespace Qingshi.Battle.Tests;

/// <summary>What happens at the edges of a round: who enters it, and a cast or a death in the middle of something else.</summary>
public class WaveTests
{
    const int Caster = 3, Feat = 20, Cure = 21;

    readonly TestTables tables = new();

    /// <summary>His active skill strikes everybody on the field and then heals those who still stand.</summary>
    FightUnitData Healer()
    {
        tables.Skills.Add(new Skill
        {
            ID = Feat, type = (int)SkillType.ACTIVE, target = (int)SkillTarget.ALL_UNIT, selftarget = 1, cradle = 0.2f, post = 0.2f,
            effecttimes = 1, effects = [Blow, Cure],
        });
        tables.Effects.Add(new SkillEffect { ID = Cure, effect = (int)EffectType.HEAL_HP, paramtype = 1, effectparam = "u_hp#5#0" });
        tables.Heroes.Add(new Hero
        {
            ID = Caster, type = 20004, arange = 20, skills = [Nothing, Feat], skillturn1 = [0], skillturn2 = [0]
        });
        return Unit(Caster) with { Vigour = 1000, SkillData = [new() { id = Nothing, level = 1 }, new() { id = Feat, level = 1 }] };
    }

    static void Until(FightLogic fight, FightState state)
    {
        for (int step = 0; fight.State != state; step++)
        {
            Assert.True(step < 1000);
            fight.Update(FightRunner.Step);
        }
    }

    [Fact]
    public void A_cast_that_ends_a_wave_still_heals_and_can_be_cast_again_in_the_next()
    {
        var fight = tables.Begin(new Fate(), [Healer() with { CurHP = 400 }], [Unit(Archer, hp: 1)], [Unit(Archer)]);
        var healer = fight.Fighters[0];
        healer.UseActiveSkill();
        Until(fight, FightState.Continue);
        Assert.Equal(healer.MaxHP, healer.CurHP);

        fight.OnFightMaskOver();
        Until(fight, FightState.Fight);
        healer.Vigour = FightUnit.MaxVigour;
        Assert.True(healer.SkillMgrObj.IsActiveSkillEnable());
    }

    [Theory]
    [InlineData(BuffEffect.AddToAverage, 950)]
    [InlineData(BuffEffect.AddToTransfer, 900)]
    public void Damage_that_is_passed_on_reaches_the_member_behind_one_who_dies_of_it(BuffEffect bond, long left)
    {
        tables.Buffs.Add(new BuffConfig { ID = 1, type = (int)BuffType.Time, effect = (int)bond, caltype = 2, buffparam = ["0.5"] });
        var fight = tables.Begin(new Fate(0), [Unit(Archer)], [Unit(Archer, 51), Unit(Archer, 52, hp: 1), Unit(Archer, 53)]);
        var wave = fight.EnemyFighters[0];
        foreach (var unit in wave) unit.BuffMgrObj.AddBuff(unit, 1, 1);
        wave[0].HarmHp(new Pop(EffectState.None, -200), null, null);
        Assert.True(wave[1].IsDead);
        Assert.Equal(left, wave[2].CurHP);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-70)]
    public void Who_starts_without_health_keeps_his_place_in_the_list_and_takes_no_part(long health)
    {
        var fight = new FightLogic(tables.Build(), new Fate());
        var fallen = Unit(stub: 52, atk: 100_000) with { CurHP = health };
        Assert.False(fight.SetFightUnit([Unit()], [[fallen]], EFightType.Invasion));
        Assert.True(fight.SetFightUnit([Unit()], [[fallen, Unit(Archer, hp: 200)]], EFightType.Invasion));
        var entered = new List<FightUnit>();
        fight.Events.CreateFightUnitView += entered.Add;
        FightRunner.Run(fight);

        Assert.True(fight.HasWin);
        Assert.Equal([(52, 0L), (53, 0L)], fight.EnemyFighters[0].Select(unit => (unit.StubPos, unit.CurHP)));
        Assert.DoesNotContain(fight.EnemyFighters[0][0], entered);
    }

    [Fact]
    public void A_replay_shows_a_full_bar_of_vigour_but_nobody_can_spend_it()
    {
        var healer = Healer() with { Vigour = 990 };
        var live = new FightLogic(tables.Build(), new Fate());
        live.SetFightUnit([healer], [[Unit(atk: 300)]], EFightType.March, isRecord: true);
        FightRunner.Run(live);

        var replay = new FightLogic(tables.Build(), new Fate());
        Assert.True(replay.SetRecord(RecordText.Read(Encoding.UTF8.GetBytes(RecordText.Write(live.RecordDatas!)))!, true));
        bool wasFull = false;
        replay.Events.FightUnitVigourChange += (unit, _) =>
        {
            wasFull |= unit is { HeroId: Caster, VigourRate: >= 1 };
            unit.UseActiveSkill();
            Assert.False(unit.SkillMgrObj.IsActiveSkillEnable() || unit.SkillMgrObj.IsWaitActiveSkill);
        };
        FightRunner.Run(replay);
        Assert.True(wasFull);
    }
}
