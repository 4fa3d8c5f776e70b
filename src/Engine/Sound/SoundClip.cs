using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Qingshi.Engine.Sound;

/// <summary>A sound in memory: 16-bit samples, the channels of one moment side by side.</summary>
public sealed class SoundClip(string name, ReadOnlyMemory<byte> samples, int channels, int rate)
{
    public string Name { get; } = name;
    public int Channels { get; } = channels;
    public int Rate { get; } = rate;

    /// <summary>Seconds.</summary>
    public float Length => (float)(Samples.Length / Channels) / Rate;

    internal ReadOnlySpan<short> Samples => MemoryMarshal.Cast<byte, short>(samples.Span);

    /// <summary>Reads a WAV file of 16-bit samples. The clip plays from these very bytes.</summary>
    /// <exception cref="InvalidDataException">The bytes are none.</exception>
    public static SoundClip Read(string name, byte[] file)
    {
        ReadOnlySpan<byte> wave = file;
        if (wave.Length < 12 || !wave[..4].SequenceEqual("RIFF"u8) || !wave[8..12].SequenceEqual("WAVE"u8)) throw Unreadable("no WAV file");
        int channels = 0, rate = 0;
        for (var rest = wave[12..]; rest.Length >= 8;)
        {
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]);
            if (size > rest.Length - 8) throw Unreadable("cut off");
            var body = rest.Slice(8, (int)size);
            if (rest[..4].SequenceEqual("fmt "u8))
            {
                if (size < 16 || BinaryPrimitives.ReadInt16LittleEndian(body) != 1
                    || BinaryPrimitives.ReadInt16LittleEndian(body[14..]) != 16)
                    throw Unreadable("not 16-bit samples");
                channels = BinaryPrimitives.ReadInt16LittleEndian(body[2..]);
                rate = BinaryPrimitives.ReadInt32LittleEndian(body[4..]);
                if (channels is < 1 or > 2 || rate is < 8000 or > 192000) throw Unreadable($"{channels} channels at {rate} Hz");
            }
            else if (rest[..4].SequenceEqual("data"u8))
            {
                if (channels == 0) throw Unreadable("samples without a format");
                return new(name, file.AsMemory(file.Length - rest.Length + 8, body.Length - body.Length % (2 * channels)), channels, rate);
            }
            rest = rest[Math.Min(rest.Length, 8 + (int)size + (int)(size & 1))..];
        }
        throw Unreadable("no samples");

        InvalidDataException Unreadable(string why) => new($"Sound {name}: {why}");
    }
}
