using Qingshi.Client.Players;

namespace Qingshi.Client.Legions;

/// <summary>The legion's door in the city. It shows nothing, and leads to the tent or to the list of legions.</summary>
[Screen(UIID.Corps)]
public sealed class CorpsClickCtrl : UICtrlBase<CorpsClickView>
{
    /// <summary>Only once it stands on the stack, so that what it opens stands above it.</summary>
    public static void LeadOn(IUICtrl top)
    {
        if (top is CorpsClickCtrl) UIFace.GetSingleton().Open(Role.Instance.Corps != 0 ? UIID.CorpsMain : UIID.CorpsJoin);
    }
}
