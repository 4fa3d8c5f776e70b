using System.Collections.Concurrent;
using Qingshi.Engine.Nodes;

namespace Qingshi.Engine;

/// <summary>
/// Fetches one address. The transfer runs on its own thread; <see cref="Poll"/>, called by the wait of a routine, hands
/// the data over on the game thread, to the chunk handler or into <see cref="Body"/>.
/// </summary>
public sealed class Download : IPending, IDisposable
{
    static readonly HttpClient s_http = new() { Timeout = Timeout.InfiniteTimeSpan };

    readonly ConcurrentQueue<byte[]> _chunks = new();
    readonly CancellationTokenSource _stop = new();
    readonly Action<byte[]>? _onChunk;
    readonly MemoryStream _body = new();
    readonly Task _transfer;
    long _total = -1;

    /// <param name="address">What to fetch.</param>
    /// <param name="onChunk">
    /// Takes the data piece by piece instead of <see cref="Body"/>; what it throws ends the download as an error.
    /// </param>
    /// <param name="patience">Seconds without data after which the download gives up.</param>
    /// <param name="form">Fields to post.</param>
    public Download(Uri address, Action<byte[]>? onChunk = null, double patience = 10, (string Name, string Value)[]? form = null)
    {
        _onChunk = onChunk;
        _transfer = Task.Run(() => Transfer(address, TimeSpan.FromSeconds(patience), form));
    }

    public long Received { get; private set; }
    public long Total => _total;

    /// <summary>Why it failed, or null.</summary>
    public string? Error { get; private set; }

    public byte[] Body => _body.ToArray();
    public string Text => System.Text.Encoding.UTF8.GetString(_body.GetBuffer(), 0, (int)_body.Length).TrimStart('\uFEFF');

    public bool IsDone
    {
        get
        {
            Poll();
            return field;
        }
        private set;
    }

    /// <summary>Takes over what has arrived; game thread only.</summary>
    public void Poll()
    {
        bool ended = _transfer.IsCompleted;
        while (Error == null && _chunks.TryDequeue(out var chunk))
        {
            Received += chunk.Length;
            try
            {
                if (_onChunk != null) _onChunk(chunk);
                else _body.Write(chunk);
            }
            catch (Exception failure)
            {
                Error = failure.Message;
                _stop.Cancel();
            }
        }
        if (!ended) return;
        if (Error == null && _transfer.Exception?.InnerException is { } cause)
            Error = cause is OperationCanceledException ? "no data in time" : cause.Message;
        else if (Error == null && _transfer.IsCanceled) Error = "no data in time";
        else if (Error == null && _total >= 0 && Received != _total) Error = $"{Received} of {_total} bytes";
        IsDone = true;
    }

    public void Dispose() => _stop.Cancel();

    async Task Transfer(Uri address, TimeSpan patience, (string Name, string Value)[]? form)
    {
        _stop.CancelAfter(patience);
        using var request = new HttpRequestMessage(form == null ? HttpMethod.Get : HttpMethod.Post, address);
        if (form != null) request.Content = new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value)));
        using var answer = await s_http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, _stop.Token).ConfigureAwait(false);
        answer.EnsureSuccessStatusCode();
        _total = answer.Content.Headers.ContentLength ?? -1;
        await using var stream = await answer.Content.ReadAsStreamAsync(_stop.Token).ConfigureAwait(false);
        var buffer = new byte[64 * 1024];
        while (true)
        {
            _stop.CancelAfter(patience);
            int count = await stream.ReadAsync(buffer, _stop.Token).ConfigureAwait(false);
            if (count == 0) return;
            _chunks.Enqueue(buffer[..count]);
        }
    }
}
