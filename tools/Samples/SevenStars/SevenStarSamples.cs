using Qingshi.Client.Players;
using Qingshi.Client.SevenStars;
using Qingshi.Tables;
using static Qingshi.Tables.SevenStarRules;

namespace Qingshi.Samples;

public static class SevenStarSamples
{
    [Sample("seven-stars", UIID.Sevenstar)]
    public static void Altar()
    {
        FormationSamples.SignIn();
        var role = Role.Instance;
        (role.SevenStar, role.SevenStarWeakenTime, role.SevenStarReset) = (3, 2, 1);
        role.SevenStarBox = [Opened, Opened, Earned, Locked, Locked, Locked, Locked];
        UIFace.GetSingleton().Open(UIID.Sevenstar);
    }

    [Sample("seven-stars-weaken", UIID.Sevenstar)]
    public static void Weakening()
    {
        Altar();
        ZEventSystem.Dispatch(EventConst.CHALLENGERESET, true);
    }

    [Sample("seven-stars-weakest", UIID.Sevenstar)]
    public static void Weakest()
    {
        Altar();
        Role.Instance.SevenStarWeakenTime = JsonMgr.GetSingleton().MostWeakenings();
        ZEventSystem.Dispatch(EventConst.CHALLENGERESET, true);
    }

    [Sample("seven-stars-finale", UIID.Sevenstar)]
    public static void Finale()
    {
        FormationSamples.SignIn();
        (Role.Instance.SevenStar, Role.Instance.SevenStarBox) = (Stars, [.. Enumerable.Repeat(Opened, Stars)]);
        ChallengeYourselfMgr.Instance.SetBox(Stars - 1, Earned);
        UIFace.GetSingleton().Open(UIID.Sevenstar);
    }
}
