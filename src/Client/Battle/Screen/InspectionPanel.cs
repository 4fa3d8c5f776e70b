using Qingshi.Battle;
using Qingshi.Tables;

namespace Qingshi.Client.Battle;

/// <summary>One unit of the round at a time: its attributes as they are in force, and its buffs.</summary>
public sealed class InspectionPanel : InspectionPanelBase
{
    const string Whole = "N0", Decimal = "0.##", Percent = "0.00%";

    static readonly (string Name, string Format, Func<FightUnit, double> Value)[] s_attributes =
    [
        ("當前生命", Whole, unit => unit.CurHP), ("最大生命", Whole, unit => unit.MaxHP),
        ("攻擊速度", Decimal, unit => AttrUtil.CalAsp(unit.Asp, unit.AspRate)),
        ("物理攻擊", Whole, unit => unit.Atk), ("物理防禦", Whole, unit => unit.Def), ("物理抗性", Percent, unit => unit.DefRate),
        ("策略攻擊", Whole, unit => unit.Matk), ("策略防禦", Whole, unit => unit.Mdef), ("策略抗性", Percent, unit => unit.MdefRate),
        ("物理穿透", Percent, unit => unit.DefBreak), ("策略穿透", Percent, unit => unit.MdefBreak), ("生命偷取", Percent, unit => unit.HPSuck),
        ("命中率", Percent, unit => unit.HitRate), ("閃避率", Percent, unit => unit.DodgeRate), ("格擋率", Percent, unit => unit.BlockRate),
        ("暴擊率", Percent, unit => unit.CritRate), ("暴擊傷害", Percent, unit => unit.CritInc), ("韌性率", Percent, unit => unit.FirmRate),
        ("破擊率", Percent, unit => unit.RoutRate), ("傷害承受", Percent, unit => unit.HarmRate), ("治療承受", Percent, unit => unit.HealRate),
        ("生命回復", Percent, unit => unit.HPRec), ("士氣回復", Whole, unit => unit.VigourRec), ("士氣激發", Decimal, unit => unit.VigourSuck),
        ("眩暈機率", Percent, unit => unit.FaintRate), ("離間機率", Percent, unit => unit.BetrayRate), ("偽報機率", Percent, unit => unit.SpoofRate),
        ("眩暈抗性", Percent, unit => unit.DeFaintRate), ("離間抗性", Percent, unit => unit.DeBetrayRate),
        ("偽報抗性", Percent, unit => unit.DeSpoofRate),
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
        (_attributes ??= new(attribute)).Show(s_attributes,
            (line, shown) => (line.what_txt.Text, line.value_txt.Text) = (shown.Name, shown.Value(unit).ToString(shown.Format)));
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
