using System.IO.Compression;
using System.Text;
using Google.Protobuf;
using Qingshi.Battle.Record;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Competition;

/// <summary>The latest recorded fights of each challenger. An id tells challenger and time, so that anybody finds the record.</summary>
static class FightRecords
{
    const int MostKept = 30, SerialBits = 32;

    /// <summary>Gives a fight its id, and keeps its record if one came. One that is broken or tells of another fight is refused.</summary>
    public static long Keep(Player challenger, IContender foe, bool win, ByteString text)
    {
        var shelf = challenger.Part<Shelf>();
        shelf.Fights = Math.Max(shelf.Fights + 1, (uint)challenger.World.Time);
        long id = (long)challenger.Id << SerialBits | shelf.Fights;
        if (text.IsEmpty) return id;

        var record = RecordText.Read(text.Span);
        if (record == null || !Agrees(record, challenger, foe, win)) throw new Refusal("戰鬥記錄有誤，這場勝負不予計算。");
        (record.TypeId, record.BattleId) = (0, 0);
        shelf.Packed[id] = Pack(RecordText.Write(record));
        if (shelf.Packed.Count > MostKept) shelf.Packed.Remove(shelf.Packed.Keys.First());
        return id;
    }

    public static bool Has(World world, long id) => Packed(world, id) != null;

    public static ByteString Find(World world, long id)
    {
        byte[] packed = Packed(world, id) ?? throw new Refusal("這場戰鬥的錄影已經不在了。");
        using var text = new BrotliStream(new MemoryStream(packed), CompressionMode.Decompress);
        return ByteString.FromStream(text);
    }

    static byte[]? Packed(World world, long id) => world.Find((uint)(id >> SerialBits))?.Part<Shelf>().Packed.GetValueOrDefault(id);

    static bool Agrees(RecordData record, Player challenger, IContender foe, bool win)
    {
        var tables = challenger.World.Tables;
        return RecordCheck.FindFault(record, tables) == null && record.Win == win && record.MapId == tables.Number(ArenaRules.Map)
            && AreOf(challenger, record.Fighters) && AreOf(foe, record.Enemies);
    }

    static bool AreOf(IContender owner, List<FighterRecord> side) =>
        side.TrueForAll(unit => unit.InitData.BySummon || owner.OwnedHeroes.Any(hero => hero.Id == unit.InitData.ID));

    static byte[] Pack(string text)
    {
        var packed = new MemoryStream();
        using (var packer = new BrotliStream(packed, CompressionLevel.Optimal)) packer.Write(Encoding.UTF8.GetBytes(text));
        return packed.ToArray();
    }

    [Kept("arena.records")]
    sealed class Shelf
    {
        public uint Fights { get; set; }
        public SortedDictionary<long, byte[]> Packed { get; } = [];
    }
}
