using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Social;

/// <summary>Answers for every <see cref="IRanking"/>, and ranks players and rivals by power and level itself.</summary>
sealed class Rankings : Feature, IRanking
{
    const int Places = 50;

    protected internal override void Register(Requests requests) => requests.From(GameFunction.Rankings).On(MsgId.CCMD_RANK_LIST, Show);

    public IEnumerable<rank_item>? Rows(World world, RankingType type) => type switch
    {
        RankingType.RANK_ALL_POWER => ByPower(world, who => (int)Math.Min(int.MaxValue, who.OwnedHeroes.Sum(hero => (long)hero.Fighting))),
        RankingType.RANK_FIVE_POWER => ByPower(world, who => null),
        RankingType.RANK_MAX_POWER => ByPower(world, who => who.OwnedHeroes.Max(hero => (int?)hero.Fighting)),
        RankingType.RANK_LV => ByPower(world, who => null).OrderByDescending(row => row.Lv),
        _ => null,
    };

    static IEnumerable<rank_item> ByPower(World world, Func<IContender, int?> power) =>
        world.Contenders.Select(who => Ranked.Row(who, power(who))).OrderByDescending(row => row.Power).ThenBy(row => row.Uid);

    /// <summary>The first places, and below them the player's own, wherever it is.</summary>
    static void Show(Call call)
    {
        var (player, world, type) = (call.Player, call.World, (RankingType)call.SubId);
        Refusal.Unless(Enum.IsDefined(type), "沒有這個排行榜。");
        var rows = world.Features.OfType<IRanking>().Select(feature => feature.Rows(world, type)).FirstOrDefault(found => found != null);
        long own = type == RankingType.RANK_GID_LV ? player.Card().Gid : player.Id;
        var list = new rankList { RankType = (int)type };
        foreach (var (index, row) in (rows ?? []).Index())
        {
            row.RankId = index + 1;
            if (index < Places || row.Uid == own) list.Items.Add(row);
        }
        call.Send(MsgId.SCMD_RANK_LIST, list);
    }
}
