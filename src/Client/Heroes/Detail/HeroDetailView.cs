using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>The frame around the tabs: the list at the side, the figure with his gear and his post, level and power.</summary>
public sealed partial class HeroDetailView : HeroDetailViewBase
{
    const int Rules = 1008;
    const float CountTime = .4f, PostHeight = 53, PostRim = 28, MostPosts = 7;

    (Toggle Toggle, Node Panel, Action Fill)[] _tabs = [];
    RowPool<HeroHead> _side = null!;
    RowPool<PostChoice> _posts = null!;
    Routine? _counting;

    /// <summary>The list at the side keeps its order while the page is open, though who is raised grows stronger than others.</summary>
    int[] _order = [];

    /// <summary>The power that is written, and the one to which it runs.</summary>
    long _power, _newPower;

    public HeroData Hero { get; private set; } = null!;
    public EHEROSHOWTYPE showType { get; private set; }

    /// <summary>A page of the catalogue: the hero as he is when he is won, and nothing can be done with him.</summary>
    public bool isOnlyShow { get; private set; }

    /// <summary>Why nothing can be done with him there; null for an own hero.</summary>
    string? _whyIdle;

    int heroID => Hero.HeroId;
    static JsonMgr Tables => JsonMgr.GetSingleton();
    static HeroModule Module => HeroModule.GetSiongleton();

    public override void OnCreate()
    {
        _tabs =
        [
            (card_tog, Card_trf, ShowCard), (officer_tog, Officer_trf, ShowOfficer), (divination_tog, Divination_trf, ShowDivination),
            (skill_tog, Skill_trf, ShowSkill), (relation_tog, Relation_trf, ShowRelation), (detail_tog, Detail_trf, ShowDetail),
        ];
        foreach (var (tab, (toggle, _, _)) in _tabs.Index()) toggle.WhenChosen(() => ShowType((EHEROSHOWTYPE)tab));
        (_side, _posts) = (new(headGo), new(post));
        var face = UIFace.GetSingleton();
        ddArrow_btn.Clicked = ShowPopList;
        Add_btn.Clicked = () => ExppoolCtrl.Open(heroID);
        detail_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        show_btn.Clicked = () => HeroShare.Ask(Hero);
        Intensify_btn.Clicked = () => Module.StrengthenEquip(heroID);
        Dress_btn.Clicked = () => OneKey.Dress(Hero);
        dressoff_btn.Clicked = () => OneKey.Undress(Hero);
        CreateCard();
        CreateOfficer();
        CreateSkill();
        CreateDivination();
    }

    public override void Redraw()
    {
        ShowRight();
        ShowSide(move: false);
        RefreshFighting();
    }

    /// <summary>With <paramref name="move"/> the list at the side scrolls to the hero.</summary>
    public void Open(int heroid, EHEROSHOWTYPE type, bool move)
    {
        var owned = HeroMgr.Instance.GetHeroData(heroid);
        isOnlyShow = type == EHEROSHOWTYPE.OnlyShow || owned is not { UnLock: true };
        Hero = isOnlyShow ? new(heroid) : owned!;
        _whyIdle = !isOnlyShow ? null : owned is { UnLock: true } ? HeroRules.OnlyListed : HeroRules.NotHired;
        (currentSkill, _totem, Template_obj.Active, _power, _newPower) = (0, 0, false, Hero.FightPower, -1);
        if (move) _order = [];
        SetButtonState();
        ShowType(isOnlyShow ? EHEROSHOWTYPE.Card : type);
        ShowSide(move);
        RefreshFighting();
        if (isOnlyShow) return;
        NotifyMgr.Instance.CreateNotify($"{HeroHead.DotOf(heroID)}_herodetail", starnotify_trf, default);
        NotifyMgr.Instance.CreateNotify($"{HeroHead.DotOf(heroID)}_relation", relationnotify_trf, default);
        NotifyMgr.Instance.CreateNotify($"{HeroHead.DotOf(heroID)}_gear", gearnotify_trf, default);
    }

    void SetButtonState()
    {
        foreach (var own in (Component[])[officer_tog, divination_tog, show_btn, ddArrow_btn]) own.Node.Active = !isOnlyShow;
        relationnotify_trf.Active = starnotify_trf.Active = gearnotify_trf.Active = !isOnlyShow;
        saying_txt.Text = isOnlyShow ? HeroPlate.Motto(Hero.JsonData) : "";
        Power_txt.Node.Active = powerName_txt.Node.Active = !isOnlyShow;
    }

