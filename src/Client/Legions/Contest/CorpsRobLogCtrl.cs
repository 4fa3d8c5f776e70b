using Qingshi.Client.Players;

namespace Qingshi.Client.Legions;

/// <summary>The city's log; opened with true, that of the player's mines.</summary>
[Screen(UIID.CorpsRobLogs)]
public sealed class CorpsRobLogCtrl() : UICtrlBase<CorpsRobLogView, bool>(false), IForMembers
{
    bool isMnie => Arguments;

    bool IForMembers.ShowsLegion => !isMnie;

    public static void Open(bool ofMines) => Open(UIID.CorpsRobLogs, ofMines);

    public override void OnOpen() => mView.IsOfMines = isMnie;
}
