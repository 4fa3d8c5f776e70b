using Google.Protobuf;
using Microsoft.Data.Sqlite;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Heroes;
using Qingshi.Server.Legions;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Core;

/// <summary>What a disk does to the saved games costs nobody his game.</summary>
public class DamageTests
{
    const int Copper = 777;

    /// <summary>Two thirds of a month-old save are records of fights.</summary>
    [Kept("test.fights")]
    sealed class Fights { public byte[] Records { get; set; } = []; }

    static async Task<TestServer> WithPlayer()
    {
        var test = await TestServer.Start(options => options with { ExtraTypes = [typeof(Fights)] });
        test.Expect("are damaged");
        using var player = await test.Enter("mateng");
        await test.Look(player, mateng =>
        {
            mateng.Give(ItemID.Cash, Copper);
            mateng.Part<Fights>().Records = [.. Enumerable.Repeat<byte>(7, 200_000)];
        });
        return test;
    }

    static async Task IsThere(TestServer test)
    {
        using var player = await test.Enter("mateng");
        Assert.Equal((ulong)Copper, player.Role.Coin);
    }

    static string FileOf(TestServer test) => Path.Combine(test.Folder, "server.db");

    static void Change(string file, string sql)
    {
        using var database = new SqliteConnection($"Data Source={file};Pooling=false");
        database.Open();
        using var change = new SqliteCommand(sql, database);
        change.ExecuteNonQuery();
    }

    static readonly Dictionary<string, Action<string>> s_damages = new()
    {
        ["deleted"] = File.Delete,
        ["emptied"] = file => File.WriteAllBytes(file, []),
        ["cut short"] = file => File.WriteAllBytes(file, File.ReadAllBytes(file)[..5000]),
        ["without its head"] = file => File.WriteAllBytes(file, File.ReadAllBytes(file)[100..]),
        ["a text"] = file => File.WriteAllText(file, "這不是存檔"),
        ["a hero changed"] = file => Change(file, "UPDATE kept SET data = CAST(replace(data, '1', '2') AS BLOB) WHERE name = 'heroes'"),
        ["a password changed"] = file => Change(file, "UPDATE account SET salt = x'00'"),
        ["another program's"] = file =>
        {
            File.Delete(file);
            Change(file, "CREATE TABLE songs (name TEXT)");
        },
    };

    public static TheoryData<string> Damages => [.. s_damages.Keys];

    [Theory, MemberData(nameof(Damages))]
    public async Task A_damaged_save_comes_back_from_its_copy_and_the_players_are_told(string damage)
    {
        await using var test = await WithPlayer();
        await test.Stop();
        s_damages[damage](FileOf(test));
        byte[]? damaged = File.Exists(FileOf(test)) ? File.ReadAllBytes(FileOf(test)) : null;

        await test.Restart();
        Assert.Contains("備份", test.Server.World.Notice);
        await IsThere(test);
        if (damaged != null) Assert.Equal(damaged, File.ReadAllBytes(Path.Combine(test.Folder, "damaged-1.db")));
        await test.Restart();
        Assert.Equal("", test.Server.World.Notice);
    }

    [Fact]
    public async Task A_save_that_another_program_holds_is_not_damaged()
    {
        await using var test = await WithPlayer();
        await test.Stop();
        using (var other = new SqliteConnection($"Data Source={FileOf(test)};Pooling=false"))
        {
            other.Open();
            using var hold = new SqliteCommand("PRAGMA locking_mode = EXCLUSIVE; BEGIN EXCLUSIVE", other);
            hold.ExecuteNonQuery();
            Assert.Contains("locked", (await Assert.ThrowsAsync<SqliteException>(() => test.Restart())).Message);
        }
        await test.Restart();
        Assert.Equal("", test.Server.World.Notice);
        await IsThere(test);
    }

    /// <summary>Whose game it is can't be seen: it may be a friend's, or the copy of an evening to which he goes back.</summary>
    [Fact]
    public async Task A_whole_file_stays_as_it_is_whatever_the_copies_beside_it_have()
    {
        await using var test = await WithPlayer();
        await test.Stop();
        string given = Path.Combine(test.Folder, "given");
        File.Copy(FileOf(test), given);
        await test.Restart();
        using (var later = await test.Enter("machao")) await test.Look(later, machao => machao.Part<Fights>().Records = [1]);
        await test.Stop();
        File.Move(given, FileOf(test), overwrite: true);

        await test.Restart();
        Assert.Equal(("", 1), (test.Server.World.Notice, await test.Look(world => world.Players.Count())));
        await IsThere(test);
        await test.Restart(); // nor has its own copy more
        Assert.Equal(1, await test.Look(world => world.Players.Count()));
    }

