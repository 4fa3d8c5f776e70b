using Qingshi.Pack.Tables;
using Qingshi.Tables;

namespace Qingshi.Pack.Check;

/// <summary>Every fixed board of the puzzle can be won.</summary>
static class BoardCheck
{
    public static IEnumerable<Finding> Run(TableSet tables, string content) => new JsonMgr(name => tables.Texts[name]).GetKlotskiSortArray()
        .Where(board => KlotskiRules.Solve(board.Blocks()) == null)
        .Select(board => new Finding("boards.tsv", $"{board.id}", "the main piece can't reach the exit"));
}
