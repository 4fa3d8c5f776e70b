namespace Qingshi.Client.UI;

/// <summary>Rises and sinks around its place, to be noticed.</summary>
public sealed class Bobbing : Component
{
    const float Height = 5, Period = 1.4f;

    float _rest;

    protected override void Started() => _rest = Node.Box.Position.Y;

    protected override void Frame() =>
        Node.Box.Position = Node.Box.Position with { Y = _rest + Height * (float)Math.Sin(Clock.RealNow * Math.Tau / Period) };
}
