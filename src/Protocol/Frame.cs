using System.Buffers;
using Google.Protobuf;

namespace Qingshi.Protocol;

/// <summary>One message on the wire: header and body. Client and server cut and build their frames here.</summary>
public readonly record struct Frame(MsgHead Head, byte[]? Body)
{
    /// <summary>The largest frame, header included, that either side accepts.</summary>
    public const int MaxSize = 1 << 20;

    /// <summary>What a player reads when his request is too large.</summary>
    public const string TooMuch = "一次送出的內容太多了。";

    public static bool Fits(IMessage body) => body.CalculateSize() <= MaxSize - MsgHead.Size;

    /// <summary>
    /// Takes the next whole frame off the front of the received bytes; false while it is incomplete. A frame without
    /// body has none, not an empty one.
    /// </summary>
    /// <exception cref="InvalidDataException">The frame is larger than <paramref name="largest"/> and can never complete.</exception>
    public static bool TryCut(ref ReadOnlySequence<byte> received, out Frame frame, int largest = MaxSize)
    {
        frame = default;
        long arrived = received.Length;
        if (arrived < MsgHead.Size) return false;

        var first = received.FirstSpan;
        var head = first.Length >= MsgHead.Size ? MsgHead.Read(first) : ReadSplitHead(received);
        long size = MsgHead.Size + (long)head.len;
        if (size > largest) throw new InvalidDataException($"a frame of {size} bytes, command {(uint)head.cmd_id}");
        if (arrived < size) return false;

        var body = head.len == 0 ? null
            : first.Length >= size ? first[MsgHead.Size..(int)size].ToArray()
            : received.Slice(MsgHead.Size, head.len).ToArray();
        received = received.Slice(size);
        frame = new Frame(head, body);
        return true;
    }

    /// <summary>The bytes of a frame, ready to send. Signed values travel as their bit pattern.</summary>
    public static byte[] Build(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0)
    {
        int length = body?.CalculateSize() ?? 0;
        if (length > MaxSize - MsgHead.Size) throw new ArgumentException($"{id} with {length} bytes is too large to send", nameof(body));

        var frame = GC.AllocateUninitializedArray<byte>(MsgHead.Size + length);
        new MsgHead(id, (uint)subId, param1, (uint)param2, (uint)length).Write(frame);
        body?.WriteTo(frame.AsSpan(MsgHead.Size));
        return frame;
    }

    static MsgHead ReadSplitHead(in ReadOnlySequence<byte> received)
    {
        Span<byte> bytes = stackalloc byte[MsgHead.Size];
        received.Slice(0, MsgHead.Size).CopyTo(bytes);
        return MsgHead.Read(bytes);
    }
}
