using JsonData;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>The roll of all legions, and who stands where on it.</summary>
public static class Roll
{
    const string NotHisRight = "你沒有這項權限。";
    const int IdsFrom = 1000;

    public static List<Legion> Legions(this World world)
    {
        var state = world.Part<State>();
        if (state.Day == default)
        {
            state.Day = world.Day;
            RivalLegions.Found(world);
        }
        if (state.Day >= world.Day) return state.All;
        foreach (var legion in state.All) legion.BeginDay(world.Day.DayNumber - state.Day.DayNumber);
        state.Day = world.Day;
        return state.All;
    }

    public static Legion? Legion(this World world, long id) => id == 0 ? null : world.Legions().Find(legion => legion.Id == id);

    public static Legion? Legion(this IContender who) => who.World.Legions().Find(legion => legion.Find(who.Id) != null);

    /// <summary>The greatest first.</summary>
    public static IEnumerable<Legion> Ranking(this World world) =>
        world.Legions().OrderByDescending(legion => (legion.Level, legion.Activity, legion.Exp)).ThenBy(legion => legion.Id);

    internal static Legion Enrol(this World world, Legion legion)
    {
        var all = world.Legions();
        (legion.Id, legion.FurthestBoss) = (++world.Part<State>().LastId, world.Tables.BossStages()[0]);
        all.Add(legion);
        return legion;
    }

    internal static CorpsLevel Limits(this World world, Legion legion) => world.Tables.GetCorpsLevelByID(legion.Level)!;

    internal static bool HasRoom(this World world, Legion legion) => legion.Members.Count < world.Limits(legion).maxMember;

    internal static string NameOf(this World world, Member member) => world.Known(member.Id).Name;

    internal static Player[] PlayersOf(this World world, Legion legion) =>
        [.. legion.Members.Where(member => !member.IsRival).Select(member => (Player)world.Known(member.Id))];

    /// <summary>The legion of the one who asks and his place in it; refuses who has none.</summary>
    internal static (Legion Legion, Member Me) AsMember(this Call call)
    {
        var legion = call.Player.Legion() ?? throw new Refusal("你還沒有加入軍團。");
        return (legion, legion.Find(call.Player.Id)!);
    }

    internal static Legion AsLeader(this Call call) => call.Holding(office => office == Office.Leader);

    internal static Legion AsCommander(this Call call) => call.Holding(LegionRules.Commands);

    internal static Service Service(this Player player) => player.Part<Service>();

    static Legion Holding(this Call call, Func<Office, bool> entitles)
    {
        var (legion, me) = call.AsMember();
        Refusal.Unless(entitles(me.Office), NotHisRight);
        return legion;
    }

    [Kept("legions")]
    internal sealed class State
    {
        public List<Legion> All { get; } = [];
        public int LastId { get; set; } = IdsFrom;
        public DateOnly Day { get; set; }
    }
}

/// <summary>What stays with a player when he changes his legion.</summary>
[Kept("legion.service", Version = 3)]
sealed class Service
{
    public int BossFights { get; set; }

    /// <summary>The stage that his fellows were told he is fighting, or 0.</summary>
    public int Fighting { get; set; }

    /// <summary>What each monster of that stage had left when he began.</summary>
    public long[] Met { get; set; } = [];
}
