/*
 * Turns the sheets of skills and buffs into the tables Skill, SkillEffect, Bullet and Buff. The
 * rows refer to each other by numbers worked out from the skill's id, so Skill, Effects and Bullet
 * must count the parts of the effects column alike. Words from the sheets become numbers through
 * their place in the lists below or through enum names, and a word that is not known stops the run
 * with an error that comes from its line.
 */
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Skills with their effects and projectiles, and buffs.</summary>
static class SkillTables
{
    /// <summary>
    /// The place plus one is the skill's type, so "auto" is 3. The order has to agree with
    /// SkillType; add new words at the end.
    /// </summary>
    static readonly string[] Kinds = ["basic", "passive", "auto", "active", "prompt"];
    /// <summary>
    /// Numbered like Kinds, from 1: "ally" is 3 and "foe" is 4. The order has to agree with
    /// SkillTarget.
    /// </summary>
    static readonly string[] Targets = ["self", "current", "ally", "foe", "allies", "foes", "all", "attacker"];
    static readonly Dictionary<string, ChooseType> Picks = new()
    {
        ["lead+"] = ChooseType.LEAD_MAX, ["lead-"] = ChooseType.LEAD_MIN,
        ["might+"] = ChooseType.POWER_MAX, ["might-"] = ChooseType.POWER_MIN,
        ["wit+"] = ChooseType.STRATEGY_MAX, ["wit-"] = ChooseType.STRATEGY_MIN,
        ["hp+"] = ChooseType.HP_MAX, ["hp-"] = ChooseType.HP_Min,
        ["far"] = ChooseType.DISTANCE_MAX_WITH_LIMIT, ["near"] = ChooseType.DISTANCE_MIN_WITH_LIMIT,
        ["vigour+"] = ChooseType.VIGOUR_MAX, ["vigour-"] = ChooseType.VIGOUR_MIN
    };
    /// <summary>
    /// Here the place itself is the number, and the empty word in front keeps 0 for no area.
    /// </summary>
    static readonly string[] Areas = ["", "line", "circle", "fan", "rect", "around"];
    static readonly string[] Sides = ["", "foe", "ally"];
    /// <summary>
    /// Also the list of permitted bullets: a kind without a speed is refused.
    /// </summary>
    static readonly Dictionary<string, float> BulletSpeeds =
        new() { ["arrow"] = 24, ["bolt"] = 28, ["knife"] = 20, ["note"] = 16, ["orb"] = 14 };

    public static void Add(World world, TableSet tables)
    {
        Units.AddEffects(tables);
        tables.Add("Skill", world.Skills.Select(line => Skill(tables, line)));
        tables.Add("SkillEffect", world.Skills.SelectMany(line => Effects(world, line)));
        // A bullet has its skill's id, which the shot's effectparam repeats.
        tables.Add("Bullet", world.Skills.Where(line => line["bullet"].Length > 0).Select(Bullet));
        tables.Add("Buff", world.Buffs.Select(Buff));
    }

