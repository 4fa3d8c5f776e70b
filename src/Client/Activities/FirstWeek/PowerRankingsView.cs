using JsonData;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Protocol;
using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Client.Activities;

/// <summary>Who leads the first week's race for power, and what each rank wins.</summary>
public sealed class PowerRankingsView : PowerRankingsViewBase, IActivityView
{
    const int Rules = 1026, PowerTab = 1020;

    RowPool<PowerRankingsNodeView> _rows = null!;
    SKColor _colour;

    public void InitActivity(ActivityTab row)
    {
        (_rows, _colour) = (new(nodeView), SKColor.Parse(row.colour));
        rules_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        powerrankings_btn.Clicked = () => RankingsMgr.Instance.OpenRank(RankingType.RANK_ALL_POWER, PowerTab);
    }

    public void RefreshActivity()
    {
        var (week, prizes) = (SevendaysMgr.Instance, JsonMgr.GetSingleton().GoalsOf(SevenActivityType.zhanlidiyi).ToArray());
        int stage = Math.Min(ActivityRules.StageEnds.Count(day => day < SevendaysMgr.GetSkyNum()), ActivityRules.FirstRankGift);
        leader.Show(week.GetRankData(0));
        stage_txt.Text = SevendaysMgr.GetSkyNum() > ActivityRules.StageEnds[^1] ? "已結算" : $"第{ActivityRules.StageEnds[stage]}日榜首可得";
        stageAward.Show(prizes[stage].award.AsItems());
        _rows.Show(prizes.Skip(ActivityRules.FirstRankGift).Index(), (row, rank) =>
        {
            (row.pennant_img.Colour, row.tittle_txt.Text) = (_colour, $"第{rank.Item.condition[0]}名");
            row.holder.Show(week.GetRankData(rank.Index));
            row.own_obj.Active = week.GetRankData(rank.Index)?.Uid == Role.Instance.RoleId;
            row.rewards.Show(rank.Item.award.AsItems());
        });
    }
}

public sealed class PowerRankingsNodeView : PowerRankingsNodeViewBase;

/// <summary>Portrait, name and power of somebody in the ranking.</summary>
public sealed class RankHolder : RankHolderBase
{
    public void Show(rank_item? who)
    {
        Node.Active = who != null;
        if (who == null) return;
        (name_txt.Text, power_txt.Text) = (who.Name, $"全軍戰力 {Util.Amount(who.Power)}");
        head.Show(who.HeadId, who.FrameId);
    }
}
