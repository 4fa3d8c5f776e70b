using System.Text.Json.Serialization;

namespace Qingshi.Battle.Record;

/// <summary>
/// Everything a unit starts a fight with. Modes fill it from table rows, heroes and messages
/// (<see cref="UnitStart"/>); a record keeps it.
/// </summary>
public sealed record FightUnitData
{
    /// <summary>Place in the formation: 10 × column + row, each 1 to 5; column 5 is the front.</summary>
    public int StubPos;
    public bool IsEnemy;
    /// <summary>Who acts first: 1 to 99, drawn by the fight while it is 0.</summary>
    public int Order;
    public uint UID;
    /// <summary>A hero's id, or a monster's.</summary>
    public int ID;
    public int Level = 1, Star = 1, Rare = 1;
    public bool IsMonster, BySummon;
    public int LeadPower, Power, Strategy;
    public long MaxHP;
    public float Atk, Matk, Def, MDef, DefRate, MDefRate, DefBreak, MdefBreak;
    public float DodgeRate, HitRate, BlockRate, RoutRate, FirmRate, CritRate, CritInc;
    /// <summary>Regained when a round is over: a fraction of the health, and vigour.</summary>
    public float HPRec;
    public int VigourRec;
    public float HPSuck, VigourSuck, Asp, AspRate, HarmRate, HealRate;
    public float FaintRate, DeFaintRate, SowRate, DeSowRate, SpoofRate, DeSpoofRate, BetrayRate, DeBetrayRate;
    public List<SkillLevelData> SkillData = [];

    /// <summary>Vigour at the start, and the health carried over from an earlier fight. Records show both as bars.</summary>
    [JsonIgnore] public int Vigour;
    [JsonIgnore] public long? CurHP;

    /// <summary>He fell in an earlier fight: he keeps his place in the list and takes no part.</summary>
    [JsonIgnore] public bool IsDead => CurHP <= 0;
}

public sealed record SkillLevelData
{
    public int id, level;
}