    [Fact]
    public async Task A_friends_game_stays_whole_when_it_is_copied_over_one_that_was_killed()
    {
        await using var friends = await WithPlayer();
        await using var own = await WithPlayer();
        using (var player = await own.Enter("machao")) await own.Look(player, machao => machao.Give(ItemID.Cash, 1));
        byte[] journal = File.ReadAllBytes(FileOf(own) + "-wal");
        await Task.WhenAll(own.Stop(), friends.Stop());
        File.WriteAllBytes(FileOf(own) + "-wal", journal);
        File.Copy(FileOf(friends), FileOf(own), overwrite: true);

        await own.Restart();
        Assert.Equal(("", 1), (own.Server.World.Notice, await own.Look(world => world.Players.Count())));
        await IsThere(own);
    }

    static void DeleteCopies(TestServer test) => Array.ForEach(Directory.GetFiles(test.Folder, "copy-*"), File.Delete);

    /// <summary>Older versions made neither copies nor digests.</summary>
    [Fact]
    public async Task Of_an_old_save_only_the_hero_is_lost_who_cant_be_read()
    {
        const int lost = 11320, kept = 11340;
        await using var test = await WithPlayer();
        using (var player = await test.Enter("mateng"))
            await test.Look(player, mateng => Array.ForEach([lost, kept], hero => mateng.Give(hero + HeroRules.AsItem, 1)));
        string letters = await test.Look(world => Convert.ToBase64String(world.Players.Single().Hero(lost).ToByteArray()));
        foreach (bool isDamaged in new[] { false, true })
        {
            await test.Stop();
            DeleteCopies(test);
            foreach (string table in new[] { "account", "kept" }) Change(FileOf(test), $"ALTER TABLE {table} DROP COLUMN digest");
            if (isDamaged) Change(FileOf(test), $"UPDATE kept SET data = CAST(replace(data, '{letters}', '*{letters[1..]}') AS BLOB)");
            await test.Restart();
            Assert.Equal(isDamaged, test.Server.World.Notice != "");
            await IsThere(test);
            var heroes = await test.Look(world => world.Players.Single().Heroes());
            Assert.Equal((!isDamaged, true), (heroes.Find(lost) != null, heroes.Find(kept) != null));
        }
    }

    [Theory, InlineData("role"), InlineData("heroes"), InlineData("formations"), InlineData("legion.service")]
    public async Task What_is_left_of_a_player_fits_together(string lost)
    {
        await using var test = await WithPlayer();
        using (var player = await test.Enter("mateng", level: 60))
            await test.Look(player, mateng => mateng.World.Admit(mateng.World.Legions().First(mateng.World.HasRoom), mateng));
        await test.Stop();
        DeleteCopies(test);
        Change(FileOf(test), $"DELETE FROM kept WHERE owner <> 0 AND name = '{lost}'");

        await test.Restart();
        using var again = await test.Enter("mateng");
        await test.Look(again, mateng =>
        {
            Assert.Equal(FormationRules.FirstPlaces, mateng.LineUps().Poss);
            Assert.Single(mateng.LineUp(LineUpKind.Pve));
            Assert.NotNull(mateng.Legion());
        });
    }

    [Fact]
    public async Task Changed_bits_in_every_file_at_once_keep_nobody_out()
    {
        const int times = 10, bits = 20, days = 4;
        await using var test = await WithPlayer();
        for (int seed = 0; seed < times; seed++)
        {
            for (int day = 0; day < days; day++)
            {
                await test.Restart();
                await test.Stop();
                File.SetLastWriteTime(Path.Combine(test.Folder, "copy-1.db"), DateTime.Now.AddDays(-1));
            }
            var random = new Random(seed);
            foreach (string file in Directory.GetFiles(test.Folder))
            {
                byte[] bytes = File.ReadAllBytes(file);
                for (int i = 0; i < bits; i++) bytes[random.Next(bytes.Length)] ^= (byte)(1 << random.Next(8));
                File.WriteAllBytes(file, bytes);
            }
            await test.Restart();
            await IsThere(test);
        }
    }
}
