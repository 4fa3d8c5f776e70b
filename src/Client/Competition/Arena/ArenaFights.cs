using Google.Protobuf;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Competition;

sealed class ArenaFight() : FightKind(EFightType.Arena)
{
    public override void Report(FightOutcome outcome) => Client.GetSiongleton().Send(MsgId.CCMD_ARENA,
        new Msg.RecordData { Record = Sendable(outcome.Record) }, (int)ArenaRequest.Report, param2: outcome.Win ? 1 : 0, openWait: true);

    public override void Leave() => ToCity(UIID.Arena);

    public static void ToCityAlone() => ToCity();

    /// <summary>A fight too long to be sent counts without its record.</summary>
    public static ByteString Sendable(string record) =>
        record.Length <= ArenaRules.LongestRecord ? ByteString.CopyFromUtf8(record) : ByteString.Empty;
}

/// <summary>Between servers only victories leave a record.</summary>
sealed class CrossArenaFight() : FightKind(EFightType.CrossArena)
{
    public override void Report(FightOutcome outcome)
    {
        var enemy = ArenaModule.GetSiongleton().Cross.Challenged;
        Client.GetSiongleton().Send(MsgId.CCMD_CROSS_ARENA, new Msg.caRecordData
        {
            Victory = outcome.Win ? 1 : 0, Record = ArenaFight.Sendable(outcome.Win ? outcome.Record : ""),
            TargetUid = enemy?.RoleId ?? 0, TargetServerId = (uint)(enemy?.ServerId ?? 0),
        }, (int)ArenaRequest.Report);
    }

    public override void Leave() => ToCity(UIID.Arena, UIID.PeakArena);
}
