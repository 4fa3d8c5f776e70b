namespace Qingshi.Client.Consorts;

/// <summary>What one consort gives, and what all give together: open it with her id.</summary>
[Screen(UIID.CopperPeacockOverview)]
public sealed class CopperPeacockOverviewCtrl : UICtrlBase<CopperPeacockOverviewView, int>
{
    int NowID => Arguments;

    public static void Open(PeacockData? consort) => Open(UIID.CopperPeacockOverview, consort?.ID ?? 0);

    public override void OnOpen() => mView.Init(CopperPeacockMgr.Instance.GetPeacockData(NowID));
}
