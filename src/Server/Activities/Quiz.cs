using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

/// <summary>The client asks and marks the questions. The server pays once in each sitting, for ten answers at most.</summary>
sealed class Quiz : Feature
{
    /// <summary>
    /// So long after the end of a sitting it still takes the answers of those whom that has interrupted, also by way of a new line.
    /// </summary>
    static readonly TimeSpan s_grace = TimeSpan.FromMinutes(10);

    protected internal override void Register(Requests requests) => requests.From(GameFunction.Quiz).On(MsgId.CCMD_QUESTION_AWARD, HandIn);

    protected internal override void Refresh(Player player)
    {
        int state = SittingEnds(player.World) is not { } ends ? QuizRules.Closed
            : player.HasDoneToday(Name(ends)) ? QuizRules.Taken : QuizRules.Open;
        if (state == player.Role.Questions) return;
        player.Role.Questions = state;
        player.SendRecord();
    }

    static DateTime? SittingEnds(World world, TimeSpan ago = default) => world.Tables.SittingEnds(world.Now.DateTime - ago);

    static string Name(DateTime sitting) => $"quiz.{sitting.Hour}";

    /// <summary>
    /// With the number of right answers, of those that were left open, and the time of the first question: the answers may have waited for
    /// a line until the next sitting.
    /// </summary>
    static void HandIn(Call call)
    {
        var (player, role, right, open) = (call.Player, call.Player.Role, call.SubId, call.Param2);
        var age = TimeSpan.FromSeconds(call.World.Time - call.Param1);
        if ((SittingEnds(call.World) ?? SittingEnds(call.World, s_grace)) is not { } sitting
            || call.Param1 != 0 && SittingEnds(call.World, age) != sitting) throw new Refusal("這份答卷來得太晚，那一場已經結束了。");
        Refusal.Unless(player.FirstToday(Name(sitting)), "這一場已經交過卷了。");
        Refusal.Unless(right >= 0 && open >= 0 && right <= QuizRules.Questions - open, "這份答卷不能算數。");
        (role.Questions, role.QuestionsTm) = (QuizRules.Taken, call.World.Time);
        var (gold, copper) = call.World.Tables.QuizPay(right, QuizRules.Questions - open - right);
        (int Item, int Count)[] pay = [((int)ItemID.LockedGold, gold), ((int)ItemID.Cash, copper)];
        player.SendRecord();
        player.Reward(pay.Where(part => part.Count > 0));
        player.Did(DeedKind.QuizAnswered);
    }
}
