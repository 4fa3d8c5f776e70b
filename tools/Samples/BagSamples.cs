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
        EquipMgr.GetSingleton().RemoveEquip(piece.Ul); // the sample before may have given this number to another piece
        EquipMgr.GetSingleton().AddEquip(piece);
        if (piece.HeroId == 0) ItemMgr.Instance.UpdateItem(new(piece.EquipId, 1, piece.Ul));
    }

    static void OpenBag(int item)
    {
        Fill(pieces: 20);
        Face.Open(UIID.Bag, item);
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
        Face.Open(UIID.UseItem, Notebook);
    }

    [Sample("bag-unpack", UIID.Unpack)]
    public static void Unpack()
    {
        OpenBag(Letters);
        Face.Open(UIID.Unpack, Letters);
    }

    [Sample("bag-unpack-gear", UIID.Unpack)]
    public static void UnpackGear()
    {
        OpenBag(Blades);
        Face.Open(UIID.Unpack, Blades);
    }

    [Sample("bag-sale", UIID.SaleItem)]
    public static void Sale()
    {
        OpenBag(Steel);
        Face.Open(UIID.SaleItem, Steel, 0L);
    }

    [Sample("bag-purchase", UIID.SaleItem)]
    public static void Purchase()
    {
        OpenBag(ItemMgr.Trumpet);
        Face.Open(UIID.SaleItem, ItemMgr.Trumpet, 20L, true, 0, true);
    }

    [Sample("sources", UIID.Goto)]
    public static void Sources()
    {
        CampaignSamples.WinUpTo(10304);
        OpenBag(Iron);
        Face.Open(UIID.Goto, Iron, 80);
    }

    [Sample("sources-hero", UIID.Goto)]
    public static void SourcesOfHero()
    {
        OpenBag(Steel);
        Face.Open(UIID.Goto, Stranger, 1);
    }

    [Sample("sources-currency", UIID.Goto)]
    public static void SourcesOfCurrency()
    {
        OpenBag(Steel);
        Face.Open(UIID.Goto, (int)Protocol.ItemID.Medal);
    }

    static EquipTipView OpenTip(EquipShowType mode)
    {
        Fill(pieces: 90);
        var hero = HeroMgr.GetSingleton().GetHeroData(Warrior)!;
        Own(GearSample.Blade(Worn, hero.HeroId));
        Own(GearSample.Blade(Spare + 1, DiaoChan));
        Face.Open(UIID.Bag);
        return (EquipTipView)Face.Open(UIID.EquipTip, mode, Worn, hero.HeroId)!.GetView()!;
    }

    [Sample("gear-tip", UIID.EquipTip)]
    public static void GearTip() => OpenTip(EquipShowType.ONLYSTRENGTHEN);

    [Sample("gear-tip-shared", UIID.EquipTip)]
    public static void SharedGear() => OpenTip(EquipShowType.SHARE);

    [Sample("gear-tip-exchange", UIID.EquipTip)]
    public static void Exchange()
    {
        var tip = OpenTip(EquipShowType.ONLYSTRENGTHEN);
        tip.exchange_btn.Click();
        tip.Choose(EquipMgr.GetSingleton().GetEquipData(Spare)!);
    }
}
