namespace Qingshi.Client.Core;

/// <summary>What a change of scene asks of the interface.</summary>
public interface ISceneScreens
{
    void OpenLoading();
    void SetLoading(float progress);
    void CloseLoading();
    void OpenWaiting(int module);

    /// <summary>Nothing of the old scene's screens stays.</summary>
    void Clear();

    void Open(UIID id, params object?[] args);

    /// <summary>Opens a scene's first screen; false when there is no such screen.</summary>
    bool ForceOpen(UIID id);
}
