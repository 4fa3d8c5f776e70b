using System.Collections;
using System.Numerics;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class RecruitingAwardView : RecruitingAwardViewBase
{
    const int RevealSound = 100616, LimitFree = 2384;

    /// <summary>More results than these come all at once, in small cells and without showcases.</summary>
    const int OneByOne = 10;

    static readonly (Vector2 Cell, float Scale) s_alone = (new(400, 440), 1.7f), s_few = (new(240, 220), 1), s_many = (new(146, 152), .72f);

    readonly Wait _pause = new(.18);
    RowPool<RecruitResult> _cells = null!;
    Routine? _showing;

    /// <summary>Where these results came from, whatever is drawn or opened afterwards.</summary>
    LotteryType type = LotteryType.HighOne;
    bool _isLimited;

    public IEnumerable<RecruitResult> showItem => _cells.Rows;

    public override void OnCreate() => (_cells, sure_btn.Clicked) = (new(itemUI), ClickSure);

    static void ClickSure() => UIFace.GetSingleton().Close(UIID.RecruitingAward);

    public void SetAwardView(List<ItemData> items)
    {
        var role = Role.Instance;
        _isLimited = role.isLimitHero;
        if ((_isLimited ? role.limitHeroType : role.lottery) is not LotteryType.None and var drawn) type = drawn;
        if (items is [var gift, ..])
        {
            buyitem.SetInfo(gift.ItemId, 1);
            buyitemname_txt.Text = $"{gift.Config.name} ×{gift.ItemNum}";
        }
        CloseItem();
        updateCost();
        _showing = Run(ShowAward([.. items.Skip(1)]));
    }

    public void CloseItem() => _showing?.Stop();

    IEnumerator ShowAward(List<ItemData> awards)
    {
        bool atOnce = awards.Count > OneByOne;
        buttons_obj.Active = false;
        results.Columns = Math.Clamp(awards.Count, 1, atOnce ? 10 : 5);
        (results.CellSize, float scale) = atOnce ? s_many : awards.Count == 1 ? s_alone : s_few;
        _cells.Show(awards, (cell, _) => cell.Hide(scale));
        results_sr.Share = new(0, 1);
        while (IsOpen(UIID.RecruitEffect)) yield return null;

        var met = new HashSet<HeroData>();
        foreach (var (cell, award) in _cells.Rows.Zip(awards))
        {
            var hero = award.Type == FuncType.HERO ? HeroMgr.Instance.GetHeroData(award.ItemId - HeroRules.AsItem) : null;
            // Who comes twice in one draw was new only the first time.
            if (hero != null && !met.Add(hero)) hero.isPiece = true;
            if (hero != null && !atOnce) ShowHeroCtrl.Open(hero.HeroId);
            while (IsOpen(UIID.ShowHero)) yield return null;
            cell.Show(hero is { isPiece: true } ? new(hero.HeroId, hero.StarGrow.sellnum) : award, hero, isAlone: awards.Count == 1);
            if (!atOnce || award == awards[0]) SoundMgr.Instance.PlaySound(RevealSound);
            if (!atOnce) yield return _pause;
        }
        buttons_obj.Active = true;
    }

    static bool IsOpen(UIID screen) => UIFace.GetSingleton().GetCtrl(screen)!.IsOpen();

    public override void Redraw() => updateCost();

    public void updateCost()
    {
        bool once = type is LotteryType.OrdinaryOne or LotteryType.HighOne;
        morehundred.Node.Active = type is LotteryType.OrdinaryTen or LotteryType.OrdinaryHundred;
        morehundred.Show(LotteryType.OrdinaryHundred, "再招百次", MoreOne);
        more.Show(morehundred.Node.Active ? LotteryType.OrdinaryTen : type, once ? "再招一次" : "再招十次", MoreOne);
        if (!_isLimited) return;
        more.Ask(ItemID.Gold, (long)JsonMgr.GetSingleton().Number(once ? ActivityRules.LimitOnePrice : ActivityRules.LimitTenPrice));
        if (!once || RecruitModule.GetSiongleton().FreeLimitDraws() is not (> 0 and var free)) return;
        more.Ask(ItemID.Gold, 0);
        more.price.price_txt.Text = JsonMgr.GetSingleton().Text(LimitFree, free);
    }

    void MoreOne(LotteryType kind)
    {
        if (_isLimited) RecruitModule.GetSiongleton().BuyLimitHero(kind);
        else RecruitModule.GetSiongleton().OnLottery(kind);
    }
}

/// <summary>One result of a draw; a hero has the light of his grade behind him, and so has whatever comes alone.</summary>
public sealed class RecruitResult : RecruitResultBase
{
    public ItemData? Item { get; private set; }

    public void Hide(float scale) => (Item, body_obj.Active, body_obj.Scale) = (null, false, new(scale));

    public void Show(ItemData item, HeroData? hero, bool isAlone)
    {
        (Item, body_obj.Active, name_txt.Text) = (item, true, item.Config.name);
        name_txt.Colour = Palette.NameOnLacquer(ItemData.RarityOf(item.Config));
        icon.EffectSetInfo(item.ItemId, item.ItemNum);
        icon.item.ShowsName = false;
        icon.Play();
        (effect_img.Node.Active, new_obj.Active) = (hero != null || isAlone, hero is { isPiece: false });
        effect_img.Colour = hero != null ? HeroCard.LightOf(hero.JsonData) : Palette.Of(ItemData.RarityOf(item.Config));
    }
}
