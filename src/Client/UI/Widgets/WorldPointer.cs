namespace Qingshi.Client.UI;

/// <summary>
/// Where no screen is clicked, the click goes to what the main camera shows there: the body's own <see cref="EventListener"/> or
/// one above it.
/// </summary>
public sealed class WorldPointer : Component, IPointerTarget
{
    Takes IPointerTarget.Takes => Takes.Click;

    void IPointerTarget.Clicked(Pointer pointer)
    {
        if (SceneMgr.Instance.Main is not { Running: true } camera) return;
        if (camera.Hit(pointer.Pixel, Display.Pixels) is not { } body) return;
        body.Node.GetAbove<EventListener>()?.OnClick?.Invoke(body.Node);
    }
}
