using Qingshi.Client.Equipment;

namespace Qingshi.Client.Heroes;

// The tab with the totems that nobody wears.
partial class HeroDetailView
{
    /// <summary>Only good for feeding others.</summary>
    const int OfferingJade = 40044;

    RowPool<DivinationItemView> _freeTotems = null!;

    /// <summary>The one that was tapped last.</summary>
    long _totem;

    void CreateDivination()
    {
        _freeTotems = new(totemGo);
        gotoDiv_btn.Opens(UIID.Divination);
        take_btn.Clicked = () => OneKey.WearTotems(Hero);
        takeoff_btn.Clicked = () => OneKey.TakeOffTotems(Hero);
    }

    void ShowDivination()
    {
        Divination.SetHeroTotemView(Hero, isMonster: false, HeroShowType.Oneself);
        (take_btn.Hindrance, takeoff_btn.Hindrance) = (OneKey.WhyNotWearTotems(Hero), OneKey.WhyNotTakeOffTotems(Hero));
        var free = TotemMgr.Instance.GetUnDressTotem();
        noTotem_obj.Active = free.Length == 0;
        _freeTotems.Show(free, (cell, totem) =>
        {
            cell.SetView(totem, isMonster: true);
            cell.IsSelected = totem.ul == _totem;
            cell.Button.Clicked = () => ChooseTotem(totem);
        });
    }

    void ChooseTotem(TotemData totem)
    {
        _totem = totem.ul;
        ShowDivination();
        DivinationTip.Open(totem, totem.ItemID == OfferingJade ? SHOWBUTTON.Null : SHOWBUTTON.Etake, heroID);
    }
}
