namespace Qingshi.Art.Models;

/// <summary>A scenery that is seldom seen: the same for as long as anything holds it, and built anew after that.</summary>
sealed class PassingScenery(Func<Scenery> build)
{
    readonly WeakReference<Scenery?> _built = new(null);

    public Scenery Value
    {
        get
        {
            lock (_built)
            {
                if (!_built.TryGetTarget(out var scenery)) _built.SetTarget(scenery = build());
                return scenery;
            }
        }
    }
}
