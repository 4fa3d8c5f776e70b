using System.Collections.Concurrent;
using Qingshi.Protocol;
using Qingshi.Server.Social;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>Banquets, consorts and the sliding puzzle.</summary>
sealed class Leisure(Lord lord)
{
    const int ShortFeast = 1, LongFeast = 4, LongFeastsAtOnce = 2, CultivationsADay = 3, GoldKept = 150;
    const int PuzzleSeconds = 240, BoardsKnown = 3;

    static readonly ConcurrentDictionary<int, List<(int Piece, int Step)>> s_solutions = [];

    readonly Dictionary<int, long> _lastFeasted = [];

    JsonMgr Tables => lord.Tables;
    IList<BoozeData> Seats => lord.Knows.Latest(MsgId.SCMD_BANQUET_SYNC).Read<BoozeMsg>().BoozeList;

    public void Attend()
    {
        lord.Visit(GameFunction.Banquet, Feast);
        lord.Visit(GameFunction.Consorts, Cultivate);
    }

    /// <summary>One of the fixed boards each evening.</summary>
    public void Puzzle() => lord.Visit(GameFunction.Puzzle, () =>
    {
        const int Difficulty = (int)DifficultyType.Limit;
        var last = lord.Ask(MsgId.CCMD_GET_KLOTSKI).Body<klotski_collect>(MsgId.SCMD_GET_KLOTSKI);
        if (last.OpenKlotski == 1) lord.Do(MsgId.CCMD_KLOTSKI_RESET);
        var row = Tables.GetKlotskiSortArray()[lord.Diary.Day % BoardsKnown];
        var (blocks, moves) = (row.Blocks(), s_solutions.GetOrAdd(row.id, _ => KlotskiRules.Solve(row.Blocks())!));
        var board = new klotski_collect { Type = Difficulty, StepNumber = moves.Count, Initialklotskis = { blocks.Select(Piece) } };
        foreach (var (piece, step) in moves) blocks[piece] = blocks[piece] with { Pos = blocks[piece].Pos + step };
        board.Klotskis.Add(blocks.Select(Piece));
        lord.Wait(PuzzleSeconds);
        lord.Do(MsgId.CCMD_SAVE_KLOTSKI, board);
        lord.Do(MsgId.CCMD_KLOTSKI_CLEARANCE, subId: Difficulty);

        klotski_data Piece(Block block) => new() { Type = (int)block.Type, Leftid = block.Pos, HeroID = lord.Five[0].Id };
    });

    /// <summary>His five take turns at the long feasts, which bring their pieces; the reserves sit at the short ones.</summary>
    void Feast()
    {
        foreach (var (place, _) in Seats.Index().Where(seat => seat.Item.HeroId != 0 && seat.Item.StartTime <= lord.Time))
            lord.Do(MsgId.CCMD_BANQUET_TAKE_AWARD, subId: place);
        IEnumerable<Msg.HeroMsg> reserves = Team.Reserves(lord);
        for (int place = 0; place < BanquetRules.GuestSeat && lord.Level >= BanquetRules.OpenLevel(Tables, place); place++)
        {
            int feast = place < LongFeastsAtOnce ? LongFeast : ShortFeast;
            var guests = feast == LongFeast ? lord.Five.OrderBy(hero => _lastFeasted.GetValueOrDefault(hero.Id)) : reserves;
            int hero = guests.Select(guest => guest.Id).Except(Seats.Select(seat => seat.HeroId)).FirstOrDefault();
            if (Seats[place].HeroId != 0 || hero == 0 || !CanAfford(feast)) continue;
            lord.Do(MsgId.CCMD_BANQUET_CHANGE, subId: feast, param1: (uint)hero, param2: place);
            if (feast == LongFeast) _lastFeasted[hero] = lord.Time;
        }
    }

    bool CanAfford(int feast) =>
        Tables.GetDinnerConfigValue(feast)!.payfor is [var money, var price] && lord.Knows.Count(money) >= 2 * price;

    /// <summary>He visits the consort whom he has seen least, and takes every result.</summary>
    void Cultivate()
    {
        if (lord.Gold < GoldKept + CultivationsADay * Tables.Number(ConsortRules.CultivatePrice) || !lord.FirstToday("consorts")) return;
        var consort = lord.Knows.Latest(MsgId.SCMD_COPPERPEACOCK_DATA).Read<CopperPeacoc>().Peacocks
            .Where(consort => consort.Enable).MinBy(consort => consort.RefNum)!;
        for (int visit = 0; visit < CultivationsADay; visit++)
        {
            lord.Do(MsgId.CCMD_COPPERPEACOCK_CULTIVATE, param2: (int)consort.Id);
            lord.Do(MsgId.CCMD_COPPERPEACOCK_CULTIVATE, subId: ConsortRules.Accept, param2: (int)consort.Id);
        }
    }
}
