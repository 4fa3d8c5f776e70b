using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

// Purchases of today, cool-downs, and which functions are open.
partial class Role
{
    public readonly Dictionary<RoleTimes, int> RoleTime = [];

    /// <summary>The seconds at which cool-downs end.</summary>
    public readonly Dictionary<RoleCD, long> RoleCdDic = [];

    public int GetRoleTimes(RoleTimes type) => RoleTime.GetValueOrDefault(type);
    public void SetRoleTimes(RoleTimes type, int times) => RoleTime[type] = times;

    public void SetRoleCd(RoleCD type, long cd) => RoleCdDic[type] = cd;
    public long GetRoleCd(RoleCD type) => RoleCdDic.GetValueOrDefault(type);

    /// <summary>Seconds left, below 0 when it is over or none runs.</summary>
    public long GetRoleCdLeft(RoleCD type) => RoleCdDic.TryGetValue(type, out long end) ? end - TimeMgr.GetUtcServerTime() : -1;

    public bool HasOpen(GameFunction function) => JsonMgr.GetSingleton().HasOpen(function, Level);

    /// <summary>The same of a row that is at hand, such as the one that <see cref="JsonMgr.GetFuncByUID"/> finds for a screen.</summary>
    public bool CheckOpenFunc(OpenFunc? row) => row.IsOpenAt(Level);
}
