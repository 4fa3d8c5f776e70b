using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

/// <summary>The ranking of the first week, among players who began in the same days and rivals who are about as far.</summary>
sealed class PowerRace(JsonMgr tables) : Feature
{
    /// <summary>By so many levels the rivals may be beyond the day's goal of the level race.</summary>
    const int Lead = 10;
    const int Listed = 10;

    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_SEVENDAYS_RANKING, Show);

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        foreach (var (stage, ends) in ActivityRules.StageEnds.Index())
            if (player.DayIndex(last) < ends && ends <= player.DayIndex(day)) Settle(player, stage, ends);
    }

    void Settle(Player player, int stage, int day)
    {
        var standings = Standings(player, day - 1);
        int place = standings.FindIndex(row => row.Uid == player.Id);
        bool isLast = stage == ActivityRules.FirstRankGift;
        if (isLast) player.Part<Result>().Standings = standings;
        if (place < 0 || place > 0 && !isLast) return;
        if (tables.GoalsOf(SevenActivityType.zhanlidiyi).ElementAtOrDefault(stage + place) is { } prize)
            player.MailGifts("戰力爭鋒", $"第{day}日結算，主公的戰力名列第{place + 1}，特此獎賞。", prize.award);
    }

    void Show(Call call) => call.Send(MsgId.SCMD_SEVENDAYS_RANKING, new war_rank
    {
        RankList = { call.Player.Part<Result>().Standings ?? Standings(call.Player, call.Player.DayIndex()) },
    });

    List<rank_item> Standings(Player player, int day)
    {
        int level = FirstWeek.Needs(tables.GoalsOf(SevenActivityType.chongjikuanghuan).Take(day + 1).Last()) + Lead;
        IEnumerable<IContender> field =
        [
            .. player.World.Players.Where(other => Math.Abs(other.FirstDay().DayNumber - player.FirstDay().DayNumber) < FirstWeek.Length),
            .. player.World.Rivals.Where(rival => rival.Level <= level),
        ];
        return [.. field.OrderByDescending(FirstWeek.PowerOf).Take(Listed).Select((who, place) => new rank_item
        {
            RankId = place + 1, Uid = who.Id, Name = who.Name, HeadId = who.HeadId, FrameId = who.FrameId, Power = FirstWeek.PowerOf(who),
        })];
    }

    [Kept("activities.power-race")]
    sealed class Result
    {
        /// <summary>As they were when the week ended.</summary>
        public List<rank_item>? Standings { get; set; }
    }
}
