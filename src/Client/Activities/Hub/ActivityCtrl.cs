using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The hub: open it with one of its three doors, or without an argument for all that is open.</summary>
[Screen(UIID.Activity)]
public sealed class ActivityCtrl() : UICtrlBase<UIActivityView, int>(ActivityCtrl.AllDoors)
{
    const int AllDoors = -1;

    static readonly string[] s_titles = ["福利", "活動", "VIP 禮包"];

    int openType => Arguments;

    public static void Open(int door) => Open(UIID.Activity, door);

    public override void OnOpen()
    {
        Listen(EventConst.ONSELECTACTIVITY, mView.tabs, nameof(ActivityTabs.Select));
        mView.frame.Title = s_titles.ElementAtOrDefault(openType) ?? mView.config.Title;
        var openAct = JsonMgr.GetSingleton().GetAllActivity().Where(row => IsOffered((ActivityType)row.ID));
        mView.tabs.Show([.. openAct], EventConst.ONSELECTACTIVITY, id => DotOf((ActivityType)id));
    }

    static string DotOf(ActivityType type) => $"OpenActivity_{ActivityModule.GetOwnerName(type)}_{type}";

    bool IsOffered(ActivityType type) =>
        ActivityModule.GetSiongleton().IsActivityOpen(type) && (openType == AllDoors || openType == ActivityModule.GetActivityOwner(type));
}
