using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

public sealed class RankingsModule : ModuleBase<RankingsModule>
{
    protected override void Register()
    {
        On<rankList>(MsgId.SCMD_RANK_LIST, OnGetRank);
        OnEvenEmpty<war_rank>(MsgId.SCMD_WAR_HURT_LIST, OnWarRank);
    }

    protected override void SignedOut() => RankingsMgr.Instance.Clear();

    static void OnGetRank(rankList list) => Take((RankingType)list.RankType, [.. list.Items]);

    static void OnWarRank(ServerMsgObj msg, war_rank list) => Take(RankingType.RANK_WAR, [.. list.RankList]);

    static void Take(RankingType type, List<rank_item> rows)
    {
        RankingsMgr.Instance.SetPlayerInfo(type, rows);
        Tell(EventConst.UPDATERANKINGSINFO, rows);
    }
}
