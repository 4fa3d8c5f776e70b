using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tallies;

/// <summary>Those who hold a piece of a tally.</summary>
[Screen(UIID.RobbedDetail)]
public sealed class RobbedListCtrl : UICtrlBase<RobbedListView, int>
{
    const int AskToRob = 60;

    int id => Arguments;

    static HoldersModule Module => HoldersModule.GetSiongleton();

    public static IUICtrl? Open(int piece) => Open(UIID.RobbedDetail, piece);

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

    /// <summary>The server names others each time: that is for the player to ask for.</summary>
    public override void Ask()
    {
        if (!mView.ShowsHolders) Module.OnRobbedListSync(id);
    }

    public void ShowList(Msg.S2CRobbedList list) => mView.ShowList(list.Items, holder => Module.RobbedFight(id, holder));

    static void Close() => UIFace.GetSingleton().Close(UIID.RobbedDetail);

    /// <summary>Robs one after another until the piece is found, once the player has seen what that may cost.</summary>
    void RobAnybody()
    {
        var tables = JsonMgr.GetSingleton();
        int price = (int)tables.Number(TallyRules.VigourCost);
        if (Shortage.LeadOn(new Price(ItemID.Vigour, price))) return;
        int most = Math.Min((int)tables.Number(TallyRules.MostAtOnce), Role.Instance.Vigour / price);
        TipCtrl.Ask(AskToRob, Rob, null, $"{most}", $"{most * price}");

        void Rob()
        {
            Close();
            Module.OneKeyRobbed(id);
        }
    }
}
