using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Qingshi.Server.Core;

/// <summary>One part as it lies on disk.</summary>
sealed record Stored(int Version, byte[] Data);

/// <summary>A row of the table "kept".</summary>
/// <param name="IsWhole">Whether it is as it was written; null when it is older than the digests.</param>
sealed record StoredPart(uint Owner, string Name, Stored Part, bool? IsWhole)
{
    public static long DigestOf(uint owner, string name, Stored part) =>
        Digests.Of(owner, Encoding.UTF8.GetBytes($"{name} {part.Version}"), part.Data);

    /// <summary>Reads the next row of all columns.</summary>
    public static StoredPart Read(SqliteDataReader row)
    {
        var (owner, name, part) = ((uint)row.GetInt64(0), row.GetString(1), new Stored(row.GetInt32(2), row.GetFieldValue<byte[]>(3)));
        return new(owner, name, part, Digests.Agree(row, DigestOf(owner, name, part)));
    }

    /// <summary>Why the game can't read it; null when it can. A part that no class claims is left alone.</summary>
    public string? Fault(IReadOnlyDictionary<string, Shape> shapes)
    {
        try
        {
            shapes.GetValueOrDefault(Name)?.Read(Part);
            return null;
        }
        catch (Exception e)
        {
            return e.Message;
        }
    }

    /// <summary>It without the entries that can't be read; null when that doesn't help.</summary>
    public StoredPart? WithoutFaults(IReadOnlyDictionary<string, Shape> shapes) =>
        shapes.GetValueOrDefault(Name)?.WithoutFaults(Part) is { } rest ? this with { Part = rest } : null;

    public override string ToString() => $"\"{Name}\" of {(Owner == 0 ? "the world" : $"player {Owner}")}";
}

/// <summary>A row of the table "account".</summary>
/// <inheritdoc cref="StoredPart"/>
sealed record StoredAccount(uint Id, string Name, byte[] Salt, byte[] Hash, bool? IsWhole = null)
{
    public long Digest => Digests.Of(Id, Encoding.UTF8.GetBytes(Name), Salt, Hash);

    /// <inheritdoc cref="StoredPart.Read"/>
    public static StoredAccount Read(SqliteDataReader row)
    {
        var account = new StoredAccount(
            (uint)row.GetInt64(0), row.GetString(1), row.GetFieldValue<byte[]>(2), row.GetFieldValue<byte[]>(3));
        return account with { IsWhole = Digests.Agree(row, account.Digest) };
    }
}

/// <summary>They lie beside what is kept. When the disk has changed a bit of it, they no longer agree.</summary>
static class Digests
{
    const int Column = 4;

    public static long Of(uint start, params ReadOnlySpan<byte[]> content)
    {
        uint digest = start;
        foreach (byte[] part in content)
        {
            foreach (ulong eight in MemoryMarshal.Cast<byte, ulong>(part)) digest = BitOperations.Crc32C(digest, eight);
            foreach (byte one in part.AsSpan(part.Length & ~7)) digest = BitOperations.Crc32C(digest, one);
        }
        return digest;
    }

    public static bool? Agree(SqliteDataReader row, long digest) =>
        row.FieldCount <= Column || row.IsDBNull(Column) ? null : row.GetInt64(Column) == digest;
}
