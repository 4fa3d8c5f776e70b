using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>The ways to an item.</summary>
public static class ItemWays
{
    const int NoKingdom = 3;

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
