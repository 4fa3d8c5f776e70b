using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>What a feature says of the ways that lead to one of its screens.</summary>
/// <param name="Barrier">As <see cref="Way.Barrier"/>, for a player who has the level of the screen.</param>
/// <param name="Open">Leads to the item, where the screen by itself doesn't show it.</param>
/// <param name="Ask">Asks the server for what the barrier depends on, if it isn't known.</param>
public sealed record Gate(Func<Way, string> Barrier, Func<Way, IUICtrl?>? Open = null, Action<Way>? Ask = null);

/// <summary>A place where an item is earned, or a box in which it lies.</summary>
public sealed record Way(int Item, GetWayParameter row, UIID forward)
{
    public const string UsedUp = "今日已用完", NotToday = "今日沒有開啟", Taken = "已經領過", TakenToday = "今日已領完";

    public string Label => row.desc;

    public UIID Screen => (UIID)row.jump;

    /// <summary>Which of the screen's doors; a box for the bag.</summary>
    public int Parameter => row.par;

    /// <summary>Some things come by themselves: there is nowhere to go.</summary>
    public bool Leads => Screen != UIID.None;

    /// <summary>It stands for all stages that drop the item.</summary>
    public bool IsStages => Screen == UIID.Customs;

    public int Icon => row.icon;

    /// <summary>Why the player can't get the item there now; empty when he can.</summary>
    public string Barrier =>
        !Leads ? "" : LevelBarrier(Screen) is { Length: > 0 } level ? level : ItemWays.GateOf(Screen)?.Barrier(this) ?? "";

    /// <summary>The player has the box, and it costs nothing to open.</summary>
    public bool IsAtHand =>
        Screen == UIID.Bag && Parameter != 0 && Holdings.Of(Parameter) > 0
        && (FuncType)ItemData.ConfigOf(Parameter).type != FuncType.PAYBOX;

    public bool IsOpen => Leads && Barrier == "";

    public void Follow()
    {
        if (!Leads) return;
        if (ItemWays.GateOf(Screen)?.Open is { } open) open(this);
        else if (Parameter == 0) UIFace.GetSingleton().Open(forward);
        else UIFace.GetSingleton().Open(forward, Parameter);
    }

    public static string LevelBarrier(UIID screen) =>
        JsonMgr.GetSingleton().GetFuncByUID((int)screen) is { } gate && !Role.Instance.CheckOpenFunc(gate) ? FromLevel(gate.openlevel) : "";

    public static string FromLevel(int level) => $"{level}級開啟";
}
