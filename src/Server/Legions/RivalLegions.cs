using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>
/// What the computer's players do in legions: they lead some, ask to join those of players, and go about their daily errands while
/// a player is there to see it.
/// </summary>
sealed class RivalLegions : Feature
{
    const int Pause = 9256, PointsPerLevel = 9257, WoundShare = 9258, SparedShare = 9259, CaptainsMerit = 9260;
    const int Bands = 4, FirstComers = 3, Hour = 3600, Day = 24 * Hour, DaysWithoutLeader = 7;

    /// <summary>The global number of the merit for which a rival leader makes a player his deputy.</summary>
    public const int DeputysMerit = 9261;

    /// <summary>A founding member's past: merit and yesterday's activity for each of his levels, and days served.</summary>
    const int LeastMerit = 20, MostMerit = 60, LeastActivity = 2, MostActivity = 8, LeastDays = 2;

    static readonly Action<World, Legion, Member>[] s_errands = [Bow, Donate, Strike];

    protected internal override void Tick(World world)
    {
        var clock = world.Part<Clock>();
        if (world.Time < clock.Next || !world.Online.Any(player => player.HasOpen(GameFunction.Legion))) return;
        clock.Next = world.Time + (long)world.Tables.Number(Pause);
        foreach (var legion in world.Legions())
        {
            if (legion.Leader.IsRival || IsAway(world, legion.Leader)) Lead(world, legion);
            if (world.Present(legion).Length == 0) continue;
            if (legion.IsFounded) Knock(world, legion);
            RunErrand(world, legion);
        }
    }

    /// <summary>The legion of who has stopped playing doesn't stand still: it is led like those of rivals until he is back.</summary>
    static bool IsAway(World world, Member leader) =>
        !world.Known(leader.Id).IsOnline && leader.DaysAway > DaysWithoutLeader;

    /// <summary>The legions that are there from the start. The first of them holds the contested city.</summary>
    public static void Found(World world)
    {
        var random = world.RandomFor("legions");
        foreach (var row in world.Tables.GetRivalLegions())
        {
            var legion = world.Enrol(new()
            {
                Name = row.name, Flag = row.flag, Camp = row.camp, Level = row.level, LeastLevel = row.least_level,
                IsOpen = row.approval == 0, Declaration = row.declaration, Notice = "每日膜拜、捐獻，有餘力的去打首領。守城時務必報名。",
            });
            legion.Exp = random.Next(world.Limits(legion).exp / 2);
            foreach (var kind in world.Tables.GetDonateArray().Where(kind => kind.limit <= legion.Level))
                legion.Donations[kind.ID] = 1 + random.Next(MostPoints(world, legion) / 2);

            var kingdom = world.Rivals.Where(rival => rival.Camp == row.camp).ToArray();
            var band = kingdom.Chunk((kingdom.Length + Bands - 1) / Bands).ElementAt(row.band);
            foreach (var rival in band.OrderBy(_ => random.Next()).Take(row.members).OrderByDescending(rival => rival.Level))
                legion.Members.Add(Veteran(rival, (Office)Math.Min((int)Office.Leader + legion.Members.Count, (int)Office.Soldier)));
        }
        CityContest.Occupy(world, world.Legions().FirstOrDefault());

        Member Veteran(IContender rival, Office office) => new()
        {
            Id = rival.Id, IsRival = true, Office = office, Contribution = rival.Level * random.Next(LeastMerit, MostMerit),
            Joined = world.Time - Day * (LeastDays + random.Next(rival.Level)), LastSeen = world.Time - random.Next(Hour, Day),
            Activity = { [1] = rival.Level * random.Next(LeastActivity, MostActivity) },
        };
    }

    /// <summary>Word of a new legion gets around at once.</summary>
    public static void Gather(World world, Legion legion)
    {
        for (int i = 0; i < FirstComers; i++) Knock(world, legion);
    }

