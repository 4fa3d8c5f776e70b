namespace Qingshi.Client.Players;

public sealed class TownModule : ModuleBase<TownModule>
{
    /// <summary>The officers' buttons have dots whether or not a feature lights them.</summary>
    protected override void AddDots(NotifyMgr tree)
    {
        foreach (string errand in TownPlan.ErrandDots()) tree.Add(errand);
    }
}
