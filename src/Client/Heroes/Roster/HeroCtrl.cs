namespace Qingshi.Client.Heroes;

/// <summary>All heroes: those whom the player owns, then the others with their pieces.</summary>
[Screen(UIID.Hero)]
public sealed class HeroCtrl : UICtrlBase<HeroView>;
