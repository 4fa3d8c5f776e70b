using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>The global numbers that tune a fight.</summary>
public sealed class FightNumbers(JsonMgr tables)
{
    /// <summary>Seconds after which a round is lost.</summary>
    public float RoundTime { get; } = tables.Number(1001);

    /// <summary>Vigour for each point that a row names: hit by a normal attack, hitting with one, hit by a skill, casting one.</summary>
    public int NormalHitVigour { get; } = (int)tables.Number(1002);
    public int NormalAttackVigour { get; } = (int)tables.Number(1003);
    public int SkillHitVigour { get; } = (int)tables.Number(1004);
    public int SkillCastVigour { get; } = (int)tables.Number(1005);

    /// <summary>Vigour for a kill at once, and again for each kill when the round is over.</summary>
    public int KillVigour { get; } = (int)tables.Number(1006);
    public int RoundKillVigour { get; } = (int)tables.Number(1007);

    /// <summary>Chance that a fallen enemy drops one of the fight's treasures.</summary>
    public float TreasureRate { get; } = tables.Number(1009);

    /// <summary>Seconds between two attacks, and the most that chance adds.</summary>
    public float AttackInterval { get; } = tables.Number(1011);
    public float AttackIntervalSpread { get; } = tables.Number(1012);

    /// <summary>Bounds of the chance factor of every hit and heal.</summary>
    public float HarmSpreadMin { get; } = tables.Number(1013);
    public float HarmSpreadMax { get; } = tables.Number(1014);

    public int HighestRank { get; } = (int)tables.Number(1023);

    /// <summary>Up to this range a unit under a false report runs back, beyond it forward.</summary>
    public float SpoofArange { get; } = tables.Number(1024);
}
