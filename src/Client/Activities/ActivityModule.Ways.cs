using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

// What the gifts of the day and of the hub still hold, for who looks for an item.
partial class ActivityModule
{
    void SupplyWays()
    {
        ItemWays.Supply(UIID.TreasurePot, new(_ => PotOffer.Left > 0 ? "" : Way.UsedUp));
        ItemWays.Supply(UIID.EightLottery, new(_ => ItemMgr.Instance.compass != null ? "" : Way.NotToday));
        ItemWays.Supply(UIID.GetPower, new(_ => Me.isRecover == MealState.Served ? "" : $"{Next(DailyHours.Meal)}開飯"));
        ItemWays.Supply(UIID.AnswerQuestion, new(_ => Me.Question == QuizRules.Open ? "" : $"{Next(DailyHours.Quiz)}開場"));
        ItemWays.Supply(UIID.SignIn, new(way => WhyNotSigned(way.Item)));
        ItemWays.Supply(UIID.OnLineGift, new(way => WhyNotOnLine(way.Item)));
        ItemWays.Supply(UIID.Activity, new(way => ActivityWith(way.Item) != null ? "" : Way.Taken, way =>
        {
            var hub = UIFace.GetSingleton().Open(UIID.Activity);
            Tell(EventConst.ONSELECTACTIVITY, (int)ActivityWith(way.Item)!);
            return hub;
        }));
    }

    static DailyHours Next(string kind) => JsonMgr.GetSingleton().NextOf(kind, TimeMgr.GetServerTime());

    /// <summary>Today's gift can be had, and those of missed days; the others of the month come later.</summary>
    static string WhyNotSigned(int item)
    {
        var (tables, today) = (JsonMgr.GetSingleton(), TimeMgr.GetServerTime());
        var gifts = tables.GetRewardByMonth(today.Month).Take(DateTime.DaysInMonth(today.Year, today.Month)).ToList();
        if (tables.IsPieces(item) && gifts[0].GeneralAward is var hero && hero != item) return $"本月是{tables.GetHeroByID(hero)!.name}";
        int place = gifts.FindIndex(Math.Min(Me.GetSigninTime(1), gifts.Count), gift => gift.ItemId == item);
        return place < 0 ? "本月已領完" : place < today.Day ? "" : $"本月{place + 1}日起";
    }

    /// <summary>Other levels have other gifts.</summary>
    static string WhyNotOnLine(int item)
    {
        var gifts = OnLineMgr.Instance.onLineList.Where(gift => gift.reward.Any(thing => thing.item == item)).ToArray();
        return gifts.Length == 0 ? "現在的獎勵裡沒有" : gifts.All(OnLineMgr.Instance.IsTaken) ? Way.TakenToday : "";
    }

    /// <summary>Where the hub still gives an item, what is free first.</summary>
    ActivityType? ActivityWith(int item) => CActivity.Keys.Where(IsActivityOpen).OrderBy(GetActivityOwner).Cast<ActivityType?>()
        .FirstOrDefault(type => Configs(type!.Value).Any(goal => goal.State == 0 && goal.Reward.Any(gift => gift.Id == item)));
}
