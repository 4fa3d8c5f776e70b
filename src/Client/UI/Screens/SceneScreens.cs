namespace Qingshi.Client.UI;

/// <summary>The registry and the root canvas, as a change of scene sees them.</summary>
public sealed class SceneScreens(CanvasView canvas) : ISceneScreens
{
    public void OpenLoading() => canvas.OpenLoading();

    public void SetLoading(float progress) => canvas.SetLoading(progress);

    public void CloseLoading() => canvas.CloseLoading();

    public void OpenWaiting(int module) => canvas.OpenWaiting(module);

    public void Return(IReadOnlyList<OpenScreen> way) => UIFace.GetSingleton().Return(way);

    public void Clear(bool forgetsWay)
    {
        if (forgetsWay) UIFace.GetSingleton().DestroyUI();
        else UIFace.GetSingleton().LeaveScene();
    }

    public void Open(UIID id, params object?[] args) => UIFace.GetSingleton().Open(id, args);

    public bool ForceOpen(UIID id) => UIFace.GetSingleton().ForceOpen(id) != null;
}
