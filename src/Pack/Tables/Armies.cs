using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>The waves of a fight, and its units for a preview: each kind once, the leader last.</summary>
sealed record Army(int[] Waves, int[] Preview);

/// <summary>
/// Makes the units of the computer's side. Waves are split by ";" and written as "校刀 刀2 弓1" or "張角/謀 刀2": a letter
/// for the class, 校 before it for a captain, a name before it for a leader.
/// </summary>
sealed class Armies(SheetSet sheets, TableSet tables)
{
    /// <summary>Whose numbers a leader has of whom the sheet of monsters gives only the look, as the troop 將.</summary>
    static readonly Dictionary<char, string> Models =
        new() { ['刀'] = "程遠志", ['盾'] = "董卓", ['弓'] = "黃祖", ['醫'] = "陳宮", ['謀'] = "陳宮", ['騎'] = "張繡" };
    static readonly Dictionary<char, int> Columns =
        new() { ['盾'] = 5, ['刀'] = 4, ['騎'] = 4, ['醫'] = 3, ['謀'] = 2, ['弓'] = 1 };
    static readonly int[] RowsFromTheMiddle = [3, 2, 4, 1, 5];

    readonly List<Monster> _monsters = [];
    readonly List<Monsters> _waves = [];
    readonly Dictionary<int, string> _descriptions = [];

    /// <param name="line">The line to name when something is wrong.</param>
    /// <param name="fight">Number of the fight: its waves are ten times that, its units a hundred times.</param>
    /// <param name="strength">Percentage of the usual soldier of the level.</param>
    /// <param name="places">Stage and chapter whose army takes the field.</param>
    public Army Add(Line line, int fight, string text, int level, float strength, params string[] places)
    {
        var fighters = new List<Monster>();
        var added = new List<int>();
        foreach (string wave in text.Split(';', StringSplitOptions.TrimEntries))
        {
            var used = new Dictionary<int, int>();
            var ids = new List<int>();
            var positions = new List<int>();
            foreach (var (unit, letter) in wave.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .SelectMany(word => Units(line, word, level, strength / 100, places)))
            {
                int column = Columns[letter];
                int row = used[column] = used.GetValueOrDefault(column) + 1;
                fighters.Add(unit);
                ids.Add(unit.ID = fight * 100 + fighters.Count);
                positions.Add(10 * column + RowsFromTheMiddle[row - 1]);
            }
            added.Add(fight * 10 + added.Count + 1);
            _waves.Add(new Monsters { ID = added[^1], monster = [.. ids], position = [.. positions] });
        }
        _monsters.AddRange(fighters);
        return new Army([.. added],
            [.. fighters.GroupBy(unit => unit.name).Select(kind => kind.Last()).OrderBy(unit => unit.star).Select(unit => unit.ID)]);
    }

    public void MultiplyLife(Army army, int factor)
    {
        var units = _waves.Where(wave => army.Waves.Contains(wave.ID)).SelectMany(wave => wave.monster).ToHashSet();
        foreach (var unit in _monsters.Where(unit => units.Contains(unit.ID))) unit.maxhp *= factor;
    }

    /// <summary>Gives the wave added last the id that others know it by.</summary>
    public void NameLastWave(int id) => _waves[^1].ID = id;

    public void AddTables()
    {
        foreach (var line in sheets.Monsters.Where(line => line["troop"] == "召"))
            for (int level = 1; level <= Curves.LevelCap; level++)
            {
                var unit = Unit(line, line, level, 1, 1, 1);
                unit.ID = line.Id * 1000 + level;
                _monsters.Add(unit);
            }
        foreach (var beat in sheets.Sheet("beats").GroupBy(line => line.Int("wave")))
            _waves.Single(wave => wave.ID == beat.Key).storyid = [.. beat.Select(line => line.Int("ID"))];
        tables.Add("Monster", _monsters);
        tables.Add("Monsters", _waves);
        tables.Add("Desc", _descriptions.Select(d => new Desc { ID = d.Key, desc = d.Value }));
    }