    static Skill Skill(TableSet tables, Line line)
    {
        // Place throws for an empty kind or target, since neither list holds an empty word.
        var (id, kind, target, pick) = (line.Id, Place(line, line["kind"], Kinds) + 1, Place(line, line["target"], Targets) + 1, line["pick"]);
        // For these two targets the pick column holds a number of figures, which goes to
        // targetnum; for others it holds a word from Picks, which goes to choosetype.
        bool several = target is (int)SkillTarget.RAND_PARTNER or (int)SkillTarget.RAND_ENEMY;
        var area = line.Words("area");
        // First of a run of effect numbers: this one is for the cast, +1 for the hit, +2 for a
        // buff and +3 for the bullet.
        int cast = Units.Effects(line, line["emblem"]);
        // Skill 1203 with two effects lists 12031 and 12032. With a bullet it lists just the shot,
        // 12030, and the Bullet row lists the other two. Ten effects would reach 12040, the shot
        // of skill 1204, so nine is the limit.
        return new Skill
        {
            ID = id, name = line["name"], icon = tables.Picture(id, "skillicon", $"skill {line["sign"]} {line["emblem"]}"),
            desc = line["text"], type = kind, target = target, selftarget = line.Int("self"),
            choosetype = several || pick == "" ? 0
                : Picks.TryGetValue(pick, out var choose) ? (int)choose : throw line.Error($"there is no choice {pick}"),
            targetnum = several ? line.Int("pick") : 0,
            rangetype = area.Length == 0 ? 0 : Place(line, area[0], Areas), range = [.. area.Skip(1).Select(line.ToNumber)],
            rangeenemy = Place(line, line["hits"], Sides),
            cradle = line.Number("windup"), post = line.Number("recover"),
            effecttimes = line.Int("times", 1), effectcd = line.Number("gap"),
            effects = [.. Enumerable.Range(0, line["bullet"] != "" ? 1 : line["effects"].Split(';').Length)
                .Select(place => FirstEffect(line) + place)],
            starteffect = kind is (int)SkillType.AUTO or (int)SkillType.ACTIVE ? cast : 0,
            attackeffect = kind == (int)SkillType.NORMAL ? cast : 0,
            attackvigour = line.Int("vigour")
        };
    }

    /// <summary>Effects are numbered from 1 in their skill; number 0 is the shot that carries them to the target.</summary>
    static int FirstEffect(Line line) => line.Id * 10 + (line["bullet"] == "" ? 1 : 0);

    static IEnumerable<SkillEffect> Effects(World world, Line line)
    {
        int hit = Units.Effects(line, line["emblem"]) + 1;
        int basic = line["kind"] == "basic" ? 1 : 0;
        // The shot aims at foes as soon as one of the effects it carries does, even if others help
        // allies.
        if (line["bullet"] != "")
            yield return new SkillEffect
            {
                ID = line.Id * 10, name = line["name"], effect = (int)EffectType.BULLET, paramtype = 2,
                effectparam = line.Id.ToString(), target = Hostile(world, line) ? 1 : 0, isnormal = basic
            };
        // Empty parts are kept, so that the numbering agrees with the counts in Skill and Bullet.
        // An empty part then fails in Effect, which means that a skill needs at least one effect.
        foreach (var (place, text) in line["effects"].Split(';', StringSplitOptions.TrimEntries).Index())
        {
            var effect = Effect(world, line, text.Split(':'));
            (effect.ID, effect.name, effect.isnormal) = (line.Id * 10 + 1 + place, line["name"], basic);
            // A buff gets no hit effect here; its own row names what is shown, in resid.
            if (effect.effect != (int)EffectType.BUFF) effect.hiteffect = hit;
            yield return effect;
        }
    }

    static bool Hostile(World world, Line line) =>
        line["effects"].Split(';', StringSplitOptions.TrimEntries).Any(text => Effect(world, line, text.Split(':')).target == 1);

