using Qingshi.Tables;

namespace Qingshi.Client.Klotski;

/// <summary>Lays out a new puzzle: the player is the main piece, and another kingdom's heroes stand in his way.</summary>
public sealed class KlotskiLayout(JsonMgr tables, Role player, Random random)
{
    const int Kingdoms = 3, Soldiers = 4, MostRows = 3, MainCells = 7;
    const int FirstLead = 10301, Leads = 4, FirstLeadHead = 21300;

    public List<Chess> StartGame(DifficultyType difficulty)
    {
        int camp = RandomCamp();
        List<Chess> pieces = [];
        foreach (var block in difficulty == DifficultyType.Limit ? LoadLimitHead() : DrawWinnable(difficulty))
            pieces.Add(ChessData(block, camp, pieces));
        return pieces;
    }

    int RandomCamp() => AnyOf([.. Enumerable.Range(1, Kingdoms).Where(camp => camp != player.Camp)]);

    /// <summary>The table's last board is never drawn.</summary>
    Block[] LoadLimitHead() => AnyOf(tables.GetKlotskiSortArray()[..^1]).Blocks();

    /// <summary>A few of the drawn boards have no way out, and a new one would cost the player gold.</summary>
    Block[] DrawWinnable(DifficultyType difficulty)
    {
        while (true)
        {
            var board = LoadHead(ShapesOf(difficulty));
            if (KlotskiRules.Solve(board) != null) return board;
        }
    }

    List<ChessType> ShapesOf(DifficultyType difficulty)
    {
        List<ChessType> shapes = [ChessType.Main];
        if (difficulty == DifficultyType.Easy) shapes.AddRange([ChessType.Row, ChessType.Column, ChessType.Column]);
        if (difficulty == DifficultyType.Difficulty)
        {
            shapes.Add(ChessType.Row);
            for (int i = 0; i < 3; i++)
                shapes.Add(shapes.Count(shape => shape == ChessType.Row) < MostRows && random.Next(2) == 0 ? ChessType.Row : ChessType.Column);
        }
        return [.. shapes, .. Enumerable.Repeat(ChessType.Single, Soldiers)];
    }

    /// <summary>Puts each piece on a free place; one that finds none is left out.</summary>
    Block[] LoadHead(List<ChessType> shapes)
    {
        List<Block> placed = [];
        foreach (var shape in shapes)
        {
            var cells = shape == ChessType.Main ? KlotskiRules.posList[..MainCells] : KlotskiRules.posList[..^1];
            Block[] free = [.. cells.Select(cell => new Block(shape, cell)).Where(block => KlotskiRules.Fit([.. placed, block]))];
            if (free.Length > 0) placed.Add(AnyOf(free));
            else EDebug.Log("没有合适点位");
        }
        return [.. placed];
    }

    Chess ChessData(Block block, int camp, List<Chess> placed)
    {
        if (block.Type == ChessType.Main)
        {
            int lead = player.FirstHeadID - FirstLead;
            return new(FirstLeadHead + (lead is >= 0 and < Leads ? lead : Leads - 1), block.Type, block.Pos, player.Imageid);
        }
        var pool = tables.GetKlotskiByType((int)block.Type, camp)
            .SelectMany(row => row.heroid.Zip(row.res, (hero, figure) => new Chess(hero, block.Type, block.Pos, figure, row.disablehero))).ToArray();
        var unused = pool.Where(piece => !placed.Any(other => other.id == piece.id || other.disheroid == piece.id)).ToArray();
        return AnyOf(unused.Length > 0 ? unused : pool);
    }

    T AnyOf<T>(T[] things) => things[random.Next(things.Length)];
}
