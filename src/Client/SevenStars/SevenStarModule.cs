using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.SevenStars;

/// <summary>The seven stars. Their state comes with the player record, which the server sends before its answers, or later.</summary>
public sealed class SevenStarModule : ModuleBase<SevenStarModule>
{
    public static readonly string[] Names = ["破軍", "武曲", "廉貞", "文曲", "祿存", "巨門", "貪狼"];

    /// <summary>How many there are once the last one asked for is granted.</summary>
    int _weakenings;

    static Role Me => Role.Instance;

    public static float Difficulty => JsonMgr.GetSingleton().Difficulty(Me.SevenStar, Me.SevenStarWeakenTime);

    public void Challenge() => Send(MsgId.CCMD_SVEVENSTAR_CHALLENGE, subId: Me.SevenStar, param1: SevenStarRules.Begin, openWait: true);

    public void GetBox(int star) => Send(MsgId.CCMD_SVEVENSTAR_BOX, subId: star, openWait: true);

    /// <summary>Why the stars can't be put out to begin anew; null when they can.</summary>
    public static string? WhyNoReset =>
        Me.SevenStarBox.Contains(SevenStarRules.Earned) ? JsonMgr.GetSingleton().Text(ErrorConst.寶箱還沒領完)
        : Me.SevenStarReset == 0 ? JsonMgr.GetSingleton().Text(ErrorConst.今日重置次數已用完)
        : Me.SevenStar == 0 ? SevenStarRules.NothingLit : null;

    /// <summary>Why the own line-up isn't let onto the altar; null when it is, or stands empty.</summary>
    public static string? WhyTooGreen
    {
        get
        {
            string[] green = [.. Me.HeroesOf(StubType.SevenStar).Where(hero => hero.Level < LeastLevel).Select(hero => hero.JsonData.name)];
            return green.Length == 0 ? null : $"{string.Join('、', green)}還不到 {LeastLevel} 級，請先升級或換人。";
        }
    }

    public static string? WhyNoWeakening =>
        Me.SevenStar >= SevenStarRules.Stars ? JsonMgr.GetSingleton().Text(ErrorConst.七星已全部點亮)
        : Me.SevenStarWeakenTime >= JsonMgr.GetSingleton().MostWeakenings() ? JsonMgr.GetSingleton().Text(ErrorConst.削弱次數已達上限) : null;

    public void Replace() => Send(MsgId.CCMD_SVEVENSTAR_RESET, openWait: true);

    public void Weaken()
    {
        AnalyzeMgr.Instance.Record("七星挑戰削弱次数", ("次数", 1));
        _weakenings = Me.SevenStarWeakenTime + 1;
        Send(MsgId.CCMD_SVEVENSTAR_WEAKEN);
    }

    protected override void Register()
    {
        RegistEvent(MsgId.SCMD_SVEVENSTAR_CHALLENGE, OnSevenStar);
        RegistEvent(MsgId.SCMD_SVEVENSTAR_BOX, OnSevenStarBox);
        RegistEvent(MsgId.SCMD_SVEVENSTAR_RESET, OnSevenStarReset);
        RegistEvent(MsgId.SCMD_SVEVENSTAR_WEAKEN, OnSevenStarWeaken);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.Sevenstar, MayReset);
        ItemWays.Supply(UIID.Sevenstar, new(_ =>
            WhyNoReset != null && Me.SevenStarBox.TrueForAll(chest => chest == SevenStarRules.Opened) ? Way.UsedUp : ""));
    }

    protected override void AddDots(NotifyMgr tree) => tree.Add("Challenge/Sevenstar/Replace_btn", NotifyCheckType.Sevenstar);

    protected override void SignedOut() => ChallengeYourselfMgr.Instance.isOpenChallengeYourself = false;

    static int LeastLevel => JsonMgr.GetSingleton().SevenStarLevel();

    static bool MayReset() => Me.SevenStarReset > 0 && Me.HasOpen(GameFunction.SevenStar)
        && HeroMgr.Instance.Owned.Count(hero => hero.Level >= LeastLevel) >= FormationRules.MostHeroes;

    static void OnSevenStar(ServerMsgObj msg)
    {
        if (msg.param1 == SevenStarRules.Begin)
        {
            StartFight();
            return;
        }
        var (star, won) = ((int)msg.SubId, msg.param2 == 1);
        if (won)
        {
            ChallengeYourselfMgr.Instance.SetBox(star, SevenStarRules.Earned);
            Me.SevenStar = star + 1;
        }
        Tell(EventConst.ONCHALLENGEEND);
        Fights.Instance.Settle(won, new() { Type = SettlementType.Challenge });
    }

    static void StartFight()
    {
        var shadows = LineUps.Own(StubType.SevenStar).ConvertAll(hero => UnitStart.Shadow(hero, Difficulty));
        Fights.Instance.Start(new(EFightType.Challenge, LineUps.Own(StubType.SevenStar), [shadows], Battlefield.SevenStar)
        {
            StageId = Me.SevenStar, Title = $"{Names[Me.SevenStar]}幻影",
        });
    }

    static void OnSevenStarBox(ServerMsgObj msg)
    {
        ChallengeYourselfMgr.Instance.SetBox((int)msg.SubId, SevenStarRules.Opened);
        Tell(EventConst.CHALLENGEBOXUPDATE);
    }

    static void OnSevenStarReset() => Tell(EventConst.CHALLENGERESET, false);

    void OnSevenStarWeaken()
    {
        Me.SevenStarWeakenTime = Math.Max(Me.SevenStarWeakenTime, _weakenings);
        AnalyzeMgr.Instance.OnPlayerPurchase("七星削弱", Me.SevenStarWeakenTime, SevenStarRules.WeakeningPrice(Me.SevenStarWeakenTime - 1));
        Tell(EventConst.CHALLENGERESET, true);
    }
}

sealed class SevenStarFight() : FightKind(EFightType.Challenge)
{
    public override StubType LineUp => StubType.SevenStar;

    /// <summary>Whatever makes his heroes stronger makes their shadows stronger, too.</summary>
    public override string Advice => SevenStarModule.WhyNoWeakening == null
        ? "幻影隨你一同變強：先把它「削弱」，或換個陣型再來" : "幻影隨你一同變強：換個陣型再來";

    public override void Report(FightOutcome outcome) =>
        Send(MsgId.CCMD_SVEVENSTAR_CHALLENGE, subId: Plan.StageId, param2: outcome.Win ? 1 : 0, openWait: true);
}
