using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;
using static Qingshi.Client.Core.NotifyCheckType;

namespace Qingshi.Client.Login;

// The tree of red dots; widgets know its nodes by their full names.
partial class LoginModule
{
    const int ActivityBattles = 4;

    readonly record struct FixedDot(string Path, NotifyCheckType Check = None, params long[] Parameters);

    static readonly FixedDot[] s_dots =
    [
        new("eight_btn", Compass, 0),
        new("online_btn", OnLine, 0),
        new("limithero_btn", LimitHero, 0),
        new("Activity"),
        new("Activity/SignIn", SignIn, 0),
        new("Activity/MailBox"),
        new("Blessing"),
        new("Blessing/Divination"),
        new("RecruitList"),
        new("RecruitList/Recruit"),
        new("RecruitList/Recruit/highgradetalent_btn"),
        new("RecruitList/Recruit/highgradetalent_btn/highgradebuyone_btn", Recruting, 0),
        new("RecruitList/Answer", Question, 0),
        new("Challenge"),
        new("Challenge/Loot"),
        new("Challenge/Sevenstar"),
        new("Challenge/Sevenstar/Replace_btn", Sevenstar, 0),
        new("Challenge/Mine"),
        new("Challenge/Mine/Stub_11", Mine, 0, 0),
        new("Challenge/Mine/Stub_22", Mine, 1, 0),
        new("Challenge/Mine/Stub_33", Mine, 2, 0),
        new("Challenge/Mine/Stub_44", Mine, 3, 0),
        new("Challenge/Mine/Stub_55", Mine, 4, 0),
        new("Challenge/Mine/Stub_1", Mine, 1, 1),
        new("Challenge/Mine/Stub_2", Mine, 2, 1),
        new("Challenge/Mine/Stub_3", Mine, 3, 1),
        new("Challenge/Mine/Stub_4", Mine, 4, 1),
        new("Challenge/Mine/Stub_5", Mine, 5, 1),
        new("WarSituation"),
        new("WarSituation/RankingList"),
        new("WarSituation/Map"),
        new("Hero_btn"),
        new("embattle_btn", Embattle, 0),
        new("deputy_tog", Deputy, 0),
        new("folding_btn"),
        new("folding_btn/common_tog", BattleBox, 1, 1, 2),
        new("folding_btn/elite_tog", BattleBox, 2, 2, 2),
        new("common_tog_queen_btn", BattleBox, 1, 1, 0),
        new("common_tog_front_btn", BattleBox, 1, 1, 1),
        new("elite_tog_queen_btn", BattleBox, 2, 2, 0),
        new("elite_tog_front_btn", BattleBox, 2, 2, 1),
        new("Activitybattle"),
        new("War", isBeginInvade, 0),
        new("War/Tools"),
        new("War/Tools/Award", WarAward, 0),
        new("Journey"),
        new("Journey/panel", NotifyCheckType.Journey, 0),
        new("Sevendays"),
        new("Sevendays/tianxiadiyi", Sevendays, 2),
        new("Sevendays/qitianchaozhi", Sevendays, 4),
        new("Sevendays/chongjikuanghuan", Sevendays, 3),
        new("Sevendays/lianxuchongzhi", Sevendays, 1),
        new("Sevendays/Hebdomad"),
        new("Sevendays/Hebdomad/one_btn", Sevendays, 6, 0),
        new("Sevendays/Hebdomad/tow_btn", Sevendays, 6, 1),
        new("Sevendays/Hebdomad/three_btn", Sevendays, 6, 2),
        new("Sevendays/Hebdomad/four_btn", Sevendays, 6, 3),
        new("Sevendays/Hebdomad/five_btn", Sevendays, 6, 4),
        new("Sevendays/Hebdomad/six_btn", Sevendays, 6, 5),
        new("Sevendays/Hebdomad/seven_btn", Sevendays, 6, 6),
    ];

    public void BuildNotifyTree()
    {
        var tree = NotifyMgr.Instance;
        tree.Clear();
        foreach (var (path, check, parameters) in s_dots) tree.Add(path, check, parameters);
        foreach (string errand in TownPlan.ErrandDots()) tree.Add(errand);
        var battles = tree.GetNotifyNode("Activitybattle")!;
        foreach (var battle in JsonMgr.GetSingleton().GetTypeBattle(ActivityBattles))
            battles.AddChild($"{battle.ID}").SetCheck(Activitybattle, battle.ID);
        var heroes = tree.GetNotifyNode("Hero_btn")!;
        foreach (var hero in HeroMgr.Instance.Heros)
        {
            var node = heroes.AddChild($"HeroInfo{hero.HeroId}");
            if (hero.UnLock) hero.AddOwnedDots(node);
            else node.SetCheck(UnLockHero, hero.HeroId);
        }
        ServerModules.Instance.Announce(Moment.AddDots);
        if (EDebug.EnableDebug) tree.Display();
    }
}
