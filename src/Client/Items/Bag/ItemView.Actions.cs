using JsonData;
using Qingshi.Client.Equipment;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

// What the buttons below an entry do. An item's row names them by their ids in buttons.tsv.
partial class ItemView
{
    public const int Sell = 21241, Use = 21243, Train = 21245, Compose = 21249, Read = 21251, Feed = 21253;

    const int PayToOpen = 54, UseSound = 100617;

    public static void ClickJump(ClickToJump action, ItemData entry)
    {
        switch (action.ID)
        {
            case Sell: SaleItemCtrl.Open(entry); break;
            case Use: AskUse(entry.Config); break;
            case Read: OpenNurture(entry, Nurture.Reading); break;
            case Feed: OpenNurture(entry, Nurture.Feeding); break;
            case Train when JsonMgr.GetSingleton().GetEquipByID(entry.ItemId) is { Type: 0 }:
                UIFace.GetSingleton().Open(UIID.EquipRobbed, entry.Ul, TOKENSHOWTYPE.ETYPE_DEVOURED);
                break;
            case Compose:
                Role.Instance.FrontRobbedItem = entry.Config.target;
                UIFace.GetSingleton().Open(UIID.EquipRobbed);
                break;
            default: UIFace.GetSingleton().Open((UIID)action.PanelID, entry.Ul, action.parameter); break;
        }
    }

    /// <param name="id">What is used.</param>
    /// <param name="num">How many.</param>
    /// <param name="choice">Of a box with a choice: the thing that the player takes.</param>
    public static void UseItem(int id, int num, int choice = 0)
    {
        (ItemMgr.Instance.NowItemID, ItemMgr.Instance._isUpdateItem) = (id, true);
        SoundMgr.Instance.PlaySound(UseSound);
        AnalyzeMgr.Instance.OnUse(ItemData.ConfigOf(choice != 0 ? choice : id).name, num);
        ItemModule.GetSiongleton().UseItem(id, choice != 0 ? choice : num);
    }

    static void AskUse(ItemConfig row)
    {
        if (row.ID == ItemMgr.Trumpet) ItemMgr.Instance.RaiseTrumpet();
        else if ((FuncType)row.type == FuncType.PAYBOX && row.param is [var price, ..])
            TipCtrl.Ask(PayToOpen, () => UseItem(row.ID, 1), null, $"{price.num}", ItemData.ConfigOf(price.param).name);
        else UseItemCtrl.Ask(UIID.Bag, row.ID, count => UseItem(row.ID, count));
    }

    static void OpenNurture(ItemData entry, Nurture way)
    {
        if (Role.Instance.Level < way.Terms.Opens) CanvasView.Instance.AddNotice(way.Terms.TooEarly);
        else StrengthenReadAndFeedCtrl.Open(way, entry.Ul);
    }
}
