using System.Numerics;

namespace Qingshi.Client.UI;

/// <summary>Shrinks while it is pressed, or shows a list of rewards instead.</summary>
public sealed class ButtonScale : Component, IPointerTarget
{
    /// <summary>A mere click leaves the rewards on the screen for so many seconds.</summary>
    const double Click = .3, Reading = 1.6;

    double _pressedAt;

    /// <summary>Shows the rewards of <see cref="ItemData"/> beside <see cref="rect"/>.</summary>
    public bool isShow { get; set; }
    public Node? rect { get; set; }
    public (int Id, int Count)[] ItemData { get; set; } = [];
    public Vector2 vct { get; set; }

    Takes IPointerTarget.Takes => Takes.Press;

    void IPointerTarget.Pressed(Pointer pointer)
    {
        _pressedAt = Clock.RealNow;
        if (!isShow) Node.Scale = new(.9f);
        else if (rect.Exists()) TipsMgr.OpenTreasureTip(new(rect.WorldPosition.X, rect.WorldPosition.Y), ItemData, Alignment.M, vct);
    }

    void IPointerTarget.Released(Pointer pointer)
    {
        if (!isShow) Node.Scale = Vector3.One;
        else if (Clock.RealNow - _pressedAt < Click) CloseAfterReading(TipsMgr.Opened);
        else TipsMgr.CloseTip();
    }

    /// <summary>The panel beside another button has its own time.</summary>
    void CloseAfterReading(int panel) => this.After(Reading, () =>
    {
        if (TipsMgr.Opened == panel) TipsMgr.CloseTip();
    });
}
