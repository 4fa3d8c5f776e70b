/*
 * Tries the recommended power of every challenge in simulated fights and reports those that are
 * too low or needlessly high.
 */
using Qingshi.Pack.Tables;

namespace Qingshi.Battle.Tests;

public class CampaignBalanceTests
{
    /// <summary>Where a changed sheet has made one lie, `./bench powers` finds the new one.</summary>
    [Fact]
    public void The_recommended_powers_are_those_with_which_automatic_wins_and_never_fall_on_the_way()
    {
        // A power of 10,000 must reach the rate of .9, while 8,500 must miss it.
        const double nineOfTen = .9, tooLittle = .85;
        var (trial, lies) = (new PowerTrial(new(GameTables.Make().Read)), new List<string>());
        foreach (var road in trial.Roads)
        {
            var main = road.Where(at => !at.IsAside).ToArray();
            Assert.Equal(main.Select(at => at.Power).Order(), main.Select(at => at.Power));
            // Each main challenge is judged beside the one before it, the first beside itself. One
            // that merely repeats the power before it is not tested for being too much, as the
            // order must never fall.
            lies.AddRange(main.Index().AsParallel().Select(at => Judge(at.Item, main[Math.Max(0, at.Index - 1)])).OfType<string>());
            lies.AddRange(road.Except(main).AsParallel().Select(at => Judge(at, at)).OfType<string>());
        }
        Faults.None(lies);

        // An easy place recommends what the one before it did.
        string? Judge(Challenge at, Challenge before) =>
            !trial.Suffices(at.Power, at, nineOfTen) ? $"{at.Id}: {at.Power:N0} is too little"
            : (at == before || at.Power > before.Power) && trial.Suffices(tooLittle * at.Power, at, nineOfTen)
                ? $"{at.Id}: {at.Power:N0} is too much"
                : null;
    }
}
