namespace Qingshi.Client.Core;

/// <summary>What the player sees while the game makes itself ready. The root canvas shows it.</summary>
public interface IStartView
{
    void OpenUncompress();
    void SetUncompress(float progress);
    void OpenCheckVer();
    void OpenDownloading();

    /// <param name="speed">Bytes a second.</param>
    void SetDownloading(long bytes, long total, float speed);
    void SetApkDownloading(long bytes, float progress, float speed);
    void OpenLoading();
    void SetLoading(float progress);
    void AddNotice(string text, int param);

    /// <summary>Says what went wrong, with the choice to try again or to leave.</summary>
    void AskRetry(string text, Action retry);
}
