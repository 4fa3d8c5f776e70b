using System.Buffers;
using System.IO.Pipelines;
using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;
using Google.Protobuf;
using Qingshi.Protocol;

namespace Qingshi.Client.Core;

/// <summary>
/// One line to a server, used once. Everything is called on the game thread; the socket's own threads only hand over
/// received messages and leave a note of the first failure, which <see cref="Update"/> acts on. The owner hears of one
/// failure at most, and of none after <see cref="Disconnect"/>.
/// </summary>
public sealed class RemoteObj
{
    const double KeepAliveInterval = 5, KeepAliveTimeOut = 20;
    static readonly TimeSpan s_connectTimeOut = TimeSpan.FromSeconds(5);
    static readonly ClientMsgObj s_keepAliveMsg = new(BuildHead(MsgId.CCMD_KEEP_ALIVE), 0, MsgId.CCMD_KEEP_ALIVE);
    static uint s_suid;

    readonly uint _uid = ++s_suid;
    readonly Client _mgr;
    readonly Channel<ClientMsgObj> _sending = Channel.CreateUnbounded<ClientMsgObj>(new() { SingleReader = true });
    Failure? _failure;
    volatile bool _isUsing;
    double? _lastSendKeepAlive;
    double _lastReceiveKeepAlive;
    Socket _socket = null!;
    int _networkChanges, _keepAlivesSent, _answersSeen;
    volatile int _keepAlivesAnswered;

    sealed record Failure(string Text, bool ByServer);

    RemoteObj(Client mgr) => _mgr = mgr;

    /// <summary>The line works: set until the first failure.</summary>
    public bool IsUsing => _isUsing;

    /// <summary>Whether a request went out since the last keep-alive.</summary>
    internal bool HasAsked { get; private set; }

    /// <summary>
    /// Every keep-alive is answered, or the line is dead. The server answers in order, so whatever it had to say before the last
    /// one has arrived too.
    /// </summary>
    internal bool IsCaughtUp => _keepAlivesAnswered >= _keepAlivesSent || !_isUsing || Volatile.Read(ref _failure) != null;

    /// <summary>The server has read all that went out before the first keep-alive, and has said what it had to say to it.</summary>
    internal bool HasAnswered => _keepAlivesAnswered > 0;

    public bool IsSocketConnected => _socket.Connected;

    /// <summary>A live line, or null when the server can't be reached.</summary>
    public static RemoteObj? Create(Client mgr, string host, int port)
    {
        var remote = new RemoteObj(mgr);
        if (!remote.Connect(host, port)) return null;
        remote._isUsing = true;
        _ = remote.Receive();
        _ = remote.Write();
        return remote;
    }

    public static byte[] BuildHead(MsgId msgId, int subId = 0, uint param1 = 0, int param2 = 0) =>
        Frame.Build(msgId, null, subId, param1, param2);

    public static byte[] BuildMsg(MsgId msgId, IMessage body, int subId = 0, uint param1 = 0, int param2 = 0) =>
        Frame.Build(msgId, body, subId, param1, param2);

    bool Connect(string host, int port)
    {
        try
        {
            _networkChanges = Reachability.Changes;
            _socket = Task.Run(() => Reach(host, port)).GetAwaiter().GetResult();
            return true;
        }
        catch (Exception error) when (IsUnreachable(error))
        {
            Log.Error($"SocketObj _uid {_uid} connect {host}:{port} failed, err:{error.Message}");
            return false;
        }
    }

