using Qingshi.Client.Consorts;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Samples;

public static class ConsortSamples
{
    [Sample("consorts", UIID.CopperPeacock)]
    public static void Terrace()
    {
        PlayerSamples.SignIn();
        var consorts = JsonMgr.GetSingleton().GetCopperPeacockDataArray().Select((row, i) => new PeacockInfo
        {
            Id = (uint)row.beauty, Enable = i < 3, RefNum = i < 2 ? 32u >> i : 0, Rare = i < 2 ? 3u - (uint)i : 0,
            Attr1 = new() { AttrId = row.attribute1, Content = i < 2 ? row.value1 * 3 / 5 : 0 },
            Attr2 = new() { AttrId = row.attribute2, Content = i < 2 ? row.value2 / 2 : 0 },
            Temp = i == 0 ? new() { AttrId = row.attribute1, Content = row.value1 * 2 / 3 } : null,
        });
        CopperPeacockMgr.Instance.SetInit(new() { Peacocks = { consorts } });
        UIFace.GetSingleton().Open(UIID.CopperPeacock);
    }

    [Sample("consorts-locked", UIID.CopperPeacock)]
    public static void Locked()
    {
        Terrace();
        CanvasView.CanvasRoot.GetAll<NameplateView>().Last().Node.Get<Button>()!.Click();
    }

    [Sample("consorts-overview", UIID.CopperPeacockOverview)]
    public static void Overview()
    {
        Terrace();
        CopperPeacockOverviewCtrl.Open(CopperPeacockMgr.Instance.GetPeacockData(1));
    }

    [Sample("consorts-total", UIID.CopperPeacockOverview)]
    public static void Total()
    {
        Overview();
        CanvasView.CanvasRoot.GetBelow<CopperPeacockOverviewView>()!.overview_tog.On = true;
    }
}
