namespace Qingshi.Client.Core;

/// <summary>What the player sees while the server is asked or gone. The canvas shows it.</summary>
public interface IWaitingSigns
{
    /// <summary>One more answer of this module is waited for.</summary>
    void OpenWaiting(int module);

    /// <summary>One answer came; a module that nobody waits for is passed over.</summary>
    void CloseWaiting(int module);

    /// <summary>Nothing that was asked will be answered.</summary>
    void ClearWaiting();

    /// <summary>The line broke under the player: what he waits for is lost with it.</summary>
    void LoseWaiting();

    bool IsOpenConnect { get; }

    /// <summary>The offer to connect again: its button calls <see cref="Client.Login"/>.</summary>
    /// <param name="open">Off takes it away.</param>
    /// <param name="unreachable">The address at which nobody answered, if that is the reason.</param>
    void OpenConnect(bool open, string? unreachable = null);
}
