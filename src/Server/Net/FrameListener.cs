using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Qingshi.Protocol;

namespace Qingshi.Server.Net;

/// <summary>Cuts what clients send into frames and answers their keep-alives. A client that sends nonsense loses its line, nothing else.</summary>
abstract class FrameListener(Action<string> log) : ConnectionHandler
{
    protected abstract ValueTask Receive(Connection connection, Frame frame);

    protected virtual ValueTask Closed(Connection connection) => default;

    public override async Task OnConnectedAsync(ConnectionContext context)
    {
        var connection = new Connection(context);
        var writing = connection.WriteFrames();
        try
        {
            await ReadFrames(context, connection);
        }
        catch (Exception e) when (e is IOException or SocketException or OperationCanceledException or ConnectionAbortedException)
        {
            // The line is gone; clients come and go.
        }
        catch (Exception e)
        {
            log($"{context.RemoteEndPoint}: closed, {e.Message}");
        }
        await Closed(connection);
        connection.Ended();
        try { await writing; }
        catch (Exception e) when (e is IOException or InvalidOperationException or OperationCanceledException) { }
    }

    async Task ReadFrames(ConnectionContext context, Connection connection)
    {
        var input = context.Transport.Input;
        while (true)
        {
            var result = await input.ReadAsync(context.ConnectionClosed);
            var received = result.Buffer;
            while (Frame.TryCut(ref received, out var frame))
            {
                connection.Heard();
                if (frame.Head.cmd_id == MsgId.CCMD_KEEP_ALIVE) connection.Send(MsgId.CCMD_KEEP_ALIVE);
                else await Receive(connection, frame);
            }
            input.AdvanceTo(received.Start, received.End);
            if (result.IsCompleted) return;
        }
    }
}
