using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>The ways to an item.</summary>
public static class ItemWays
{
    /// <summary>Wanted without a goal: one more, and then perhaps another.</summary>
    public const int More = -1;

    const int NoKingdom = 3;

    static readonly Dictionary<UIID, Gate> s_gates = [];

    /// <summary>For a screen with more than one door: whose it is tells of them, in Connect.</summary>
    public static void Supply(UIID screen, Gate gate) => s_gates[screen] = gate;

    public static Gate? GateOf(UIID screen) => s_gates.GetValueOrDefault(screen);

    /// <summary>Shows where an item is earned.</summary>
    /// <param name="item">The item; a currency without a number shows also how it comes by itself.</param>
    /// <param name="wanted">How many are wanted in all, or <see cref="More"/>.</param>
    public static IUICtrl? Show(int item, int wanted = 0) => UIFace.GetSingleton().Open(UIID.Goto, item, wanted);

    /// <summary>Those that the player can take now come first.</summary>
    /// <remarks>Heroes of another kingdom neither answer his call nor leave him their pieces.</remarks>
    public static List<Way> Of(int item)
    {
        var tables = JsonMgr.GetSingleton();
        if (tables.GetItemGuideByID(item) is not { } guide) return [];
        bool foreign = (FuncType)ItemData.ConfigOf(item).type == FuncType.PIECES
            && tables.GetHeroByID(item) is { } hero && hero.camp != NoKingdom && hero.camp != Role.Instance.Camp - 1;
        return
        [
            .. guide.getway.Zip(guide.forward, (way, forward) => new Way(way, (UIID)forward))
                .Where(way => !foreign || way.Screen is not (UIID.Customs or UIID.Recruiting))
                .OrderByDescending(way => way.IsOpen),
        ];
    }
}
