namespace Qingshi.Client.Consorts;

/// <summary>What one consort gives, and what all give together: open it with her id.</summary>
[Screen(UIID.CopperPeacockOverview)]
public sealed class CopperPeacockOverviewCtrl : UICtrlBase<CopperPeacockOverviewView>
{
    int NowID;

    public static void Open(PeacockData? consort) => UIFace.GetSingleton().Open(UIID.CopperPeacockOverview, consort?.ID ?? 0);

    public override void SetParameters(object?[] args)
    {
        if (args is [int id, ..]) NowID = id;
    }

    public override void OnOpen() => mView.Init(CopperPeacockMgr.Instance.GetPeacockData(NowID));
}
