using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

/// <summary>The client asks and marks the questions. The server pays once in each sitting, for ten answers at most.</summary>
sealed class Quiz : Feature
{
    protected internal override void Register(Requests requests) => requests.From(GameFunction.Quiz).On(MsgId.CCMD_QUESTION_AWARD, HandIn);

    protected internal override void Refresh(Player player)
    {
        int state = SittingEnds(player.World) is not { } ends ? QuizRules.Closed
            : player.Role.QuestionsTm == ends ? QuizRules.Taken : QuizRules.Open;
        if (state == player.Role.Questions) return;
        player.Role.Questions = state;
        player.SendRecord();
    }

    static long? SittingEnds(World world) =>
        world.Tables.SittingEnds(world.Now.DateTime) is { } ends ? new DateTimeOffset(ends, world.Now.Offset).ToUnixTimeSeconds() : null;

    static void HandIn(Call call)
    {
        var (player, role, right) = (call.Player, call.Player.Role, call.SubId);
        Refusal.Unless(role.Questions != QuizRules.Taken, "這一場已經交過卷了。");
        Refusal.Unless(role.Questions == QuizRules.Open, "現在不是答題的時候。");
        Refusal.Unless(right is >= 0 and <= QuizRules.Questions, "這份答卷不能算數。");
        (role.Questions, role.QuestionsTm) = (QuizRules.Taken, SittingEnds(call.World) ?? call.World.Time);
        var (gold, copper) = call.World.Tables.QuizPay(right, QuizRules.Questions - right);
        (int Item, int Count)[] pay = [((int)ItemID.LockedGold, gold), ((int)ItemID.Cash, copper)];
        player.SendRecord();
        player.Reward(pay.Where(part => part.Count > 0));
        player.Did(DeedKind.QuizAnswered);
    }
}
