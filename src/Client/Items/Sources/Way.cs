using Qingshi.Client.Equipment;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>A place where an item is earned, or a box in which it lies.</summary>
public sealed record Way(GetWayParameter row, UIID forward)
{
    public string Label => row.desc;

    public UIID Screen => (UIID)row.jump;

    /// <summary>Some things come by themselves: there is nowhere to go.</summary>
    public bool Leads => Screen != UIID.None;

    /// <summary>It stands for all stages that drop the item.</summary>
    public bool IsStages => Screen == UIID.Customs;

    public int Icon => row.icon;

    /// <summary>Why the player can't go there yet; empty when he can.</summary>
    public string Barrier => Screen switch
    {
        UIID.ShopItem => ShopBarrier,
        UIID.Mall => ShopMgr.WhyShut((VipShop)row.par) ?? "",
        _ => LevelBarrier(Screen),
    };

    string ShopBarrier => (ShopType)row.par switch
    {
        _ when !ShopMgr.HasShopLevel => LevelBarrier(UIID.Shop),
        ShopType.guildshop when !ShopMgr.IsOffered(ShopType.guildshop) => "需加入軍團",
        ShopType.peakarenashop when !ShopMgr.IsOffered(ShopType.peakarenashop) => "尚未開啟",
        ShopType.westernshop when !ShopMgr.Instance.openWest => "商人還在路上",
        _ => "",
    };

    /// <summary>The player has the box, and it costs nothing to open.</summary>
    public bool IsAtHand =>
        Screen == UIID.Bag && row.par != 0 && Holdings.Of(row.par) > 0 && (FuncType)ItemData.ConfigOf(row.par).type != FuncType.PAYBOX;

    public bool IsOpen => Leads && Barrier == "";

    public void Follow()
    {
        if (Leads) Open();
    }

    static string LevelBarrier(UIID screen) =>
        JsonMgr.GetSingleton().GetFuncByUID((int)screen) is { } gate && !Role.Instance.CheckOpenFunc(gate) ? $"{gate.openlevel}級開啟" : "";

    IUICtrl? Open()
    {
        var face = UIFace.GetSingleton();
        return Screen switch
        {
            UIID.ShopItem => ShopMgr.Instance.OpenUnitShop((ShopType)row.par),
            UIID.Mall => MallCtrl.Open((VipShop)row.par),
            UIID.Strengthen => StrengthenCtrl.Open(tab: (ForgeTab)row.par),
            UIID.Bag when row.par != 0 && Holdings.Of(row.par) == 0 => GotoCtrl.Open(row.par, 1),
            _ => row.par == 0 ? face.Open(forward) : face.Open(forward, row.par),
        };
    }
}
