/*
 * Builds the tables of heroes, their growth by star and level, ranks and posts, bonds and
 * recruiting odds from the sheets. Add is the way in: it makes the tables with a row per hero
 * itself and leaves levels, officers and relations to helpers. No state is kept here; rows go into
 * the TableSet, and a row that shows a picture or figure enters it there under a number counted
 * from a hero's id, a colour or a rank. Other tables rely on those numbers: ItemTables takes a
 * hero's bare id, entered here as his head, as the icon of his pieces.
 */
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Heroes and how they grow, from heroes, officers and relations.</summary>
static class HeroTables
{
    /// <summary>
    /// HighestStar is the length of the growth lists in HeroStar; Encouragement is the id of the
    /// one row in Encourage.
    /// </summary>
    const int HighestStar = 5, Encouragement = 10000;

    /// <summary>Heroes' ids go up in steps of ten from here.</summary>
    const int BeforeFirstHero = 11290;

    /// <summary>The first picture of each series.</summary>
    const int GradeMarks = 90, HeadFrames = 20080, CardBorders = 25000, CardFrames = 25010, CardSheens = 25020, FightFrames = 25030;
    /// <summary>
    /// These two are counted by rank, not by colour, and lie 20 apart: the insignia of rank 21
    /// would take the number of the stamp of rank 1.
    /// </summary>
    const int Insignia = 25040, Stamps = 25060;

    /// <summary>
    /// A kingdom's place in this string is its camp number, 魏 0 to 群 3, so the order is data. A
    /// character that is not in it would give camp -1.
    /// </summary>
    const string Kingdoms = "魏蜀吳群";

    public static void Add(SheetSet sheets, TableSet tables)
    {
        tables.Add("Hero", sheets.Heroes.Select(line => Hero(sheets, tables, line)));
        tables.Add("HeroStar", sheets.Heroes.Select(line => Star(sheets, line)));
        tables.Add("HeroShow", sheets.Heroes.Select(Pose).Concat(LookPoses(sheets)));
        // A hero's worth as an officer comes from his three basic values: a lead of 90 gives 3.6 *
        // 90 = 324 health, a might of 80 gives 48 attack. The three rates are the same for each
        // hero.
        tables.Add("OfficerPro", sheets.Heroes.Select(line => new OfficerPro
        {
            ID = line.Id,
            maxhp = Curves.Round(3.6 * line.Int("lead")), atk = Curves.Round(.6 * line.Int("might")),
            matk = Curves.Round(.6 * line.Int("wit")), defrate = .003f, mdefrate = .003f, critrate = .002f
        }));
        AddLevels(sheets, tables);
        AddOfficers(sheets, tables);
        AddRelations(sheets, tables);
        tables.Add("RecruitOdds", sheets.Sheet("recruiting").Select(line => new RecruitOdds
        {
            ID = line.Id, pool = Word<RecruitPool>(line, "pool"), gives = Word<RecruitGain>(line, "gives"),
            chance = line.Number("chance"), count = line.Int("count"), grades = line.Ints("grades"), goods = line.Ints("goods")
        }));
        // The same five attributes serve both tables below, so a lieutenant's share and the
        // encouragement cover the same ground.
        Attr[] lent = [Attr.MaxHp, Attr.Atk, Attr.Matk, Attr.Def, Attr.MDef];
        tables.Add("HeroVice", lent.Select(attr => new Deputyinit { id = (int)attr, proportion = sheets.Number("lieutenant_share") }));
        Pro[] boost = [.. lent.Select(attr => new Pro { attr = (int)attr, per = sheets.Number("encouragement_percent") })];
        tables.Add("Encourage",
            [new ExtraPro { ID = Encouragement, spendbase = (int)sheets.Number("encouragement_gold"), attrerty = boost }]);
    }

