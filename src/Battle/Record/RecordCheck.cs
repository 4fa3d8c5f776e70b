/*
 * Tests a record and stops at the first thing that makes it unplayable. FindFault goes from the
 * whole to the details: the parts, the fight's own numbers, projectiles and summons, then the
 * units, whose start values go through IsSound and whose lists go through HasSoundEvents. Both the
 * fight's lists and the units' lists are measured by AreEvents. The order matters, because later
 * steps use lists and entries that earlier ones have shown not to be null.
 */
using Qingshi.Tables;

namespace Qingshi.Battle.Record;

/// <summary>
/// Guards fights against units and records of other players: ids that the tables don't know, impossible numbers, missing
/// parts.
/// </summary>
public static class RecordCheck
{
    /// <summary>
    /// MostEvents bounds each list by itself, not the sum of a unit's lists.
    /// </summary>
    const int MostUnits = 100, MostEvents = 50_000, MostSkills = 100;
    const float LongestFight = 3600, Farthest = 1000;

    /// <summary>What makes a record unplayable, or null.</summary>
    public static string? FindFault(RecordData record, JsonMgr tables)
    {
        // The pattern fails for a null record too, so the caller may pass on whatever the parser
        // returned.
        if (record is not { Fighters: not null, Enemies: not null, Bullets: not null, SummonDatas: not null }) return "a part is missing";
        if (record.FogParams is not { Length: 4 } fog || !Array.TrueForAll(fog, float.IsFinite)
            || !float.IsFinite(record.MapId) || !(record.OverTime is > 0 and <= LongestFight))
            return "map, fog or length make no sense";
        if (record.Fighters.Count == 0 || record.Enemies.Count == 0) return "a side is empty";
        // AreEvents has to come first: it refuses null entries, which the look at BounceData would
        // trip over.
        if (!AreEvents(record.Bullets) || !AreEvents(record.SummonDatas)
            || record.Bullets.Exists(bullet => bullet.BounceData is not { Count: <= MostUnits }))
            return "projectiles or summons make no sense";

        // Summoned units must pass the same tests as those present from the start. Entries that
        // tell of a departure add no unit here.
        List<FighterRecord?> units = [.. record.Fighters, .. record.Enemies,
            .. record.SummonDatas.Where(summon => summon.IsCreate).Select(summon => summon.Monster)];
        // Both sides and the summons count together: 60, 30 and 11 make 101 and are refused.
        if (units.Count > MostUnits) return "there are too many units";
        // UIDs must be unique across both sides and the summons, and not 0, which a cast uses for
        // having no target.
        var ids = new HashSet<uint>();
        foreach (var unit in units)
            if (unit?.InitData == null || !IsSound(unit.InitData, tables) || !HasSoundEvents(unit))
                return $"unit {unit?.InitData?.ID} makes no sense";
            else if (unit.InitData.UID == 0 || !ids.Add(unit.InitData.UID)) return $"two units are number {unit.InitData.UID}";
        return null;
    }

    public static bool IsSound(FightUnitData unit, JsonMgr tables)
    {
        // A monster's ID may stand in either of two tables; a hero's only counts in the hero
        // table.
        bool known = unit.IsMonster
            ? tables.GetMonsterByID(unit.ID) != null || tables.GetWarSolider(unit.ID) != null
            : tables.GetHeroByID(unit.ID) != null;
        if (!known || unit.MaxHP is < 1 or > 1_000_000_000_000 || unit.Level is < 1 or > 1000
            || unit.SkillData is not { Count: <= MostSkills }
            || !unit.SkillData.TrueForAll(skill => skill is { level: >= 0 and <= 1000 }))
            return false;

        ReadOnlySpan<float> amounts = [unit.Atk, unit.Matk, unit.Def, unit.MDef];
        // The test is negated because comparisons with NaN are false: asking for less than 0 or
        // more than 1e9 would let NaN pass.
        foreach (float amount in amounts)
            if (!(amount is >= 0 and <= 1e9f)) return false;
        ReadOnlySpan<float> rates =
        [
            unit.DefRate, unit.MDefRate, unit.DefBreak, unit.MdefBreak, unit.DodgeRate, unit.HitRate, unit.BlockRate,
            unit.RoutRate, unit.FirmRate, unit.CritRate, unit.CritInc, unit.HPRec, unit.HPSuck, unit.VigourSuck, unit.Asp,
            unit.AspRate, unit.HarmRate, unit.HealRate, unit.FaintRate, unit.DeFaintRate, unit.SowRate, unit.DeSowRate,
            unit.SpoofRate, unit.DeSpoofRate, unit.BetrayRate, unit.DeBetrayRate
        ];
        // Rates may be negative, down to -10,000; NaN and the infinities fail here as well.
        foreach (float rate in rates)
            if (!(MathF.Abs(rate) <= 10_000)) return false;
        return true;
    }

    /// <summary>
    /// AreEvents precedes each look into the entries, so none of them is null there. Of a turn only
    /// Y is tested, the one angle that RecordPlayer uses. The sum of a pop's two numbers is finite
    /// only if both are.
    /// </summary>
    static bool HasSoundEvents(FighterRecord unit) =>
        float.IsFinite(unit.DieTime) && float.IsFinite(unit.DestroyTime)
        && AreEvents(unit.PathDatas) && unit.PathDatas.TrueForAll(
            point => MathF.Abs(point.Pos.X) <= Farthest && MathF.Abs(point.Pos.Y) <= Farthest)
        && AreEvents(unit.RotDatas) && unit.RotDatas.TrueForAll(turn => float.IsFinite(turn.Rot.Y))
        && AreEvents(unit.MoveDatas) && AreEvents(unit.SkillDatas) && AreEvents(unit.HitDatas)
        && AreEvents(unit.TakenEffectDatas) && AreEvents(unit.AddBuffDatas) && AreEvents(unit.PauseDatas)
        && AreEvents(unit.InterruptDatas) && AreEvents(unit.TakeEffectDatas) && AreEvents(unit.ActiveSkilllDatas)
        && AreEvents(unit.ValueChangeDatas) && unit.ValueChangeDatas.TrueForAll(change => change.Value is >= 0 and <= 2)
        && AreEvents(unit.PopDatas) && unit.PopDatas.TrueForAll(pop => float.IsFinite(pop.Data.X + pop.Data.Y));

    /// <summary>
    /// The count is tested before the entries, so an overlong list is not walked through. A null
    /// list, a null entry or a NaN time fails.
    /// </summary>
    static bool AreEvents<T>(List<T>? events) where T : EventData =>
        events is { Count: <= MostEvents } && events.TrueForAll(entry => entry is { Time: >= 0 and <= LongestFight });
}
