using System.Globalization;
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Player;

/// <summary>The wheel that turns on certain days.</summary>
static class LuckyWheel
{
    /// <summary>Whether one runs on that day; the player's record then knows which.</summary>
    public static bool Find(DateTime today)
    {
        var running = JsonMgr.GetSingleton().GetCompassLotteryArray().FirstOrDefault(row => row.ID != 0 && Runs(row, today));
        if (running == null) return false;
        Role.Instance.Festival = running.ID;
        (ItemMgr.Instance.compass, ItemMgr.Instance.compassId) = (running, running.condition_item[0].item);
        ZEventSystem.Dispatch(EventConst.NOTIFYCHECK, NotifyCheckType.Compass);
        return true;
    }

    /// <summary>Both days count. Dates are written as 2025.03.09; one that isn't never matches.</summary>
    static bool Runs(CompassLottery row, DateTime today)
    {
        int day = today.Year * 10000 + today.Month * 100 + today.Day;
        return Number(row.start_time) <= day && day <= Number(row.end_time);
    }

    static int Number(string date) =>
        int.TryParse(date.Replace(".", ""), NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : 0;
}
