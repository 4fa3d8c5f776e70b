using Qingshi.Client.Players;

namespace Qingshi.Client.Legions;

/// <summary>The great tent: the legion's card, its members, applicants and log, and the doors to all that it does.</summary>
[Screen(UIID.CorpsMain)]
public sealed class CorpsMainCtrl : UICtrlBase<CorpsMainView>, IForMembers
{
    public override void OnOpen() => mView.Open();

    public override void OnClose() => UIFace.GetSingleton().Close(UIID.Corps);
}