    /// <summary>
    /// Makes a hero's row and enters his drawings on the way. They take the free numbers between
    /// two heroes' ids: the id itself for figure and head, +1 card, +5 horse, +6 card asset, +7
    /// guest picture. A new drawing needs an offset that is still free.
    /// </summary>
    static Hero Hero(SheetSet sheets, TableSet tables, Line line)
    {
        var (id, kind, rates, grade) = (line.Id, UnitClass.Find(line), line.Rates("rates"), line.Int("grade"));
        // What the line names is added to what the class gives.
        float Rate(string name) => kind.Rate(name) + rates.GetValueOrDefault(name);
        // The order counts: Units.Turns gets this same array to work out the opening and the
        // repeated turns.
        int[] skills = [line.Int("basic"), line.Int("active"), line.Int("skill2"), line.Int("skill3")];
        var (opening, repeated) = Units.Turns(sheets, skills);
        // A filled horse cell makes a rider. It raises the base height of the figure from 2.4 to
        // 3.1 and gives the row a horseid, which is 0 for those on foot.
        bool mounted = line["horse"].Length > 0;
        float height = (mounted ? 3.1f : 2.4f) * line.Number("height", 1);
        if (mounted) tables.Asset(id + 5, "figure", $"horse_{id}");
        // Entered for its number alone; no field of the row holds it.
        tables.Picture(id + 7, "hero", $"guest {id}");
        // Worked through for id 11320, grade 4, with 90, 80 and 70 as lead, might and wit: order
        // is (11320 - 11290) / 10 = 3, initstar stops at 3, godlike is 1 and ability is 240 + 20 *
        // 4 = 320.
        return new Hero
        {
            ID = id, name = line["name"], sex = line["sex"] == "男" ? 1 : 0, stage = 1,
            cardid = tables.Picture(id + 1, "heorcard", $"card{grade} {id}"),
            camp = Kingdoms.IndexOf(line["kingdom"][0]), type = (int)kind.Type,
            armortpye = kind.Armour, weapontype = kind.Digit,
            resid = tables.Asset(id, "figure", $"figure_{id}", height), horseid = mounted ? id + 5 : 0,
            headid = tables.Picture(id, "head", $"head {id}"),
            initstar = Math.Min(3, grade), order = (id - BeforeFirstHero) / 10,
            leadpower = line.Int("lead"), power = line.Int("might"), strategy = line.Int("wit"),
            dodge = Rate("dodge"), hit = Rate("hit"), block = Rate("block"), rout = Rate("rout"), firm = Rate("firm"),
            crit = Rate("crit"), critinc = Rate("critinc"), hprec = Rate("hprec"), vigourrec = (int)Rate("vigourrec"),
            hpsuck = Rate("hpsuck"), vigoursuck = Rate("vigoursuck"), asp = Rate("asp"), arange = line.Number("range"),
            harmrate = 1, healrate = 1, defbreak = Rate("defbreak"), mdefbreak = Rate("mdefbreak"),
            skills = skills, skillturn1 = opening, skillturn2 = repeated,
            desc = $"{line["bio"]}#{line["motto"]}", godlike = grade == 4 ? 1 : 0,
            niubility = tables.Picture(GradeMarks + grade, "hero", $"grade {grade}"),
            ability = line.Int("lead") + line.Int("might") + line.Int("wit") + 20 * grade,
            effect = tables.Asset(id + 6, "card", $"card_{id}")
        };
    }

    /// <summary>
    /// The numbers of pieces and souls are the same for each hero; growth comes from his own line
    /// and the resale from his grade.
    /// </summary>
    static HeroStar Star(SheetSet sheets, Line line)
    {
        // One value per star, each a tenth above the last: a column of 10 gives 10, 11, 12.1,
        // 13.31 and 14.641. The first star has the plain value, since the power starts at 0.
        float[] Grow(string column) =>
            [.. Enumerable.Range(0, HighestStar).Select(star => line.Number(column) * MathF.Pow(1.1f, star))];
        // Grades count from 1 and the scale from 0, hence the - 1; spare_hero_pieces needs an
        // entry for the highest grade in use.
        return new HeroStar
        {
            ID = line.Id, matid = line.Id,
            matnum = sheets.Scale("star_pieces"), soulnum = sheets.Scale("star_souls"),
            sellnum = sheets.Scale("spare_hero_pieces")[line.Int("grade") - 1],
            starhp = Grow("g_hp"), staratk = Grow("g_atk"), stardef = Grow("g_def"),
            starmatk = Grow("g_matk"), starmdef = Grow("g_mdef")
        };
    }

    /// <summary>
    /// Riders are turned further to the side than those on foot, -58 against -22.
    /// </summary>
    static HeroShow Pose(Line line) =>
        new() { ID = line.Id, RotX = 8, RotY = line["horse"].Length > 0 ? -58 : -22, Fov = 16 };

    /// <summary>The player's looks and the officers of the city are shown like heroes.</summary>
    static IEnumerable<HeroShow> LookPoses(SheetSet sheets) =>
        sheets.Sheet("people").Select(line => new HeroShow { ID = line.Id, RotX = 8, RotY = -22, Fov = 16 });