    /// <summary>Rivals of about the leader's level come, and leave half the places to players.</summary>
    static void Knock(World world, Legion legion)
    {
        if (legion.Applicants.Count >= FirstComers || legion.Members.Count >= world.Limits(legion).maxMember / 2) return;
        var taken = world.Legions().SelectMany(other => other.Members.Select(member => member.Id).Concat(other.Applicants)).ToHashSet();
        var comer = world.Rivals
            .Where(rival => rival.Camp == legion.Camp && rival.Level >= legion.LeastLevel)
            .Where(rival => !taken.Contains(rival.Id) && !legion.Unwanted.Contains(rival.Id))
            .NearLevel(world.Known(legion.Leader.Id).Level).FirstOrDefault();
        if (comer == null) return;
        if (legion.IsOpen) world.Admit(legion, comer);
        else world.Apply(legion, comer);
    }

    /// <summary>Takes whom there is room for, promotes by merit, and resets fallen bosses if the legion can pay.</summary>
    static void Lead(World world, Legion legion)
    {
        if (legion.Applicants is [var first, ..] && world.HasRoom(legion)) world.Admit(legion, world.Known(first));
        foreach (var member in legion.Members.Where(member => !member.IsRival)) ConsiderPromotion(world, legion, member);
        int fallen = legion.Bosses.Where(boss => !boss.Value.IsAlive).Select(boss => boss.Key).DefaultIfEmpty().Max();
        if (fallen != 0 && LegionBosses.MayReset(world, legion, fallen)) LegionBosses.Revive(world, legion, legion.Leader, fallen);
    }

    static void ConsiderPromotion(World world, Legion legion, Member member)
    {
        if (member.Office.Commands()) return;
        var office = member.Office - 1;
        float merit = world.Tables.Number(office == Office.Deputy ? DeputysMerit : CaptainsMerit);
        if (member.Contribution >= merit && world.HasSeat(legion, office)) world.Appoint(legion, member, office);
    }

    static void RunErrand(World world, Legion legion)
    {
        var idle = legion.Members.FindAll(member => member.IsRival && member.Errands < s_errands.Length);
        if (idle.Count == 0) return;
        var rival = idle[world.Random.Next(idle.Count)];
        rival.LastSeen = world.Time;
        s_errands[(rival.Id + rival.Errands++) % s_errands.Length](world, legion, rival);
    }

    static void Bow(World world, Legion legion, Member rival)
    {
        if (rival != legion.Leader) Worship.Honour(world, legion, rival, WorshipKind.Free);
    }

    static void Donate(World world, Legion legion, Member rival)
    {
        var kind = world.Tables.GetDonateArray().Where(row => row.limit <= legion.Level).MinBy(Reached)!;
        if (Reached(kind) < MostPoints(world, legion)) Donations.Add(world, legion, rival, kind, Means.Copper, points: 1);

        int Reached(JsonData.Donate row) => legion.Donations.GetValueOrDefault(row.ID);
    }

    static int MostPoints(World world, Legion legion) =>
        Math.Min(LegionRules.FullDonation, legion.Level * (int)world.Tables.Number(PointsPerLevel));

    /// <summary>Rivals leave their marks, and the end of a boss to the players.</summary>
    static void Strike(World world, Legion legion, Member rival)
    {
        var (tables, stage) = (world.Tables, legion.FurthestBoss);
        var boss = LegionBosses.BossOf(world, legion, stage);
        double left = (double)boss.Health.Sum() / tables.BossHealth(stage);
        if (left <= tables.Number(SparedShare) || LegionBosses.Challenger(world, legion, stage) != null) return;
        double share = tables.Number(WoundShare) * (.5 + world.Random.NextDouble());
        LegionBosses.Wound(world, legion, rival, stage, [.. boss.Health.Select(health => (long)(health * share))]);
        world.TellMember(legion, rival);
    }

    [Kept("legion.rivals")]
    sealed class Clock
    {
        public long Next { get; set; }
    }
}
