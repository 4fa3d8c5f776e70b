using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>A legion as it is kept. Its members are players and rivals alike.</summary>
public sealed class Legion
{
    public int Id { get; set; }
    public string Name { get; set; } = "";
    public int Flag { get; set; }
    public int Camp { get; set; }
    public int LeastLevel { get; set; }

    /// <summary>Whoever has the level joins without asking.</summary>
    public bool IsOpen { get; set; }

    /// <summary>A player founded it, and rivals ask to join.</summary>
    public bool IsFounded { get; set; }
    public string Declaration { get; set; } = "";
    public string Notice { get; set; } = "";

    public int Level { get; set; } = 1;
    public int Exp { get; set; }
    public long Funds { get; set; }
    public int Gold { get; set; }

    public List<Member> Members { get; } = [];
    public List<uint> Applicants { get; } = [];

    /// <summary>Rivals who were refused or sent away don't ask again.</summary>
    public HashSet<uint> Unwanted { get; } = [];
    public List<Msg.CorpsLog> Log { get; } = [];

    /// <summary>Points reached, by the id of the kind of donation.</summary>
    public Dictionary<int, int> Donations { get; } = [];

    /// <summary>Worships since the leader last collected, and the contribution that they brought him.</summary>
    public int Worships { get; set; }
    public int Tribute { get; set; }

    /// <summary>By stage, those that somebody has looked at.</summary>
    public Dictionary<int, Boss> Bosses { get; } = [];
    public int FurthestBoss { get; set; }
    public int ResetsToday { get; set; }
    public int AttacksToday { get; set; }

    public Member Leader => Members.First(member => member.Office == Office.Leader);

    public int Activity => Members.Sum(member => member.Activity.Sum());

    public Member? Find(uint id) => Members.Find(member => member.Id == id);

    public void BeginDay(int daysPassed)
    {
        (ResetsToday, AttacksToday) = (0, 0);
        foreach (var member in Members) member.BeginDay(daysPassed);
    }
}

public sealed class Member
{
    const int DaysOfActivity = 7;

    public uint Id { get; set; }
    public bool IsRival { get; set; }
    public Office Office { get; set; } = Office.Soldier;
    public int Contribution { get; set; }
    public long Joined { get; set; }
    public long LastSeen { get; set; }

    /// <summary>The days that have begun since then.</summary>
    public int DaysAway { get; set; }

    /// <summary>The contribution of the last days, today's first.</summary>
    public int[] Activity { get; private set; } = new int[DaysOfActivity];

    /// <summary>How many of his daily errands a rival has done.</summary>
    public int Errands { get; set; }

    public void BeginDay(int daysPassed)
    {
        Errands = 0;
        DaysAway += daysPassed;
        Activity = [.. Enumerable.Repeat(0, Math.Min(daysPassed, DaysOfActivity)).Concat(Activity).Take(DaysOfActivity)];
    }
}

public sealed class Boss
{
    /// <summary>What is left to each monster of the stage.</summary>
    public long[] Health { get; set; } = [];

    /// <summary>By role id.</summary>
    public Dictionary<uint, long> Damage { get; } = [];

    public bool IsAlive => Health.Any(left => left > 0);
}
