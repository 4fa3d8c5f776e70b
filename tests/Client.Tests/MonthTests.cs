using Qingshi.Playing.Month;
using Qingshi.Tables;

namespace Qingshi.Client.Tests;

public sealed class MonthTests
{
    [Fact]
    public async Task A_keen_player_gets_through_his_first_days_as_the_economy_promises()
    {
        var diary = await Routine.Play(days: 3, seed: 1, Habit.Keen);
        Faults.None(Verdict.Of(diary, Routine.Tables()).Where(finding => !finding.Holds).Select(finding => $"{finding}"),
            "What he does, also with a new function, stands in tools/Playing/Month.");
        Assert.Contains(GameFunction.War, diary.FirstUsed.Keys);
    }
}
