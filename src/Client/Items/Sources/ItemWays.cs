using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>The ways to an item.</summary>
public static class ItemWays
{
    /// <summary>Wanted without a goal: one more, and then perhaps another.</summary>
    public const int More = -1;

    static readonly Dictionary<UIID, Gate> s_gates = [];

    /// <summary>For a screen that doesn't give the same to everybody every day: whose it is tells of it, in Connect.</summary>
    public static void Supply(UIID screen, Gate gate) => s_gates[screen] = gate;

    public static Gate? GateOf(UIID screen) => s_gates.GetValueOrDefault(screen);

    /// <summary>Shows where an item is earned.</summary>
    /// <param name="item">The item; a currency without a number shows also how it comes by itself.</param>
    /// <param name="wanted">How many are wanted in all, or <see cref="More"/>.</param>
    public static IUICtrl? Show(int item, int wanted = 0) => UIFace.GetSingleton().Open(UIID.Goto, item, wanted);

    /// <summary>Those that the player can take now come first.</summary>
    public static List<Way> Of(int item) => [.. All(item).OrderByDescending(way => way.IsOpen)];

    /// <summary>Whether there are any, open or not.</summary>
    public static bool Exist(int item) => All(item).Any();

    public static bool CanGet(int item) => All(item).Any(way => way.IsOpen);

    /// <summary>Asks the server for what the ways to an item depend on.</summary>
    public static void Ask(int item)
    {
        foreach (var way in All(item)) GateOf(way.Screen)?.Ask?.Invoke(way);
    }

    /// <summary>
    /// Heroes of another kingdom neither answer the player's call nor leave him their pieces, and some places have only pieces of those who
    /// serve him.
    /// </summary>
    static IEnumerable<Way> All(int item)
    {
        var tables = JsonMgr.GetSingleton();
        if (tables.GetItemGuideByID(item) is not { } guide) return [];
        bool drops = tables.DropsFor(item, Role.Instance.Camp);
        bool serves = !tables.IsPieces(item) || HeroMgr.Instance.GetHeroData(item) is { UnLock: true };
        return guide.getway.Zip(guide.forward, (way, forward) => new Way(item, way, (UIID)forward)).Where(way => way.Screen switch
        {
            UIID.Customs or UIID.Recruiting => drops,
            UIID.ShopItem or UIID.Mall or UIID.Booze => serves,
            _ => true,
        });
    }
}
