/*
 * Keeps a whole sound as one array and hands that same array to each voice, so nothing is decoded
 * while it plays. Read walks the chunks of a WAV file, remembers the format and builds the clip
 * from the first data chunk after it. Input it refuses ends in an exception that names the sound.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Qingshi.Engine.Sound;

/// <summary>A sound that lies ready in memory, as effects do: they are short and must be heard at once.</summary>
public sealed class WaveClip(string name, short[] samples, int channels, int rate)
    : SoundClip(name, channels, rate, samples.Length / channels)
{
    internal short[] Samples => samples;

    internal override IEnumerator<short[]?> Parts(bool loop)
    {
        // Without a loop the second MoveNext returns false, which a voice takes as the end.
        do yield return samples;
        while (loop);
    }

    /// <summary>Reads a WAV file of 16-bit samples.</summary>
    /// <exception cref="InvalidDataException">The bytes are none.</exception>
    public static WaveClip Read(string name, ReadOnlySpan<byte> wave)
    {
        if (wave.Length < 12 || !wave[..4].SequenceEqual("RIFF"u8) || !wave[8..12].SequenceEqual("WAVE"u8)) throw Unreadable("no WAV file");
        int channels = 0, rate = 0;
        for (var rest = wave[12..]; rest.Length >= 8;)
        {
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]);
            // Checked before the casts to int, so a huge size can't turn negative there.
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
                // An accepted format has at least one channel, so 0 means that none came before.
                if (channels == 0) throw Unreadable("samples without a format");
                // Drops an incomplete last moment: 10 bytes in stereo leave 8, two samples for
                // each channel.
                return new(name, MemoryMarshal.Cast<byte, short>(body[..^(body.Length % (2 * channels))]).ToArray(), channels, rate);
            }
            // Chunks are padded to even length: size 5 moves on by 14. Min allows for a missing
            // last pad byte.
            rest = rest[Math.Min(rest.Length, 8 + (int)size + (int)(size & 1))..];
        }
        throw Unreadable("no samples");

        InvalidDataException Unreadable(string why) => new($"Sound {name}: {why}");
    }
}
