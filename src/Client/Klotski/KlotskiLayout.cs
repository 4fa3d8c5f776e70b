using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Klotski;

/// <summary>Lays out a new puzzle: the player is the main piece, and another kingdom's heroes stand in his way.</summary>
public sealed class KlotskiLayout(JsonMgr tables, Role player, Random random)
{
    const int Kingdoms = 3, Soldiers = 4, MostRows = 3, DrawnShapes = 3, MainCells = 7;
    const int FirstLead = 10301, Leads = 4, FirstLeadHead = 21300;

    public List<Chess> StartGame(DifficultyType difficulty) => Fill(difficulty, DrawWinnable);

    /// <summary>A board to look at. It may have no way out: finding one takes long.</summary>
    public List<Chess> Example(DifficultyType difficulty) => Fill(difficulty, kind => LoadHead(ShapesOf(kind)));

    List<Chess> Fill(DifficultyType difficulty, Func<DifficultyType, Block[]> draw)
    {
        int camp = RandomCamp();
        List<Chess> pieces = [];
        foreach (var block in difficulty == DifficultyType.Limit ? LoadLimitHead() : draw(difficulty))
            pieces.Add(ChessData(block, camp, pieces));
        return pieces;
    }

    int RandomCamp() => AnyOf([.. Enumerable.Range(1, Kingdoms).Where(camp => camp != player.Camp)]);

    /// <summary>The table's last board is never drawn.</summary>
    Block[] LoadLimitHead()
    {
        var klotskiSort = AnyOf(tables.GetKlotskiSortArray()[..^1]);
        EDebug.Log($"阵容表ID__{klotskiSort.id}");
        return klotskiSort.Blocks();
    }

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
            for (int i = 0; i < DrawnShapes; i++)
                shapes.Add(GetTypeNum(ChessType.Row) < MostRows && random.Next(2) == 0 ? ChessType.Row : ChessType.Column);
        }
        return [.. shapes, .. Enumerable.Repeat(ChessType.Single, Soldiers)];

        int GetTypeNum(ChessType type) => shapes.Count(shape => shape == type);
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
        Chess[] pool =
        [
            .. from row in tables.GetKlotskiByType((int)block.Type, camp)
               from hero in row.heroid.Zip(row.res)
               select new Chess(hero.First, block.Type, block.Pos, hero.Second, row.disablehero),
        ];
        var unused = Array.FindAll(pool, piece => !IsContainHero(piece.id));
        return AnyOf(unused.Length > 0 ? unused : pool);

        bool IsContainHero(int hero) => placed.Exists(other => other.id == hero || other.disheroid == hero);
    }

    T AnyOf<T>(T[] things) => things[random.Next(things.Length)];
}
