using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Players;
using Qingshi.Client.Tutorial;
using Qingshi.Tables;

namespace Qingshi.Samples;

/// <summary>The battle screen at several moments of a made-up fight.</summary>
public static class BattleSamples
{
    const int Seed = 3;

    static MatchUIView View => (MatchUIView)UIFace.GetSingleton().GetCtrl(UIID.Match)!.GetView()!;
    static FightLogic Logic => Fights.Instance.Logic;

    /// <summary>Stands in the battle scene as if it had just been loaded.</summary>
    static void Begin(FightPlan plan)
    {
        PlayerSamples.SignIn();
        Logic.Random = new(Seed);
        Fights.Instance.SetUp(plan);
        FightField.Build(NodeTree.Scene);
        UIFace.GetSingleton().ForceOpen(UIID.Match);
        ProcessCtrl.Instance.KillCoroutine("CreateFight");
        Fights.Instance.CreateFight();
    }

    /// <summary>Lets the last wave be fought up to a moment, with nothing to see of what came before.</summary>
    static void FightUntil(Func<bool> moment, bool weak = false, EFightType type = EFightType.Pve)
    {
        var plan = SampleFights.Stage();
        if (weak) plan = plan with { Own = [.. plan.Own.Select(unit => unit with { MaxHP = unit.MaxHP / 8 })] };
        Begin(plan with { Type = type, Waves = [plan.Waves[^1]] });
        while (!moment() && Logic.State != FightState.Over) Logic.Update(FightRunner.Step);
        View.ClearPopInfo();
        NodeTree.Scene.GetBelow<FightField>()!.ClearEffects();
    }

    static bool SkillIsReady() => Logic.Fighters.Exists(unit => unit.SkillMgrObj.IsActiveSkillEnable());

    /// <summary>A whole fight of three waves that needs no player.</summary>
    [Sample("battle-start", UIID.Match)]
    public static void Start()
    {
        Begin(SampleFights.Stage(SampleFights.ThreeMaps));
        Logic.IsAutoFight = true;
    }

    [Sample("battle-duel", UIID.Match)]
    public static void Duel() => Begin(SampleFights.Duel());

    [Sample("battle-dream", UIID.Match)]
    public static void Dream() => Begin(OpeningFight.Dream()! with { Stories = [] });

    [Sample("battle", UIID.Match)]
    public static void Fighting() => FightUntil(SkillIsReady);

    [Sample("battle-skill", UIID.Match)]
    public static void ActiveSkill()
    {
        Fighting();
        View.After(.42, Logic.Fighters.Find(unit => unit.SkillMgrObj.IsActiveSkillEnable())!.UseActiveSkill);
    }

    [Sample("battle-focus", UIID.Match)]
    public static void Focus()
    {
        Fighting();
        View.focus_btn.Click();
    }

    [Sample("battle-pause", UIID.Match)]
    public static void Paused()
    {
        Fighting();
        View.OpenPause(true);
    }

    [Sample("battle-inspection", UIID.Match)]
    public static void Inspection()
    {
        Fighting();
        View.Inspection.Open(Logic.AllFighters);
    }

    [Sample("battle-tell", UIID.FightTell)]
    public static void Tell()
    {
        Fighting();
        View.tell_btn.Clicked!();
    }

    static void Settled(bool win, SettlementParam param)
    {
        FightUntil(() => false, weak: !win);
        Fights.Instance.Settled!(win, param);
    }

    [Sample("battle-victory", UIID.Match)]
    public static void Victory() =>
        Settled(true, new()
        {
            Star = 2, Exp = 60, HeroExp = 840, Cash = 5200, Items = [(60121, 2), (31131, 1), (70021, 3)],
            News = "背包已滿，一品精鐵長槍已寄到郵件。",
        });

    [Sample("battle-victory-duel", UIID.Match)]
    public static void DuelVictory() => Settled(true, new()
    {
        Type = SettlementType.PVP, Honor = 20, Cash = 3000,
        News = "常山趙子龍在此剛輸給別人，退到了第 302 名，你的名次不變。不必休息，現在就能再挑戰。",
    });

    [Sample("battle-merit", UIID.Match)]
    public static void Merit()
    {
        FightUntil(() => false, weak: true, EFightType.CorpsCopy);
        Fights.Instance.Settled!(true, new() { Type = SettlementType.CorpsCopy, CorpsCoin = 60, Cash = 12000 });
    }

    [Sample("battle-defeat", UIID.Match)]
    public static void Defeat()
    {
        Role.Instance.UpdateStubData(StubType.PVE, FormationRules.FirstPlaces.Zip([11310, 11311, 11312, 11320, 11330]));
        Settled(false, new());
    }

    [Sample("battle-statistics", UIID.Match)]
    public static void Statistics()
    {
        Victory();
        View.Damage.OpenDataAnalyze(true);
    }
}
