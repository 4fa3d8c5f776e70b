using Qingshi.Tables;

namespace Qingshi.Client.Players;

/// <summary>An officer and what his house offers: open it with the number of the building.</summary>
[Screen(UIID.MainFunction)]
public sealed class MainFunctionCtrl : UICtrlBase<MainFunctionView>
{
    TownBuilding _building = TownPlan.Buildings[0];

    public override void SetParameters(object?[] args)
    {
        if (args is [int id, ..]) _building = GetParameter(id);
    }

    public static void Open(int building) => UIFace.GetSingleton().Open(UIID.MainFunction, building);

    static TownBuilding GetParameter(int id) => TownPlan.Buildings.First(building => building.Id == id);

    public override void OnOpen()
    {
        if (JsonMgr.GetSingleton().GetCtionID(_building.Ction) is { } row) mView.Init(row, _building.Dot);
    }

    public override void OnClose() => mView.Leave();
}
