using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Samples;

/// <summary>The screens of this folder with a made-up roster.</summary>
public static class HeroSamples
{
    const int GuanYu = 11370, LiuBei = 11310, ZhangFei = 11400, DiaoChan = 11350, GongsunZan = 11340, HuaTuo = 11320, CaoCao = 11330;
    const int ZhugeLiang = 11460, HuangZhong = 11430, LuBu = 11870;

    static void Roster()
    {
        PlayerSamples.SignIn();
        var role = Role.Instance;
        role.Medal = 1_450;
        int[] gear = [31135, 31235, 31334, 31414, 30087, 32604];
        foreach (var (place, item) in gear.Index())
            EquipMgr.Instance.AddEquip(new(new() { Ul = place + 1, EquipID = item, HeroID = GuanYu, StrengthenLv = 40 - 6 * place }));
        EquipMgr.Instance.AddEquip(new(new Msg.EquipMsg { Ul = 20, EquipID = 33104, HeroID = GuanYu, StrengthenLv = 4 }));
        EquipMgr.Instance.AddEquip(new(new Msg.EquipMsg { Ul = 21, EquipID = 32803 }));
        for (int i = 1; i <= 9; i++)
            TotemMgr.Instance.AddTotem(new(new Msg.TotemMsg { Ul = 30 + i, ItemID = 40000 + i, Level = i, HeroID = i > 7 ? GuanYu : 0 }));
        int[] others = [ZhangFei, DiaoChan, GongsunZan, HuaTuo, ZhugeLiang, HuangZhong, LiuBei];
        foreach (var (place, id) in others.Index())
            Own(new() { Id = id, Level = 62 - 4 * place, Rare = 8 - place, Fighting = 52_300 - 4_170 * place });
        Own(new()
        {
            Id = GuanYu, Level = 68, Exp = 3_400, Rare = 9, Star = 4, Piece = 172, Officer = 401, Fighting = 128_640,
            Equips = { 1, 2, 3, 4, 5, 6, 0, 0 }, Totems = { 38, 39 }, RelationInfo = { 20 },
        });
        HeroMgr.Instance.GetHeroData(ZhangFei)!.Officer = 402;
        HeroMgr.Instance.SetOfficer();
        HeroMgr.Instance.GetHeroData(LuBu)!.Piece = 50;
        HeroMgr.Instance.GetHeroData(GuanYu)!.isInStub = true;
    }

    static void Own(Msg.HeroMsg msg)
    {
        var hero = HeroMgr.Instance.GetHeroData(msg.Id)!;
        msg.Lock = 1;
        msg.SkillInfo.Add(hero.JsonData.skills.Select((skill, i) => new Msg.SkillInfo { SkillID = skill, Lv = 40 - 7 * i }));
        hero.SetHeroData(msg);
        HeroMgr.Instance.AddHeroData(hero);
    }

    static T Open<T>(UIID screen) where T : UIViewBase => Open<T>(() => UIFace.GetSingleton().Open(screen));

    static T Open<T>(Action open) where T : UIViewBase
    {
        Roster();
        open();
        return CanvasView.CanvasRoot.GetBelow<T>()!;
    }

    static HeroDetailView Details(EHEROSHOWTYPE tab, int hero = GuanYu) => Open<HeroDetailView>(() => HeroDetail.Open(hero, tab));

    [Sample("hero-list", UIID.Hero)]
    public static void List() => Open<HeroView>(UIID.Hero);

    [Sample("hero-list-full", UIID.Hero)]
    public static void FullList()
    {
        Roster();
        foreach (var hero in HeroMgr.Instance.Heros.Where(hero => !hero.UnLock))
            Own(new() { Id = hero.HeroId, Level = 30, Fighting = 9_000 });
        UIFace.GetSingleton().Open(UIID.Hero);
    }

    [Sample("hero-list-class", UIID.Hero)]
    public static void ListOfAClass() => Open<HeroView>(UIID.Hero).shuchu_tog.On = true;

    [Sample("hero-card", UIID.HeroDetail)]
    public static void Card() => Details(EHEROSHOWTYPE.Card);

    [Sample("hero-rank", UIID.HeroDetail)]
    public static void Rank() => Details(EHEROSHOWTYPE.Officer).OfficerList_obj.GetAll<OfficerItem>()[2].OnClickItem();

    [Sample("hero-totems", UIID.HeroDetail)]
    public static void Totems() => Details(EHEROSHOWTYPE.Divination);

    [Sample("hero-skills", UIID.HeroDetail)]
    public static void Skills() => Details(EHEROSHOWTYPE.Skill).ShowPopList();

