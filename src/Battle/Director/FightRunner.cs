namespace Qingshi.Battle;

/// <summary>Runs a fight without a screen: what a view would answer is answered at once.</summary>
public static class FightRunner
{
    /// <summary>The step of a screen that draws thirty times a second.</summary>
    public const float Step = 1 / 30f;

    /// <summary>Fights to the end and gives the seconds that it took; a fight that was not set up takes none.</summary>
    /// <param name="player">Gives orders before each step, and gets its length.</param>
    public static float Run(FightLogic fight, Action<float>? player = null)
    {
        int? dialog = null;
        void OnShowDialog(int id) => dialog = id;

        fight.Events.ShowDialog += OnShowDialog;
        int steps = 0;
        if (fight.CreateFight())
            for (; fight.State != FightState.Over; steps++)
            {
                player?.Invoke(Step);
                fight.Update(Step);
                fight.OnFightMaskOver();
                if (dialog is not { } shown) continue;
                dialog = null;
                fight.OnCloseDialog(shown);
            }
        fight.Events.ShowDialog -= OnShowDialog;
        return steps * Step;
    }
}
