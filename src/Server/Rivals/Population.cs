using Qingshi.Server.Core;
using Qingshi.Server.Players;

namespace Qingshi.Server.Rivals;

/// <summary>Who the rivals of a server are: evenly spread over the levels and the kingdoms, each with a name of his own.</summary>
static class Population
{
    public const int Size = 300, Servers = 10;
    const int LowestLevel = 8, HighestLevel = 100, LevelsPerVip = 12;

    /// <summary>Far above the ids of accounts.</summary>
    const uint FirstId = 1_000_001, IdsPerServer = 1_000;

    public static (int Server, int Index)? PlaceOf(uint id)
    {
        var (server, index) = Math.DivRem(id - FirstId, IdsPerServer);
        return id >= FirstId && server < Servers && index < Size ? ((int)server, (int)index) : null;
    }

    public static IContender[] Make(World world, int server)
    {
        var (random, tables, names) = (world.RandomFor("rivals", server), world.Tables, new HashSet<string>());
        return [.. Enumerable.Range(0, Size).Select(Next)];

        Rival Next(int index)
        {
            int look = random.Next(Looks.First, Looks.Last + 1);
            int level = LowestLevel + index * (HighestLevel - LowestLevel + 1) / Size, camp = 1 + index % Looks.Kingdoms;
            return new(world, FirstId + (uint)server * IdsPerServer + (uint)index, NewName(Looks.SexOf(look)), level, camp, look)
            {
                FrameId = random.Next(2) == 0 ? Looks.DefaultFrame : Looks.FrameOf(camp),
                VipLevel = random.Next(1 + level / LevelsPerVip),
            };
        }

        string NewName(int sex)
        {
            var (surnames, given) = (tables.GetNameArray(), tables.GetRivalNames(sex)!.names);
            while (true)
            {
                string name = surnames[random.Next(surnames.Length)].Surname + given[random.Next(given.Length)];
                if (names.Add(name)) return name;
            }
        }
    }
}
