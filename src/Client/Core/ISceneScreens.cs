namespace Qingshi.Client.Core;

/// <summary>What a change of scene asks of the interface.</summary>
public interface ISceneScreens
{
    void OpenLoading();
    void SetLoading(float progress);
    void CloseLoading();
    void OpenWaiting(int module);

    /// <summary>Lays these screens over the main city, each over the one that led to it.</summary>
    void Return(IReadOnlyList<OpenScreen> way);

    /// <summary>Nothing of the old scene's screens stays but the way, unless that is forgotten, too.</summary>
    void Clear(bool forgetsWay);

    void Open(UIID id, params object?[] args);

    /// <summary>Opens a scene's first screen; false when there is no such screen.</summary>
    bool ForceOpen(UIID id);
}
