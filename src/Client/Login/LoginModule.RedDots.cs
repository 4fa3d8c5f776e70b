using Qingshi.Client.Players;
using static Qingshi.Client.Core.NotifyCheckType;

namespace Qingshi.Client.Login;

// The tree of red dots; widgets know its nodes by their full names.
partial class LoginModule
{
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
        new("WarSituation"),
        new("WarSituation/RankingList"),
        new("WarSituation/Map"),
        new("War", isBeginInvade, 0),
        new("War/Tools"),
        new("War/Tools/Award", WarAward, 0),
    ];

    public void BuildNotifyTree()
    {
        var tree = NotifyMgr.Instance;
        tree.Clear();
        foreach (var (path, check, parameters) in s_dots) tree.Add(path, check, parameters);
        foreach (string errand in TownPlan.ErrandDots()) tree.Add(errand);
        ServerModules.Instance.Announce(Moment.AddDots);
        if (EDebug.EnableDebug) tree.Display();
    }
}