    IEnumerable<(Monster Unit, char Letter)> Units(Line line, string word, int level, float strength, string[] places)
    {
        // A leader stands a level above his men, but not while that would double him.
        int leading = level >= 10 ? level + 1 : level;
        if (word.Split('/') is [var name, [var kind]])
            return [(Leader(line, name, kind, leading, strength), kind)];
        if (word is ['校', var captain])
            return [(Soldier(Troop(line, word, places), leading, strength, 3, 5), captain)];
        return Enumerable.Range(0, (int)line.ToNumber(word[1..]))
            .Select(_ => (Soldier(Troop(line, word[..1], places), level, strength, 1, 1), word[0]));
    }

    Line Troop(Line line, string troop, params string[] places)
    {
        var kinds = sheets.Monsters.Where(kind => kind["troop"] == troop).ToArray();
        return kinds.FirstOrDefault(kind => kind.Words("used_in").Any(word => word == "*" || places.Contains(word)))
            ?? kinds.FirstOrDefault(kind => kind["army"] == "郡國")
            ?? throw line.Error($"no army has the troop {troop}");
    }

    Monster Leader(Line line, string name, char letter, int level, float strength)
    {
        if (sheets.Monsters.FirstOrDefault(m => m["name"] == name) is { } known)
            return Unit(known["troop"] == "將" ? Model(letter) : known, known, level, strength, 5, 9);
        if (sheets.Heroes.FirstOrDefault(h => h["name"] == name) is { } hero)
            return Unit(Model(UnitClass.Find(hero).Letter), hero, level, strength, 5, 9);
        throw line.Error($"{name} is neither a hero nor in the sheet of monsters");
    }

    Line Model(char letter) => sheets.Monsters.First(m => m["name"] == Models[letter]);

    Monster Soldier(Line kind, int level, float strength, int star, int rank) => Unit(kind, kind, level, strength, star, rank);

    /// <summary>A unit with the numbers of one line and the name and figure of another; heroes keep their own skills.</summary>
    Monster Unit(Line numbers, Line look, int level, float strength, int star, int rank)
    {
        bool isHero = sheets.Heroes.Contains(look);
        var kind = UnitClass.Find(isHero ? look : numbers);
        var rates = (isHero ? look : numbers).Rates("rates");
        float Rate(string name) => isHero ? kind.Rate(name) + rates.GetValueOrDefault(name)
            : rates.GetValueOrDefault(name, kind.Rate(name));
        int[] skills = isHero ? [look.Int("basic"), look.Int("skill2"), look.Int("active")]
            : [.. numbers["skills"].Split(',').Select(id => (int)numbers.ToNumber(id))];
        var (opening, repeated) = Tables.Units.Turns(sheets, skills);
        var (life, attack, defence) = Curves.Monster(level);
        attack *= (1 + strength) / 2;
        _descriptions.TryAdd(look.Id, isHero ? look["motto"] : look["desc"]);
        bool mounted = look["horse"] != "";
        if (mounted) tables.Asset(look.Id + 5, "figure", $"horse_{look.Id}");
        return new Monster
        {
            name = look["name"],
            resid = tables.Asset(look.Id, "figure", $"figure_{look.Id}", (mounted ? 3.1f : 2.4f) * look.Number("height", 1)),
            horseid = mounted ? look.Id + 5 : 0, headid = tables.Picture(look.Id, "head", $"head {look.Id}"),
            type = (int)kind.Type, star = star, rare = rank, desc = look.Id, level = level,
            leadpower = 50, power = 50, strategy = 50,
            maxhp = (long)(life * strength * numbers.Number("hp")),
            atk = (float)Math.Round(attack * numbers.Number("atk")), matk = (float)Math.Round(attack * numbers.Number("matk")),
            def = (float)Math.Round(defence * numbers.Number("def")), mdef = (float)Math.Round(defence * numbers.Number("mdef")),
            defrate = Rate("defrate"), mdefrate = Rate("mdefrate"), defbreak = Rate("defbreak"), mdefbreak = Rate("mdefbreak"),
            asp = Rate("asp"), arange = (isHero ? look : numbers).Number("range"), harmrate = 1, healrate = 1,
            dodgerate = Rate("dodge"), hitrate = Rate("hit"), blockrate = Rate("block"), routrate = Rate("rout"),
            firmrate = Rate("firm"), critrate = Rate("crit"), critinc = 1.5f + Rate("critinc"),
            skills = skills, skillturn1 = opening, skillturn2 = repeated
        };
    }
}
