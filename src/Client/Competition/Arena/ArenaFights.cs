using Google.Protobuf;
using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Competition;

/// <summary>What the fights of both arenas share.</summary>
abstract class LadderFight(EFightType type) : FightKind(type)
{
    /// <summary>The type of a record that the server made, and that it settles once it was watched.</summary>
    const int SettledByServer = 3;

    public override void EndReplay(RecordData record)
    {
        if (record.TypeId != SettledByServer) base.EndReplay(record);
        else Client.GetSiongleton().Send(MsgId.CCMD_ARENA, (int)ArenaRequest.Report, ArenaRules.Watched, record.BattleId, openWait: true);
    }

    /// <summary>A fight too long to be sent counts without its record.</summary>
    protected static ByteString Sendable(string record) =>
        ByteString.CopyFromUtf8(record) is { Length: <= ArenaRules.LongestRecord } bytes ? bytes : ByteString.Empty;
}

sealed class ArenaFight() : LadderFight(EFightType.Arena)
{
    public override void Report(FightOutcome outcome) => Send(MsgId.CCMD_ARENA,
        new Msg.RecordData { Record = Sendable(outcome.Record) }, (int)ArenaRequest.Report, param2: outcome.Win ? 1 : 0, openWait: true);
}

/// <summary>Between servers only victories leave a record.</summary>
sealed class CrossArenaFight() : LadderFight(EFightType.CrossArena)
{
    public override void Report(FightOutcome outcome)
    {
        var arenas = ArenaModule.GetSiongleton();
        Send(MsgId.CCMD_CROSS_ARENA, new Msg.caRecordData
        {
            Victory = outcome.Win ? 1 : 0, Record = Sendable(outcome.Win ? outcome.Record : ""),
            TargetUid = arenas.CrossChallengeRole, TargetServerId = (uint)arenas.CrossServerId,
        }, (int)ArenaRequest.Report);
    }
}
