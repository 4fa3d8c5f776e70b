using System.Numerics;
using Qingshi.Engine.Drawing;

namespace Qingshi.Client.UI;

/// <summary>The opacity of the node's own picture or text; its children keep theirs.</summary>
public sealed class AlphaTween : ITweener
{
    Visual? _target;

    public float from { get; set; } = 1;
    public float to { get; set; } = 1;

    public float value
    {
        get => (_target ??= Node.Get<Visual>())?.Alpha ?? 1;
        set
        {
            if ((_target ??= Node.Get<Visual>()) is { } target) target.Alpha = value;
        }
    }

    protected override void OnUpdate(float factor, bool isFinished) => value = float.Lerp(from, to, Math.Clamp(factor, 0, 1));
    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;
}

public sealed class ColorTween : ITweener
{
    Visual? _target;

    public SkiaSharp.SKColor from { get; set; } = SkiaSharp.SKColors.White;
    public SkiaSharp.SKColor to { get; set; } = SkiaSharp.SKColors.White;

    public SkiaSharp.SKColor value
    {
        get => (_target ??= Node.Get<Visual>())?.Colour ?? SkiaSharp.SKColors.Black;
        set
        {
            if ((_target ??= Node.Get<Visual>()) is { } target) target.Colour = value;
        }
    }

    protected override void OnUpdate(float factor, bool isFinished) => value = from.Mix(to, Math.Clamp(factor, 0, 1));

    public void SetCurrentValueToStart() => value = from;
    public void SetCurrentValueToEnd() => value = to;
    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;
}

/// <summary>A tween between two places, turns or sizes. A curve that overshoots moves beyond the ends.</summary>
public abstract class VectorTween : ITweener
{
    public Vector3 from { get; set; }
    public Vector3 to { get; set; }
    public abstract Vector3 value { get; set; }

    protected override void OnUpdate(float factor, bool isFinished) => value = from * (1 - factor) + to * factor;
    public void SetCurrentValueToStart() => value = from;
    public void SetCurrentValueToEnd() => value = to;
    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;
}

public sealed class PositionTween : VectorTween
{
    public PositionTween() => delay = .1f;

    /// <summary>False moves in the world instead of below the parent.</summary>
    public bool isLocal { get; set; } = true;

    public override Vector3 value
    {
        get => isLocal ? Node.Position : Node.WorldPosition;
        set
        {
            if (isLocal) Node.Position = value;
            else Node.WorldPosition = value;
        }
    }
}

public sealed class ScaleTween : VectorTween
{
    public ScaleTween() => from = to = Vector3.One;

    public override Vector3 value { get => Node.Scale; set => Node.Scale = value; }
}

/// <summary>Turns the node; the ends are degrees about the three axes.</summary>
public sealed class RotationTween : VectorTween
{
    /// <summary>The shortest way between the two turns instead of axis by axis.</summary>
    public bool quaternionLerp { get; set; }

    public override Vector3 value { get => Node.Turn; set => Node.Turn = value; }

    protected override void OnUpdate(float factor, bool isFinished)
    {
        float share = Math.Clamp(factor, 0, 1);
        if (quaternionLerp) Node.Rotation = Quaternion.Slerp(Angles.ToRotation(from), Angles.ToRotation(to), share);
        else base.OnUpdate(share, isFinished);
    }
}

/// <summary>Moves the node from where one node stands to where another does.</summary>
public sealed class TransformTween : ITweener
{
    (Vector3 Place, Quaternion Turn, Vector3 Scale)? _start;

    public Node? from { get; set; }
    public Node? to { get; set; }
    public bool parentWhenFinished { get; set; }

    protected override void OnUpdate(float factor, bool isFinished)
    {
        if (!to.Exists()) return;
        _start ??= (Node.WorldPosition, Node.WorldRotation, Node.Scale);
        var start = from.Exists() ? (from.WorldPosition, from.WorldRotation, from.Scale) : _start.Value;
        Node.WorldPosition = start.Item1 * (1 - factor) + to.WorldPosition * factor;
        Node.Scale = start.Item3 * (1 - factor) + to.Scale * factor;
        Node.WorldRotation = Quaternion.Slerp(start.Item2, to.WorldRotation, Math.Clamp(factor, 0, 1));
        if (parentWhenFinished && isFinished) Node.MoveTo(to, keepPlace: true);
    }
}