    [Sample("hero-finished", UIID.HeroDetail)]
    public static void Finished()
    {
        var details = Details(EHEROSHOWTYPE.Skill);
        var hero = details.Hero;
        (hero.Level, hero.Star) = (HeroMgr.MaxHeroLevel, HeroMgr.MaxHeroStar);
        foreach (int skill in hero.JsonData.skills) hero.SkillLevel[skill] = hero.Level;
        details.Redraw();
    }

    [Sample("hero-bonds", UIID.HeroDetail)]
    public static void Bonds() => Details(EHEROSHOWTYPE.Relation);

    [Sample("hero-story", UIID.HeroDetail)]
    public static void Story() => Details(EHEROSHOWTYPE.Detail, DiaoChan);

    [Sample("hero-catalogue", UIID.HeroDetail)]
    public static void Catalogue() => Details(EHEROSHOWTYPE.OnlyShow, LuBu);

    [Sample("hero-level", UIID.ExpPool)]
    public static void Level() => Open<ExpPoolView>(() => ExppoolCtrl.Open(GuanYu));

    [Sample("hero-star", UIID.HeroStarUp)]
    public static void Star() => Open<StarUpView>(() => StarUpCtrl.Open(GuanYu)).UpFighting(141_220);

    [Sample("hero-star-won", UIID.HeroUpgrade)]
    public static void StarWon()
    {
        Open<HeroUpgradeView>(UIID.HeroUpgrade).StarUpSuccess(GuanYu);
        CanvasView.Instance.ShowFightPowerChange(128_640, 141_220);
    }

    [Sample("hero-lieutenants", UIID.Iieutenant)]
    public static void Lieutenants()
    {
        Roster();
        Role.Instance.GetStubDatas()[StubType.PVE] = [(53, GuanYu), (44, ZhangFei), (42, ZhugeLiang), (22, LiuBei)];
        DeputyHeroMgr.Instance.LieutenantData[StubType.PVE] =
        [
            new() { HeroId = GuanYu, DeputyId = DiaoChan, Deputy1Id = HuaTuo }, new() { HeroId = ZhangFei, DeputyId = GongsunZan },
            new() { HeroId = ZhugeLiang }, new() { HeroId = LiuBei },
        ];
        IieutenantCtrl.Open(StubType.PVE);
    }

    [Sample("hero-lieutenant-choice", UIID.Selecdeputy)]
    public static void LieutenantChoice()
    {
        Lieutenants();
        SelecDeputyCtrl.Open(new(StubType.PVE, ZhangFei, 1));
    }

    [Sample("recruit", UIID.Recruiting)]
    public static void Recruit()
    {
        Roster();
        var role = Role.Instance;
        (role.LotteryFree, role.LotNum, role.RecruitItem) = (TimeMgr.GetUtcServerTime() - 20_000, 7, 3);
        UIFace.GetSingleton().Open(UIID.Recruiting);
    }

    [Sample("recruit-seal", UIID.RecruitEffect)]
    public static void Seal() => Open<RecruitEffectView>(UIID.RecruitEffect);

    [Sample("recruit-one", UIID.RecruitingAward)]
    public static void One() => Results(LotteryType.OrdinaryOne, 1);

    [Sample("recruit-ten", UIID.RecruitingAward)]
    public static void Ten() => Results(LotteryType.HighTen, 10);

    [Sample("recruit-hundred", UIID.RecruitingAward)]
    public static void Hundred() => Results(LotteryType.OrdinaryHundred, 100);

    static void Results(LotteryType type, int count)
    {
        Roster();
        Role.Instance.lottery = type;
        int[] items = [GuanYu, HeroRules.StarItem, HuaTuo, 70021, DiaoChan, 60151, count > 10 ? CaoCao + HeroRules.AsItem : CaoCao];
        var results = Enumerable.Range(0, count).Select(i => i % items.Length)
            .Select(i => new Item { ItemID = items[i], ItemNum = 3 - i / 3 });
        var gift = new Item { ItemID = RecruitDraw.Of((int)type)!.Gift, ItemNum = count };
        RecruitModule.GetSiongleton().ShowResults(new() { Items = { gift, results } });
    }

    [Sample("recruit-collection", UIID.RecruitingProbability)]
    public static void Collection() => Open<ProbabilityView>(UIID.RecruitingProbability);

    [Sample("recruit-showcase", UIID.ShowHero)]
    public static void Showcase() => Open<ShowHeroView>(() => ShowHeroCtrl.Open(GuanYu));
}
