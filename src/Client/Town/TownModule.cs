namespace Qingshi.Client.Town;

public sealed class TownModule : ModuleBase<TownModule>
{
    protected override void Connect() => SceneMgr.Instance.PlayerLeft += TownScene.Prepare;

    /// <summary>The officers' buttons have dots whether or not a feature lights them.</summary>
    protected override void AddDots(NotifyMgr tree)
    {
        foreach (string errand in TownPlan.ErrandDots()) tree.Add(errand);
    }
}
