using Qingshi.Client.Players;

namespace Qingshi.Client.Login;

// The tree of red dots; widgets know its nodes by their full names.
partial class LoginModule
{
    /// <summary>The places of the town. What is to do there lights them.</summary>
    static readonly string[] s_dots =
    [
        "Activity",
        "Activity/MailBox",
        "Blessing",
        "Blessing/Divination",
        "RecruitList",
        "Challenge",
        "Challenge/Loot",
        "WarSituation",
        "WarSituation/RankingList",
        "WarSituation/Map",
    ];

    public void BuildNotifyTree()
    {
        var tree = NotifyMgr.Instance;
        tree.Clear();
        foreach (string place in s_dots.Concat(TownPlan.ErrandDots())) tree.Add(place);
        ServerModules.Instance.Announce(Moment.AddDots);
        if (EDebug.EnableDebug) tree.Display();
    }
}
