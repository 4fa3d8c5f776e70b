using JsonData;
using Qingshi.Battle;
using Qingshi.Pack.Tables;
using Qingshi.Tables;
using Qingshi.Testing;

namespace Qingshi.Bench;

/// <summary>Seeded fights of five heroes against the stages that have three waves.</summary>
sealed class CampaignFights
{
    readonly JsonMgr _tables = new(GameTables.Make().Read);
    readonly FightTables _rules;
    readonly TypicalLineUps _lineUps;
    readonly CopyLevel[] _stages;

    public CampaignFights()
    {
        (_rules, _lineUps) = (new(_tables), new(_tables));
        _stages = [.. _tables.GetCopyLevelArray().Where(stage => stage is { monster.Length: 3, level: > 0 })];
    }

    public int Stages => _stages.Length;

    public FightLogic SetUp(int stage, int seed)
    {
        var fight = new FightLogic(_rules, new Random(seed)) { PVEAutoFight = true };
        var heroes = _lineUps.Draw(new Random(seed), _stages[stage].level);
        fight.SetFightUnit(heroes, UnitStart.Waves(_tables, _stages[stage].monster), EFightType.Pve);
        return fight;
    }
}
