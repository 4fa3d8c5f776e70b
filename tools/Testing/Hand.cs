using Qingshi.Battle;
using Qingshi.Tables;

namespace Qingshi.Testing;

/// <summary>Who gives the orders of the player's side: nobody, 自動, or somebody who has understood the fight.</summary>
public enum Hand { None, Automatic, Good }

public static class Hands
{
    /// <summary>Leads a fight that was set up to its end.</summary>
    public static void Lead(this Hand hand, FightLogic fight)
    {
        fight.IsAutoFight = hand == Hand.Automatic;
        FightRunner.Run(fight, hand == Hand.Good ? new GoodHand(fight).Watch : null);
    }
}

/// <summary>
/// The rule that battle.md tells: full bars are kept for the last wave, but for healing; there everybody goes for the strategist
/// beside the leader, and 自動 does the rest. He looks at the field twice a second, and knows only what it shows.
/// </summary>
sealed class GoodHand(FightLogic fight)
{
    const float Glance = .5f, Wounded = .5f;
    const int CaptainsStars = 3;

    float _untilNextLook;

    public void Watch(float passed)
    {
        if (fight is not { State: FightState.Fight, HasFinished: false } || (_untilNextLook -= passed) > 0) return;
        _untilNextLook = Glance;
        fight.IsAutoFight = fight.CurRound == fight.TotalRound;
        if (!fight.IsAutoFight) Heal();
        else if (fight is { TakesFocus: true, FocusTarget: null } && Strategist() is { } strategist) fight.Focus(strategist);
    }

    FightUnit? Strategist() => fight.AllFighters
        .Where(unit => unit is { IsEnemy: true, IsMonster: true, IsDead: false, Type: HeroType.Adviser, Star: >= CaptainsStars })
        .MinBy(unit => unit.CurHP);

    void Heal()
    {
        if (fight.Fighters.Exists(hero => !hero.IsDead && hero.HpRate < Wounded))
            fight.Fighters.Find(hero => hero.SkillMgrObj.IsActiveSkillEnable() && Heals(hero))?.UseActiveSkill();
    }

    bool Heals(FightUnit hero)
    {
        var skill = fight.Rules.Tables.GetSkillByID(hero.SkillMgrObj.ActiveSkill)!;
        return (SkillTarget)skill.target is SkillTarget.PARTNER or SkillTarget.RAND_PARTNER
            && skill.effects.Any(id => fight.Rules.Tables.GetSkillEffectByID(id) is { effect: (int)EffectType.HEAL_HP });
    }
}
