/*
 * Pays twelve times over for new goods, new lines on a sword or a consort's new proposal, and
 * checks that no place shows what it showed just before. Each try pairs a payment with a function
 * that reads what the player then sees, so one loop serves them all. Only neighbouring results are
 * compared: an older one may come back.
 */
using Qingshi.Protocol;
using Qingshi.Server.Consorts;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Server.Shops;
using Qingshi.Tables;

namespace Qingshi.Server.Tests;

public class AnotherTryTests
{
    const int Times = 12, Consort = 1, Sword = 31413;

    [Fact]
    public async Task Who_pays_for_other_goods_another_line_or_another_result_gets_what_he_has_not_seen()
    {
        await using var test = await TestServer.Start();
        using var player = await test.Enter("mizhu", level: 60);
        var sword = new Msg.EquipCommon { Ul = (await player.NewGear(Sword)).Ul };
        // Gold and the highest VIP level come first, so that no payment fails for want of them.
        player.Gm((int)ItemID.Gold, 1_000_000);
        await test.Look(player, me => me.Role.Viplevel = me.World.Tables.GetVipArray()[^1].ID);

        List<(string Name, Action Pay, Func<Player, IEnumerable<object?>> Shown)> tries =
        [
            ("plain refining", () => player.Send(MsgId.CCMD_RANDOMWISH, sword), Lines),
            ("fine refining", () => player.Send(MsgId.CCMD_RANDOMWISH, sword, subId: 1), Lines),
            ("consort", () => player.Send(MsgId.CCMD_COPPERPEACOCK_CULTIVATE, param2: Consort), Proposal),
            ("mall", () => player.Send(MsgId.CCMD_REFRESH_MALL), me => Goods(me, ShopType.mall)),
        ];
        foreach (var shop in new[] { ShopType.ordinaryshop, ShopType.competitiveshop, ShopType.passbarriershop, ShopType.peakarenashop })
            tries.Add(($"{shop}", () => player.Send(MsgId.CCMD_REFRESH_SHOP, subId: (int)shop), me => Goods(me, shop)));

        foreach (var (name, pay, shown) in tries)
        {
            // The array is made inside Look, because the lazy sequence would otherwise be read
            // after it, when the player may have changed.
            object?[] last = await test.Look(player, me => shown(me).ToArray());
            for (int i = 0; i < Times; i++)
            {
                pay();
                // Waits until the payment is dealt with; otherwise the old goods might be read
                // again.
                await player.CatchUp();
                object?[] now = await test.Look(player, me => shown(me).ToArray());
                // Zip compares place by place, so goods may return on another shelf. An empty
                // result would pass unnoticed, hence the check of the length.
                Assert.True(now.Length > 0 && !now.Zip(last).Any(place => Equals(place.First, place.Second)), name);
                last = now;
            }
        }

        IEnumerable<object?> Lines(Player me)
        {
            // New lines are looked for in TempWish first; while it is empty, the sword shows those
            // in RandomWish.
            var piece = me.Piece(sword.Ul);
            return piece.TempWish.Count > 0 ? piece.TempWish : piece.RandomWish;
        }
    }

    /// <summary>
    /// Gives one entry even when there is no proposal yet, so that Zip has a pair to compare; null
    /// followed by a proposal counts as new.
    /// </summary>
    static IEnumerable<object?> Proposal(Player me) => [me.Part<Terrace.State>().Favours.GetValueOrDefault(Consort)?.Proposed];

    static IEnumerable<object?> Goods(Player me, ShopType shop) => Shelves.Of(me, shop).Select(slot => (object)slot.Item);
}
