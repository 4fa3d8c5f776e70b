using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Journey;

/// <summary>How a player's journey stands.</summary>
[Kept("journey")]
sealed class JourneyRun
{
    /// <summary>0 before the first journey; see <see cref="JourneyRules.Stages"/>.</summary>
    public int Progress { get; set; }
    public bool IsHard { get; set; }
    public int Encouragements { get; set; }
    public Party Own { get; set; } = new();
    public Party Foes { get; set; } = new();

    /// <summary>Who went into the first fight, and who served them.</summary>
    public List<Msg.StubNode> FirstLineUp { get; set; } = [];
    public List<LieutenantData> FirstLieutenants { get; set; } = [];

    public bool AwaitsFight => Progress % 2 == 1 && Progress < JourneyRules.Finished;

    public bool AwaitsChest => Progress > 0 && Progress % 2 == 0;

    public int Stage => JourneyRules.StageOf(Progress);

    public Msg.JourneyInfo Info() => new()
    {
        IsNormal = IsHard ? JourneyRules.Hard : JourneyRules.Normal, Encourage = Encouragements, Progress = Progress,
        DiedList = { Own.Remains.Keys.Where(Own.HasFallen) }, HeroRemain = { Own.Remains.Values }, MonsterRemain = { Foes.Remains.Values },
    };
}

/// <summary>The opponents of a journey as they were when it began, so that their wounds keep their meaning.</summary>
[Kept("journey.guards")]
sealed class Guards
{
    public List<Guard> ByStage { get; set; } = [];
}

sealed record Guard(Msg.ArenaObj Card, List<Msg.FightUnit> Fighters)
{
    /// <summary>Somebody as he is now. If he has more power than the stage wants, he is weakened to that, and his card says so.</summary>
    public static Guard Of(IContender who, double wantedPower)
    {
        var guard = new Guard(who.Card(), [.. who.Fighters(LineUpKind.Defence).Select(unit => unit.Clone())]);
        if (wantedPower > 0 && guard.Card.Power > wantedPower) guard.Weaken((float)(wantedPower / guard.Card.Power));
        return guard;
    }

    void Weaken(float share)
    {
        foreach (var hero in Card.Heros)
        {
            hero.Fightpower = (int)(hero.Fightpower * share);
            foreach (var known in hero.HeroObj) known.Fighting = hero.Fightpower;
        }
        Card.Power = (uint)Card.Heros.Sum(hero => hero.Fightpower);
        foreach (var unit in Fighters)
        {
            (unit.Atk, unit.MAtk, unit.Def, unit.MDef) = (unit.Atk * share, unit.MAtk * share, unit.Def * share, unit.MDef * share);
            unit.MaxHp = MathF.Ceiling(unit.MaxHp * share);
        }
    }
}

/// <summary>One side of a journey: what is left of those who have fought, by hero.</summary>
sealed class Party
{
    const int MostVigour = 2000;

    public Dictionary<int, Msg.Residue> Remains { get; } = [];

    /// <summary>The full health of those in the fight that was granted last.</summary>
    public Dictionary<int, long> Fielded { get; set; } = [];

    public bool IsBeaten => Fielded.Keys.All(HasFallen);

    public bool HasFallen(int hero) => Remains.GetValueOrDefault(hero) is { IsDied: JourneyRules.Fallen };

    /// <summary>Sends those into a fight who still stand.</summary>
    public List<Msg.FightUnit> Field(IEnumerable<Msg.FightUnit> fighters)
    {
        List<Msg.FightUnit> standing = [.. fighters.Where(fighter => !HasFallen(fighter.ID))];
        Fielded = standing.ToDictionary(fighter => fighter.ID, fighter => (long)fighter.MaxHp);
        return standing;
    }

    /// <summary>Takes a report that names exactly those who fought, none with more health than he can have.</summary>
    public void Carry(IReadOnlyCollection<Msg.Residue> report)
    {
        Refusal.Unless(report.Select(left => left.HeroId).Order().SequenceEqual(Fielded.Keys.Order())
            && report.All(left => left.Hp >= 0 && left.Hp <= Fielded[left.HeroId] && left.Vigour is >= 0 and <= MostVigour),
            "戰報有誤，請重新挑戰。");
        foreach (var left in report)
            Remains[left.HeroId] = new()
            {
                HeroId = left.HeroId, Hp = left.Hp, MaxHp = Fielded[left.HeroId], Vigour = left.Vigour,
                IsDied = left.Hp > 0 ? JourneyRules.Alive : JourneyRules.Fallen,
            };
    }
}
