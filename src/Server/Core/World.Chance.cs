using System.Security.Cryptography;
using System.Text;

namespace Qingshi.Server.Core;

partial class World
{
    /// <summary>The chances of draws. With <see cref="ServerOptions.Seed"/>, the same requests bring the same luck.</summary>
    public Random Random { get; }

    /// <summary>Drawn when the server first started, and the same ever after.</summary>
    readonly int _seed;

    /// <summary>Of this server and no other. Its players' games keep under it what belongs here.</summary>
    public uint Number => (uint)RandomFor("server").Next();

    /// <summary>The same luck whenever this world is asked with the same purpose and keys, for what is computed and not kept.</summary>
    public Random RandomFor(string purpose, params ReadOnlySpan<long> keys) =>
        new(BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes($"{_seed} {purpose} {string.Join(' ', keys.ToArray())}"))));

    [Kept("seed")]
    sealed class Origin
    {
        public int? Seed { get; set; }
    }
}
