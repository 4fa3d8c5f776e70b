using Qingshi.Battle;

namespace Qingshi.Client.Battle;

/// <summary>
/// Cries the player's fight out on the event bus, where scripts hear it: the simulation itself doesn't know the bus. What nobody
/// listens to costs one look.
/// </summary>
static class FightHerald
{
    public static void Follow(FightEvents fight)
    {
        Pass(ref fight.CreateFight, EventConst.ONCREATEFIGHT);
        Pass(ref fight.NewRound, EventConst.ONNEWROUND);
        Pass(ref fight.InitEvent, EventConst.ONINITEVENT);
        Pass(ref fight.FightStateChange, EventConst.ONFIGHTSTATECHANGE);
        Pass(ref fight.FightRoundOver, EventConst.ONFIGHTROUNDOVER);
        Pass(ref fight.FightOverOrContinue, EventConst.ONFIGHTOVERORCONTINUE);
        Pass(ref fight.FightOver, EventConst.ONFIGHTOVER);
        Pass(ref fight.AutoFightStateChange, EventConst.ONAUTOFIGHTSTATECHANGE);
        Pass(ref fight.GameSpeedChange, EventConst.ONGAMESPEEDCHANGE);
        Pass(ref fight.UnitPause, EventConst.ONUNITPAUSE);
        Pass(ref fight.FightFocus, EventConst.ONFIGHTFOCUS);

        Pass(ref fight.CreateSummon, EventConst.ONCREATESUMMON);
        Pass(ref fight.ForceDestroyView, EventConst.FORCEDESTROYVIEW);
        Pass(ref fight.FightUnitMove, EventConst.ONFIGHTUNITMOVE);
        Pass(ref fight.UnitMoveOver, EventConst.ONUNITMOVEOVER);
        Pass(ref fight.FightTargetChange, EventConst.ONFIGHTTARGETCHANGE);
        Pass(ref fight.FightUnitSkill, EventConst.ONFIGHTUNITSKILL);
        Pass(ref fight.SkillTakeEffect, EventConst.ONSKILLTAKEEFFECT);
        Pass(ref fight.RequestUnitPause, EventConst.ONREQUESTUNITPAUSE);
        Pass(ref fight.FightUnitTakeEffect, EventConst.ONFIGHTUNITTAKEEFFECT);
        Pass(ref fight.FightUnitTakenEffect, EventConst.ONFIGHTUNITTAKENEFFECT);
        Pass(ref fight.PlayHitAnim, EventConst.ONPLAYHITANIM);
        Pass(ref fight.FightUnitHit, EventConst.ONFIGHTUNITHIT);
        Pass(ref fight.FightUnitPop, EventConst.ONFIGHTUNITPOP);
        Pass(ref fight.FightUnitAddBuff, EventConst.ONFIGHTUNITADDBUFF);
        Pass(ref fight.AddGroupBuff, EventConst.ONADDGROUPBUFF);
        Pass(ref fight.RemoveGroupBuff, EventConst.ONREMOVEGROUPBUFF);
        Pass(ref fight.ShieldBreak, EventConst.ONSHIELDBREAK);
        Pass(ref fight.FightUnitChangeHp, EventConst.ONFIGHTUNITCHANGEHP);
        Pass(ref fight.FightUnitBooster, EventConst.ONFIGHTUNITBOOSTER);
        Pass(ref fight.FightUnitDie, EventConst.ONFIGHTUNITDIE);

        fight.FightUnitInterrupt += (unit, _) => ZEventSystem.Dispatch(EventConst.ONFIGHTUNITINTERRUPT, unit);
        fight.FightUnitHpChange += (unit, rate) => PassRate(EventConst.ONFIGHTUNITHPCHANGE, unit, rate);
        fight.FightUnitVigourChange += (unit, rate) => PassRate(EventConst.ONFIGHTUNITVIGOURCHANGE, unit, rate);
    }

    /// <summary>Only a replay brings its rate along; on −1 a listener asks the unit.</summary>
    static void PassRate(string name, FightUnit unit, float rate)
    {
        if (ZEventSystem.IsHeard(name)) ZEventSystem.Dispatch(name, unit, unit.Fight.ReplayFight ? rate : -1f);
    }

    static void Pass(ref Action? telling, string name) => telling += () => ZEventSystem.Dispatch(name);

    static void Pass<A>(ref Action<A>? telling, string name) => telling += a =>
    {
        if (ZEventSystem.IsHeard(name)) ZEventSystem.Dispatch(name, a);
    };

    static void Pass<A, B>(ref Action<A, B>? telling, string name) => telling += (a, b) =>
    {
        if (ZEventSystem.IsHeard(name)) ZEventSystem.Dispatch(name, a, b);
    };

    static void Pass<A, B, C>(ref Action<A, B, C>? telling, string name) => telling += (a, b, c) =>
    {
        if (ZEventSystem.IsHeard(name)) ZEventSystem.Dispatch(name, a, b, c);
    };

    static void Pass<A, B, C, D>(ref Action<A, B, C, D>? telling, string name) => telling += (a, b, c, d) =>
    {
        if (ZEventSystem.IsHeard(name)) ZEventSystem.Dispatch(name, a, b, c, d);
    };
}
