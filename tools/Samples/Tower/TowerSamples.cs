using Qingshi.Client.Tower;

namespace Qingshi.Samples;

public static class TowerSamples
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
}
