using JsonData;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Client.Activities;

/// <summary>What one row of an award list says and does.</summary>
/// <param name="Id">Of the goal, among those that one list shows.</param>
/// <param name="State">One of <see cref="DayState"/>.</param>
public sealed record AwardOffer(int Id, string Title, IEnumerable<ItemData> Rewards, int State, Action Claim)
{
    /// <summary>A second line below the title.</summary>
    public string Detail { get; init; } = "";

    /// <summary>The sprite that stands in place of the title.</summary>
    public int TitlePicture { get; init; }
    public string Progress { get; init; } = "";

    /// <summary>The screen in which a goal that isn't met is pursued.</summary>
    public UIID? Way { get; init; }
    public string Verb { get; init; } = "領取";

    /// <summary>Most are given.</summary>
    public Price Price { get; init; }
}

/// <summary>Goals with their rewards: what can be claimed comes first and what is done comes last, as the list is opened.</summary>
public sealed class AwardList : AwardListBase
{
    RowPool<AwardRow>? _rows;
    SteadyOrder? _order;

    public IEnumerable<AwardRow> Rows => _rows?.Rows ?? [];

    /// <summary>Of the pennants on which the titles stand.</summary>
    public string Colour { get; set; } = "a8342a";

    /// <param name="offers">The goals.</param>
    /// <param name="page">Tells them from the goals of another tab.</param>
    public void Show(IEnumerable<AwardOffer> offers, object? page = null) =>
        (_rows ??= new(row)).Show((_order ??= new(this)).Of(offers.OrderByDescending(GetState), offer => offer.Id, page),
            (shown, offer) => shown.SetInfo(offer, SKColor.Parse(Colour)), offer => offer.Id);

    static int GetState(AwardOffer offer) =>
        offer.State switch { DayState.Claimable => 3, DayState.Unmet or DayState.NotOpen => 2, _ => 1 };
}

public sealed class AwardRow : AwardRowBase
{
    public void SetInfo(AwardOffer offer, SKColor colour)
    {
        pennant_img.Colour = colour;
        (tittle_txt.Text, detail_txt.Text, pro_txt.Text) = (offer.Title, offer.Detail, offer.Progress);
        foreach (var line in (Label[])[tittle_txt, detail_txt, pro_txt]) line.Node.Active = line.Text != "";
        tittle_img.Node.Active = offer.TitlePicture != 0;
        if (tittle_img.Node.Active) tittle_img.Show(offer.TitlePicture);
        rewards.Show(offer.Rewards);
        foreach (var icon in rewards.Icons) icon.shade_obj.Active = offer.State is DayState.Claimed or DayState.Over;

        getaward_btn.Node.Active = effect_obj.Active = offer.State == DayState.Claimable;
        unaward_btn.Node.Active = offer is { State: DayState.Unmet, Way: not null };
        (getaward_btn.Clicked, verb_txt.Text) = (offer.Claim, offer.Verb);
        bool isSold = offer.Price.Amount > 0;
        if (isSold) getaward_btn.Offer(null, offer.Price);
        getaward_btn.Node.Get<Surface>()!.Style = Styles.Get(isSold ? "button primary" : "button jade");
        if (offer.Way is { } way) unaward_btn.Opens(way);
        state_txt.Node.Active = !getaward_btn.Node.Active && !unaward_btn.Node.Active;
        state_txt.Style = Styles.Text(offer.State == DayState.Claimed ? "heading 28 gain centred" : "heading 28 faint centred");
        state_txt.Text = offer.State switch
        {
            DayState.Claimed => $"已{offer.Verb}", DayState.Over => "已過期", DayState.NotOpen => "未開啟", _ => "未達成",
        };
    }
}

/// <summary>The tables' and messages' ways to write rewards, as icons take them.</summary>
static class Awards
{
    public static IEnumerable<ItemData> AsItems(this IEnumerable<AwardData> gifts) =>
        gifts.Select(gift => new ItemData(gift.item, gift.num));

    public static IEnumerable<ItemData> AsItems(this IEnumerable<Reward> gifts) =>
        gifts.Where(gift => IsMine(gift.camp)).Select(gift => new ItemData(gift.item, gift.num));

    public static IEnumerable<ItemData> AsItems(this IEnumerable<Msg.awardItem> gifts) =>
        gifts.Where(gift => IsMine((int)gift.Camp)).Select(gift => new ItemData((int)gift.Id, (int)gift.Number));

    static bool IsMine(int camp) => camp == 0 || camp == Role.Instance.Camp;
}
