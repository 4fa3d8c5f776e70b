using JsonData;

namespace Qingshi.Tables;

partial class JsonMgr
{
    readonly Table<Hero> hero = new(texts, "Hero", r => r.ID);
    public Hero[] GetHeroArray(bool includeAll) => includeAll ? hero.Rows : [.. hero.Rows.Where(r => r.stage == 1)];
    public Hero? GetHeroByID(int id) => hero[id];

    readonly Table<HeroStar> heroStar = new(texts, "HeroStar", r => r.ID);
    public HeroStar[] GetHeroStarArray() => heroStar.Rows;
    public HeroStar? GetHeroStarByID(int id) => heroStar[id];

    readonly Table<HeroRare> officerUp = new(texts, "OfficerUp", r => r.ID);
    public HeroRare[] GetHeroRareArray() => officerUp.Rows;
    public HeroRare? GetHeroRareByID(int id) => officerUp[id];

    readonly Table<HeroShow> heroShow = new(texts, "HeroShow", r => r.ID);
    public HeroShow[] GetHeroShowArray() => heroShow.Rows;
    public HeroShow? GetHeroShowByID(int id) => heroShow[id];

    readonly Table<Exp> exp = new(texts, "Exp", r => r.ID);
    public Exp[] GetExpArray() => exp.Rows;
    public Exp? GetExpByID(int id) => exp[id];

    readonly Table<Officer> officer = new(texts, "Officer", r => r.ID);
    public Officer[] GetOfficerArray() => officer.Rows;
    public Officer? GetOfficerByID(int id) => officer[id];

    readonly Table<OfficerPro> officerPro = new(texts, "OfficerPro", r => r.ID);
    public OfficerPro[] GetOfficerProArray() => officerPro.Rows;
    public OfficerPro? GetOfficerProByID(int id) => officerPro[id];

    readonly Table<ExtraPro> encourage = new(texts, "Encourage", r => r.ID);
    public ExtraPro[] GetExtraProArray() => encourage.Rows;
    public ExtraPro? GetExtraProByID(int id) => encourage[id];

    readonly Table<Deputyinit> heroVice = new(texts, "HeroVice", r => r.id, unique: true);
    public float GetDeputyValue(int id) => heroVice[id]?.proportion ?? 0;

    readonly Table<Relation> relation = new(texts, "Relation", r => r.ID);
    public Relation[] GetRelationArray() => relation.Rows;
    public Relation? GetRelationByID(int id) => relation[id];

    readonly Table<RelationGroup> relationGroup = new(texts, "RelationGroup", r => r.ID);
    public RelationGroup[] GetRelationGroupArray() => relationGroup.Rows;
    public RelationGroup? GetRelationGroupByID(int id) => relationGroup[id];

    readonly Table<SkillUp> skillUp = new(texts, "SkillUp", r => r.ID);
    public SkillUp[] GetSkillUpArray() => skillUp.Rows;
    public SkillUp? GetSkillUpByID(int id) => skillUp[id];

    readonly Table<Skill> skill = new(texts, "Skill", r => r.ID);
    public Skill[] GetSkillArray() => skill.Rows;
    public Skill? GetSkillByID(int id) => skill[id];

    readonly Table<SkillEffect> skillEffect = new(texts, "SkillEffect", r => r.ID);
    public SkillEffect[] GetSkillEffectArray() => skillEffect.Rows;
    public SkillEffect? GetSkillEffectByID(int id) => skillEffect[id];

    readonly Table<BuffConfig> buff = new(texts, "Buff", r => r.ID);
    public BuffConfig[] GetBuffConfigArray() => buff.Rows;
    public BuffConfig? GetBuffConfigByID(int id) => buff[id];

    readonly Table<Bullet> bullet = new(texts, "Bullet", r => r.ID);
    public Bullet[] GetBulletArray() => bullet.Rows;
    public Bullet? GetBulletByID(int id) => bullet[id];

    readonly Table<Monster> monster = new(texts, "Monster", r => r.ID);
    public Monster[] GetMonsterArray() => monster.Rows;
    public Monster? GetMonsterByID(int id) => monster[id];

    readonly Table<Monsters> monsters = new(texts, "Monsters", r => r.ID);
    public Monsters[] GetMonstersArray() => monsters.Rows;
    public Monsters? GetMonstersByID(int id) => monsters[id];

    readonly Table<DropOrder> dropOrder = new(texts, "DropOrder", r => r.ID);
    public DropOrder[] GetDropOrderArray() => dropOrder.Rows;
    public DropOrder? GetDropOrderByID(int id) => dropOrder[id];

    readonly Table<StubData> stub = new(texts, "Stub", r => r.ID);
    public StubData[] GetStubDatas() => stub.Rows;
    public StubData? GetStubDataById(int id) => stub[id];

    readonly Table<WarSolider> warSolider = new(texts, "WarSolider", r => r.ID);
    public WarSolider? GetWarSolider(int id) => warSolider[id];

    readonly Table<JsonData.Range> range = new(texts, "Range", r => r.ID, unique: true);

    /// <summary>The bracket of the set <paramref name="id"/> in which the value lies, as a text.</summary>
    public string GetRange(int id, int value)
    {
        if (range[id]?.range is not { Length: > 0 } bounds) return "";
        int place = Array.FindIndex(bounds, bound => bound >= value);
        return place switch
        {
            < 0 => $"{bounds[^1] + 1}~...",
            0 => $"1~{bounds[0]}",
            _ => $"{bounds[place - 1] + 1}~{bounds[place]}"
        };
    }
}
