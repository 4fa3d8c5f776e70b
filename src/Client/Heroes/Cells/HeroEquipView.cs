using Qingshi.Client.Equipment;

namespace Qingshi.Client.Heroes;

/// <summary>Where the gear and totems of another player's hero came from: his card, or the chat.</summary>
public enum HeroShowType { Oneself, Show }

/// <summary>The eight places for a hero's gear.</summary>
public sealed class HeroEquipView : HeroEquipViewBase
{
    List<EquipPartView> Slots => field ??= Node.GetAll<EquipPartView>();

    /// <summary>One of the player's heroes: a click opens what is worn, or the choice for an empty place.</summary>
    public void SetView(int heroId, bool isOnlyShow, bool particle)
    {
        if (HeroMgr.Instance.GetHeroData(heroId) is not { } hero) return;
        foreach (var slot in Slots) slot.SetView(hero, isOnlyShow, particle);
    }

    /// <summary>A hero of any player, only to look at.</summary>
    public void SetView(HeroData hero, HeroShowType heroShow)
    {
        var store = EquipMgr.Instance;
        foreach (var slot in Slots)
        {
            long worn = hero.Equips?.ElementAtOrDefault(EquipMgr.PartToIndex(slot.part)) ?? 0;
            slot.SetView(heroShow == HeroShowType.Show ? store.GetShowData(worn) : store.GetEquipData(worn));
        }
    }
}

/// <summary>A hero's grooves for totems; those that his level hasn't opened say when it will.</summary>
public sealed class HeroDivinationView : HeroDivinationViewBase
{
    RowPool<DivinationItemView>? _grooves;

    /// <summary>With <paramref name="isMonster"/> he is any player's, and only to look at.</summary>
    public void SetHeroTotemView(HeroData hero, bool isMonster, HeroShowType showType)
    {
        var store = TotemMgr.Instance;
        Func<long, TotemData?> find = showType == HeroShowType.Show ? store.GetShowTotem
            : isMonster ? store.FindTotem : store.GetTotemByID;
        (_grooves ??= new(div)).Show(HeroMgr.UnLockLv.Index(), (groove, opens) =>
        {
            if (hero.Level < opens.Item) groove.Lock(opens.Item);
            else groove.SetView(find(hero.Totems?.ElementAtOrDefault(opens.Index) ?? 0), isMonster);
        });
    }
}
