using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// The tab with the hero's rank and the posts that it opens.
partial class HeroDetailView
{
    const int TakeFromHolder = 1;

    RowPool<HeroRiseRow> _rises = null!;
    RowPool<OfficerItem> _officers = null!;

    HeroRare? NextRank => Hero.Rare < HeroMgr.MaxHeroRare ? Tables.GetHeroRareByID(Hero.Rare + 1) : null;

    void CreateOfficer() => (_rises, _officers, up_btn.Clicked) = (new(rise), new(officerGo), () => Module.OnHeroRareUp(heroID));

    void ShowOfficer()
    {
        var (rank, higher) = (Tables.GetHeroRareByID(Hero.Rare)!, NextRank);
        current.Show(Hero, rank);
        next.Node.Active = arrow_obj.Active = max_obj.Active = higher != null;
        max_txt.Node.Active = higher == null;
        if (higher != null)
        {
            next.Show(Hero, higher);
            up_btn.Offer(null, needhonor.Show(ItemID.Medal, higher.NeedNum));
        }
        var (now, then) = (Hero.RareAttr(false), Hero.RareAttr(next: higher != null));
        _rises.Show(then.Where(bonus => bonus.Value != 0), (row, bonus) => row.Show(bonus.Key, now.Of(bonus.Key), bonus.Value));
        rightofficer_off.Show(rank.Stamp);
        _officers.Show(SortPost(rank.UnLock), (row, officer) => row.SetView(Hero, officer, TakePost));
    }

    /// <summary>His own post, then the free ones, then those of others.</summary>
    IEnumerable<Officer> SortPost(int[] posts) => posts.Order()
        .OrderBy(id => HeroMgr.Instance.IsTake(id) is var holder && holder == heroID ? 0 : holder == 0 ? 1 : 2)
        .Select(Tables.GetOfficerByID).OfType<Officer>();

    void TakePost(int id)
    {
        int hero = heroID, holder = HeroMgr.Instance.IsTake(id);
        if (holder == 0) Module.OnTakeOfficer(hero, id);
        else if (holder != hero) TipCtrl.Ask(TakeFromHolder, () => Module.OnTakeOfficer(hero, id), null, Tables.GetHeroByID(holder)?.name);
    }
}

public sealed class RankCard : RankCardBase
{
    public void Show(HeroData hero, HeroRare rank)
    {
        card.Show(hero, rank.ID);
        insignia_img.Show(rank.Officer);
        rank_txt.Text = rank.Name;
    }
}

/// <summary>A post with what it gives and who holds it. A click folds out the button that gives it to the hero.</summary>
public sealed class OfficerItem : OfficerItemBase
{
    const int TakeWord = 2358;
    const float normalY = 104, highlightY = 176;

    HeroData hd = null!;
    int officerID;

    public bool down => down_obj.Active;

    public void SetView(HeroData hero, Officer officer, Action<int> take)
    {
        bool stays = hero == hd && officer.ID == officerID;
        (hd, officerID) = (hero, officer.ID);
        (Node.Name, officername_txt.Text) = ($"{officer.ID}", officer.Post);
        leftpro_txt.Text = string.Join("　　", officer.attrerty.Select(term => GearText.Line(term)));
        take_cr.Node.Active = TestColor() == hero.HeroId;
        (officetake_txt.Text, take_btn.Clicked) = (JsonMgr.GetSingleton().Text(TakeWord), () => take(officer.ID));
        Node.Get<Button>()!.Clicked = OnClickItem;
        Fold(open: stays && down && !take_cr.Node.Active);
    }

    /// <summary>A post that somebody else holds is pale and names him. Gives the holder, 0 for none.</summary>
    int TestColor()
    {
        int holder = HeroMgr.Instance.IsTake(officerID);
        bool ofAnother = holder != 0 && holder != hd.HeroId;
        officername_txt.Style = Styles.Text(ofAnother ? "heading 30 faint" : "heading 30");
        holder_txt.Text = ofAnother ? $"{JsonMgr.GetSingleton().GetHeroByID(holder)?.name}在任" : holder == 0 ? "空缺，可任命" : "";
        return holder;
    }

    public void OnClickItem()
    {
        Fold(!down && !take_cr.Node.Active);
        if (down) Node.GetAbove<ScrollView>()?.Show(Node); // the lowest one unfolds beyond the edge
    }

    void Fold(bool open)
    {
        (down_obj.Active, Node.Box.Height) = (open, open ? highlightY : normalY);
        Node.Get<Surface>()!.State = open ? ControlState.Selected : ControlState.Normal;
    }
}
