using System.Net;
using System.Net.Sockets;

namespace Qingshi.Testing;

/// <summary>
/// Stands between a client and its server, and can fall silent without closing a line, as a network does that is gone. Lines that are
/// made afterwards work.
/// </summary>
public sealed class Wire : IDisposable
{
    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    readonly int _server;
    Cut _present = new();

    /// <summary>What no longer passes of the lines that were made before it was set.</summary>
    sealed class Cut
    {
        public volatile bool Requests, Answers;
    }

    public Wire(int server)
    {
        _server = server;
        _listener.Start();
        _ = Accept();
    }

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    /// <param name="answersOnly">The server still hears what is asked.</param>
    public void FallSilent(bool answersOnly = false)
    {
        (_present.Requests, _present.Answers) = (!answersOnly, true);
        _present = new();
    }

    public void Dispose() => _listener.Dispose();

    async Task Accept()
    {
        try
        {
            while (true)
            {
                var (client, server, cut) = (await _listener.AcceptTcpClientAsync(), new TcpClient { NoDelay = true }, _present);
                client.NoDelay = true;
                await server.ConnectAsync(IPAddress.Loopback, _server);
                _ = Pass(client, server, () => cut.Requests);
                _ = Pass(server, client, () => cut.Answers);
            }
        }
        catch (Exception end) when (end is SocketException or ObjectDisposedException) { }
    }

    static async Task Pass(TcpClient from, TcpClient to, Func<bool> isCut)
    {
        var bytes = new byte[1 << 16];
        try
        {
            while (await from.GetStream().ReadAsync(bytes) is > 0 and var count)
                if (!isCut()) await to.GetStream().WriteAsync(bytes.AsMemory(0, count));
        }
        catch (Exception end) when (end is IOException or ObjectDisposedException or InvalidOperationException) { }
        if (!isCut()) to.Dispose();
    }
}
