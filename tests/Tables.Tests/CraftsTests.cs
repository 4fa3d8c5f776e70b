using Qingshi.Pack.Tables;

namespace Qingshi.Tables.Tests;

public class CraftsTests
{
    [Fact]
    public void Higher_levels_of_a_piece_and_further_sockets_cost_more()
    {
        var tables = new JsonMgr(GameTables.Make().Read);
        Rise(Crafts.Strengthening(tables, [1], cap: 100, copper: long.MaxValue).Select(step => (long)step.Price));
        Rise(Enumerable.Range(0, Crafts.Sockets).Select(opened => Crafts.SocketPrice(tables, opened)));

        static void Rise(IEnumerable<long> prices)
        {
            Assert.Equal(prices.Order(), prices);
            Assert.True(prices.Last() > prices.First(), $"All cost {prices.First()}.");
        }
    }
}
