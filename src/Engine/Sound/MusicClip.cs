using Concentus;
using Concentus.Enums;

namespace Qingshi.Engine.Sound;

/// <summary>
/// A piece of music that repeats, packed with the codec Opus to a twelfth. Its packets form a ring: the first was made as if
/// the last had gone before it, so the decoder simply goes round, and there is no seam that could be heard.
/// </summary>
public sealed class MusicClip : SoundClip
{
    /// <summary>Samples of each channel in a packet. A piece fills whole packets.</summary>
    public const int PacketLength = 960;

    /// <summary>
    /// The codec knows no other. At its true rate the music lies a little lower than the codec believes, which does no harm.
    /// </summary>
    const int CodecRate = 48000;

    const int BitsPerChannel = 64000; // a second

    /// <summary>In packets: how long the codec remembers what went before, and how much is unpacked at a time.</summary>
    const int Memory = 50, Part = 100;

    readonly byte[][] _packets;

    // A codec of the system would give other bytes on each machine.
    static MusicClip() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    MusicClip(string name, int channels, int rate, byte[][] packets) : base(name, channels, rate, packets.Length * PacketLength) =>
        _packets = packets;

    /// <summary>Reads what <see cref="Pack"/> has made.</summary>
    /// <exception cref="InvalidDataException">The bytes end too soon.</exception>
    public static MusicClip Read(string name, byte[] file)
    {
        var reader = new BinaryReader(new MemoryStream(file));
        try
        {
            int channels = reader.ReadByte(), rate = reader.ReadInt32();
            var packets = new byte[reader.ReadUInt16()][];
            for (int i = 0; i < packets.Length; i++) packets[i] = reader.ReadBytes(reader.ReadUInt16());
            return new(name, channels, rate, packets);
        }
        catch (EndOfStreamException) { throw new InvalidDataException($"Music {name}: cut off"); }
    }

    /// <exception cref="ArgumentException">The piece doesn't fill whole packets.</exception>
    public static byte[] Pack(WaveClip piece)
    {
        int size = PacketLength * piece.Channels, count = piece.Samples.Length / size;
        if (piece.Samples.Length != count * size) throw new ArgumentException($"{piece.Name} doesn't fill whole packets.");
        var encoder = OpusCodecFactory.CreateEncoder(CodecRate, piece.Channels, OpusApplication.OPUS_APPLICATION_RESTRICTED_LOWDELAY);
        (encoder.Bitrate, encoder.Complexity) = (BitsPerChannel * piece.Channels, 10);

        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        writer.Write((byte)piece.Channels);
        writer.Write(piece.Rate);
        writer.Write((ushort)count);
        var packet = new byte[2000];
        for (int i = -Math.Min(Memory, count); i < count; i++)
        {
            int length = encoder.Encode(piece.Samples.AsSpan((i + count) % count * size, size), PacketLength, packet, packet.Length);
            if (i < 0) continue;
            writer.Write((ushort)length);
            writer.Write(packet, 0, length);
        }
        return file.ToArray();
    }

    /// <summary>Another thread unpacks each part while the one before it plays.</summary>
    internal override IEnumerator<short[]?> Parts(bool loop)
    {
        var unpacked = Unpack(loop).GetEnumerator();
        for (var next = Task.Run(IsThere); ; )
        {
            while (!next.IsCompleted) yield return null;
            if (!next.Result) yield break;
            var part = unpacked.Current;
            next = Task.Run(IsThere);
            yield return part;
        }

        bool IsThere()
        {
            try { return unpacked.MoveNext(); }
            catch (Exception damage)
            {
                Log.Failure($"music {Name}", damage);
                return false;
            }
        }
    }

    IEnumerable<short[]> Unpack(bool loop)
    {
        int size = PacketLength * Channels;
        var decoder = OpusCodecFactory.CreateDecoder(CodecRate, Channels);
        foreach (byte[] packet in _packets.TakeLast(Memory)) decoder.Decode(packet, new short[size], PacketLength);
        foreach (byte[][] packets in Order(loop).Chunk(Part))
        {
            var part = new short[packets.Length * size];
            for (int i = 0; i < packets.Length; i++) decoder.Decode(packets[i], part.AsSpan(i * size), PacketLength);
            yield return part;
        }
    }

    IEnumerable<byte[]> Order(bool loop)
    {
        do
        {
            foreach (byte[] packet in _packets) yield return packet;
        } while (loop);
    }
}
