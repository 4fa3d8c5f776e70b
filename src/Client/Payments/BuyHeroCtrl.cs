namespace Qingshi.Client.Payments;

/// <summary>What the first recharge brings.</summary>
[Screen(UIID.BuyHero)]
public sealed class BuyHeroCtrl : UICtrlBase<BuyHeroView>;
