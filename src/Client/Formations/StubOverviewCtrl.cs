namespace Qingshi.Client.Formations;

/// <summary>What each opened place gives to all heroes.</summary>
[Screen(UIID.StubOverview)]
public sealed class StubOverviewCtrl : UICtrlBase<StubOverviewView>;
