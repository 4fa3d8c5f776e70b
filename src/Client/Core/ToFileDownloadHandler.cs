namespace Qingshi.Client.Core;

/// <summary>Streams a download into a file; what was cancelled leaves none.</summary>
public sealed class ToFileDownloadHandler(string filepath)
{
    readonly FileStream fileStream = File.Create(filepath);
    long expected = -1, received;
    bool canceled;

    public void ReceiveContentLength(long length) => expected = length;

    /// <returns>False without data: the transfer stops.</returns>
    public bool ReceiveData(byte[]? data, int length)
    {
        if (data == null || length == 0) return false;
        received += length;
        if (!canceled) fileStream.Write(data, 0, length);
        return true;
    }

    public float GetProgress() => expected <= 0 ? 0 : received / (float)expected;

    public void CompleteContent() => fileStream.Dispose();

    public void Cancel()
    {
        if (canceled) return;
        canceled = true;
        fileStream.Dispose();
        File.Delete(filepath);
    }
}
