using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

/// <summary>The wheel that turns on certain days.</summary>
static class LuckyWheel
{
    /// <summary>Whether one runs on that day; the player's record then knows which.</summary>
    public static bool Find(DateTime today)
    {
        var running = JsonMgr.GetSingleton().WheelOn(DateOnly.FromDateTime(today));
        if (running == null) return false;
        Role.Instance.Festival = running.ID;
        (ItemMgr.Instance.compass, ItemMgr.Instance.compassId) = (running, running.condition_item[0].item);
        return true;
    }
}
