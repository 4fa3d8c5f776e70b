using Qingshi.Protocol;
using Qingshi.Tables;
using static Qingshi.Protocol.MsgId;

namespace Qingshi.Client.Core;

/// <summary>
/// Lets the game play on servers that say less than its own, and keeps that from the modules: what an answer doesn't name is what was asked
/// for, and what has no answer is granted.
/// </summary>
sealed class Interpreter
{
    /// <summary>The requests whose answers say what they are about, and may not.</summary>
    static readonly Dictionary<MsgId, MsgId> s_requests = new()
    {
        [SCMD_RESP_BATTLE_END] = CCMD_BATTLE_END, [SCMD_BATTLE_TAKE_AWARD] = CCMD_BATTLE_TAKE_AWARD,
        [SCMD_BATTLE_SWEEP] = CCMD_BATTLE_SWEEP, [SCMD_BUY_BATTLETIME] = CCMD_BUY_BATTLETIME,
        [SCMD_SVEVENSTAR_CHALLENGE] = CCMD_SVEVENSTAR_CHALLENGE, [SCMD_TOWER_CHALLENGE] = CCMD_TOWER_CHALLENGE_END,
        [SCMD_CORPS_COPYFIGHT_RES] = CCMD_CORPS_COPYFIGHT_REQ, [SCMD_BUY_ITEM] = CCMD_BUY_ITEM, [SCMD_BUY_MALL] = CCMD_BUY_MALL,
    };

    /// <summary>What was asked last, by the module that answers.</summary>
    readonly Dictionary<byte, MsgHead> _asked = [];

    /// <summary>By which the server knows the next fight for the tower, if it has said so.</summary>
    uint _check = 1;

    static bool IsNeeded => !NumberedRequests.GetSiongleton().AreKnown;

    /// <summary>Another server takes the wish to challenge a star for the report of a defeat.</summary>
    public static bool IsForOwnServers(MsgHead request) =>
        request is { cmd_id: CCMD_SVEVENSTAR_CHALLENGE, param1: SevenStarRules.Begin } && IsNeeded;

    /// <summary>What the game's own server would answer, where another needn't.</summary>
    public ServerMsgObj? Ask(MsgHead request)
    {
        _asked[request.Module] = request;
        return !IsNeeded ? null : request.cmd_id switch
        {
            CCMD_SVEVENSTAR_CHALLENGE when request.param1 == SevenStarRules.Begin =>
                new(SCMD_SVEVENSTAR_CHALLENGE, request.sub_id, request.param1, 0, null),
            CCMD_TOWER_CHALLENGE => new(SCMD_TOWER_ECTYPE, 0, 0, _check, null),
            CCMD_CORPS_WORSHIP when request.sub_id != (uint)WorshipKind.Collect =>
                new(SCMD_CORPS_MEMBER_INFO, (uint)request.cmd_id, 0, 0, null),
            _ => null,
        };
    }

    public ServerMsgObj Complete(ServerMsgObj said)
    {
        if (said is { MsgId: SCMD_TOWER_ECTYPE, param2: not 0 }) _check = said.param2;
        if (!s_requests.TryGetValue(said.MsgId, out var request) || !IsNeeded) return said;
        if (!_asked.TryGetValue(request.Module(), out var asked) || asked.cmd_id != request) return said;
        _asked.Remove(request.Module());
        return said with
        {
            SubId = Either(said.SubId, asked.sub_id), param1 = Either(said.param1, asked.param1),
            param2 = Either(said.param2, request == CCMD_BUY_BATTLETIME ? asked.sub_id : asked.param2),
        };

        static uint Either(uint named, uint asked) => named != 0 ? named : asked;
    }
}
