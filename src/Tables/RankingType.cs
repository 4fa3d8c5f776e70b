namespace Qingshi.Tables;

/// <summary>The rankings, numbered as messages and the table of their tabs number them.</summary>
public enum RankingType
{
    RANK_ALL_POWER = 1, RANK_FIVE_POWER, RANK_MAX_POWER, RANK_LV, RANK_GID_LV, RANK_WAR, RANK_ARENA_IMMEDIATE, RANK_ARENA_EVERYDAY,
}
