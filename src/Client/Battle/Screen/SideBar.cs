using Qingshi.Battle;
using ControlState = Qingshi.Engine.ControlState;

namespace Qingshi.Client.Battle;

/// <summary>One side at a glance: who leads it, the health of all together, and how many still stand.</summary>
public sealed class SideBar : SideBarBase
{
    RowPool<Surface>? _lives;
    FightUnit[] _units = [];
    HealthBar _bar;
    long _health = -1;

    /// <param name="name">Without one, that of the leader; the level is always his.</param>
    public void Show(IEnumerable<FightUnit> units, string? name)
    {
        (_units, _health) = ([.. units], -1);
        if (_units.MaxBy(unit => (unit.Star, unit.Level, unit.MaxHP)) is not { } leader) return;
        head.SetHeroInfo(leader.HeadID, leader.Rare, 0);
        head.DisableClick();
        bool isNamed = !string.IsNullOrEmpty(name) && name != leader.HeroName;
        name_txt.Text = isNamed ? name! : leader.HeroName;
        level_txt.Text = isNamed ? $"{leader.HeroName} {leader.Level} 級" : $"{leader.Level} 級";
        if (leader.IsEnemy) name_txt.Node.ToFront();
        _bar = new(health_img, leader);
        Frame();
    }

    protected override void Frame()
    {
        if (_units.Length == 0) return;
        long health = 0, most = 0;
        foreach (var unit in _units) (health, most) = (health + (unit.IsDead ? 0 : unit.CurHP), most + unit.MaxHP);
        _bar.Show((float)health / most);
        if (health == _health) return;
        _health = health;
        health_txt.Text = Util.Amount(health);
        (_lives ??= new(life.Get<Surface>()!)).Show(_units.OrderBy(unit => unit.IsDead != unit.IsEnemy), ShowLife);
    }

    static void ShowLife(Surface diamond, FightUnit unit)
    {
        diamond.State = unit.IsDead ? ControlState.Empty : ControlState.Normal;
        diamond.Traits = new() { Kingdom = HealthBar.ColourOf(unit) };
    }
}

/// <summary>A bar in the colour of its side, on which what was just lost stays pale and slides away.</summary>
readonly struct HealthBar
{
    const float FOLLOW_SPEED = .3f;

    readonly Surface _surface;

    public HealthBar(Picture bar, FightUnit unit)
    {
        _surface = bar.Node.Get<Surface>()!;
        _surface.Traits = new() { Kingdom = ColourOf(unit), Share = unit.HpRate };
    }

    public static Kingdom ColourOf(FightUnit unit) => unit.IsEnemy ? Kingdom.Wu : Kingdom.Shu;

    /// <summary>Once a frame.</summary>
    public void Show(float share)
    {
        float follows = Math.Max(share, _surface.Traits.Before - FOLLOW_SPEED * Clock.Delta);
        _surface.Traits = _surface.Traits with { Share = share, Before = follows };
    }
}
