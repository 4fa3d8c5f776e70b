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
        new("Activity"),
        new("Activity/MailBox"),
        new("Blessing"),
        new("Blessing/Divination"),
        new("RecruitList"),
        new("Challenge"),
        new("Challenge/Loot"),
        new("Challenge/Sevenstar"),
        new("Challenge/Sevenstar/Replace_btn", Sevenstar, 0),
        new("WarSituation"),
        new("WarSituation/RankingList"),
        new("WarSituation/Map"),
        new("folding_btn"),
        new("folding_btn/common_tog", BattleBox, 1, 1, 2),
        new("folding_btn/elite_tog", BattleBox, 2, 2, 2),
        new("common_tog_queen_btn", BattleBox, 1, 1, 0),
        new("common_tog_front_btn", BattleBox, 1, 1, 1),
        new("elite_tog_queen_btn", BattleBox, 2, 2, 0),
        new("elite_tog_front_btn", BattleBox, 2, 2, 1),
        new("Activitybattle"),
        new("Journey"),
        new("Journey/panel", NotifyCheckType.Journey, 0),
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
