/*
 * Shows who holds one piece, with a rob button per holder. Open empties the rows, which leaves
 * ShowsHolders false, and RobbedListCtrl asks the server only in that state. ShowList then fills
 * the rows from the answer and ties each button to its holder.
 */
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Tallies;

public sealed class RobbedListView : RobbedListViewBase
{
    RowPool<RobbedListItemView> _rows = null!;

    public bool ShowsHolders { get; private set; }

    public override void OnCreate() => _rows = new(item);

    public void Open(int itemID)
    {
        piece.SetInfo(itemID, 0);
        piecename_txt.Text = ItemData.ConfigOf(itemID).name;
        ShowList([], _ => { });
    }

    public void ShowList(IReadOnlyCollection<Msg.RobbedItem> holders, Action<Msg.RobbedItem> rob)
    {
        ShowsHolders = holders.Count > 0;
        _rows.Show(holders, (row, holder) =>
        {
            row.SetView(holder);
            row.robbed_btn.Clicked = () => rob(holder);
        });
    }
}

public sealed class RobbedListItemView : RobbedListItemViewBase
{
    const int Robot = 2065, Person = 2066;

    /// <summary>
    /// Created at the first SetView and kept, so later holders in this row use the same pool.
    /// </summary>
    RowPool<HeroHeadView>? _heads;

    public void SetView(Msg.RobbedItem holder)
    {
        HeroData[] team = [.. LineUps.Read(holder.Pvpdefend, holder.Heros).Select(seat => seat.Hero)];
        (lv_txt.Text, name_txt.Text) = ($"{holder.Lv}級", holder.Name);
        pro_txt.Text = JsonMgr.GetSingleton().Text(holder.IsRobot ? Robot : Person);
        // The cast makes the sum run in long, so a strong team does not overflow an int.
        power_txt.Text = Util.Amount(team.Sum(hero => (long)hero.FightPower));
        (_heads ??= new(heroHead)).Show(team, (head, hero) =>
        {
            head.SetHeroInfo(hero.HeroId, hero.Rare, hero.Star, hero.Level);
            head.DisableClick();
        });
    }
}
