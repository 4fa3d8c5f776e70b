using Qingshi.Client.Equipment;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>The doors of a screen, by the parameter of the way that leads there.</summary>
/// <param name="Barrier">As <see cref="Way.Barrier"/>.</param>
public sealed record Gate(Func<int, string> Barrier, Func<int, IUICtrl?> Open);

/// <summary>A place where an item is earned, or a box in which it lies.</summary>
public sealed record Way(GetWayParameter row, UIID forward)
{
    public string Label => row.desc;

    public UIID Screen => (UIID)row.jump;

    /// <summary>Some things come by themselves: there is nowhere to go.</summary>
    public bool Leads => Screen != UIID.None;

    /// <summary>It stands for all stages that drop the item.</summary>
    public bool IsStages => Screen == UIID.Customs;

    public int Icon => row.icon;

    /// <summary>Why the player can't go there yet; empty when he can.</summary>
    public string Barrier => ItemWays.GateOf(Screen) is { } gate ? gate.Barrier(row.par) : LevelBarrier(Screen);

    /// <summary>The player has the box, and it costs nothing to open.</summary>
    public bool IsAtHand =>
        Screen == UIID.Bag && row.par != 0 && Holdings.Of(row.par) > 0 && (FuncType)ItemData.ConfigOf(row.par).type != FuncType.PAYBOX;

    public bool IsOpen => Leads && Barrier == "";

    public void Follow()
    {
        if (Leads) Open();
    }

    /// <summary>For a screen that sells only so often a day.</summary>
    /// <param name="screen">The screen.</param>
    /// <param name="left">How often it still does.</param>
    public static string SaleBarrier(UIID screen, int left) =>
        LevelBarrier(screen) is { Length: > 0 } level ? level : left > 0 ? "" : "今日已用完";

    public static string LevelBarrier(UIID screen) =>
        JsonMgr.GetSingleton().GetFuncByUID((int)screen) is { } gate && !Role.Instance.CheckOpenFunc(gate) ? $"{gate.openlevel}級開啟" : "";

    IUICtrl? Open()
    {
        var face = UIFace.GetSingleton();
        return Screen switch
        {
            UIID.Strengthen => StrengthenCtrl.Open(tab: (ForgeTab)row.par),
            UIID.Bag when row.par != 0 && Holdings.Of(row.par) == 0 => ItemWays.Show(row.par, 1),
            _ when ItemWays.GateOf(Screen) is { } gate => gate.Open(row.par),
            _ => row.par == 0 ? face.Open(forward) : face.Open(forward, row.par),
        };
    }
}
