using Qingshi.Tables;

namespace Qingshi.Client.Pve;

/// <summary>A look at the heroes of a line-up. Opened with them, the index of the first to show, and optionally their kind.</summary>
[Screen(UIID.JourneyMatchInfo)]
public sealed class JourneyMathcInfoCtrl : UICtrlBase<JourneyMatchInfoView>
{
    List<HeroData> monsters = [];
    int select;
    HeroShowType heroType;

    public override void SetParameters(object?[] args)
    {
        (monsters, select) = args is [List<HeroData> heroes, int index, ..] ? (heroes, index) : ([], 0);
        heroType = args is [_, _, HeroShowType type] ? type : HeroShowType.Oneself;
    }

    public override void OnInit() => mView.close_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.JourneyMatchInfo);

    public override void OnOpen() => OnRepeat();

    public override void OnRepeat() => mView.Open(monsters, select, heroType);
}

public sealed class JourneyMatchInfoView : JourneyMatchInfoViewBase
{
    RowPool<HeroHeadView> _heads = null!;

    public override void OnCreate() => _heads = new(headGo);

    public void Open(List<HeroData> heroes, int select, HeroShowType heroType)
    {
        if (heroes.ElementAtOrDefault(select) is not { } hero) return;
        figure.Show(hero.HeroId);
        plate.Show(hero.JsonData, hero.Star);
        show_txt.Text = JsonMgr.GetSingleton().GetOfficerByID(hero.Officer)?.Post ?? "無";
        (Power_txt.Text, score_txt.Text, LeftLevel_txt.Text) = (Util.Amount(hero.FightPower), $"{hero.JsonData.niubility}", $"{hero.Level}");
        equips.SetView(hero, heroType);
        totems.SetHeroTotemView(hero, isMonster: true, heroType);
        _heads.Show(heroes.Index(), (head, entry) =>
        {
            head.SetHeroInfo(entry.Item.HeroId, entry.Item.Rare, entry.Item.Star, entry.Item.Level);
            head.SetSelect(entry.Index == select);
            head.Button.Clicked = () => Open(heroes, entry.Index, heroType);
        });
    }
}
