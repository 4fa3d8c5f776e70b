using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Samples;

/// <summary>The bag, its popups and the tip of gear, with a well-filled bag.</summary>
public static class BagSamples
{
    const int Notebook = 70023, Letters = 70096, Blades = 70094, Iron = 60122, Steel = 60123, Blade = 31415;
    const int Stranger = 11490, Warrior = 11370, DiaoChan = 11350;
    const long Worn = 1, Spare = 2;

    static UIFace Face => UIFace.GetSingleton();

    /// <summary>Some of every stack, and so many pieces of gear beside them.</summary>
    public static void Fill(int pieces)
    {
        PlayerSamples.SignIn();
        var tables = JsonMgr.GetSingleton();
        var goods = tables.GetItemConfigArray().Where(row => (FuncType)row.type is not
            (FuncType.EQUIP or FuncType.ITEMS or FuncType.PIECES or FuncType.CURRENCY or FuncType.HERO));
        foreach (var row in goods.Where(row => row.type != (int)FuncType.DIAMOND || DiamondItem.LevelOf(row.ID) % 3 == 0))
            ItemMgr.Instance.UpdateItem(new(row.ID, 1 + row.ID * 7 % 60));
        var gear = Array.FindAll(tables.GetEquipArray(), row => row.EquipPrat > 0);
        Own(GearSample.Blade(Spare));
        for (int i = 1; i < pieces; i++)
            Own(new(new Msg.EquipMsg { Ul = 100 + i, EquipID = gear[i * 7 % gear.Length].ID, StrengthenLv = i % 3 * 9 }));
    }

    static void Own(EquipData piece)
    {
        EquipMgr.Instance.RemoveEquip(piece.Ul); // the sample before may have given this number to another piece
        EquipMgr.Instance.AddEquip(piece);
        if (piece.HeroId == 0) ItemMgr.Instance.UpdateItem(new(piece.EquipId, 1, piece.Ul));
    }

    static void OpenBag(int item)
    {
        Fill(pieces: 20);
        ItemCtrl.Open(item);
    }

    [Sample("bag", UIID.Bag, UIID.Navicat)]
    public static void Bag() => OpenBag(Notebook);

    [Sample("bag-gear", UIID.Bag)]
    public static void BagGear() => OpenBag(Blade);

    [Sample("bag-empty", UIID.Bag)]
    public static void BagEmpty()
    {
        PlayerSamples.SignIn();
        ItemMgr.Instance.Clear();
        Face.Open(UIID.Bag);
    }

    [Sample("bag-use", UIID.UseItem)]
    public static void Use()
    {
        OpenBag(Notebook);
        UseItemCtrl.Ask(UIID.Bag, Notebook, _ => { });
    }

    [Sample("bag-use-box", UIID.UseItem)]
    public static void UseBox()
    {
        OpenBag(Letters);
        UseItemCtrl.Ask(UIID.Bag, Letters, _ => { });
    }

    [Sample("bag-unpack", UIID.Unpack)]
    public static void Unpack()
    {
        OpenBag(Letters);
        UnpackCtrl.Open(Letters);
    }

    [Sample("bag-unpack-gear", UIID.Unpack)]
    public static void UnpackGear()
    {
        OpenBag(Blades);
        UnpackCtrl.Open(Blades);
    }

    [Sample("bag-sale", UIID.SaleItem)]
    public static void Sale()
    {
        OpenBag(Steel);
        SaleItemCtrl.Open(ItemMgr.Instance.itemList.First(entry => entry.ItemId == Steel));
    }

    [Sample("bag-sale-gear", UIID.SaleItem)]
    public static void SaleOfGear()
    {
        OpenBag(Steel);
        SaleItemCtrl.Open(ItemMgr.Instance.GetItemByType(FuncType.EQUIP)[0]);
    }

    [Sample("bag-purchase", UIID.SaleItem)]
    public static void Purchase()
    {
        OpenBag(ItemMgr.Trumpet);
        SaleItemCtrl.OpenTrumpets(price: 20);
    }

    [Sample("sources", UIID.Goto)]
    public static void Sources()
    {
        CampaignSamples.WinUpTo(10304);
        OpenBag(Iron);
        ItemWays.Show(Iron, 80);
    }

    [Sample("sources-hero", UIID.Goto)]
    public static void SourcesOfHero()
    {
        OpenBag(Steel);
        ItemWays.Show(Stranger, 1);
    }

    [Sample("sources-currency", UIID.Goto)]
    public static void SourcesOfCurrency()
    {
        OpenBag(Steel);
        ItemWays.Show((int)Protocol.ItemID.Medal);
    }

    static EquipTipView OpenTip(bool isShared = false)
    {
        Fill(pieces: 90);
        var hero = HeroMgr.Instance.GetHeroData(Warrior)!;
        Own(GearSample.Blade(Worn, hero.HeroId));
        Own(GearSample.Blade(Spare + 1, DiaoChan));
        Face.Open(UIID.Bag);
        var piece = EquipMgr.Instance.GetEquipData(Worn)!;
        if (isShared) EquipTipCtrl.Open(piece);
        else EquipTipCtrl.Open(piece, hero);
        return CanvasView.CanvasRoot.GetBelow<EquipTipView>()!;
    }

    [Sample("gear-tip", UIID.EquipTip)]
    public static void GearTip() => OpenTip();

    [Sample("gear-tip-shared", UIID.EquipTip)]
    public static void SharedGear() => OpenTip(isShared: true);

    [Sample("gear-tip-exchange", UIID.EquipTip)]
    public static void Exchange()
    {
        var tip = OpenTip();
        tip.exchange_btn.Click();
        tip.Choose(EquipMgr.Instance.GetEquipData(Spare)!);
    }
}
