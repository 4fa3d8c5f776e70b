namespace Qingshi.Client.Shops;

/// <summary>What the first recharge brings.</summary>
[Screen(UIID.BuyHero)]
public sealed class BuyHeroCtrl : UICtrlBase<BuyHeroView>;
