using System.Numerics;
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Battle;

/// <summary>A projectile on its way. Views place their picture at <see cref="CurPos"/> and <see cref="Height"/>.</summary>
public sealed class BulletData
{
    public Bullet Row { get; internal set; } = null!;
    public FightUnit User { get; internal set; } = null!;
    public FightUnit Target { get; internal set; } = null!;
    public Skill? CSkill { get; internal set; }
    public Vector2 CurPos { get; internal set; }
    public Vector2 TargetPos { get; internal set; }
    public float Height { get; internal set; }
    public bool IsUsing { get; internal set; }

    internal float Speed;
    internal int SkillLevel, BounceTimes, Bounced;
    internal List<uint>? BounceData;
}

/// <summary>Flies the projectiles of a fight and lands their effects. The objects are used again and again.</summary>
public sealed class BulletMgr(FightLogic fight)
{
    readonly List<BulletData> _allBulletObj = [];

    internal bool Flies => _allBulletObj.Exists(static bullet => bullet.IsUsing);

    /// <summary>Fires a projectile. One that is replayed is given the units to which it bounces, and has no effect.</summary>
    internal bool CrateBullet(int id, int level, FightUnit user, FightUnit target, Skill? skill, List<uint>? bounceData)
    {
        if (fight.Rules.Tables.GetBulletByID(id) is not { } row) return false;
        var bullet = _allBulletObj.Find(static bullet => !bullet.IsUsing);
        if (bullet == null) _allBulletObj.Add(bullet = new BulletData());

        (bullet.Row, bullet.User, bullet.Target, bullet.CSkill) = (row, user, target, skill);
        (bullet.SkillLevel, bullet.BounceTimes, bullet.Bounced, bullet.BounceData) = (level, row.bounce, 0, bounceData);
        bullet.Speed = SpeedOf(row, user, target);
        // The offset is given for a shooter who looks along the strip.
        var (side, up, ahead) = row.offset is [var x, var y, var z, ..] ? (x, y, z) : default;
        bullet.CurPos = user.CurPos + (user.IsEnemy ? new Vector2(-ahead, side) : new Vector2(ahead, -side));
        bullet.Height = up + row.bulletheight;
        bullet.TargetPos = target.CurPos;
        bullet.IsUsing = true;
        fight.Events.CreateBullet?.Invoke(bullet);
        return true;
    }

    /// <summary>A row without a speed gives the seconds of the flight instead, whatever the distance.</summary>
    static float SpeedOf(Bullet row, FightUnit user, FightUnit target) =>
        row.speed >= 0 ? row.speed : Vector2.Distance(user.CurPos, target.CurPos) / -row.speed;

    internal void UpdateBullet(float delta)
    {
        for (int i = 0; i < _allBulletObj.Count; i++)
            if (_allBulletObj[i] is { IsUsing: true } bullet
                && (!fight.UnitPause || bullet.User is { IsUsingActiveSkill: true, IsMonster: false }))
                Fly(bullet, bullet.Speed * delta);
    }

    void Fly(BulletData bullet, float step)
    {
        if (!bullet.Target.IsDead) bullet.TargetPos = bullet.Target.CurPos;
        var way = bullet.TargetPos - bullet.CurPos;
        float distance = way.Length();
        if (step < distance)
        {
            bullet.CurPos += way * (step / distance);
            return;
        }

        bullet.CurPos = bullet.TargetPos;
        if (!bullet.Target.IsDead && !fight.IsReplay) MakeEffect(bullet);
        // The landing may have ended the round, and with it every flight.
        if (bullet.IsUsing && !Bounce(bullet)) Release(bullet);
    }

    void MakeEffect(BulletData bullet)
    {
        foreach (int id in bullet.Row.effects)
            if (fight.Rules.Effect(id) is { Row.effect: (int)EffectType.BULLET })
                fight.Rules.Log($"BulletId {bullet.Row.ID} effect {id} create bullet again");
            else bullet.User.MakeEffect(fight.Rules.Effect(id), bullet.CSkill, bullet.SkillLevel, bullet.Target);
    }

    bool Bounce(BulletData bullet)
    {
        if (bullet.Row.type != (int)BulletType.Bounce || bullet.BounceTimes < 1) return false;
        var next = bullet.BounceData == null
            ? fight.SelectRandom(bullet.CurPos, bullet.User.IsEnemy)
            : bullet.Bounced < bullet.BounceData.Count
                ? fight.GetFightUnitByUID(bullet.BounceData[bullet.Bounced++])
                : null;
        if (next == null) return false;
        bullet.BounceTimes--;
        bullet.Target = next;
        bullet.TargetPos = next.CurPos;
        bullet.Speed = SpeedOf(bullet.Row, bullet.User, next);
        fight.Events.BulletBounce?.Invoke(bullet);
        return true;
    }

    void Release(BulletData bullet)
    {
        bullet.IsUsing = false;
        fight.Events.DestroyBullet?.Invoke(bullet);
    }

    internal void Clear()
    {
        foreach (var bullet in _allBulletObj)
            if (bullet.IsUsing) Release(bullet);
    }
}
