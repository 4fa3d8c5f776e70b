using Qingshi.Client.Battle;
using Qingshi.Client.Items;
using Qingshi.Client.Players;

namespace Qingshi.Client.Town;

public sealed class TownModule : ModuleBase<TownModule>
{
    const int NewLevelSound = 100603;

    (UIID Screen, object? Argument)? _afterwards;

    protected override void Connect()
    {
        ItemWays.Supply(UIID.PurchaseEnergy, new(
            way => Energy.Of(way.Item) is { } energy && energy.MayBuy > energy.Bought ? "" : Way.UsedUp));
        Role.Instance.LevelChanged += ShowNewLevel;
        SceneMgr.Instance.PlayerLeft += TownScene.Prepare;
        ZEventSystem.Register(EventConst.SCENELOADED, this, nameof(OnSceneLoaded));
    }

    /// <summary>A rise, not the first value, opens the window that says what it brings.</summary>
    static void ShowNewLevel(int before, int after)
    {
        if (before == 0 || after < before) return;
        Fights.Instance.ShowGain(() =>
        {
            SoundMgr.Instance.PlaySound(NewLevelSound);
            TeamUpgradeCtrl.Open(before, after);
        });
    }

    /// <summary>What the player chooses over the result of a fight opens when he has seen that and is back in his city.</summary>
    public void OpenAfterwards(UIID screen, object? argument)
    {
        _afterwards = (screen, argument);
        CanvasView.Instance.AddNotice("先看戰果，回城後就帶你去。", 0);
    }

    /// <summary>He may fight on before he comes home.</summary>
    public void OnSceneLoaded(Scene scene)
    {
        if (scene != Scene.Main) return;
        if (_afterwards is { Screen: not UIID.Main } chosen)
            (SceneMgr.Instance.UIToOpen, SceneMgr.Instance.UIToOpenobj) = chosen;
        _afterwards = null;
    }

    protected override void SignedOut() => _afterwards = null;

    /// <summary>The officers' buttons have dots whether or not a feature lights them.</summary>
    protected override void AddDots(NotifyMgr tree)
    {
        foreach (string errand in TownPlan.ErrandDots()) tree.Add(errand);
    }
}
