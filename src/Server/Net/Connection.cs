using System.Buffers;
using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;
using Google.Protobuf;
using Microsoft.AspNetCore.Connections;
using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Server.Net;

/// <summary>One client on the line. Sending never waits: a client that stops reading is dropped.</summary>
sealed class Connection(ConnectionContext context)
{
    /// <summary>Room for all that the richest player hears at sign-in.</summary>
    const int MostBytesWaiting = 4 << 20;

    readonly Channel<byte[]?> _outgoing = Channel.CreateUnbounded<byte[]?>();
    long _waiting;

    /// <summary>Somebody has given a right password on this line.</summary>
    public bool IsKnown { get; set; }

    /// <summary>Who signed in here. Set and read inside the world's turn only.</summary>
    public Player? Player { get; set; }

    /// <summary>The last fight that was granted on this line.</summary>
    public long Fight { get; set; }

    /// <summary>The player sits at the server's machine, by whichever of its addresses he comes.</summary>
    public bool IsLocal { get; } = ((IPEndPoint)context.RemoteEndPoint!).Address is var address
        && (IPAddress.IsLoopback(address) || address.Equals((context.LocalEndPoint as IPEndPoint)?.Address));

    /// <summary>Where the client has come; null when only it knows the way.</summary>
    public IPEndPoint? Door { get; } = DoorOf(((IPEndPoint)context.RemoteEndPoint!).Address, (IPEndPoint)context.LocalEndPoint!);

    /// <summary>For limits: where the client comes from, however many addresses it has.</summary>
    public IPAddress Origin { get; } = OriginOf(((IPEndPoint)context.RemoteEndPoint!).Address);

    public void Send(byte[] frame)
    {
        if (Interlocked.Add(ref _waiting, frame.Length) > MostBytesWaiting || !_outgoing.Writer.TryWrite(frame)) Abort();
    }

    public void Send(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0) =>
        Send(Frame.Build(id, body, subId, param1, param2));

    /// <summary>Closes the line once everything sent so far is out.</summary>
    public void Close() => _outgoing.Writer.TryWrite(null);

    public void Abort() => context.Abort();

    public async Task WriteFrames()
    {
        var output = context.Transport.Output;
        while (await _outgoing.Reader.WaitToReadAsync())
        {
            long written = 0;
            while (_outgoing.Reader.TryRead(out var frame))
            {
                if (frame == null)
                {
                    await output.CompleteAsync();
                    return;
                }
                output.Write(frame);
                written += frame.Length;
            }
            if ((await output.FlushAsync()).IsCompleted) return;
            Interlocked.Add(ref _waiting, -written);
        }
    }

    public void Ended() => _outgoing.Writer.TryComplete();

    /// <summary>A router has another address outside, and each machine has a name of its own for the networks of link-local ones.</summary>
    internal static IPEndPoint? DoorOf(IPAddress client, IPEndPoint own) =>
        own.Address.IsIPv6LinkLocal || IsInner(own.Address) && !IsInner(client) ? null : new(Plain(own.Address), own.Port);

    static bool IsInner(IPAddress address) => IPAddress.IsLoopback(address) || address.IsIPv6UniqueLocal
        || Plain(address).GetAddressBytes() is [10, ..] or [192, 168, ..] or [172, >= 16 and < 32, ..];

    static IPAddress Plain(IPAddress address) => address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address;

    /// <summary>An IPv6 network hands out the last half of its addresses by the billion, to anybody in it.</summary>
    internal static IPAddress OriginOf(IPAddress address)
    {
        if (address.AddressFamily != AddressFamily.InterNetworkV6 || address.IsIPv4MappedToIPv6) return address;
        byte[] numbers = address.GetAddressBytes();
        return new([.. numbers[..(numbers.Length / 2)], .. new byte[numbers.Length / 2]]);
    }
}
