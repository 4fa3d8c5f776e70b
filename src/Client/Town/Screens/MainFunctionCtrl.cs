using Qingshi.Tables;

namespace Qingshi.Client.Town;

/// <summary>An officer and what his house offers: open it with the number of the building.</summary>
[Screen(UIID.MainFunction)]
public sealed class MainFunctionCtrl : UICtrlBase<MainFunctionView, int>
{
    public static void Open(int building) => Open(UIID.MainFunction, building);

    static TownBuilding GetParameter(int id) => TownPlan.Buildings.FirstOrDefault(building => building.Id == id, TownPlan.Buildings[0]);

    public override void OnOpen()
    {
        var building = GetParameter(Arguments);
        if (JsonMgr.GetSingleton().GetCtionID(building.Ction) is { } row) mView.Init(row, building.Dot);
    }

    public override void OnClose() => mView.Leave();
}
