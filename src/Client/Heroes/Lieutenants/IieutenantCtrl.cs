using Qingshi.Client.Players;

namespace Qingshi.Client.Heroes;

/// <summary>The seats beside the heroes of a line-up.</summary>
[Screen(UIID.Iieutenant)]
public sealed class IieutenantCtrl() : UICtrlBase<IieutenantView, StubType>(StubType.PVE)
{
    StubType stubType => Arguments;

    /// <summary>Tells whether the function is open to the player yet.</summary>
    public static bool Open(StubType type) => Open(UIID.Iieutenant, type) != null;

    public override void OnOpen() => mView.Init(stubType);

    public override void OnClose()
    {
        ZEventSystem.Dispatch(EventConst.ONUPDATESTUB);
        ZEventSystem.Dispatch(EventConst.ONSTUBCHANGE);
    }
}
