using Qingshi.Protocol;

namespace Qingshi.Client.Player;

/// <summary>The way to the two halls of the mall, whose goods the server then sends.</summary>
static class Malls
{
    const int VipHall = 1, LimitedHall = 2, LimitedShop = 7;

    public static void Open(bool vip)
    {
        if (UIFace.GetSingleton().Open(UIID.Mall, vip ? VipHall : LimitedHall) == null) return;
        if (vip) Client.GetSiongleton().Send(MsgId.CCMD_OPEN_MALL, openWait: true);
        else Client.GetSiongleton().Send(MsgId.CCMD_OPEN_SHOP, LimitedShop, Role.Instance.RoleId, openWait: true);
    }
}
