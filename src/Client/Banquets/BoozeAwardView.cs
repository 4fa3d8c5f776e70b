using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Banquets;

public sealed class BoozeAwardView : BoozeAwardViewBase
{
    const int Certain = 100;

    RowPool<FeastChoice> _choices = null!;
    DinnerConfiginit _feast = null!;
    int HeroId;

    static IEnumerable<DinnerConfiginit> Feasts => JsonMgr.GetSingleton().GetDinners().Take((int)BoozeType.TwentyFour);

    public override void OnCreate()
    {
        _choices = new(choice);
        Close_btn.Closes(UIID.BoozeAward);
        Begin_btn.Clicked = Begin;
    }

    public void OnOpen(int hero)
    {
        HeroId = hero;
        (guest_img.Sprite, guest_txt.Text) = (HeroControlview.PictureOf(hero), JsonMgr.GetSingleton().GetHeroByID(hero)?.name ?? "");
        Choose(Feasts.First());
    }

    void Choose(DinnerConfiginit feast)
    {
        _feast = feast;
        Redraw();
        gifts.Show(feast.drop.Prepend(HeroId).Zip(feast.amounts, (item, count) => new ItemData(item, count)));
        foreach (var (icon, chance) in gifts.Icons.Zip(feast.chances))
            (icon.WillGive_obj.Active, icon.ShowsName) = (chance == Certain, true);
    }

    public override void Redraw() => _choices.Show(Feasts, (widget, row) =>
    {
        var cost = widget.Show(row, row == _feast, () => Choose(row));
        if (row == _feast) Begin_btn.Offer(null, cost);
    });

    void Begin()
    {
        UIFace.GetSingleton().Close(UIID.BoozeAward);
        UIFace.GetSingleton().Close(UIID.Selecdeputy);
        BoozeMgr.Instance.SetBoozeData(BoozeMgr.Instance.Order, HeroId, _feast);
    }
}

/// <summary>One length of a feast with its price.</summary>
public sealed class FeastChoice : FeastChoiceBase
{
    public Price Show(DinnerConfiginit feast, bool chosen, Action clicked)
    {
        hours_txt.Text = $"{TimeSpan.FromSeconds(feast.time).TotalHours}小時";
        (chosen_obj.Active, Node.Get<Button>()!.Clicked) = (chosen, clicked);
        return feast.payfor is [var item, var cost] ? price.Show(item, cost) : price.Show(ItemID.Gold, 0);
    }
}
