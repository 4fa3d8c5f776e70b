using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Klotski;

/// <summary>The sliding puzzle. The client lays it out and plays it; here it is kept, and paid once between two resets.</summary>
sealed class Puzzle : Feature
{
    [Kept("puzzle")]
    sealed class State
    {
        public DifficultyType Difficulty { get; set; }
        public int Steps { get; set; }
        public bool IsPassed { get; set; }
        public List<klotski_data> Pieces { get; set; } = [];
        public List<klotski_data> Start { get; set; } = [];

        public void TakePiecesOff() => (Pieces, Start, Steps) = ([], [], 0);
    }

    protected internal override void Register(Requests requests)
    {
        var open = requests.From(GameFunction.Puzzle);
        open.On(MsgId.CCMD_GET_KLOTSKI, Load);
        open.On<klotski_collect>(MsgId.CCMD_SAVE_KLOTSKI, Save);
        open.On(MsgId.CCMD_KLOTSKI_RESET, Reset);
        open.On(MsgId.CCMD_KLOTSKI_REFRESH, BuyLayout);
        open.On(MsgId.CCMD_KLOTSKI_ESCAPE, BuyWayOut);
        open.On(MsgId.CCMD_KLOTSKI_CLEARANCE, Win);
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day) => player.Role.KlotskiRTime = 0;

    static void Load(Call call)
    {
        var state = call.Player.Part<State>();
        call.Send(MsgId.SCMD_GET_KLOTSKI, new klotski_collect
        {
            Type = (int)state.Difficulty, StepNumber = state.Steps, OpenKlotski = state.IsPassed ? 1 : 0,
            Klotskis = { state.Pieces }, Initialklotskis = { state.Start },
        });
    }

    /// <summary>
    /// Difficulty and layout are the client's to choose only while the board is empty. A solved one is saved again by a client whose line
    /// broke before it heard so.
    /// </summary>
    static void Save(Call call, klotski_collect board)
    {
        var (state, tables) = (call.Player.Part<State>(), call.World.Tables);
        if (state.IsPassed) return;
        Refusal.Unless(tables.GetKlotskiAewardArray(board.Type) != null && IsWhole(board, tables), "這個棋局擺得不對，沒有存下。");
        bool isTheSame = board.Type == (int)state.Difficulty && Blocks(board.Initialklotskis).SequenceEqual(Blocks(state.Start));
        Refusal.Unless(state.Start.Count == 0 || isTheSame, "這不是正在下的那一局。");
        (state.Difficulty, state.Steps) = ((DifficultyType)board.Type, Math.Max(board.StepNumber, 0));
        (state.Pieces, state.Start) = ([.. board.Klotskis], [.. board.Initialklotskis]);
    }

    static bool IsWhole(klotski_collect board, JsonMgr tables)
    {
        var (pieces, start) = (Blocks(board.Klotskis), Blocks(board.Initialklotskis));
        return KlotskiRules.Fit(pieces) && KlotskiRules.Fit(start) && !KlotskiRules.IsWon(start)
            && pieces.Select(piece => piece.Type).SequenceEqual(start.Select(piece => piece.Type))
            && pieces.Count(piece => piece.Type == ChessType.Main) == Math.Min(pieces.Length, 1)
            && board.Klotskis.Concat(board.Initialklotskis).All(IsKnown);

        bool IsKnown(klotski_data piece) => piece.Type == (int)ChessType.Main || tables.GetHeroByID(piece.HeroID) != null;
    }

    static void Reset(Call call)
    {
        var (role, state) = (call.Player.Role, call.Player.Part<State>());
        Refusal.Unless(role.KlotskiRTime < call.World.Tables.Number(KlotskiRules.ResetsADay), KlotskiRules.NoResetsLeft);
        role.KlotskiRTime++;
        state.IsPassed = false;
        state.TakePiecesOff();
        call.Send(MsgId.SCMD_KLOTSKI_RESET, subId: (int)role.KlotskiRTime);
    }

    static void BuyLayout(Call call)
    {
        call.Player.Take(ItemID.Gold, InPlay(call).reset);
        call.Player.Part<State>().TakePiecesOff();
        call.Send(MsgId.SCMD_KLOTSKI_REFRESH);
    }

    static void BuyWayOut(Call call)
    {
        if (!call.Player.Part<State>().IsPassed) call.Player.Take(ItemID.Gold, InPlay(call).clear);
        Pass(call, MsgId.SCMD_KLOTSKI_ESCAPE);
    }

    static void Win(Call call)
    {
        Refusal.Unless(KlotskiRules.IsWon(Blocks(call.Player.Part<State>().Pieces)), "主公還沒有走到出口。");
        Pass(call, MsgId.SCMD_KLOTSKI_CLEARANCE);
    }

    /// <summary>Pays once. The answer, with which the client shows the reward, comes again to one that has lost it.</summary>
    static void Pass(Call call, MsgId answer)
    {
        var state = call.Player.Part<State>();
        if (!state.IsPassed)
        {
            var level = InPlay(call);
            state.IsPassed = true;
            foreach (var award in level.reward) call.Player.Give(award.item, award.num);
            call.Player.Did(DeedKind.PuzzleSolved, level.id);
        }
        call.Send(answer);
    }

    static KlotskiAeward InPlay(Call call)
    {
        var state = call.Player.Part<State>();
        Refusal.Unless(!state.IsPassed, ErrorConst.這一局已經解開);
        Refusal.Unless(state.Pieces.Count > 0 && call.SubId == (int)state.Difficulty, "這不是正在下的那一局。");
        return call.World.Tables.GetKlotskiAewardArray(call.SubId)!;
    }

    static Block[] Blocks(IEnumerable<klotski_data> pieces) => [.. pieces.Select(piece => new Block((ChessType)piece.Type, piece.Leftid))];
}
