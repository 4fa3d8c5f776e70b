namespace Qingshi.Client.Core;

/// <summary>What a red dot asks its manager.</summary>
public enum NotifyCheckType
{
    None, Recruting, BattleBox, Activity, Mail, Task, StarUp, UnLockHero, Relation, Advance, SignIn, WarAward, Question,
    VipBox, OpenAct, Deputy, Embattle, Booze, RechargeCard, Fund, Compass, Journey, Sevenstar, Klotski, Activitybattle,
    isBeginInvade, CorpsRobSignup, Mine, ActivityCompass, CopperPeacock, OnLine, Sevendays, LimitHero, ArenaLog, CorpsRequest, CorpsWorship,
    Dress, CorpsIncome,
}
