using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Items;
using Qingshi.Tables;

namespace Qingshi.Server.Equipment;

/// <summary>
/// Wins totems. Every divination leads on to the next tree or back to the first, and adds luck. Only full luck leads to
/// the best tree, which uses it up.
/// </summary>
sealed class Divination : Feature
{
    const int ForGold = 10, AtOnce = 20;

    protected internal override void Register(Requests requests)
    {
        requests.From(GameFunction.Divination).On(MsgId.CCMD_BUY_TOTEM, Divine);
        requests.On(MsgId.CCMD_PICKUPTOTEM, SellScraps);
    }

    /// <summary>Once or twenty times for copper, as long as it lasts, or with sub id 1 ten times for gold.</summary>
    static void Divine(Call call)
    {
        var (player, tables, times, forGold) = (call.Player, call.World.Tables, call.Param2, call.SubId == 1);
        Refusal.Unless(forGold ? times == ForGold : times is 1 or AtOnce, "不能這樣占卜。");
        Totems.NeedRoom(player, times);
        if (forGold) player.Take(ItemID.Gold, (long)tables.Number(DivinationRules.GoldPrice));
        var won = new Msg.TotemMsgCollect();
        while (won.Totems.Count < times)
        {
            var tree = tables.GetTotemTreeByID(player.Role.Progress)!;
            if (!forGold)
            {
                if (won.Totems.Count > 0 && player.Count(ItemID.Cash) < tree.spend) break;
                player.Take(ItemID.Cash, tree.spend);
            }
            won.Totems.Add(Win(player, call.World.Random.Draw(tables.GetDropGroup(tree.dropGroup)!).item));
            GoOn(player, tree);
        }
        player.Did(DeedKind.Divined, amount: won.Totems.Count);
        call.Send(MsgId.SCMD_BUY_TOTEM, won, player.Role.Progress, param2: player.Role.Lucky);
    }

    static void GoOn(Player player, JsonData.TotemTree tree)
    {
        var (role, world) = (player.Role, player.World);
        (role.Progress, role.Lucky) = world.Tables.AfterTree(tree, role.Lucky, onward: world.Random.NextSingle() < tree.onward);
    }

    /// <summary>What isn't a totem is shown like one, and waits to be sold.</summary>
    static Msg.TotemMsg Win(Player player, int itemId)
    {
        if (player.World.Tables.GetTotemByID(itemId) != null) return Totems.Make(player, itemId);
        var scraps = player.Totems().Scraps;
        scraps[itemId] = scraps.GetValueOrDefault(itemId) + 1;
        return new() { Ul = player.World.NextId(), ItemID = itemId, Level = 1 };
    }

    /// <summary>The client doesn't wait for an answer; the new amount of copper is all it hears.</summary>
    static void SellScraps(Call call)
    {
        var (scraps, tables) = (call.Player.Totems().Scraps, call.World.Tables);
        call.Player.Give(ItemID.Cash, scraps.Sum(scrap => (long)scrap.Value * (tables.GetItemConfigByID(scrap.Key)?.price ?? 0)));
        scraps.Clear();
    }
}
