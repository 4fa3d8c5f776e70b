using Qingshi.Client.Players;

namespace Qingshi.Samples;

public static class PaymentSamples
{
    [Sample("shop-recharge", UIID.Recharge)]
    public static void Recharge()
    {
        Open(UIID.Recharge);
        (Role.Instance.VipMonthNum, Role.Instance.VipYearNum, Role.Instance.VipYearTm) = (23, 301, 1);
    }

    [Sample("shop-first-recharge", UIID.BuyHero)]
    public static void FirstRecharge()
    {
        UISamples.Backdrop();
        Open(UIID.BuyHero);
    }

    static void Open(UIID screen)
    {
        PlayerSamples.SignIn();
        UIFace.GetSingleton().Open(screen);
    }
}
