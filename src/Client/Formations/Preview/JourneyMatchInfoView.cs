using Qingshi.Client.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

public sealed class JourneyMatchInfoView : JourneyMatchInfoViewBase
{
    public enum EMatchInfo { Equip, Totem }

    RowPool<HeroHeadView> _heads = null!;
    HeroData? monster;

    /// <summary>Tells where the hero's gear and totems are looked up.</summary>
    public HeroShowType heroType { get; set; }

    /// <summary>The tab stays when another hero is chosen.</summary>
    public EMatchInfo showType { get; private set; }

    public HeroFigure Figure => hero_obj.Get<HeroFigure>()!;

    public override void OnCreate()
    {
        _heads = new(headGo);
        hero_obj.Get<FigureStand>()!.DegreesPerUnit = 1;
        equip_tog.Changed = on => ShowType(on ? EMatchInfo.Equip : EMatchInfo.Totem);
        divination_tog.Changed = on => ShowType(on ? EMatchInfo.Totem : EMatchInfo.Equip);
    }

    public void Open(List<HeroData> heroes, int select)
    {
        if (heroes.ElementAtOrDefault(select) is not { } hero) return;
        monster = hero;
        Figure.Show(hero.HeroId);
        (showType == EMatchInfo.Equip ? equip_tog : divination_tog).SetSilently(true);
        ShowType(showType);
        ShowLeft(hero);
        ShowSide(heroes, select);
    }

    public void ShowType(EMatchInfo tab)
    {
        (showType, Equip_obj.Active, Divination_obj.Active) = (tab, tab == EMatchInfo.Equip, tab == EMatchInfo.Totem);
        if (monster == null) return;
        if (tab == EMatchInfo.Equip) Equip_obj.Get<HeroEquipView>()!.SetView(monster, heroType);
        else Divination_obj.Get<HeroDivinationView>()!.SetHeroTotemView(monster, isMonster: true, heroType);
    }

    void ShowLeft(HeroData hero)
    {
        plate.Show(hero.JsonData, hero.Star);
        show_txt.Text = JsonMgr.GetSingleton().GetOfficerByID(hero.Officer)?.Post ?? "無";
        (Power_txt.Text, LeftLevel_txt.Text) = (Util.Amount(hero.FightPower), $"{hero.Level}");
        score_txt.Text = $"{hero.JsonData.ability}";
    }

    void ShowSide(List<HeroData> heroes, int select) => _heads.Show(heroes.Index(), (head, entry) =>
    {
        head.SetHeroInfo(entry.Item.HeroId, entry.Item.Rare, entry.Item.Star, entry.Item.Level);
        head.SetSelect(entry.Index == select);
        head.Button.Clicked = () => Open(heroes, entry.Index);
    });
}
