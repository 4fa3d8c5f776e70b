using System.Data;
using System.Text;
using Microsoft.Data.Sqlite;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Legions;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Core;

/// <summary>
/// Four play for three evenings. Then the disk spoils this or that, and the game starts again: nobody may lose more than the disk took
/// from him, be kept out, or find another's game.
/// </summary>
public class DiskTests
{
    const int Evenings = 3, Rounds = 12;
    const int Sword = 31411;
    const uint World = 0, First = 10_001;
    const string Leader = "liubei", Member = "guanyu", Absent = "zhangfei", Newcomer = "machao", Stranger = "caocao";

    /// <summary>In the order of their ids.</summary>
    static readonly string[] s_players = [Leader, Member, Absent, Newcomer];

    /// <summary>Every version of each part of the saved games, the newest last.</summary>
    readonly Dictionary<(uint Owner, string Name), List<string>> _versions = [];

    static string NameOf(uint owner) => owner == World ? "the world" : s_players[owner - First];

    static string DataOf(StoredPart part) => Convert.ToBase64String(part.Part.Data);

    static Task<Dictionary<(uint Owner, string Name), string>> Parts(TestServer test) => test.Look(world =>
        world.Database.Query("SELECT * FROM kept", StoredPart.Read).ToDictionary(part => (part.Owner, part.Name), DataOf));

    async Task Note(TestServer test)
    {
        foreach (var (part, data) in await Parts(test))
        {
            if (!_versions.TryGetValue(part, out var versions)) _versions[part] = versions = [];
            if (versions.LastOrDefault() != data) versions.Add(data);
        }
    }

    /// <summary>What nobody has noted came later.</summary>
    int VersionOf((uint, string) part, string data) => _versions[part].LastIndexOf(data) is >= 0 and var index ? index : int.MaxValue;

