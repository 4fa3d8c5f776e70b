using Qingshi.Engine.Nodes;

namespace Qingshi.Art.Shows;

/// <summary>Something that moves in a scenery, placed like its props.</summary>
public readonly record struct Stir(StirKind Kind, Vector3 Place, float Size = 1);

/// <summary>
/// Paints the fires, the water and the weather of the scenery on its node, all in one call, while the scenery itself stays a
/// kept picture. What a figure stands before rests meanwhile, for paint knows no depth.
/// </summary>
public sealed class SceneryLife : Overlay
{
    const float FadeTime = 0.15f;
    const int LookedAtInAFrame = 3;

    static readonly ShowBrush s_brush = new();

    (Vector2 At, float Unit, bool Hidden, float Alpha)[] _seen = [];
    Show _show = null!;
    float _seconds;
    int _next;

    public IReadOnlyList<Stir> Stirs { get; init; } = [];

    protected override void Created() => (_seen, _show) = (new (Vector2, float, bool, float)[Stirs.Count], new(1, Paint));

    protected override void Frame()
    {
        _seconds += Clock.Delta;
        foreach (ref var seen in _seen.AsSpan())
            seen.Alpha = Math.Clamp(seen.Alpha + (seen.Hidden ? -1 : 1) * Clock.Delta / FadeTime, 0, 1);
    }

    protected override void Draw(SKCanvas canvas, SceneCamera camera, SKSizeI picture)
    {
        if (_seen.Length == 0) return;
        for (int i = 0; i < _seen.Length; i++)
        {
            var place = Node.WorldPosition + Stirs[i].Place * new Vector3(1, 1, -1);
            _seen[i].At = camera.ToPixel(place, picture);
            _seen[i].Unit = Stirs[i].Size * Vector2.Distance(_seen[i].At, camera.ToPixel(place + Vector3.UnitX, picture));
        }
        for (int i = 0; i < LookedAtInAFrame; i++)
        {
            _next = (_next + 1) % _seen.Length;
            _seen[_next].Hidden = Stirs[_next].Kind < StirKind.Snow && camera.Hit(_seen[_next].At, picture) != null;
        }
        s_brush.Paint(_show, 0, canvas, default, 1);
    }

    void Paint(ShowBrush brush, float _)
    {
        for (int i = 0; i < _seen.Length; i++)
            if (_seen[i] is { Alpha: > 0 } seen)
                new StirShows(brush, seen.At, seen.Unit, _seconds + 7 * Beats.Chance(i, 1), seen.Alpha).Paint(Stirs[i].Kind);
    }
}
