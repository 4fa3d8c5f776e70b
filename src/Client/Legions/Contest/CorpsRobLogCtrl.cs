namespace Qingshi.Client.Legions;

/// <summary>The city's log; opened with true, that of the player's mines.</summary>
[Screen(UIID.CorpsRobLogs)]
public sealed class CorpsRobLogCtrl : UICtrlBase<CorpsRobLogView>
{
    bool isMnie;

    public static void Open(bool ofMines) => UIFace.GetSingleton().Open(UIID.CorpsRobLogs, ofMines);

    public override void SetParameters(object?[] args) => isMnie = args is [true, ..];

    public override void OnOpen() => mView.IsOfMines = isMnie;
}
