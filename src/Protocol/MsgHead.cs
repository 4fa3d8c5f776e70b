using System.Buffers.Binary;

namespace Qingshi.Protocol;

/// <summary>The 20 bytes before each body, five little-endian numbers. Frames follow each other directly on the stream.</summary>
public readonly record struct MsgHead(MsgId cmd_id, uint sub_id, uint param1, uint param2, uint len)
{
    public const int Size = 20;

    /// <summary>The module that handles this command.</summary>
    public byte Module => cmd_id.Module();

    public static MsgHead Read(ReadOnlySpan<byte> bytes) => new(
        (MsgId)BinaryPrimitives.ReadUInt32LittleEndian(bytes),
        BinaryPrimitives.ReadUInt32LittleEndian(bytes[4..]),
        BinaryPrimitives.ReadUInt32LittleEndian(bytes[8..]),
        BinaryPrimitives.ReadUInt32LittleEndian(bytes[12..]),
        BinaryPrimitives.ReadUInt32LittleEndian(bytes[16..]));

    public void Write(Span<byte> bytes)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(bytes, (uint)cmd_id);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[4..], sub_id);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[8..], param1);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[12..], param2);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[16..], len);
    }
}

public static class MsgIds
{
    /// <summary>The module number of a command: its second byte.</summary>
    public static byte Module(this MsgId id) => (byte)((uint)id >> 8);
}
