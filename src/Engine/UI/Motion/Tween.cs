using System.Collections;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>Simple motions as routines of a component: they end with it, can be waited for, and can be stopped.</summary>
public static class Tween
{
    /// <summary>
    /// Calls <paramref name="apply"/> each frame with a share that runs from 0 to 1, eased; at once with 0, and at the end with
    /// exactly 1. It runs in real time, also while the game is paused.
    /// </summary>
    public static Routine Tweened(this Component owner, double seconds, Action<float> apply,
        Func<float, float>? ease = null, Action? done = null)
    {
        return owner.Run(Steps());
        IEnumerator Steps()
        {
            double start = Clock.RealNow;
            for (double past = 0; past < seconds; past = Clock.RealNow - start)
            {
                apply((ease ?? Ease.Out)((float)(past / seconds)));
                yield return null;
            }
            apply(1);
            done?.Invoke();
        }
    }
}