    static void AddLevels(SheetSet sheets, TableSet tables)
    {
        // Range takes a count, not an end, so this runs from 1 to LevelCap + 1, one row past the
        // cap.
        var levels = Enumerable.Range(1, Curves.LevelCap + 1).ToArray();
        tables.Add("Exp", levels.Select(level => new Exp
        {
            ID = level, NeedRole = Curves.RoleExp(level), NeedHero = Curves.HeroExp(level),
            exppool = 1500 * Curves.Pool(level), GivePower = (int)sheets.Number("level_stamina"), MoneyBase = 30 * Curves.Copper(level)
        }));
        // The price of a skill level hangs on the curves of heroes and gear, so a change to either
        // curve moves it too.
        tables.Add("SkillUp", levels.Select(level => new SkillUp
        {
            ID = level, Exp = Curves.Round(.12 * Curves.HeroExp(level)), Money = Curves.Round(.55 * Curves.Strengthen(level))
        }));
    }

    static void AddOfficers(SheetSet sheets, TableSet tables)
    {
        var officers = sheets.Sheet("officers");
        // Held as an array because each rank below searches the posts again.
        var posts = officers.Where(line => line["kind"] == "post").ToArray();
        tables.Add("Officer", posts.Select(line => new Officer
        {
            ID = line.Id, Quantity = 1, Post = line["name"], Unlock = line.Int("from_rank"), attrerty = line.Attributes("attributes")
        }));
        // Colours rise with every second rank: ranks 1 and 2 give 1, ranks 3 and 4 give 2, and
        // from rank 11 on it stays at 6.
        tables.Add("OfficerUp", officers.Where(line => line["kind"] == "rank").Select(line =>
        {
            // Ranks come in pairs of one colour.
            var (rank, colour) = (line.Id, Math.Min(6, (line.Id + 1) / 2));
            // The place serves twice, as the offset from the series' first number and as the
            // number in the drawing's name, so the two can't drift apart.
            int Piece(int first, int place, string drawing) => tables.Picture(first + place, "hero", $"{drawing} {place}");
            // UnLock is cumulative: it lists each post open at this rank, not just those that the
            // rank adds.
            return new HeroRare
            {
                ID = rank, Name = line["name"], Color = line["colour"], NeedNum = line.Int("medals"),
                CardBorder = Piece(CardBorders, colour, "cardborder"), NewCardBorder = Piece(CardFrames, colour, "cardframe"),
                CardTrans = Piece(CardSheens, colour, "cardsheen"), FightHeadBorder = Piece(FightFrames, colour, "fightframe"),
                HeadBorder = Piece(HeadFrames, colour, "frame"),
                Officer = Piece(Insignia, rank, "insignia"), Stamp = Piece(Stamps, rank, "stamp"),
                UnLock = [.. posts.Where(post => post.Int("from_rank") <= rank).Select(post => post.Id)]
            };
        }));
    }

    /// <summary>
    /// Turns a word of the sheet into the number of its enum member. Upper and lower case matter,
    /// and an unknown word stops the build with an error that names the line and column.
    /// </summary>
    static int Word<T>(Line line, string column) where T : struct, Enum =>
        Enum.TryParse(line[column], out T word) ? Convert.ToInt32(word) : throw line.Error($"{line[column]} is no {column}");

    /// <summary>A bond belongs to the heroes whom its line names. The members of one with gear are the pieces named after them.</summary>
    static void AddRelations(SheetSet sheets, TableSet tables)
    {
        // A lookup rather than a dictionary, since several pieces may share a name and an unknown
        // name then yields nothing instead of throwing.
        var gear = sheets.Equipment.ToLookup(line => line["name"], line => line.Id);
        // Gear names are dropped first, because HeroNamed is meant for the heroes' names alone.
        int[] Heroes(Line line) =>
            [.. line.Words("heroes").Where(name => !gear.Contains(name)).Select(name => sheets.HeroNamed(line, name))];
        // A gear bond lists the ids of the pieces, any other bond those of its heroes.
        tables.Add("Relation", sheets.Relations.Select(line => new Relation
        {
            ID = line.Id, name = line["name"], type = line.Int("type"), condition = line.Int("player_level"),
            relation = line.Int("type") == HeroRules.GearBond ? [.. line.Words("heroes").SelectMany(name => gear[name])] : Heroes(line)
        }));
        // Turns the relations round, from hero to bonds. Gear bonds count here too, under the
        // heroes that their lines name beside the gear.
        var bonds = sheets.Relations.SelectMany(line => Heroes(line).Select(hero => (hero, line.Id)))
            .ToLookup(bond => bond.hero, bond => bond.Id);
        // A hero without a bond still gets a row, with an empty list.
        tables.Add("RelationGroup", sheets.Heroes.Select(hero => new RelationGroup { ID = hero.Id, relation = [.. bonds[hero.Id]] }));
    }
}
