using Qingshi.Client.Equipment;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tallies;

/// <summary>The tabs, and the bag from which the piece that grows is chosen.</summary>
public sealed partial class EquipRobbedView : EquipRobbedViewBase
{
    const int AskChange = 26;

    public override void OnCreate()
    {
        siderobbed_tog.WhenChosen(() => SetType(TOKENSHOWTYPE.ETYPE_ROBBED, grow.equipUl));
        sidegrow_tog.WhenChosen(() => SetType(TOKENSHOWTYPE.ETYPE_DEVOURED, grow.equipUl));
        grow.Bind(UIID.EquipRobbed, OnShowBag);
        closebag_btn.Clicked = () => bag_obj.Active = false;
        EventListener.Get(mask_obj).OnClick = _ => bag_obj.Active = false;
        CreateComposing();
    }

    public void Open(long equip, TOKENSHOWTYPE showType)
    {
        (showType == TOKENSHOWTYPE.ETYPE_DEVOURED ? sidegrow_tog : siderobbed_tog).SetSilently(true);
        SetType(showType, equip);
    }

    public override void Redraw() => RefreshView();

    public void RefreshView()
    {
        if (robbed_obj.Active) ShowView();
        else grow.SetPreView();
    }

    void SetType(TOKENSHOWTYPE type, long equip)
    {
        (robbed_obj.Active, grow.Node.Active) = (type == TOKENSHOWTYPE.ETYPE_ROBBED, type == TOKENSHOWTYPE.ETYPE_DEVOURED);
        bag_obj.Active = false;
        if (Role.Instance.FrontRobbedItem != 0) itemId = Role.Instance.FrontRobbedItem;
        grow.ShowDevoured(equip);
        RefreshView();
    }

    void OnShowBag()
    {
        var owned = (EquipMgr.Instance.GetEquipData(EquipPart.Devoured) ?? []).OrderByDescending(SortBag);
        bag_obj.Active = true;
        tokens.Show(owned.Select(piece => ShelfEntry.Of(piece, piece.Ul == grow.equipUl, Choose)), "還沒有虎符或寶物。\n集齊碎片便能合成虎符。");
    }

    static (bool IsWorn, int Rarity, int Level) SortBag(EquipData piece) => (piece.HeroId != 0, piece.ItemData.rare, piece.StrengthenLv);

    void Choose(EquipData piece)
    {
        if (grow.ed == null) Change();
        else TipCtrl.Ask(AskChange, Change);

        void Change() => SetType(TOKENSHOWTYPE.ETYPE_DEVOURED, piece.Ul);
    }
}
