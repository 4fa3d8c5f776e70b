/*
 * Gives typed access to the tables of heroes, officers, skills, buffs and monsters, and turns a
 * number into the text of its bracket. Each table is a field created with the JsonMgr from the
 * shared texts, a table name and a key selector, and the short methods below it return its rows or
 * one row by key. Lookups that find nothing mostly pass null on to the caller; GetDeputyValue and
 * GetRange replace it by 0 and an empty text. GetRange is the one method with logic of its own,
 * built on the bounds stored in a row of its table.
 */
using JsonData;

namespace Qingshi.Tables;

partial class JsonMgr
{
    readonly Table<Hero> _hero = new(texts, "Hero", r => r.ID);
    /// <summary>
    /// With includeAll the caller gets Rows as it stands; otherwise a new array holds just the
    /// heroes whose stage is 1. GetHeroByID ignores stage, so it can return a hero that the
    /// filtered array leaves out.
    /// </summary>
    public Hero[] GetHeroArray(bool includeAll) => includeAll ? _hero.Rows : [.. _hero.Rows.Where(r => r.stage == 1)];
    public Hero? GetHeroByID(int id) => _hero[id];
    public bool IsHero(int id) => _hero.Has(id);

    readonly Table<HeroStar> _heroStar = new(texts, "HeroStar", r => r.ID);
    public HeroStar[] GetHeroStarArray() => _heroStar.Rows;
    public HeroStar? GetHeroStarByID(int id) => _heroStar[id];

    /// <summary>
    /// The rows are HeroRare but the table is called OfficerUp; the string must keep the table's
    /// name.
    /// </summary>
    readonly Table<HeroRare> _officerUp = new(texts, "OfficerUp", r => r.ID);
    public HeroRare[] GetHeroRareArray() => _officerUp.Rows;
    public HeroRare? GetHeroRareByID(int id) => _officerUp[id];

    readonly Table<HeroShow> _heroShow = new(texts, "HeroShow", r => r.ID);
    public HeroShow[] GetHeroShowArray() => _heroShow.Rows;
    public HeroShow? GetHeroShowByID(int id) => _heroShow[id];

    readonly Table<Exp> _exp = new(texts, "Exp", r => r.ID);
    public Exp[] GetExpArray() => _exp.Rows;
    public Exp? GetExpByID(int id) => _exp[id];

    readonly Table<Officer> _officer = new(texts, "Officer", r => r.ID);
    public Officer[] GetOfficerArray() => _officer.Rows;
    public Officer? GetOfficerByID(int id) => _officer[id];

    readonly Table<OfficerPro> _officerPro = new(texts, "OfficerPro", r => r.ID);
    public OfficerPro[] GetOfficerProArray() => _officerPro.Rows;
    public OfficerPro? GetOfficerProByID(int id) => _officerPro[id];

    readonly Table<ExtraPro> _encourage = new(texts, "Encourage", r => r.ID);
    public ExtraPro[] GetExtraProArray() => _encourage.Rows;
    public ExtraPro? GetExtraProByID(int id) => _encourage[id];

    readonly Table<Deputyinit> _heroVice = new(texts, "HeroVice", r => r.id, unique: true);
    /// <summary>
    /// A missing row counts as a proportion of 0, so callers can calculate with the result without
    /// a null check.
    /// </summary>
    public float GetDeputyValue(int id) => _heroVice[id]?.proportion ?? 0;

    readonly Table<Relation> _relation = new(texts, "Relation", r => r.ID);
    public Relation[] GetRelationArray() => _relation.Rows;
    public Relation? GetRelationByID(int id) => _relation[id];

    readonly Table<RelationGroup> _relationGroup = new(texts, "RelationGroup", r => r.ID);
    public RelationGroup[] GetRelationGroupArray() => _relationGroup.Rows;
    public RelationGroup? GetRelationGroupByID(int id) => _relationGroup[id];

    readonly Table<SkillUp> _skillUp = new(texts, "SkillUp", r => r.ID);
    public SkillUp[] GetSkillUpArray() => _skillUp.Rows;
    public SkillUp? GetSkillUpByID(int id) => _skillUp[id];

    readonly Table<Skill> _skill = new(texts, "Skill", r => r.ID);
    public Skill[] GetSkillArray() => _skill.Rows;
    public Skill? GetSkillByID(int id) => _skill[id];

    readonly Table<SkillEffect> _skillEffect = new(texts, "SkillEffect", r => r.ID);
    public SkillEffect[] GetSkillEffectArray() => _skillEffect.Rows;
    public SkillEffect? GetSkillEffectByID(int id) => _skillEffect[id];

    readonly Table<BuffConfig> _buff = new(texts, "Buff", r => r.ID);
    public BuffConfig[] GetBuffConfigArray() => _buff.Rows;
    public BuffConfig? GetBuffConfigByID(int id) => _buff[id];

    readonly Table<Bullet> _bullet = new(texts, "Bullet", r => r.ID);
    public Bullet[] GetBulletArray() => _bullet.Rows;
    public Bullet? GetBulletByID(int id) => _bullet[id];

    readonly Table<Monster> _monster = new(texts, "Monster", r => r.ID);
    public Monster[] GetMonsterArray() => _monster.Rows;
    public Monster? GetMonsterByID(int id) => _monster[id];

    /// <summary>
    /// A table apart from Monster, with its own ids: an id for GetMonsterByID means nothing to
    /// GetMonstersByID.
    /// </summary>
    readonly Table<Monsters> _monsters = new(texts, "Monsters", r => r.ID);
    public Monsters[] GetMonstersArray() => _monsters.Rows;
    public Monsters? GetMonstersByID(int id) => _monsters[id];

    readonly Table<DropOrder> _dropOrder = new(texts, "DropOrder", r => r.ID);
    public DropOrder[] GetDropOrderArray() => _dropOrder.Rows;
    public DropOrder? GetDropOrderByID(int id) => _dropOrder[id];

    readonly Table<StubData> _stub = new(texts, "Stub", r => r.ID);
    public StubData[] GetStubDatas() => _stub.Rows;
    public StubData? GetStubDataById(int id) => _stub[id];

    readonly Table<WarSolider> _warSolider = new(texts, "WarSolider", r => r.ID);
    public WarSolider? GetWarSolider(int id) => _warSolider[id];

    /// <summary>
    /// The namespace is written out because a bare Range could also mean System.Range.
    /// </summary>
    readonly Table<JsonData.Range> _range = new(texts, "Range", r => r.ID, unique: true);

    /// <summary>The bracket of the set <paramref name="id"/> in which the value lies, as a text.</summary>
    public string GetRange(int id, int value)
    {
        // The pattern covers three cases at once: no row for the id, no bounds in the row, and an
        // empty list of bounds. Past it, bounds[0] and bounds[^1] surely exist.
        if (_range[id]?.range is not { Length: > 0 } bounds) return "";
        // Finds the first upper bound that is not below the value, so the bounds must be stored in
        // ascending order. It gives -1 when the value exceeds them all.
        int place = Array.FindIndex(bounds, bound => bound >= value);
        // Bounds are inclusive, and a bracket starts one above the bound before it. With the
        // bounds 10, 20 and 50, the value 10 gives "1~10", 11 gives "11~20" and 51 gives "51~...".
        // A value of 0 or less also falls in the first bracket, "1~10".
        return place switch
        {
            < 0 => $"{bounds[^1] + 1}~...",
            0 => $"1~{bounds[0]}",
            _ => $"{bounds[place - 1] + 1}~{bounds[place]}"
        };
    }
}
