using Qingshi.Tables;

namespace JsonData;

/// <summary>An entry in the menu of the hub or of the first week, with the looks of its page.</summary>
public abstract class ActivityTab
{
    public int ID;
    public string name = "";
    public int order, menuword1, menuword2, ui, banner;
    public string slogan = "", colour = "";
}

public sealed class Activity : ActivityTab
{
    /// <summary>After so many days it begins anew; 0 for never.</summary>
    public int days;
}

/// <summary>A page of the seven-day event with its goals.</summary>
public sealed class SevendaysData : ActivityTab
{
    public int[] param = [];
}

public sealed class SevenChargeData
{
    public int id;
    public string[] condition = [];
    public AwardData[] award = [];
    public int days;
}

/// <summary>The sign-in gift of a day; the key is month × 100 + day.</summary>
public sealed class LoginReward
{
    public int ID, ItemId, ItemNum, SignMonth, GeneralAward;
    /// <summary>VIP level that doubles the gift, 0 none.</summary>
    public int vipLevel;
    public int vipIconID, spend;
}

/// <summary>A gift for seconds spent online, by band of player levels.</summary>
public sealed class OnLine
{
    public int id, min_lvl, max_lvl, time;
    public Reward[] reward = [];
}

/// <summary>A lucky wheel; its days are written 2024.01.31.</summary>
public sealed class CompassLottery
{
    public int ID, title;
    public string start_time = "", end_time = "";
    public RewardPoint[] condition_item = [];
    public Reward[] award_item = [];
}

/// <summary>Rewards of a bracket of ranks in the limited hero event.</summary>
public sealed class LimitHero
{
    public int id, rank1, rank2;
    public AwardData[] reward = [];
}

public sealed class Question
{
    public int ID;
    public string problem = "", option1 = "", option2 = "", option3 = "", option4 = "";
    /// <summary>The letter of the right answer, A to D.</summary>
    public string correct = "";
}

/// <summary>A daily task (type 1), a weekly task (2) or a chest for activity points.</summary>
public sealed class DailyTask
{
    public int id, type;
    public string name = "";
    public int icon, tasktype, conditions;
    public string desc = "";
    public RewardPoint[] rewardpoint = [];
    public int point, open, end, forward;
}

/// <summary>A main task (type 1), a branch task (2) or an achievement.</summary>
public sealed class Task
{
    public int ID, pretask, type;
    public string taskname = "";
    public int show;
    /// <summary>Kinds 3 and 4 have a stage as <see cref="condition"/>.</summary>
    public int tasktype;
    public long condition;
    public string desc = "";
    public RewardPoint[] award = [];
    public int icon, forward, open, end;
}

/// <summary>A tab of the guide to growing stronger.</summary>
public sealed class StrongerList
{
    public int ID;
    public string name = "";
    public int type, resid;
}

/// <summary>An entry of that guide; its <see cref="tasktype"/> is the tab.</summary>
public sealed class StrongerIntroduce
{
    public int ID;
    public string name = "";
    public int openlevel;
    public string desc = "";
    public int tasktype, icon, forward;
}
