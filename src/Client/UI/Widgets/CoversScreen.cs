using System.Numerics;

namespace Qingshi.Client.UI;

/// <summary>Makes its node just large enough to cover a window of any shape, without distorting it.</summary>
public sealed class CoversScreen : Component
{
    Vector2 _screen;

    protected override void Enabled() => Frame();

    protected override void Frame()
    {
        if (_screen == Display.Units) return;
        _screen = Display.Units;
        var size = Node.Box.Size;
        Node.Box.Size = size * Math.Max(_screen.X / size.X, _screen.Y / size.Y);
    }
}
