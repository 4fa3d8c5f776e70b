using Qingshi.Client.Players;
using Qingshi.Client.SevenStars;
using Qingshi.Client.Tower;
using static Qingshi.Tables.SevenStarRules;

namespace Qingshi.Samples;

/// <summary>The beacon tower and the altar of the seven stars, as far as a player may have come.</summary>
public static class TrialSamples
{
    [Sample("tower", UIID.Tower)]
    public static void Middle() => OpenAt(17);

    [Sample("tower-foot", UIID.Tower)]
    public static void Foot() => OpenAt(1);

    [Sample("tower-summit", UIID.Tower)]
    public static void Summit() => OpenAt(ExperienceMgr.MaxTierNum + 1);

    static void OpenAt(int tier)
    {
        FormationSamples.SignIn();
        ExperienceMgr.Instance.Clear();
        ExperienceMgr.Instance.Init(new() { Level = tier });
        UIFace.GetSingleton().Open(UIID.Tower);
    }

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

    [Sample("seven-stars-finale", UIID.Sevenstar)]
    public static void Finale()
    {
        FormationSamples.SignIn();
        (Role.Instance.SevenStar, Role.Instance.SevenStarBox) = (Stars, [.. Enumerable.Repeat(Opened, Stars)]);
        ChallengeYourselfMgr.Instance.SetBox(Stars - 1, Earned);
        UIFace.GetSingleton().Open(UIID.Sevenstar);
    }
}
