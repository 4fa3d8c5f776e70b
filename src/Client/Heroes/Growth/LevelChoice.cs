using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>The level to which the pool of experience is to raise a hero. It begins as the highest that can be paid.</summary>
public sealed class LevelChoice
{
    readonly HeroData _hero;
    readonly long _pool;
    readonly int _limit;

    public LevelChoice(HeroData hero, long pool, int playerLevel)
    {
        (_hero, _pool, _limit, tempLv) = (hero, pool, playerLevel, hero.Level);
        while (Step(1) == null) { }
    }

    /// <summary>The same choice with another pool or limit, as far as it can still be paid.</summary>
    public LevelChoice With(long pool, int playerLevel)
    {
        var now = new LevelChoice(_hero, pool, playerLevel);
        now.tempLv = Math.Clamp(tempLv, _hero.Level, now.tempLv);
        return now;
    }

    public int tempLv { get; private set; }

    public bool Rises => tempLv > _hero.Level;

    /// <summary>What the pool must hold for one level more.</summary>
    public Price Further => new(ItemID.ExpPool, ComputerExpend(tempLv + 1));

    /// <summary>What the hero has gathered within his level counts.</summary>
    public long Cost => Math.Max(0, ComputerExpend(tempLv) - _hero.Exp);

    /// <summary>One level up or down, or the reason why not.</summary>
    public ErrorConst? Step(int way)
    {
        var refusal = WhyNot(way);
        if (refusal == null) tempLv += way;
        return refusal;
    }

    public ErrorConst? WhyNot(int way)
    {
        int level = tempLv + way;
        return level < _hero.Level ? ErrorConst.不能低於武將當前等級
            : way > 0 && level > _limit ? ErrorConst.武將等級已達到上限
            : ComputerExpend(level) > _pool ? ErrorConst.儲備經驗不足 : null;
    }

    long ComputerExpend(int level) =>
        Enumerable.Range(_hero.Level, level - _hero.Level).Sum(passed => (long)(JsonMgr.GetSingleton().GetExpByID(passed)?.NeedHero ?? 0));
}
