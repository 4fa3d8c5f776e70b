using Qingshi.Client.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Competition;

/// <summary>Lights the dots of the mines when a point could be taken and when gems have grown, wherever the player is.</summary>
sealed class VeinWatch : ModuleBase<VeinWatch>
{
    protected override void Connect() =>
        Dot(NotifyCheckType.Mine, point => VeinMgr.Instance.isRedDot((int)point[0], (int)point[1]));

    protected override void AddDots(NotifyMgr tree)
    {
        for (int point = 0; point < MineRules.MostHeld; point++)
        {
            int place = point + 1;
            tree.Add($"Challenge/Mine/Stub_{place}{place}", NotifyCheckType.Mine, point, 0);
            tree.Add($"Challenge/Mine/Stub_{place}", NotifyCheckType.Mine, place, 1);
        }
    }

    protected override void SignedOut() => VeinMgr.Instance.Clear();
}
