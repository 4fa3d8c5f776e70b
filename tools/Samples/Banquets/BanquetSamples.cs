using Qingshi.Client.Banquets;
using Qingshi.Protocol;

namespace Qingshi.Samples;

public static class BanquetSamples
{
    [Sample("banquet", UIID.Booze)]
    public static void Garden()
    {
        PlayerSamples.SignIn();
        long now = TimeMgr.GetUtcServerTime();
        BoozeData[] seats =
        [
            new() { HeroId = 11310, Type = 1, StartTime = now + 5_000 }, new() { HeroId = 11320, Type = 4, StartTime = now - 1 },
            new() { HeroId = 11340, Type = 3, StartTime = now + 40_000 }, new(),
            new() { HeroId = 11350, Type = 2, StartTime = now + 90 }, new(),
            new() { HeroId = 11490, Type = 5 },
        ];
        BoozeMgr.Instance.SetBoozeDataMsg(new() { BoozeList = { seats } });
        UIFace.GetSingleton().Open(UIID.Booze);
    }

    [Sample("banquet-length", UIID.BoozeAward)]
    public static void Length()
    {
        Garden();
        BoozeAwardCtrl.Open(11330);
        // The longest feast has the most gifts.
        CanvasView.CanvasRoot.GetAll<FeastChoice>().Last().Node.Get<Button>()!.Click();
    }
}
