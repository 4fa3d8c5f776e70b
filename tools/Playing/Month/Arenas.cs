using Google.Protobuf;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>Whenever he has rested he challenges the best placed opponent who shows less power than he, or else the weakest.</summary>
sealed class Arenas(Lord lord)
{
    /// <summary>0 until he has been there.</summary>
    public int Rank { get; private set; }

    public int CrossRank { get; private set; }

    public void Challenge()
    {
        lord.Visit(GameFunction.Arena, AtHome);
        lord.Visit(GameFunction.CrossArena, Abroad);
    }

    void AtHome()
    {
        const MsgId Arena = MsgId.CCMD_ARENA;
        var list = lord.Ask(Arena, subId: (int)ArenaRequest.ChangeOpponents).Body<Msg.ArenaList>(MsgId.SCMD_OPEN_ARENA_RESP);
        Rank = (int)list.Rank;
        if (list.CdTime != 0) return;
        var foe = Choose(list.Objs);
        var sides = lord.Ask(Arena, subId: (int)ArenaRequest.Challenge, param2: (int)foe.Uid);
        var outcome = Fight("arena", EFightType.Arena, sides.Body<Msg.ArenaFightList>(MsgId.SCMD_RESP_ARENA_STAET), foe);
        var record = new Msg.RecordData { Record = ByteString.CopyFromUtf8(outcome.Record) };
        lord.Do(Arena, record, (int)ArenaRequest.Report, param2: outcome.Win ? 1 : 0);
        if (outcome.Win) Rank = Math.Min(Rank, (int)foe.Rank);
    }

    void Abroad()
    {
        const MsgId Arena = MsgId.CCMD_CROSS_ARENA;
        var list = lord.Ask(Arena, subId: (int)ArenaRequest.ChangeOpponents).Body<Msg.caInfo>(MsgId.SCMD_CROSS_ARENA_REFRESH);
        CrossRank = (int)list.Rank;
        if (list.CdTime != 0) return;
        var foe = Choose([.. list.Top.Concat(list.Extra).Where(place => place.Uid != lord.Role.Uid).Select(place => place.Obj[0])]);
        var sides = lord.Ask(Arena, subId: (int)ArenaRequest.Challenge, param1: foe.Uid);
        var outcome = Fight("cross arena", EFightType.CrossArena, sides.Body<Msg.ArenaFightList>(MsgId.SCMD_CROSS_ARENA_STAET), foe);
        lord.Do(Arena, new Msg.caRecordData { Victory = outcome.Win ? 1 : 0, TargetUid = foe.Uid }, (int)ArenaRequest.Report);
    }

    /// <param name="cards">The best placed first.</param>
    Msg.ArenaObj Choose(IList<Msg.ArenaObj> cards) =>
        cards.FirstOrDefault(card => card.Power < lord.Power) ?? cards.MinBy(card => card.Power)!;

    /// <summary>One record a day goes to the server, which checks it.</summary>
    FightOutcome Fight(string mode, EFightType type, Msg.ArenaFightList sides, Msg.ArenaObj foe) =>
        lord.Fight(mode, type, Lord.Placed(sides.OwnFighters, lord.Knows.LineUps.Pve), [Lord.Placed(sides.Fighters, foe.Pvpdefend)],
            records: type == EFightType.Arena && lord.FirstToday("record"));
}
