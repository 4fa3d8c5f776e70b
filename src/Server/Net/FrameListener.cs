using System.Buffers;
using System.Net.Sockets;
using Google.Protobuf;
using Microsoft.AspNetCore.Connections;
using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Server.Net;

/// <summary>
/// Cuts what clients send into frames and answers their keep-alives. A client that sends nonsense loses its line, nothing else.
/// Strangers get little room and little time until they have signed in.
/// </summary>
abstract class FrameListener(ErrorLog errors, TimeSpan signInTime) : ConnectionHandler
{
    public const int MostLinesPerAddress = 256;
    const int LargestBodyOfStrangers = 4 << 10;

    /// <summary>Clients speak every five seconds; after this their machine or network is gone.</summary>
    static readonly TimeSpan s_silence = TimeSpan.FromMinutes(1);

    readonly HashSet<Connection> _lines = [];

    protected abstract ValueTask Receive(Connection connection, Frame frame);

    /// <summary>Whoever was signed in on the line has gone.</summary>
    protected virtual Task Left(Connection connection) => Task.CompletedTask;

    public override async Task OnConnectedAsync(ConnectionContext context)
    {
        var connection = new Connection(context);
        lock (_lines)
        {
            if (_lines.Count(line => line.Origin.Equals(connection.Origin)) >= MostLinesPerAddress) return;
            _lines.Add(connection);
        }
        using var deadline = new Timer(_ => connection.Abort(), null, signInTime, Timeout.InfiniteTimeSpan);
        var writing = connection.WriteFrames();
        await Guarded(context, ReadFrames(context, connection, deadline));
        await Guarded(context, Left(connection));
        connection.Ended();
        try { await writing; }
        catch (Exception e) when (e is IOException or InvalidOperationException or OperationCanceledException) { }
        finally { lock (_lines) _lines.Remove(connection); }
    }

    async Task Guarded(ConnectionContext context, Task work)
    {
        try
        {
            await work;
        }
        catch (Exception e) when (e is InvalidDataException or InvalidProtocolBufferException)
        {
            errors.Nonsense($"{context.RemoteEndPoint}: closed, {e.Message}");
        }
        catch (Exception e) when (e is IOException or SocketException or OperationCanceledException)
        {
            // The line is gone; clients come and go.
        }
        catch (Exception e)
        {
            errors.Failure($"{context.RemoteEndPoint}: closed, {e}");
        }
    }

    async Task ReadFrames(ConnectionContext context, Connection connection, Timer deadline)
    {
        var input = context.Transport.Input;
        while (true)
        {
            var result = await input.ReadAsync(context.ConnectionClosed);
            var received = result.Buffer;
            while (TryCut(ref received, connection, out var frame))
            {
                if (frame.Head.cmd_id == MsgId.CCMD_KEEP_ALIVE) connection.Send(MsgId.CCMD_KEEP_ALIVE);
                else if (frame.Head.cmd_id != MsgId.CCMD_SERVER_PASSBACK) await Receive(connection, frame); // a mere sign of life
                if (connection.IsKnown) deadline.Change(s_silence, Timeout.InfiniteTimeSpan);
            }
            input.AdvanceTo(received.Start, received.End);
            if (result.IsCompleted) return;
        }
    }

    static bool TryCut(ref ReadOnlySequence<byte> received, Connection connection, out Frame frame) =>
        Frame.TryCut(ref received, out frame, connection.IsKnown ? Frame.MaxSize : MsgHead.Size + LargestBodyOfStrangers);
}