    async Task Play(TestServer test, string name)
    {
        using var player = await test.Enter(name, level: 60);
        await Note(test);
        await test.Look(player, me =>
        {
            me.Role.Camp = 1;
            me.Give(ItemID.Gold, 10_000);
            me.Give(Sword, 1);
        });
        await Note(test);
        player.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Open);
        await player.Receive(MsgId.SCMD_OPEN_ARENA_RESP);
        if (name == Leader && await test.Look(player, me => me.Legion() == null))
        {
            player.Send(MsgId.CCMD_CORPS_CREATE, new Msg.CorpsCreate { Name = "漢", Flag = LegionRules.FlagStartId, IsAuto = true });
            await player.Receive(MsgId.SCMD_CORPS_INFO);
        }
        if (name == Member && await test.Look(player, me => me.Legion() == null))
            await test.Look(player, me => me.World.Admit(me.World.Legions().Single(legion => legion.IsFounded), me));
        await Note(test);
    }

    static Dictionary<string, byte[]> Files(TestServer test) => Directory.GetFiles(test.Folder).Where(file => !file.EndsWith("-shm"))
        .ToDictionary(file => Path.GetFileName(file), File.ReadAllBytes);

    static void Put(string folder, Dictionary<string, byte[]> files)
    {
        Array.ForEach(Directory.GetFiles(folder), File.Delete);
        foreach (var (file, content) in files) File.WriteAllBytes(Path.Combine(folder, file), content);
    }

    /// <summary>Starts, and waits for the copy of the start. The last one was made some days ago, or on the same day.</summary>
    static async Task Begin(TestServer test, int days)
    {
        var last = DateTime.Today.AddDays(-days);
        foreach (string copy in Directory.GetFiles(test.Folder, "copy-*")) File.SetLastWriteTime(copy, last);
        await test.Restart();
        string newest = Path.Combine(test.Folder, "copy-1.db");
        Patience.Until(() => File.Exists(newest) && File.GetLastWriteTime(newest) != last);
    }

    /// <summary>One player comes on the first evening only, another on the last.</summary>
    /// <returns>The files as they lie there in the end.</returns>
    async Task<Dictionary<string, byte[]>> Live(TestServer test, string end)
    {
        for (int evening = 1; ; evening++)
        {
            await Begin(test, days: 1);
            await Note(test);
            foreach (string name in s_players)
                if (name switch { Absent => evening == 1, Newcomer => evening == Evenings, _ => true }) await Play(test, name);
            if (end == "a crash on a long evening")
            {
                await test.Look(world => { world.Database.Run("PRAGMA wal_checkpoint(TRUNCATE)"); });
                await Play(test, Leader);
            }
            if (!end.Contains("crash")) await test.Stop();
            var files = Files(test);
            await test.Stop();
            Put(test.Folder, files);
            if (evening == Evenings) return files;
            test.Pass(TimeSpan.FromDays(1));
        }
    }

    /// <returns>What has happened to the file, in words.</returns>
    string Harm(FileStream file, Random random)
    {
        string name = Path.GetFileName(file.Name);
        switch (random.Next(8))
        {
            case 0:
                File.Delete(file.Name);
                return $"{name} is gone";
            case 1:
                file.SetLength(0);
                return $"{name} is empty";
            case 2:
                file.SetLength(file.Length / 2);
                return $"{name} is cut in half";
            case 3:
                for (int i = 0; i < 20; i++) Flip(random.NextInt64(file.Length));
                return $"{name} has 20 wrong bits";
        }
        byte[] all = new byte[file.Length];
        file.Position = 0;
        file.ReadExactly(all);
        var parts = _versions.Keys.ToArray();
        random.Shuffle(parts);
        string wanted = random.Next(3) switch { 0 => "role", 1 => "ids", _ => "" }; // without these others suffer, too
        foreach (var (owner, part) in parts.OrderBy(part => part.Name != wanted))
        {
            byte[] row = owner == World ? Encoding.UTF8.GetBytes(part + "{")
                : [(byte)(owner >> 8), (byte)owner, .. Encoding.UTF8.GetBytes(part)];
            if (all.AsSpan().LastIndexOf(row) is not (>= 0 and var place)) continue;
            Flip(place + row.Length + 2);
            return $"{name} has a wrong bit in \"{part}\" of {NameOf(owner)}";
        }
        return $"{name} is as it was";

        void Flip(long place)
        {
            file.Position = place;
            int old = file.ReadByte();
            file.Position = place;
            file.WriteByte((byte)(old ^ 1 << random.Next(8)));
            file.Flush();
        }
    }

    /// <summary>What the files still have whole, and in which version.</summary>
    Dictionary<(uint Owner, string Name), int> Left(Dictionary<string, byte[]> files)
    {
        var left = new Dictionary<(uint, string), int>();
        string folder = Directory.CreateTempSubdirectory("qingshi").FullName;
        Put(folder, files);
        foreach (string file in Directory.GetFiles(folder, "*.db"))
        {
            using var disk = Database.Connect(file);
            foreach (var part in _versions.Keys)
            {
                if (Read(disk, $"kept WHERE owner = {part.Owner} AND name = '{part.Name}'", StoredPart.Read) is { IsWhole: true } stored)
                    left[part] = Math.Max(VersionOf(part, DataOf(stored)), left.GetValueOrDefault(part));
            }
            for (uint id = First; id < First + s_players.Length; id++)
                if (Read(disk, $"account WHERE id = {id}", StoredAccount.Read) is { IsWhole: true }) left[(id, "account")] = 0;
        }
        Directory.Delete(folder, true);
        return left;
    }

    static T? Read<T>(SqliteConnection disk, string row, Func<SqliteDataReader, T> read) where T : class
    {
        try
        {
            if (disk.State == ConnectionState.Closed) disk.Open();
            using var command = new SqliteCommand($"SELECT * FROM {row}", disk);
            using var reader = command.ExecuteReader();
            return reader.Read() ? read(reader) : null;
        }
        catch (Exception e) when (e is SqliteException or InvalidCastException or InvalidOperationException)
        {
            return null;
        }
    }

    [Theory]
    [InlineData("a normal end"), InlineData("a crash"), InlineData("a crash on a long evening")]
    [InlineData("an update"), InlineData("a start")]
    public async Task Nobody_loses_more_than_the_disk_took_from_him(string after)
    {
        await using var test = await TestServer.Start();
        test.Expect("");
        var files = await Live(test, after);
        if (after == "an update") // of a game that made no copies
            foreach (string copy in files.Keys.Where(file => file.StartsWith("copy")).ToArray()) files.Remove(copy);
        var faults = new List<string>();
        int told = 0;
        for (int round = 0; round < Rounds; round++)
        {
            var random = new Random(round);
            Put(test.Folder, files);
            if (after == "a start") await Begin(test, days: 0);
            var (harms, harmed) = (new List<string>(), new List<FileStream>());
            for (int i = 0; i <= round % 2; i++)
            {
                // It is more likely that a big one is harmed.
                string[] names = [.. from file in Files(test)
                    let size = file.Value.Length where size > 0 orderby size, file.Key select file.Key];
                if (names.Length == 0) break;
                string name = names[Math.Max(random.Next(names.Length), random.Next(names.Length))];
                const FileShare others = FileShare.ReadWrite | FileShare.Delete;
                harmed.Add(new(Path.Combine(test.Folder, name), FileMode.Open, FileAccess.ReadWrite, others));
                harms.Add(Harm(harmed[^1], random));
            }
            var left = Left(Files(test));
            var own = Left(Files(test).Where(file => file.Key.StartsWith("server")).ToDictionary());
            await test.Stop();
            harmed.ForEach(file => file.Dispose()); // not before: it would end the running server's hold on the file
            test.Pass(TimeSpan.FromMinutes(1));

            await test.Restart();
            string notice = test.Server.World.Notice;
            if (notice != "") told++;
            string[] found = [.. await FaultsOf(test, left)];
            if (notice == "" && left.Keys.Except(own.Keys).Any()) found = [.. found, "nobody is told"];
            if (notice.Contains(test.Folder)) found = [.. found, "players from outside read where the host keeps his files"];
            if (found.Length > 0) faults.Add($"After {after}, {string.Join(" and ", harms)}: {string.Join(", ", found)}.");
            await test.Stop();
        }
        Faults.None(faults);
        Assert.NotEqual(0, told);
    }

    /// <summary>What is wrong at this start, in words.</summary>
    /// <param name="test">The server.</param>
    /// <param name="left">What there was to start from.</param>
    async Task<List<string>> FaultsOf(TestServer test, Dictionary<(uint Owner, string Name), int> left)
    {
        var now = await Parts(test);
        var lost = left.Where(part => part.Key.Name != "account"
            && (!now.TryGetValue(part.Key, out string? data) || VersionOf(part.Key, data) < part.Value)).ToLookup(part => part.Key.Owner);
        int All(uint owner) => _versions.Keys.Count(part => part.Owner == owner);
        List<string> faults =
            [.. lost.Select(parts => $"{NameOf(parts.Key)} loses {parts.Count()} of {All(parts.Key)} parts that a file still has")];

        using (var stranger = await test.Enter(Stranger))
            if (stranger.Role.Nickname != Stranger) faults.Add($"a stranger who registers plays {stranger.Role.Nickname}");
        for (uint id = First; id < First + s_players.Length; id++)
        {
            bool isThere = left.ContainsKey((id, "account")) && left.GetValueOrDefault((id, "role"), int.MaxValue) < int.MaxValue;
            if (await Meet(test, NameOf(id)) is { } wrong && (isThere || wrong == "can't sign in")) faults.Add($"{NameOf(id)} {wrong}");
        }
        foreach (var player in await test.Look(world => world.Players.ToArray()))
        {
            long swords = player.Count(Sword);
            await test.Look(_ => player.Give(Sword, 1));
            if (player.Count(Sword) == swords) faults.Add($"{player.Name}'s new sword takes the place of his old one");
        }

        while (await test.Look(world => world.Online.Any())) await Task.Yield(); // their leaving is still to be saved
        await test.Tick();
        now = await Parts(test);
        await test.Restart();
        if (test.Server.World.Notice != "") faults.Add("the players are told once more at the next start");
        if (await IsLess()) faults.Add("the next start loses more");
        await test.Stop();
        File.Delete(Path.Combine(test.Folder, "server.db"));
        await test.Restart();
        if (await IsLess()) faults.Add("the copy of the end has less");
        return faults;

        async Task<bool> IsLess() => await Parts(test) is var then
            && now.Any(part => part.Key.Owner != World && then.GetValueOrDefault(part.Key) != part.Value);
    }

    /// <summary>What is wrong for a player who signs in and goes to the arena.</summary>
    static async Task<string?> Meet(TestServer test, string name)
    {
        using var line = await TestClient.Connect(test.Server.Game);
        line.SignIn(name, "secret");
        line.Send(MsgId.CCMD_ARENA, subId: (int)ArenaRequest.Open);
        while (await line.Next() is { } frame)
        {
            switch (frame.Head.cmd_id)
            {
                case MsgId.ECMD_AUTH_FAILED: return "has no account";
                case MsgId.SCMD_ERROR_RESP: return "can't enter the arena";
                case MsgId.SCMD_OPEN_ARENA_RESP: return null;
                case MsgId.SCMD_AUTH_SUCCEEDED when Msg.RoleMsg.Parser.ParseFrom(frame.Body ?? []).Nickname is var role && role != name:
                    return role == "" ? "has no role" : $"plays {role}";
            }
        }
        return "can't sign in";
    }
}
