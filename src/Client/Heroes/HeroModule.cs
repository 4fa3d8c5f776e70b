using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>
/// Messages about heroes, and in files of their own about gear and totems and about mines. A request has the name of its
/// answer's handler; the screens check first whether it can be granted.
/// </summary>
public sealed partial class HeroModule : ModuleBase<HeroModule>
{
    const int LevelSound = 100604, StarSound = 100605, RareSound = 100606, SkillSound = 100607, RelationSound = 100608;

    protected override void Register()
    {
        On<Msg.HeroMsgCollect>(MsgId.SCMD_LOAD_HREO_DATA, OnLoadHeroData);
        On<Msg.HeroMsg>(MsgId.SCMD_HERO_LEVELINGUP, OnHeroLevelingUp);
        On<Msg.HeroMsg>(MsgId.SCMD_UP_HERO_RARE, OnHeroRareUp);
        On<Msg.HeroMsg>(MsgId.SCMD_HERO_STARUP, OnHeroStarUp);
        On<Msg.HeroMsg>(MsgId.SCMD_UNLOCK_HERO, OnUnLockHero);
        On<Msg.SkillInfo>(MsgId.SCMD_UP_SKILL, OnUpSkill);
        On<Msg.HeroOfficerCollect>(MsgId.SCMD_TAKE_OFFICER, OnTakeOfficer);
        On<Msg.HeroMsg>(MsgId.SCMD_RELATION_LIVE, OnLiveRelation);
        On<Msg.HeroFighting>(MsgId.SCMD_HEROFIGHTING, OnHeroFighting);
        RegistEvent(MsgId.SCMD_NEXTSTARFIGHTING, OnOpenStarUp);
        RegistEvent(MsgId.SCMD_ROB_PROTECT, OnRobProtect);
        RegisterGear();
        RegisterMines();
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.StarUp, hero => HeroMgr.Instance.CheckStarUp((int)hero[0]));
        Dot(NotifyCheckType.UnLockHero, hero => HeroMgr.Instance.CheckUnLock((int)hero[0]));
        Dot(NotifyCheckType.Relation, hero => HeroMgr.Instance.CheckRelation((int)hero[0]));
        Dot(NotifyCheckType.Dress, hero => HeroMgr.Instance.CheckDress((int)hero[0]));
    }

    protected override void AddDots(NotifyMgr tree)
    {
        foreach (var hero in HeroMgr.Instance.Heros)
        {
            var node = tree.Add($"Hero_btn/HeroInfo{hero.HeroId}");
            if (hero.UnLock) hero.AddOwnedDots(node);
            else node.SetCheck(NotifyCheckType.UnLockHero, hero.HeroId);
        }
    }

    protected override void SignedOut() => HeroMgr.Instance.Clear();

    public void OnHeroLevelUp(int hero, int level) => Send(MsgId.CCMD_HERO_LEVELINGUP, hero, param2: level);
    public void OnHeroRareUp(int hero) => Send(MsgId.CCMD_UP_HERO_RARE, hero, openWait: true);
    public void OnHeroStarUp(int hero) => Send(MsgId.CCMD_HERO_STARUP, hero);
    public void OnUnLockHero(int hero) => Send(MsgId.CCMD_UNLOCK_HERO, hero);
    public void OnUpSkill(int hero, int skill, int levels) => Send(MsgId.CCMD_UP_SKILL, hero, (uint)levels, skill);
    public void OnTakeOfficer(int hero, int post) => Send(MsgId.CCMD_TAKE_OFFICER, hero, param2: post);
    public void OnLiveRelation(int hero, int relation) => Send(MsgId.CCMD_RELATION_LIVE, hero, param2: relation);

    /// <summary>Asks how strong the hero would be with one more star.</summary>
    public void OnOpenStarUp(int hero) => Send(MsgId.CCMD_NEXTSTARFIGHTING, hero);

    void OnLoadHeroData(Msg.HeroMsgCollect body)
    {
        foreach (var msg in body.Heros) ParseHeroMsg(msg);
        HeroMgr.Instance.HeroDataLoaded();
        RefreshPower();
    }

    void OnHeroLevelingUp(Msg.HeroMsg msg)
    {
        ParseHeroMsg(msg);
        PlaySound(LevelSound);
        Tell(EventConst.REFRESHSIDE, false);
        Tell(EventConst.REFRESHRIGHT);
        Tell(EventConst.HEROINFOCHANGE);
        UIFace.GetSingleton().Close(UIID.ExpPool);
    }

    void OnHeroRareUp(Msg.HeroMsg msg)
    {
        if (HeroMgr.Instance.GetHeroData(msg.Id) is not { } hero) return;
        HeroMgr.Instance.UnfixOfficer(hero);
        PlaySound(RareSound);
        ParseHeroMsg(msg);
        HeroMgr.Instance.SetOfficer();
        Tell(EventConst.REFRESHRIGHT);
        Tell(EventConst.HEROINFOCHANGE);
        Tell(EventConst.REFRESHSIDE, false);
    }

    void OnHeroStarUp(Msg.HeroMsg msg)
    {
        ParseHeroMsg(msg);
        PlaySound(StarSound);
        Tell(EventConst.REFRESHSIDE, false);
        Tell(EventConst.REFRESHRIGHT);
        Tell(EventConst.HEROSTARUPCHANGE);
        Tell(EventConst.HEROINFOCHANGE);
        // The popup listens to what follows.
        UIFace.GetSingleton().Open(UIID.HeroUpgrade);
        Tell(EventConst.STARUPSUCCESS, msg.Id);
    }

    void OnUnLockHero(Msg.HeroMsg msg)
    {
        ParseHeroMsg(msg);
        Tell(EventConst.HEROINFOCHANGE);
        RefreshPower();
        ShowHeroCtrl.Open(msg.Id);
    }

    void OnUpSkill(ServerMsgObj msg, Msg.SkillInfo skill)
    {
        if (HeroMgr.Instance.GetHeroData((int)msg.SubId) is not { } hero) return;
        PlaySound(SkillSound);
        if (!hero.SkillLevel.ContainsKey(skill.SkillID)) return;
        hero.SkillLevel[skill.SkillID] = skill.Lv;
        Tell(EventConst.REFRESHRIGHT);
    }

    void OnTakeOfficer(Msg.HeroOfficerCollect body)
    {
        foreach (var msg in body.Heros)
            if (ParseHeroMsg(msg) is { } hero) HeroMgr.Instance.TakeOfficer(hero, hero.Officer);
        HeroMgr.Instance.SetOfficer();
        Tell(EventConst.REFRESHRIGHT);
        Tell(EventConst.REFRESHSIDE, false);
    }

    void OnLiveRelation(Msg.HeroMsg msg)
    {
        int before = HeroMgr.Instance.GetHeroData(msg.Id)?.Relations.Count ?? 0;
        ParseHeroMsg(msg)?.ClearRelationAttr();
        if (before < msg.RelationInfo.Count)
        {
            PlaySound(RelationSound);
            Tell(EventConst.LIVERELATION);
        }
        else Tell(EventConst.REFRESHRIGHT); // a bond ends when its gear is taken off
        RefreshPower();
    }

    static void OnOpenStarUp(ServerMsgObj msg) => Tell(EventConst.NEXTSTARFIGHT, (int)msg.param1);

    void OnHeroFighting(ServerMsgObj msg, Msg.HeroFighting body)
    {
        foreach (var (id, power) in body.FightingMap) HeroMgr.Instance.GetHeroData(id)?.SetFightingPower(power);
        Tell(EventConst.HEROFIGHTING);
        CanvasView.Instance.PassesOverPower = msg.param1 != 0;
        RefreshPower();
        CanvasView.Instance.PassesOverPower = false;
    }

    /// <summary>The protection against robbers was bought.</summary>
    static void OnRobProtect() => Tell(EventConst.REFRESHROBVIEW);

    // A hero drawn again arrives as pieces of the one the player has.
    static HeroData? ParseHeroMsg(Msg.HeroMsg msg)
    {
        var roster = HeroMgr.Instance;
        var hero = roster.GetHeroData(msg.Id);
        if (hero != null)
        {
            hero.isPiece = hero.UnLock && msg.Piece != 0;
            hero.SetHeroData(msg);
        }
        else if ((hero = HeroData.Read(msg)) == null)
        {
            Log.Warning($"hero {msg.Id} is in no table and left out");
            return null;
        }
        roster.AddHeroData(hero);
        return hero;
    }

    static void RefreshPower()
    {
        Role.Instance.TotalFightPower = HeroMgr.Instance.GetTeamFighting();
        Role.OnActivityUpdate(ActivityType.ZhanLiJiangLi);
    }

    static void PlaySound(int id) => SoundMgr.Instance.PlaySound(id);
}
