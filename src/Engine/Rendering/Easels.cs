using Qingshi.Engine.UI;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// The paintings of sceneries that are about to be shown. They take 20 to 30 MB each, and a player looks at many a place
/// without going there: only the last ones wait for their stage.
/// </summary>
static class Easels
{
    const int Most = 1;

    static readonly Lock s_gate = new();
    static readonly List<Easel> s_waiting = []; // the longest unasked for first
    static readonly List<Scenery> s_staged = [];

    /// <summary>Begins to paint, unless that has begun or a stage has the paintings.</summary>
    public static void Begin(Scenery scenery)
    {
        lock (s_gate)
        {
            if (s_staged.Contains(scenery)) return;
            s_waiting.Add(Remove(scenery) ?? new(scenery));
            if (s_waiting.Count > Most) Remove(s_waiting[0].Scenery)!.Discard();
        }
    }

    /// <summary>The paintings belong to the caller, and none are begun until he calls <see cref="Forget"/>.</summary>
    public static Easel Take(Scenery scenery)
    {
        lock (s_gate)
        {
            s_staged.Add(scenery);
            return Remove(scenery) ?? new(scenery);
        }
    }

    public static void Forget(Scenery scenery)
    {
        lock (s_gate) s_staged.Remove(scenery);
    }

    static Easel? Remove(Scenery scenery)
    {
        var easel = s_waiting.Find(waiting => waiting.Scenery == scenery);
        if (easel != null) s_waiting.Remove(easel);
        return easel;
    }
}

/// <summary>A scenery's large paintings, in the making on other processors.</summary>
sealed class Easel(Scenery scenery)
{
    /// <summary>By its height. A wider window shows more than the scroll.</summary>
    const int Wide = 2;

    public Scenery Scenery => scenery;

    public Task<SKImage>? Scroll { get; } = Paint(scenery, scenery.Scroll);

    /// <summary>What hangs beside the scroll, if the window is wide.</summary>
    public Task<SKImage>? Beyond { get; } =
        Display.Pixels.Width > Wide * Display.Pixels.Height ? Paint(scenery, scenery.ScrollBeyond) : null;

    public Task<SKImage>? Floor { get; } = scenery.Floor is { } paint ? Task.Run(paint) : null;

    public void Discard()
    {
        foreach (var painting in (Task<SKImage>?[])[Scroll, Beyond, Floor])
            painting?.ContinueWith(static done => done.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
    }

    static Task<SKImage>? Paint(Scenery scenery, Func<int, int, SKImage>? paint) =>
        paint == null ? null : Task.Run(() => paint(scenery.ScrollSize.Width, scenery.ScrollSize.Height));
}
