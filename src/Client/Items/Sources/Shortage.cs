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

    /// <summary>These have a screen that sells them. It opens whenever their notice shows, also when the server has refused.</summary>
    public static void Follow(ErrorConst notice)
    {
        var face = UIFace.GetSingleton();
        switch (notice)
        {
            case ErrorConst.儲備銅錢不足: face.Open(UIID.TreasurePot); break;
            case ErrorConst.金錠不足: face.Open(UIID.Recharge); break;
            case ErrorConst.體力不足: PurchaseEnergyCtrl.Open(Energy.Power); break;
            case ErrorConst.精力不足: PurchaseEnergyCtrl.Open(Energy.Vigour); break;
        }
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
        string missing = $"{ItemData.ConfigOf(price.Item).name}不足";
        if (ItemWays.Of(price.Item).Find(way => way.IsAtHand) is { } box)
        {
            CanvasView.Instance.AddNotice($"{missing}，可以{box.Label}。", 0);
            box.Follow();
        }
        else
        {
            CanvasView.Instance.AddNotice($"{missing}。", 0);
            GotoCtrl.Open(price.Item, (int)price.Amount);
        }
    }
}
