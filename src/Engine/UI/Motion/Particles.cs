using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>Small pictures that fly out of the node's rectangle and fade.</summary>
public sealed class Particles : Visual
{
    struct Grain
    {
        public Vector2 Place, Speed;
        public float Age, Life, Size, Turn;
    }

    readonly Random _random = new();
    Grain[] _grains = [];
    int _count;
    double _time;
    double _due;

    public Sprite? Sprite { get; set; }

    /// <summary>Seconds before the first one.</summary>
    public float Delay { get; set; }

    /// <summary>How long new ones come; with <see cref="Loops"/> they never end.</summary>
    public float Duration { get; set; } = 1;
    public bool Loops { get; set; } = true;

    /// <summary>New ones in a second, and at once at the start.</summary>
    public float Rate { get; set; } = 20;
    public int Burst { get; set; }

    /// <summary>Seconds that each one lives, and its size in units; single ones differ by up to a third.</summary>
    public float Life { get; set; } = 1;
    public float Size { get; set; } = 16;

    /// <summary>Units in a second along <see cref="Angle"/>, degrees from the right, within <see cref="Spread"/>.</summary>
    public float Speed { get; set; } = 80;
    public float Angle { get; set; } = 90;
    public float Spread { get; set; } = 360;

    /// <summary>Units in a second, each second.</summary>
    public Vector2 Pull { get; set; }

    public bool IsPlaying { get; private set; }
    public bool IsAlive => IsPlaying || _count > 0;

    public override bool TakesHits { get; set; }

    public void Play()
    {
        (_time, _due, IsPlaying) = (0, Burst, true);
    }

    public void Pause() => IsPlaying = false;
    public void Resume() => IsPlaying = true;

    /// <summary>No new ones, and the old ones vanish.</summary>
    public void Clear() => (IsPlaying, _count) = (false, 0);

    protected override void Enabled()
    {
        _grains = []; // a copy must not share them
        _count = 0;
        Play();
    }

    protected override void Frame()
    {
        float step = Clock.Delta;
        if (IsPlaying)
        {
            _time += step;
            if (!Loops && _time > Delay + Duration) IsPlaying = false;
            else if (_time >= Delay) _due += Rate * step;
            for (; IsPlaying && _time >= Delay && _due >= 1; _due--) Emit();
        }
        for (int i = 0; i < _count; i++)
        {
            ref var grain = ref _grains[i];
            grain.Age += step;
            grain.Speed += Pull * step;
            grain.Place += grain.Speed * step;
            if (grain.Age >= grain.Life) grain = _grains[--_count];
        }
    }

    void Emit()
    {
        if (_count == _grains.Length) Array.Resize(ref _grains, Math.Max(16, 2 * _count));
        var (sin, cos) = MathF.SinCos((Angle + (_random.NextSingle() - .5f) * Spread) * MathF.PI / 180);
        var size = Node.Box.Size;
        _grains[_count++] = new()
        {
            Place = (new Vector2(_random.NextSingle(), _random.NextSingle()) - Node.Box.Pivot) * size,
            Speed = new Vector2(cos, sin) * Speed * Varied(),
            Life = Life * Varied(),
            Size = Size * Varied(),
            Turn = _random.NextSingle() * 360,
        };
    }

    float Varied() => 1 + (_random.NextSingle() - .5f) * .66f;

    protected internal override SKRect Extent(SKRect area)
    {
        var (origin, extent) = (Origin(area), SKRect.Empty);
        foreach (ref readonly var grain in _grains.AsSpan(0, _count))
        {
            var own = SKRect.Inflate(SKRect.Create(origin.X + grain.Place.X, origin.Y - grain.Place.Y, 0, 0), grain.Size, grain.Size);
            extent = extent.IsEmpty ? own : SKRect.Union(extent, own);
        }
        return extent;
    }

    (float X, float Y) Origin(SKRect area) => (area.Left + Node.Box.Pivot.X * area.Width, area.Bottom - Node.Box.Pivot.Y * area.Height);

    protected internal override void Paint(Painter painter, SKRect area)
    {
        if (Sprite == null) return;
        var canvas = painter.Canvas;
        var (x, y) = Origin(area);
        for (int i = 0; i < _count; i++)
        {
            ref var grain = ref _grains[i];
            float age = grain.Age / grain.Life, opacity = Math.Min(1, 4 * Math.Min(age, 1 - age));
            int saved = canvas.Save();
            canvas.Translate(x + grain.Place.X, y - grain.Place.Y);
            canvas.RotateDegrees(grain.Turn);
            painter.Sprite(Sprite, SKRect.Create(-grain.Size / 2, -grain.Size / 2, grain.Size, grain.Size),
                Colour.WithAlpha((byte)(Colour.Alpha * opacity)));
            canvas.RestoreToCount(saved);
        }
    }
}
