using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>What a class of heroes and monsters brings along.</summary>
sealed record UnitClass(string Name, HeroType Type, char Letter, int Armour, Dictionary<string, float> Rates)
{
    static UnitClass Of(string name, HeroType type, char letter, int armour, params (string, float)[] rates) =>
        new(name, type, letter, armour, rates.ToDictionary(r => r.Item1, r => r.Item2));

    static readonly UnitClass[] All =
    [
        Of("猛將", HeroType.Warrior, '刀', 3, ("crit", .15f), ("critinc", .2f), ("hit", .05f), ("rout", .1f)),
        Of("鐵衛", HeroType.Tank, '盾', 3, ("asp", .9f), ("crit", .08f), ("block", .15f), ("firm", .05f), ("hprec", .15f)),
        Of("神射", HeroType.Shooter, '弓', 2, ("crit", .15f), ("critinc", .2f), ("hit", .1f)),
        Of("輔臣", HeroType.Assist, '醫', 1, ("asp", .9f), ("crit", .1f), ("dodge", .05f), ("vigourrec", 200)),
        Of("謀士", HeroType.Adviser, '謀', 1, ("asp", .9f), ("crit", .1f), ("dodge", .05f))
    ];

    static readonly Dictionary<string, float> Common = new() { ["asp"] = 1, ["hprec"] = .1f, ["vigourrec"] = 150 };

    /// <summary>The last digit of the class, which is also the kind of weapon it bears.</summary>
    public int Digit => (int)Type % 10;

    public static UnitClass Find(Line line) =>
        All.FirstOrDefault(c => c.Name == line["class"]) ?? throw line.Error($"there is no class {line["class"]}");

    public float Rate(string name) => Rates.GetValueOrDefault(name, Common.GetValueOrDefault(name));
}

static class Units
{
    const string Emblems = "fire flood thunder ice wind rock poison heal slash arrow charge roar wall scheme inspire city";

    /// <summary>The first of the four resources of an emblem: cast, hit, lasting mark, bullet.</summary>
    public static int Effects(Line line, string emblem)
    {
        int place = Array.IndexOf(Emblems.Split(' '), emblem == "stun" ? "rock" : emblem);
        return place >= 0 ? 10600 + 10 * place : throw line.Error($"there is no emblem {emblem}");
    }

    public static void AddEffects(TableSet tables)
    {
        string[] stages = ["cast", "hit", "mark", "bullet"];
        foreach (var (place, emblem) in Emblems.Split(' ').Index())
            for (int i = 0; i < stages.Length; i++)
                tables.Asset(10600 + 10 * place + i, "effect", $"{emblem}_{stages[i]}");
    }

    /// <summary>
    /// The order in which a unit casts: places in its list of skills. The first is the basic attack, autos join it.
    /// </summary>
    public static (int[] Opening, int[] Repeated) Turns(World world, int[] skills)
    {
        var autos = skills.Index().Where(s => world.Skills.Any(k => k.Id == s.Item && k["kind"] == "auto"))
            .Select(s => s.Index).ToArray();
        return autos switch
        {
            [] => ([0], [0]),
            [var a] => ([0, a], [0, 0, a]),
            [var a, var b, ..] => ([a, 0, b], [0, a, 0, b])
        };
    }
}
