using JsonData;

namespace Qingshi.Tables;

public enum DifficultyType { None, Easy, Difficulty, Limit }

/// <summary>A piece of the puzzle: its shape and its upper left cell.</summary>
public readonly record struct Block(ChessType Type, int Pos);

/// <summary>The puzzle's board has five rows of four cells; a cell is row × 10 + column.</summary>
public static class KlotskiRules
{
    /// <summary>A global number.</summary>
    public const int ResetsADay = 2085;

    public const string NoResetsLeft = "今日的重置次數用完了，明天再來吧。", NothingToReset = "這一局還沒開始，點選難度就能更換。";

    /// <summary>Where the main piece must stand.</summary>
    public const int Exit = 42;

    public const int Rows = 5, Columns = 4, NextRow = 10;

    static readonly int[][] s_shapes = [[0, 1, NextRow, NextRow + 1], [0, 1], [0, NextRow], [0]];
    static readonly int[] s_steps = [-NextRow, NextRow, -1, 1];

    /// <summary>All cells, row by row from the top.</summary>
    public static readonly int[] posList =
        [.. Enumerable.Range(1, Rows).SelectMany(row => Enumerable.Range(row * NextRow + 1, Columns))];

    public static IEnumerable<int> ChessSize(ChessType type, int leftid) => s_shapes[(int)type].Select(offset => leftid + offset);

    /// <summary>Whether all pieces are of known shapes and lie on the board, none on another.</summary>
    public static bool Fit(IEnumerable<Block> pieces)
    {
        int used = 0;
        foreach (var piece in pieces)
        {
            if (CellsOf(piece) is not (> 0 and var cells) || (used & cells) != 0) return false;
            used |= cells;
        }
        return true;
    }

    public static bool IsWon(IEnumerable<Block> pieces) => pieces.Contains(new(ChessType.Main, Exit));

    /// <summary>The main piece, the long ones that lie, those that stand, and the soldiers.</summary>
    public static Block[] Blocks(this KlotskiSort board)
    {
        (int Shape, int Pos)[] obstacles =
        [
            (board.type2, board.obstacle1), (board.type3, board.obstacle2), (board.type4, board.obstacle3),
            (board.type5, board.obstacle4), (board.type6, board.obstacle5),
        ];
        return
        [
            new(ChessType.Main, board.principal),
            .. obstacles.Select(piece => new Block(piece.Shape == 1 ? ChessType.Row : ChessType.Column, piece.Pos))
                .OrderBy(piece => piece.Type),
            .. new[] { board.soldier1, board.soldier2, board.soldier3, board.soldier4 }.Select(pos => new Block(ChessType.Single, pos)),
        ];
    }

    /// <summary>The fewest moves that win, each the place of a piece in the list and its step; null when there is no way out.</summary>
    public static List<(int Piece, int Step)>? Solve(Block[] start)
    {
        if (!Fit(start)) return null;
        List<(Block[] Board, int From, int Piece, int Step)> reached = [(start, -1, 0, 0)];
        HashSet<ulong> seen = [KeyOf(start)];
        for (int at = 0; at < reached.Count; at++)
        {
            var board = reached[at].Board;
            if (IsWon(board)) return WayTo(at);
            int used = board.Sum(CellsOf);
            for (int i = 0; i < board.Length; i++)
            {
                foreach (int step in s_steps)
                {
                    var moved = board[i] with { Pos = board[i].Pos + step };
                    if (CellsOf(moved) is not (> 0 and var cells) || (cells & (used - CellsOf(board[i]))) != 0) continue;
                    Block[] next = [.. board];
                    next[i] = moved;
                    if (seen.Add(KeyOf(next))) reached.Add((next, at, i, step));
                }
            }
        }
        return null;

        List<(int, int)> WayTo(int end)
        {
            List<(int, int)> way = [];
            for (; reached[end].From >= 0; end = reached[end].From) way.Insert(0, (reached[end].Piece, reached[end].Step));
            return way;
        }
    }

    /// <summary>Three bits for each cell, so that pieces of one shape can't be told apart.</summary>
    static ulong KeyOf(Block[] board) => board.Aggregate(0UL, (key, piece) => key | (ulong)(piece.Type + 1) << 3 * IndexOf(piece.Pos));

    /// <summary>A bit for each cell that it covers; 0 when it isn't wholly on the board.</summary>
    static int CellsOf(Block piece)
    {
        if ((uint)piece.Type >= s_shapes.Length) return 0;
        int cells = 0;
        foreach (int offset in s_shapes[(int)piece.Type])
        {
            if (IndexOf(piece.Pos + offset) is not (>= 0 and var index)) return 0;
            cells |= 1 << index;
        }
        return cells;
    }

    static int IndexOf(int cell) =>
        (cell / NextRow, cell % NextRow) is (>= 1 and <= Rows and var row, >= 1 and <= Columns and var column)
            ? (row - 1) * Columns + column - 1 : -1;
}
