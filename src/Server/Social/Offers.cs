using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Social;

/// <summary>The feature that knows who is in a legion with whom.</summary>
public interface ILegions
{
    /// <summary>The members of the player's legion, himself too; nobody when he has none.</summary>
    IEnumerable<IContender> Fellows(Player player);
}

/// <summary>A feature that logs fights, which their fighters may show in the chat.</summary>
public interface IFightLog
{
    IEnumerable<Msg.RecordInfo> FightsOf(Player player);
}

/// <summary>A feature that has a ranking to show.</summary>
public interface IRanking
{
    /// <summary>The best first, their places not yet numbered; null for a ranking of another feature.</summary>
    IEnumerable<rank_item>? Rows(World world, RankingType type);
}

public static class Ranked
{
    /// <summary>A player's row, with the power that his card shows unless another is given.</summary>
    public static rank_item Row(IContender who, int? power = null) => new()
    {
        Uid = who.Id, Name = who.Name, Lv = who.Level, Country = who.Camp, HeadId = who.HeadId, FrameId = who.FrameId,
        Power = power ?? who.Power(LineUpKind.Defence), Num = who.OwnedHeroes.Count(),
    };
}