    public void ShowType(EHEROSHOWTYPE type)
    {
        showType = type;
        var (toggle, panel, fill) = _tabs[(int)type];
        toggle.SetSilently(true);
        foreach (var tab in _tabs) tab.Panel.Active = tab.Panel == panel;
        LOfficer_obj.Active = type == EHEROSHOWTYPE.Officer;
        Left_obj.Active = !LOfficer_obj.Active;
        Divination.Node.Active = totemButtons_obj.Active = type == EHEROSHOWTYPE.Divination;
        Equip.Node.Active = gearButtons_obj.Active = !totemButtons_obj.Active;
        ShowLeft();
        fill();
    }

    public void ShowRight() => ShowType(showType);

    public void ShowLeft()
    {
        if (Left_obj.Active) figure.Show(heroID);
        plate.Show(Hero.JsonData, Hero.Star);
        Equip.SetView(heroID, isOnlyShow, particle: true);
        Dress_btn.Hindrance = _whyIdle ?? OneKey.WhyNotDress(Hero);
        dressoff_btn.Hindrance = _whyIdle ?? OneKey.WhyNotUndress(Hero);
        Intensify_btn.Hindrance = _whyIdle ?? HeroModule.WhyNotStrengthen(Hero);
        show_txt.Text = Hero.Officer < 1 ? "未任官職" : Tables.GetOfficerByID(Hero.Officer)?.Post ?? "";
        ddofficer_img.Show(Tables.GetHeroRareByID(Hero.Rare)!.Stamp);
        int[] open = HeroMgr.Instance.GetUnLockOfficer(Hero.Rare);
        Template_obj.Box.Height = Math.Min(open.Length, MostPosts) * PostHeight + PostRim;
        _posts.Show(open, (choice, id) => choice.Show(Tables.GetOfficerByID(id)!, ChoosePost));
    }

    public void ShowPopList() => Template_obj.Active = !Template_obj.Active;

    void ChoosePost(int id)
    {
        ShowPopList();
        Module.OnTakeOfficer(heroID, id);
    }

    public void ShowSide(bool move)
    {
        (LeftLevel_txt.Text, levelLimit_txt.Text) = ($"{Hero.Level}", isOnlyShow ? "" : $"/{Role.Instance.Level}");
        Exp_img.Share = Hero.LevelShare;
        Exp_txt.Text = Hero.NeedHero > 0 ? $"{Util.Amount(Hero.Exp)}/{Util.Amount(Hero.NeedHero)}" : Offers.TopLevel;
        Add_btn.Hindrance = _whyIdle ?? (Hero.NeedHero == 0 ? Offers.TopLevel
            : Hero.Level >= Role.Instance.Level ? Tables.Text(ErrorConst.武將等級已達到上限) : null);
        _order = [.. _order.Union(HeroMgr.Instance.UnLockHero.Select(hero => hero.HeroId))];
        _side.Show(isOnlyShow ? [Hero] : _order.Select(id => HeroMgr.Instance.GetHeroData(id)!),
            (cell, hero) => cell.Offer(hero, hero == Hero, TurnTo));
        if (!move || _side.Rows.FirstOrDefault(cell => cell.head.HeroId == heroID) is not { } chosen) return;
        Arrangement.Arrange(Node);
        side_sr.Show(chosen.Node);
    }

    void TurnTo(HeroData hero)
    {
        if (hero != Hero) Open(hero.HeroId, showType, move: false);
    }

    /// <summary>A power that has changed runs to its new number.</summary>
    public void RefreshFighting()
    {
        score_txt.Text = $"{Hero.JsonData.ability}";
        long from = _power, to = Hero.FightPower;
        if (to == _newPower) return;
        _newPower = to;
        _counting?.Stop();
        _counting = this.Tweened(from == to ? 0 : CountTime,
            share => Power_txt.Text = Util.Amount(_power = from + (long)((to - from) * (double)share)));
    }
}

public sealed class PostChoice : PostChoiceBase
{
    public void Show(Officer post, Action<int> chosen) => (post_txt.Text, Node.Get<Button>()!.Clicked) = (post.Post, () => chosen(post.ID));
}
