using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tallies;

/// <summary>Those who hold a piece of a tally.</summary>
[Screen(UIID.RobbedDetail)]
public sealed class RobbedListCtrl : UICtrlBase<RobbedListView>
{
    const int AskToRob = 60;

    int id;

    static HoldersModule Module => HoldersModule.GetSiongleton();

    public static void Open(int piece) => UIFace.GetSingleton().Open(UIID.RobbedDetail, piece);

    public override void SetParameters(object?[] args)
    {
        if (args is [int piece, ..]) id = piece;
    }

    public override void OnInit()
    {
        mView.close_btn.Clicked = Close;
        mView.change_btn.Clicked = () => Module.OnRobbedListSync(id);
        mView.onekeyrobbed_btn.Clicked = RobAnybody;
    }

    public override void OnOpen()
    {
        Listen(EventConst.GETROBBEDLIST, nameof(ShowList));
        mView.Open(id);
    }

    public override void Ask() => Module.OnRobbedListSync(id);

    public void ShowList(Msg.S2CRobbedList list) => mView.ShowList(list.Items, holder => Module.RobbedFight(id, holder));

    static void Close() => UIFace.GetSingleton().Close(UIID.RobbedDetail);

    /// <summary>Robs one after another until the piece is found, once the player has seen what that may cost.</summary>
    void RobAnybody()
    {
        var tables = JsonMgr.GetSingleton();
        int price = (int)tables.Number(TallyRules.VigourCost);
        int most = Math.Min((int)tables.Number(TallyRules.MostAtOnce), Role.Instance.Vigour / price);
        if (most == 0) CanvasView.Instance.AddNotice(ErrorConst.精力不足);
        else TipCtrl.Ask(AskToRob, Rob, null, $"{most}", $"{most * price}");

        void Rob()
        {
            Close();
            Module.OneKeyRobbed(id);
        }
    }
}

public sealed class RobbedListView : RobbedListViewBase
{
    RowPool<RobbedListItemView> _rows = null!;

    public override void OnCreate() => _rows = new(item);

    public void Open(int itemID)
    {
        piece.SetInfo(itemID, 0);
        piecename_txt.Text = ItemData.ConfigOf(itemID).name;
        ShowList([], _ => { });
    }

    public void ShowList(IEnumerable<Msg.RobbedItem> holders, Action<Msg.RobbedItem> rob) => _rows.Show(holders, (row, holder) =>
    {
        row.SetView(holder);
        row.robbed_btn.Clicked = () => rob(holder);
    });
}

public sealed class RobbedListItemView : RobbedListItemViewBase
{
    const int Robot = 2065, Person = 2066;

    RowPool<HeroHeadView>? _heads;

    public void SetView(Msg.RobbedItem holder)
    {
        HeroData[] team = [.. LineUps.Read(holder.Pvpdefend, holder.Heros).Select(seat => seat.Hero)];
        (lv_txt.Text, name_txt.Text) = ($"{holder.Lv}級", holder.Name);
        pro_txt.Text = JsonMgr.GetSingleton().Text(holder.IsRobot ? Robot : Person);
        power_txt.Text = Util.Amount(team.Sum(hero => (long)hero.FightPower));
        (_heads ??= new(heroHead)).Show(team, (head, hero) =>
        {
            head.SetHeroInfo(hero.HeroId, hero.Rare, hero.Star, hero.Level);
            head.DisableClick();
        });
    }
}
