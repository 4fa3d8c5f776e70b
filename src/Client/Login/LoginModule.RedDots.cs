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
        new("online_btn", OnLine, 0),
        new("limithero_btn", LimitHero, 0),
        new("Activity"),
        new("Activity/SignIn", SignIn, 0),
        new("Activity/MailBox"),
        new("Blessing"),
        new("Blessing/Divination"),
        new("RecruitList"),
        new("RecruitList/Answer", Question, 0),
        new("RecruitList/Booze"),
        new("RecruitList/Booze/zero", Booze, 0),
        new("RecruitList/Booze/one", Booze, 1),
        new("RecruitList/Booze/two", Booze, 2),
        new("RecruitList/Booze/three", Booze, 3),
        new("RecruitList/Booze/four", Booze, 4),
        new("RecruitList/Booze/five", Booze, 5),
        new("RecruitList/Booze/Hero_img", Booze, 6),
        new("RecruitList/CopperPeacock", CopperPeacock, 0),
        new("Challenge"),
        new("Challenge/Loot"),
        new("Challenge/Sevenstar"),
        new("Challenge/Sevenstar/Replace_btn", Sevenstar, 0),
        new("Challenge/klotski"),
        new("Challenge/klotski/reset_btn", NotifyCheckType.Klotski, 0),
        new("WarSituation"),
        new("WarSituation/RankingList"),
        new("WarSituation/Map"),
        new("Quartermaster"),
        new("Quartermaster/Store"),
        new("knapsack_btn"),
        new("task_btn"),
        new("task_btn/main_tog", NotifyCheckType.Task, 1),
        new("task_btn/branch_tog", NotifyCheckType.Task, 2),
        new("task_btn/achievement_tog", NotifyCheckType.Task, 3),
        new("task_btn/dailytask_tog", NotifyCheckType.Task, 4),
        new("task_btn/weektask_tog", NotifyCheckType.Task, 5),
        new("folding_btn"),
        new("folding_btn/common_tog", BattleBox, 1, 1, 2),
        new("folding_btn/elite_tog", BattleBox, 2, 2, 2),
        new("common_tog_queen_btn", BattleBox, 1, 1, 0),
        new("common_tog_front_btn", BattleBox, 1, 1, 1),
        new("elite_tog_queen_btn", BattleBox, 2, 2, 0),
        new("elite_tog_front_btn", BattleBox, 2, 2, 1),
        new("Activitybattle"),
        new("add_btn"),
        new("add_btn/getawardmonth_btn", RechargeCard, 1),
        new("add_btn/getawardyear_btn", RechargeCard, 2),
        new("add_btn/getawardlifelong_btn", RechargeCard, 3),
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
        ServerModules.Instance.Announce(Moment.AddDots);
        if (EDebug.EnableDebug) tree.Display();
    }
}
