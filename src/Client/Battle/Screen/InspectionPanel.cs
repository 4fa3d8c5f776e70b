using Qingshi.Battle;
using Qingshi.Tables;

namespace Qingshi.Client.Battle;

/// <summary>One unit of the round at a time: its attributes as they are in force, and its buffs.</summary>
public sealed class InspectionPanel : InspectionPanelBase
{
    const string Whole = "N0", Decimal = "0.##", Percent = "0.00%";

    /// <summary>Each with the name of the node that shows its value.</summary>
    static readonly (string Node, string Name, string Format, Func<FightUnit, double> Value)[] s_attributes =
    [
        ("CurHealth_txt", "當前生命", Whole, unit => unit.CurHP),
        ("MaxHealth_txt", "最大生命", Whole, unit => unit.MaxHP),
        ("AttackSpeed_txt", "攻擊速度", Decimal, unit => AttrUtil.CalAsp(unit.Asp, unit.AspRate)),
        ("PhysicalAttacks_txt", "物理攻擊", Whole, unit => unit.Atk),
        ("PhysicalDef_txt", "物理防禦", Whole, unit => unit.Def),
        ("PhysicalRes_txt", "物理抗性", Percent, unit => unit.DefRate),
        ("StrategicAttack_txt", "策略攻擊", Whole, unit => unit.Matk),
        ("StrategicDef_txt", "策略防禦", Whole, unit => unit.Mdef),
        ("StrategicRes_txt", "策略抗性", Percent, unit => unit.MdefRate),
        ("PhysicalPenetration_txt", "物理穿透", Percent, unit => unit.DefBreak),
        ("StrategicPenetration_txt", "策略穿透", Percent, unit => unit.MdefBreak),
        ("StealHealth_txt", "生命偷取", Percent, unit => unit.HPSuck),
        ("HitRate_txt", "命中率", Percent, unit => unit.HitRate),
        ("DodgeRate_txt", "閃避率", Percent, unit => unit.DodgeRate),
        ("BlockRate_txt", "格擋率", Percent, unit => unit.BlockRate),
        ("CritRate_txt", "暴擊率", Percent, unit => unit.CritRate),
        ("CritInc_txt", "暴擊傷害", Percent, unit => unit.CritInc),
        ("FirmRate_txt", "韌性率", Percent, unit => unit.FirmRate),
        ("RoutRate_txt", "破擊率", Percent, unit => unit.RoutRate),
        ("Damage_txt", "傷害承受", Percent, unit => unit.HarmRate),
        ("Treatment_txt", "治療承受", Percent, unit => unit.HealRate),
        ("HealthRegen_txt", "生命回復", Percent, unit => unit.HPRec),
        ("VigourRegen_txt", "士氣回復", Whole, unit => unit.VigourRec),
        ("VigourStimulate_txt", "士氣激發", Decimal, unit => unit.VigourSuck),
        ("DizzinessRate_txt", "眩暈機率", Percent, unit => unit.FaintRate),
        ("AlienationRate_txt", "離間機率", Percent, unit => unit.BetrayRate),
        ("MisrepresentingRate_txt", "偽報機率", Percent, unit => unit.SpoofRate),
        ("DizzinessRes_txt", "眩暈抗性", Percent, unit => unit.DeFaintRate),
        ("AlienationRes_txt", "離間抗性", Percent, unit => unit.DeBetrayRate),
        ("MisrepresentingRes_txt", "偽報抗性", Percent, unit => unit.DeSpoofRate),
    ];

    RowPool<FighterTog>? _own, _enemies;
    RowPool<AttributeLine>? _attributes;
    RowPool<Label>? _buffs;

    public void Open(IReadOnlyList<FightUnit> units)
    {
        Node.Active = true;
        outside_btn.Clicked = close_btn.Clicked = Close;
        (_own ??= new(tog)).Show(units.Where(unit => !unit.IsEnemy), Offer);
        (_enemies ??= new(enemyTog)).Show(units.Where(unit => unit.IsEnemy), Offer);
        if (_own.Rows.FirstOrDefault() is not { } first) return;
        first.Toggle.On = true;
        GetData(first.Unit);
    }

    void Close() => Node.Active = false;

    void Offer(FighterTog row, FightUnit unit)
    {
        row.SetInfo(unit);
        row.Toggle.Changed = chosen =>
        {
            if (chosen) GetData(unit);
        };
    }

    void GetData(FightUnit unit)
    {
        unit_txt.Text = $"{unit.HeroName}　{unit.Level} 級";
        (_attributes ??= new(attribute)).Show(s_attributes, (line, shown) =>
        {
            var value = line.value_txt;
            (line.what_txt.Text, value.Node.Name, value.Text) = (shown.Name, shown.Node, shown.Value(unit).ToString(shown.Format));
        });
        var buffs = unit.BuffMgrObj.Buffs.Where(buff => buff.IsUsing).Select(buff => buff.Desc);
        (_buffs ??= new(buffobj)).Show(buffs.DefaultIfEmpty("沒有任何狀態"), (line, text) => line.Text = text);
    }
}

public sealed class AttributeLine : AttributeLineBase;

public sealed class FighterTog : FighterTogBase
{
    public FightUnit Unit { get; private set; } = null!;

    public Toggle Toggle => Node.Get<Toggle>()!;

    public void SetInfo(FightUnit unit) => (Unit, fightername_txt.Text) = (unit, unit.IsDead ? $"{unit.HeroName}（陣亡）" : unit.HeroName);
}
