using System.Numerics;
using JsonData;
using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// The tab with the hero's bonds.
partial class HeroDetailView
{
    const double SparksTime = 1.5;

    RowPool<RelationItem>? _bonds;

    void ShowRelation()
    {
        var all = (Tables.GetRelationGroupByID(heroID)?.relation ?? []).Select(Tables.GetRelationByID).OfType<Relation>().ToArray();
        (_bonds ??= new(relationGo)).Show(all.Where(bond => bond.condition <= Role.Instance.Level), (row, bond) => row.SetView(bond, Hero));
        noRelation_obj.Active = !_bonds.Rows.Any();
        noRelation_txt.Text = all.Length == 0 ? "這位武將獨來獨往，沒有羈絆" : $"主公 {all.Min(bond => bond.condition)} 級時，第一段羈絆揭曉";
    }

    /// <summary>Sparks fly, and then they are gone: the tab may be opened again.</summary>
    public void LiveRelation()
    {
        particle_obj.Active = true;
        this.After(SparksTime, () => particle_obj.Active = false);
    }
}

/// <summary>A bond with its members, what it gives and what it still needs.</summary>
public sealed class RelationItem : RelationItemBase
{
    static readonly Vector2 s_tipOffset = new(52, 10);

    RowPool<HeroHeadView>? _heroes;
    RowPool<ItemUIView>? _gear;

    /// <summary>Tells whether the bond waits to be made.</summary>
    public bool SetView(Relation config, HeroData mainHero)
    {
        var tables = JsonMgr.GetSingleton();
        bool withGear = config.type == HeroRules.GearBond;
        var record = mainHero.Relations.Select(EquipMgr.Instance.GetEquipData).FirstOrDefault(own => own?.EquipId == config.ID);
        HeroData[] heroes = withGear ? [] : [.. config.relation.Select(HeroMgr.Instance.GetHeroData).OfType<HeroData>()];
        (_heroes ??= new(headGo)).Show(heroes, ShowHero);
        (_gear ??= new(itemGo)).Show(withGear ? config.relation : [], (icon, item) =>
        {
            icon.SetInfo(item, 1);
            icon.IsGrey = mainHero.GetEquip()?.Any(piece => piece?.EquipId == item) != true;
        });

        int level = record?.StrengthenLv ?? (withGear ? ItemData.ConfigOf(config.relation[^1]).rare : heroes.Min(hero => hero.Star));
        (name_txt.Text, attr_txt.Text) = (config.name, GearText.Line(HeroAttributes.Bond(tables, config.ID, level)[0]));
        (up_txt.Text, upnum_txt.Text) = withGear ? ("啟動條件", "裝備後自動啟動")
            : record == null ? ("啟動條件", "收集上述武將")
            : ("升級條件", level >= HeroRules.HighestBond ? "已達滿級!" : $"全部武將達到{level + 1}星");
        bool ready = !withGear && record == null && mainHero.UnLock && heroes.All(hero => hero.UnLock);
        (activated_obj.Active, activat_obj.Active, select_cr.Node.Active) = (record != null, ready, ready);
        select_cr.Node.Get<Surface>()!.Traits = new() { Rarity = Art.Rarity.Orange };
        activat_obj.Get<Button>()!.Clicked = () => HeroModule.GetSiongleton().OnLiveRelation(mainHero.HeroId, config.ID);
        return ready;
    }

    static void ShowHero(HeroHeadView head, HeroData hero)
    {
        head.SetHeroInfo(hero.HeroId, hero.Rare, hero.Star, isLock: !hero.UnLock);
        EventListener.Get(head).Press = () =>
            new(TipsType.HeroTip, Alignment.RT, hero.HeroId, new(head.Node.WorldPosition.X, head.Node.WorldPosition.Y), s_tipOffset);
    }
}
