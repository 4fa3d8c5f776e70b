using Qingshi.Battle;
using Qingshi.Tables;

namespace Qingshi.Client.Core;

/// <summary>A unit of a fight that is about to be shown.</summary>
public readonly record struct FighterId(int HeroId, bool IsMonster);

/// <summary>
/// Says what a scene needs before it is shown. For a fight it follows the units to their skills and all that these set
/// free, so that nothing has to be loaded while it runs.
/// </summary>
public sealed class PreloadMgr : Singleton<PreloadMgr>
{
    const int CommonSound = 100100, CityTemplate = 10514, FightTemplate = 1048, JourneyRoad = 10192, PuzzleGround = 10189;

    /// <summary>A figure's voices have the ids that follow ten times its own.</summary>
    const int Voices = 5;

    readonly HashSet<FighterId> tFighters = [];

    /// <summary>Each row is followed once: tables may lead back to where they came from.</summary>
    readonly HashSet<object> _followed = [];

    readonly List<int> _sounds = [], _objects = [];

    /// <summary>The heroes of the player's first formation, whom the main city shows.</summary>
    public Func<IEnumerable<int>> Formation { get; set; } = () => [];

    /// <summary>All units of the fight to come, and what its battleground needs.</summary>
    public Func<IEnumerable<FighterId>> Fighters { get; set; } = () => [];
    public Func<IEnumerable<int>> Battleground { get; set; } = () => [];

    static JsonMgr Tables => JsonMgr.GetSingleton();

    /// <summary>Ids of resources and sounds, each once.</summary>
    public List<int> GetPreloadList(Scene scene)
    {
        _sounds.Clear();
        _objects.Clear();
        AddOnce(_sounds, CommonSound);
        var (first, screens) = scene switch
        {
            Scene.Login => (0, new[] { UIID.Login }),
            Scene.Main => (CityTemplate, [UIID.Main, UIID.Bag, UIID.Battle, UIID.Hero, UIID.HeroDetail, UIID.Strengthen]),
            Scene.Game => (0, [UIID.Match, UIID.BattleNew]),
            Scene.JourneyScene => (0, [UIID.Journey]),
            Scene.Klotski => (0, [UIID.KlotskiGame]),
            _ => (0, Array.Empty<UIID>()),
        };
        switch (scene)
        {
            case Scene.Login: AddOnce(_sounds, SceneMgr.TitleMusic); break;
            case Scene.Main:
                AddOnce(_sounds, SceneMgr.CityMusic);
                foreach (int hero in Formation()) AddOnce(_objects, Tables.GetHeroByID(hero)?.resid ?? 0);
                break;
            case Scene.Game:
                AddOnce(_objects, FightTemplate);
                foreach (int id in Battleground()) AddOnce(_objects, id);
                tFighters.Clear();
                _followed.Clear();
                foreach (var fighter in Fighters()) AnalyzeFighter(fighter);
                break;
            case Scene.JourneyScene: AddOnce(_objects, JourneyRoad); break;
            case Scene.Klotski: AddOnce(_objects, PuzzleGround); break;
        }
        var views = screens.Select(screen => Tables.GetUIConfigByID((int)screen)?.Resid ?? 0).Where(id => id != 0);
        return [.. first == 0 ? [] : new[] { first }, .. views, .. _sounds, .. _objects];
    }

    void AnalyzeFighter(FighterId fighter)
    {
        if (!tFighters.Add(fighter)) return;
        int[] skills = [];
        int resid, horse;
        if (!fighter.IsMonster)
        {
            if (Tables.GetHeroByID(fighter.HeroId) is not { } hero) return;
            (resid, horse, skills) = (hero.resid, hero.horseid, hero.skills);
        }
        else if (Tables.GetMonsterByID(fighter.HeroId) is { } monster)
            (resid, horse, skills) = (monster.resid, monster.horseid, monster.skills);
        else if (Tables.GetWarSolider(fighter.HeroId) is { } soldier) (resid, horse) = (soldier.resid, soldier.horseid);
        else return;
        AddOnce(_objects, resid);
        AddOnce(_objects, horse);
        foreach (int skill in skills) AnalyzeSkill(skill);
        for (int i = 1; i <= Voices; i++)
            if (Tables.GetSoundArrayByID(resid * 10 + i) != null) AddOnce(_sounds, resid * 10 + i);
    }

    void AnalyzeSkill(int id)
    {
        if (Tables.GetSkillByID(id) is not { } skill) Log.Error($"PreloadMgr._analyzeSkillRes failed, no such skill:{id}");
        else if (_followed.Add(skill)) Follow(skill);
    }

    void Follow(Skill skill)
    {
        AddOnce(_objects, skill.starteffect);
        AddOnce(_objects, Math.Abs(skill.fulleffect));
        AddOnce(_objects, Math.Abs(skill.attackeffect));
        foreach (int effect in skill.effects) AnalyzeEffect(effect);
    }

    void AnalyzeEffect(int id)
    {
        if (Tables.GetSkillEffectByID(id) is not { } effect)
            Log.Error($"PreloadMgr._analyzeEffect failed, no such effect:{id}");
        else if (_followed.Add(effect)) Follow(effect);
    }

    void Follow(JsonData.SkillEffect effect)
    {
        AddOnce(_objects, effect.hiteffect);
        if ((ValueKind)effect.paramtype == ValueKind.Attribute) return; // it names nothing
        var value = Expression.Parse(effect.paramtype, effect.effectparam.Split('#'), Log.Error).Plain();
        switch ((EffectType)effect.effect)
        {
            case EffectType.BULLET: AnalyzeBullet((int)value.Y); break;
            case EffectType.BUFF: AnalyzeBuff((int)value.Y); break;
            case EffectType.Summon: AnalyzeFighter(new((int)value.X, true)); break;
        }
    }

    void AnalyzeBullet(int id)
    {
        if (Tables.GetBulletByID(id) is not { } bullet) Log.Error($"PreloadMgr._analyzeBullet failed, no such bullet:{id}");
        else if (_followed.Add(bullet)) Follow(bullet);
    }

    void Follow(JsonData.Bullet bullet)
    {
        AddOnce(_objects, bullet.resid);
        foreach (int effect in bullet.effects) AnalyzeEffect(effect);
    }

    void AnalyzeBuff(int id)
    {
        if (Tables.GetBuffConfigByID(id) is not { } buff) Log.Error($"PreloadMgr._analyzeBuff failed, no such buff:{id}");
        else if (_followed.Add(buff)) Follow(buff);
    }

    void Follow(JsonData.BuffConfig buff)
    {
        AddOnce(_objects, buff.resid);
        if ((ValueKind)buff.caltype == ValueKind.Attribute) return;
        int named = (int)Expression.Parse(buff.caltype, buff.buffparam, Log.Error).Plain().Y;
        switch ((BuffEffect)buff.effect)
        {
            case BuffEffect.AddBuff: AnalyzeBuff(named); break;
            case BuffEffect.UsePromotSkill or BuffEffect.UseSkill or BuffEffect.CasterUsePromotSkill: AnalyzeSkill(named); break;
        }
    }

    static void AddOnce(List<int> list, int id)
    {
        if (id != 0 && !list.Contains(id)) list.Add(id);
    }
}