    /// <summary>
    /// Reads one effect, its parts split at the colons. ID, name, isnormal and hiteffect are left
    /// for Effects to fill in, as Hostile needs nothing but the target.
    /// </summary>
    static SkillEffect Effect(World world, Line line, string[] parts)
    {
        // The values are joined in the order given: "vigour:5:3" becomes "5#3".
        SkillEffect Make(EffectType type, int paramtype, bool hostile, params string[] values) =>
            new() { effect = (int)type, paramtype = paramtype, effectparam = string.Join('#', values), target = hostile ? 1 : 0 };

        switch (parts)
        {
            // A fifth part is optional and sets hitvigour, which is 0 without it.
            case ["harm", var term, var a, var b, .. var vigour]:
                var harm = Make(EffectType.HARM_HP, 1, true, term, a, b);
                harm.hitvigour = vigour is [var v] ? (int)line.ToNumber(v) : 0;
                return harm;
            case ["heal", var term, var a, var b]: return Make(EffectType.HEAL_HP, 1, false, term, a, b);
            // The buff's own side decides whom it is aimed at. Its id comes first in the sheet but
            // last in the parameters.
            case ["buff", var id, var a, var b]:
                var buff = world.Buffs.FirstOrDefault(buff => buff["id"] == id) ?? throw line.Error($"there is no buff {id}");
                return Make(EffectType.BUFF, 4, buff["side"] == "foe", a, b, id);
            // Has to stand before the general vigour case, which would match a loss too.
            // "vigour:-5:3" becomes a harm with "5#3", as the type already tells the direction.
            case ["vigour", ['-', .. var loss], var b]: return Make(EffectType.HARM_VIGOUR, 3, true, loss, b.TrimStart('-'));
            case ["vigour", var a, var b]: return Make(EffectType.HEAL_VIGOUR, 3, false, a, b);
            case ["dispel", var chance]: return Make(EffectType.Dispel, 2, true, chance);
            case ["purge", var chance]: return Make(EffectType.Purge, 2, false, chance);
            case ["guard", var times]: return Make(EffectType.ChangeHPTimes, 2, false, times);
            // A summon has a row for each skill level; the first stands for level 1.
            case ["summon", var kind, var count]: return Make(EffectType.Summon, 5, false, kind + "001", count, "0");
            default: throw line.Error($"\"{string.Join(':', parts)}\" is no effect");
        }
    }

    static Bullet Bullet(Line line)
    {
        // "knife*3" is a knife with 3 bounces; without a star there are none and the type stays 0.
        var (kind, bounces) = line["bullet"].Split('*') is [var k, var n] ? (k, (int)line.ToNumber(n)) : (line["bullet"], 0);
        if (!BulletSpeeds.TryGetValue(kind, out float speed)) throw line.Error($"there is no bullet {kind}");
        return new Bullet
        {
            ID = line.Id, name = kind, speed = speed, type = bounces > 0 ? (int)BulletType.Bounce : 0, bounce = bounces,
            effects = [.. Enumerable.Range(line.Id * 10 + 1, line["effects"].Split(';').Length)],
            offset = [0, 1.3f, .5f], resid = Units.Effects(line, line["emblem"]) + 3
        };
    }

    static BuffConfig Buff(Line line)
    {
        // An empty column gives the enum's value 0. Names must match the enum's in upper and lower
        // case.
        T Named<T>(string column) where T : struct, Enum =>
            line[column] == "" ? default : Enum.TryParse<T>(line[column], out var value)
                ? value : throw line.Error($"there is no {typeof(T).Name} {line[column]}");
        return new BuffConfig
        {
            ID = line.Id, desc = line["desc"], type = (int)Named<BuffType>("type"), trigger = (int)Named<BuffTrigger>("trigger"),
            triggerparam = line.Number("triggerparam"), layers = line.Int("layers", 1), priority = line.Int("priority"),
            dispel = line.Int("dispel"), needcaster = line.Int("needcaster"), effect = (int)Named<BuffEffect>("effect"),
            caltype = line.Int("caltype"), buffparam = line["value"].Split('#'), bufftime = line.Number("time"),
            usetimes = line.Int("times"), buffcd = line.Number("gap"),
            resid = line["fx"] == "" ? 0 : Units.Effects(line, line["fx"]) + 2, onfoot = line.Int("foot"),
            pop = (int)Named<EffectState>("pop")
        };
    }

    /// <summary>
    /// The word's place in the list, or an error that shows the permitted words. An empty word
    /// passes just where the list contains one.
    /// </summary>
    static int Place(Line line, string word, string[] words)
    {
        int place = Array.IndexOf(words, word);
        return place >= 0 ? place : throw line.Error($"\"{word}\" is none of {string.Join(", ", words)}");
    }
}
