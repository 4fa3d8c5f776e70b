using Qingshi.Art.Figures;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Consorts;

public sealed class CopperPeacockView : CopperPeacockViewBase
{
    const int Rules = 1017, GiveUpBest = 43, GiveUp = 64;
    const double Interval = .4;

    /// <summary>The occasions of her lines, in their order.</summary>
    enum Occasion { Greeting, Proposal, Accepted }

    RowPool<NameplateView> nameplateViews = null!;
    RowPool<FavourLine> _bonuses = null!;
    PeacockData? _shown;
    double _nextCultivation;

    /// <summary>With whom the player goes on until a result pleases him. He is asked again once one has, or for somebody else.</summary>
    PeacockData? _choosyAbout;
    bool isPromote;

    static ConsortModule Module => ConsortModule.GetSiongleton();

    static IEnumerable<PeacockData> InOrder =>
        CopperPeacockMgr.Instance.PeacockDataDic.Values.OrderByDescending(consort => consort.isUnlock).ThenBy(consort => consort.ID);

    public override void OnCreate()
    {
        (nameplateViews, _bonuses) = (new(plate), new(bonus));
        (promote_btn.Clicked, confirm_btn.Clicked) = (Cultivate, Confirm);
        Explain_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        property_btn.Clicked = () => CopperPeacockOverviewCtrl.Open(_shown);
    }

    static long Price => (long)JsonMgr.GetSingleton().Number(ConsortRules.CultivatePrice);

    public override void Redraw()
    {
        string? end = _shown is not { isUnlock: true } ? "她還沒有來。" : _shown.isFull ? ConsortRules.Fulfilled : null;
        promote_btn.Offer(end, price.Show(ItemID.Gold, Price));
        confirm_btn.Hindrance = end ?? (isPromote ? null : ConsortRules.NothingProposed);
    }

    public void Init()
    {
        _choosyAbout = null;
        Show(InOrder.FirstOrDefault(), Occasion.Greeting);
    }

    public void PeacockAssign(int code, PeacockData? consort)
    {
        if (code == CopperPeacockMgr.Redraw) Show(_shown, Occasion.Greeting);
        else Show(consort, CopperPeacockMgr.Instance.isAscension ? Occasion.Accepted : Occasion.Proposal);
    }

    void Show(PeacockData? consort, Occasion occasion)
    {
        if (consort == null) return;
        var row = consort.GetJsonData();
        SetBeauty(consort, occasion);
        (_shown, isPromote) = (consort, consort.Peacockattr.Count > 0);
        nameplateViews.Show(InOrder, (widget, her) => widget.Show(her, her == consort, () => Show(her, Occasion.Greeting)));
        (Name_txt.Text, grade_txt.Text, describe_txt.Text) = (row.name, consort.Grade, row.desc);
        nowGrade_txt.Text = $"{consort.Grade} / {row.times}級";
        targetGrade_txt.Text = isPromote ? $"確認後 {consort.Cultivate + 1}級" : "";
        words_txt.Text = consort.isUnlock ? row.lines.ElementAtOrDefault((int)occasion) ?? "" : row.condition_desc + "，她便會來。";
        _bonuses.Show(consort.NowPeacockattr, (line, now) => line.Show(consort, now.Key));
        Redraw();
    }

    /// <summary>Who hasn't come yet is a shadow.</summary>
    void SetBeauty(PeacockData consort, Occasion occasion)
    {
        var stand = RawImage_rect.Get<FigureStand>()!;
        if (consort != _shown) stand.Show(Cast.Find(consort.GetJsonData().show));
        RawImage_rect.Get<UIBillboard>()!.IsShadow = !consort.isUnlock;
        if (occasion == Occasion.Accepted) stand.Figure?.Node.Get<AnimatorPlayer>()?.RandomPlay(reset: true);
    }

    void Cultivate()
    {
        if (_shown is not { } consort || Clock.RealNow < _nextCultivation) return;
        _nextCultivation = Clock.RealNow + Interval;
        if (consort.isMax) TipCtrl.Ask(GiveUpBest, () => Module.Cultivate(consort));
        else if (isPromote && _choosyAbout != consort) TipCtrl.Ask(GiveUp, TryOn, null, Price);
        else Module.Cultivate(consort);

        void TryOn()
        {
            _choosyAbout = consort;
            Module.Cultivate(consort);
        }
    }

    void Confirm()
    {
        if (_shown == null || !isPromote) return;
        (isPromote, _choosyAbout) = (false, null);
        Module.Accept(_shown);
    }
}

/// <summary>One of her attributes on its way to the cap, with the result that waits.</summary>
public sealed class FavourLine : FavourLineBase
{
    public void Show(PeacockData consort, Attr attribute)
    {
        var (now, cap) = (consort.NowPeacockattr.Of(attribute), consort.CapOf(attribute));
        bool waits = consort.Peacockattr.TryGetValue(attribute, out float result);
        (attribute_txt.Text, present_txt.Text, share_img.Share) = (AttrUtil.GetAttribute(attribute), $"+{now}", now / cap);
        indicate_trf.Active = waits;
        target_txt.Text = waits ? $"+{result}（{cap}）" : $"上限 {cap}";
        target_txt.Style = Styles.Text(!waits ? "note right" : consort.isMax ? "value unaffordable right" : "value gain right");
    }
}
