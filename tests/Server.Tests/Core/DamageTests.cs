using Microsoft.Data.Sqlite;
using Qingshi.Protocol;
using Qingshi.Server.Core;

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