    /// <summary>By one of the host's addresses after the other, the older kind first: a router may let no other pass.</summary>
    static async Task<Socket> Reach(string host, int port)
    {
        using var patience = new CancellationTokenSource(s_connectTimeOut);
        IPAddress[] ways = [.. (await Dns.GetHostAddressesAsync(host, patience.Token)).OrderBy(way => way.AddressFamily)];
        for (int i = 0; ; i++)
        {
            var socket = new Socket(ways[i].AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            using var timeout = new CancellationTokenSource(s_connectTimeOut / ways.Length);
            try
            {
                await socket.ConnectAsync(ways[i], port, timeout.Token);
                return socket;
            }
            catch (Exception error) when (IsUnreachable(error))
            {
                socket.Dispose();
                if (i == ways.Length - 1) throw;
            }
        }
    }

    /// <summary>Asks a server for its number, on a line of its own: 0 if it has none, null when no server of the game is there.</summary>
    public static async Task<uint?> Meet(string host, int port)
    {
        try
        {
            using var socket = await Reach(host, port);
            using var patience = new CancellationTokenSource(s_connectTimeOut);
            await socket.SendAsync((byte[])[.. BuildHead(MsgId.CCMD_LOGIN_CONNECT_NOTIFY), .. s_keepAliveMsg.Data], patience.Token);
            var input = PipeReader.Create(new NetworkStream(socket));
            while (true)
            {
                var result = await input.ReadAsync(patience.Token);
                var received = result.Buffer;
                while (Frame.TryCut(ref received, out var frame))
                {
                    if (frame.Head.cmd_id == MsgId.RCMD_LOGIN_NOTIFY_RESP) return frame.Head.param1;
                    if (frame.Head.cmd_id == MsgId.CCMD_KEEP_ALIVE) return 0;
                }
                if (result.IsCompleted) return null;
                input.AdvanceTo(received.Start, received.End);
            }
        }
        catch (Exception error) when (IsUnreachable(error) || error is IOException or InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>An address that can't be one, such as 0.0.0.0, is as good as a server that is off.</summary>
    static bool IsUnreachable(Exception error) => error is SocketException or OperationCanceledException or ArgumentException;

    /// <summary>Frames go out whole and in the order of the calls. False when the line is dead.</summary>
    public bool Send(ClientMsgObj msg)
    {
        if (!_isUsing) return false;
        if (!IsSocketConnected)
        {
            onSocketException("网络不通！！！", false);
            return false;
        }
        if (EDebug.EnableDebug) EDebug.Log($"RemoteObj {_uid} BeginSend MsgId:{msg.MsgID}(0X{(uint)msg.MsgID:X})");
        HasAsked = msg.MsgID != MsgId.CCMD_KEEP_ALIVE;
        if (!HasAsked) _keepAlivesSent++;
        return _sending.Writer.TryWrite(msg);
    }

    internal bool SendKeepAlive() => Send(s_keepAliveMsg);

    /// <summary>Once a frame: failures that were noted, a network that is gone, keep-alive.</summary>
    public void Update()
    {
        if (Interlocked.Exchange(ref _failure, null) is { } failure) onSocketException(failure.Text, failure.ByServer);
        if (_isUsing) CheckNetwork();
        if (_isUsing) KeepAlive();
    }

    void CheckNetwork()
    {
        if (_networkChanges == Reachability.Changes) return;
        _networkChanges = Reachability.Changes;
        if (_socket.LocalEndPoint is IPEndPoint own && !Reachability.Has(own.Address))
            onSocketException($"RemoteObj {_uid} NetType change from {own.Address}", false);
    }

    /// <summary>The last question is compared with the last answer, so a dead server is noticed 21 to 25 seconds after it.</summary>
    void KeepAlive()
    {
        double now = Clock.RealNow;
        if (_answersSeen < _keepAlivesAnswered) (_answersSeen, _lastReceiveKeepAlive) = (_keepAlivesAnswered, now);
        if (now - _lastSendKeepAlive < KeepAliveInterval) return;
        if (_lastSendKeepAlive == null) _lastReceiveKeepAlive = now;
        if (!SendKeepAlive()) return;
        _lastSendKeepAlive = now;
        if (Math.Floor(now - _lastReceiveKeepAlive) > KeepAliveTimeOut)
            onSocketException($"SocketObj {_uid} Keep Alive timeout, last send:{now:F0} last receive: {_lastReceiveKeepAlive:F0}", false);
    }

    public void Disconnect()
    {
        EDebug.LogFormat("SocketObj {0} 主动断线", _uid);
        _isUsing = false;
        Close();
    }

    void onSocketException(string text, bool byServer)
    {
        if (!_isUsing)
        {
            EDebug.LogWarning(text);
            return;
        }
        if (byServer) Log.Info(text); // it ends lines in the ordinary way too, such as when the account signs in elsewhere
        else Log.Error(text);
        _isUsing = false;
        Close();
        _mgr.onSocketExcetption(byServer);
    }

    void Close()
    {
        _sending.Writer.TryComplete();
        _socket.Dispose();
    }

    async Task Write()
    {
        try
        {
            await foreach (var msg in _sending.Reader.ReadAllAsync().ConfigureAwait(false))
            {
                for (int sent = 0; sent < msg.Data.Length;) sent += await _socket.SendAsync(msg.Data.AsMemory(sent)).ConfigureAwait(false);
                if (EDebug.EnableDebug)
                    EDebug.LogFormat("Remote {0} Send Callback, MsgId:{1}(0X{2:X}), size of the message sent was : {3}",
                        _uid, msg.MsgID, (uint)msg.MsgID, msg.Data.Length);
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            Note($"Socket send callback {_uid} exception, ErrorCode {(error as SocketException)?.SocketErrorCode}", false);
        }
    }

    async Task Receive()
    {
        var input = PipeReader.Create(new NetworkStream(_socket), new(bufferSize: 1 << 16));
        try
        {
            while (_isUsing)
            {
                var result = await input.ReadAsync().ConfigureAwait(false);
                var received = result.Buffer;
                Cut(ref received);
                input.AdvanceTo(received.Start, received.End);
                if (!result.IsCompleted) continue;
                Note($"RemoteObj {_uid} Server Close Socket~~~~", true);
                return;
            }
        }
        catch (Exception error)
        {
            Note($"SocketObj {_uid} Analyze exception {error.Message} IsUsing {_isUsing}", false);
        }
    }

    void Cut(ref ReadOnlySequence<byte> received)
    {
        while (_isUsing && Frame.TryCut(ref received, out var frame))
        {
            if (frame.Head.cmd_id == MsgId.CCMD_KEEP_ALIVE) _keepAlivesAnswered++;
            else _mgr.OnReceiveMsg(new(frame));
            if (EDebug.EnableDebug)
                EDebug.Log($"SocketObj {_uid} Receive Msg {frame.Head.cmd_id}(0X{(uint)frame.Head.cmd_id:X}) body len {frame.Head.len}");
        }
    }

    void Note(string text, bool byServer) => Interlocked.CompareExchange(ref _failure, new(text, byServer), null);
}
