using Qingshi.Battle;
using Qingshi.Tables;

namespace Qingshi.Client.Battle;

/// <summary>One unit of the round at a time: its attributes as they are in force, and its buffs.</summary>
public sealed class InspectionPanel : InspectionPanelBase
{
    const string Whole = "N0", Decimal = "0.##", Percent = "0.00%";

    /// <summary>Each with the name of the node that shows its value.</summary>
    static readonly (string Node, Attr? Attr, string Format, Func<FightUnit, double> Value)[] s_attributes =
    [
        ("CurHealth_txt", null, Whole, unit => unit.CurHP),
        ("MaxHealth_txt", Attr.MaxHp, Whole, unit => unit.MaxHP),
        ("AttackSpeed_txt", Attr.Asp, Decimal, unit => AttrUtil.CalAsp(unit.Asp, unit.AspRate)),
        ("PhysicalAttacks_txt", Attr.Atk, Whole, unit => unit.Atk),
        ("PhysicalDef_txt", Attr.Def, Whole, unit => unit.Def),
        ("PhysicalRes_txt", Attr.DefRate, Percent, unit => unit.DefRate),
        ("StrategicAttack_txt", Attr.Matk, Whole, unit => unit.Matk),
        ("StrategicDef_txt", Attr.MDef, Whole, unit => unit.Mdef),
        ("StrategicRes_txt", Attr.MdefRate, Percent, unit => unit.MdefRate),
        ("PhysicalPenetration_txt", Attr.DefBreak, Percent, unit => unit.DefBreak),
        ("StrategicPenetration_txt", Attr.MdefBreak, Percent, unit => unit.MdefBreak),
        ("StealHealth_txt", Attr.HpSuck, Percent, unit => unit.HPSuck),
        ("HitRate_txt", Attr.HitRate, Percent, unit => unit.HitRate),
        ("DodgeRate_txt", Attr.DodgeRate, Percent, unit => unit.DodgeRate),
        ("BlockRate_txt", Attr.BlockRate, Percent, unit => unit.BlockRate),
        ("CritRate_txt", Attr.CritRate, Percent, unit => unit.CritRate),
        ("CritInc_txt", Attr.CritInc, Percent, unit => AttrUtil.CritFactor(unit.CritInc)),
        ("FirmRate_txt", Attr.FirmRate, Percent, unit => unit.FirmRate),
        ("RoutRate_txt", Attr.RoutRate, Percent, unit => unit.RoutRate),
        ("Damage_txt", Attr.HarmRate, Percent, unit => unit.HarmRate),
        ("Treatment_txt", Attr.HealRate, Percent, unit => unit.HealRate),
        ("HealthRegen_txt", Attr.HpRec, Percent, unit => unit.HPRec),
        ("VigourRegen_txt", Attr.VigourRec, Whole, unit => unit.VigourRec),
        ("VigourStimulate_txt", Attr.VigourSuck, Decimal, unit => unit.VigourSuck),
        ("DizzinessRate_txt", Attr.FaintRate, Percent, unit => unit.FaintRate),
        ("SowRate_txt", Attr.SowRate, Percent, unit => unit.SowRate),
        ("MisrepresentingRate_txt", Attr.SpoofRate, Percent, unit => unit.SpoofRate),
        ("DizzinessRes_txt", Attr.DeFaintRate, Percent, unit => unit.DeFaintRate),
        ("SowRes_txt", Attr.DeSowRate, Percent, unit => unit.DeSowRate),
        ("MisrepresentingRes_txt", Attr.DeSpoofRate, Percent, unit => unit.DeSpoofRate),
        ("AlienationRate_txt", Attr.BetrayRate, Percent, unit => unit.BetrayRate),
        ("AlienationRes_txt", Attr.DeBetrayRate, Percent, unit => unit.DeBetrayRate),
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
            line.what_txt.Text = shown.Attr switch
            {
                null => "當前生命",
                // Elsewhere they are called like those of 離間, which stand here as well.
                Attr.BetrayRate => "倒戈增強",
                Attr.DeBetrayRate => "倒戈抗性",
                { } attr => AttrUtil.GetAttribute(attr),
            };
            (value.Node.Name, value.Text) = (shown.Node, shown.Value(unit).ToString(shown.Format));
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
