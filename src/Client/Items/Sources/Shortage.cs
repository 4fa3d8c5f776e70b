using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>Tells a player what he has too little of, and leads him to more.</summary>
public static class Shortage
{
    /// <summary>The first of the prices that can't be paid, if there is one.</summary>
    /// <returns>False when the player can pay them all.</returns>
    public static bool LeadOn(params ReadOnlySpan<Price> prices)
    {
        foreach (var price in prices)
        {
            if (!price.IsShort) continue;
            Tell(price);
            return true;
        }
        return false;
    }

    /// <summary>After the notice of a shortage comes the screen that ends it, also when the server has refused.</summary>
    public static void Follow(ErrorConst notice)
    {
        ItemID? missing = notice switch
        {
            ErrorConst.儲備銅錢不足 or ErrorConst.銅錢不足以分享 => ItemID.Cash,
            ErrorConst.金錠不足 => ItemID.Gold,
            ErrorConst.體力不足 => ItemID.Power,
            ErrorConst.精力不足 => ItemID.Vigour,
            _ => null,
        };
        if (missing is { } currency) OpenSale(currency);
    }

    /// <summary>Opens the screen that sells a currency or, when that has sold out for today, all ways to it.</summary>
    /// <returns>False when none sells it.</returns>
    public static bool OpenSale(ItemID currency)
    {
        UIID sale = currency switch
        {
            ItemID.Cash => UIID.TreasurePot,
            ItemID.Gold => UIID.Recharge,
            ItemID.Power or ItemID.Vigour => UIID.PurchaseEnergy,
            _ => UIID.None,
        };
        if (sale == UIID.None) return false;
        if (ItemWays.Of((int)currency).Find(way => way.Screen == sale) is { IsOpen: true } way) way.Follow();
        else ItemWays.Show((int)currency);
        return true;
    }

    /// <summary>To a box that holds some of it, or to something else that gives it.</summary>
    /// <returns>False when nothing there holds any.</returns>
    public static bool LeadToBag(Price price)
    {
        if (ItemWays.Of(price.Item).Find(way => way.IsAtHand) is not { } box) return false;
        CanvasView.Instance.AddNotice($"{NameOf(price)}不足，可以{box.Label}。", 0);
        box.Follow();
        return true;
    }

    static void Tell(Price price)
    {
        ErrorConst? notice = (ItemID)price.Item switch
        {
            ItemID.Cash => ErrorConst.儲備銅錢不足,
            ItemID.Gold or ItemID.LockedGold => ErrorConst.金錠不足,
            ItemID.Power => ErrorConst.體力不足,
            ItemID.Vigour => ErrorConst.精力不足,
            _ => null,
        };
        if (notice != null) CanvasView.Instance.AddNotice(notice.Value);
        else Seek(price);
    }

    /// <summary>What lies in the bag comes first, then all other sources.</summary>
    static void Seek(Price price)
    {
        if (LeadToBag(price)) return;
        string when = price.Item == (int)ItemID.ReadTimes ? $"，{TimeMgr.Seconds2String(Role.Instance.NextReadingIn)}後恢復一次" : "";
        CanvasView.Instance.AddNotice($"{NameOf(price)}不足{when}。", 0);
        if ((FuncType)ItemData.ConfigOf(price.Item).type == FuncType.EQUIPPIECE) UIFace.GetSingleton().Open(UIID.RobbedDetail, price.Item);
        else ItemWays.Show(price.Item, (int)price.Amount);
    }

    static string NameOf(Price price) => ItemData.ConfigOf(price.Item).name;
}
