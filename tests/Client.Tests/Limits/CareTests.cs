using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Xunit.Abstractions;

namespace Qingshi.Client.Tests.Limits;

/// <summary>
/// Whoever has some of everything clicks once on each button, and has everything again. What takes much from him must stand in a
/// window that names it: a question, or a choice of how much. No question follows another.
/// </summary>
public sealed class CareTests(ITestOutputHelper output)
{
    const int Shares = 3, FewestClicks = 100, FewestChanges = 20;

    /// <summary>With the way to the first place that has it.</summary>
    readonly SortedDictionary<string, string> _faults = new(StringComparer.Ordinal);

    [Theory, InlineData(0), InlineData(1), InlineData(2)]
    public void What_takes_much_is_asked_before_and_only_once(int share)
    {
        using var game = Extremes.WithSomeOfAll();
        game.Remember();
        var (all, had, named, wasAsked, clicks, changes) = (Look(), Look(), "", false, 0, 0);
        var walk = new Walk(game, Restore, _ => (had, named, wasAsked) = (Look(), WindowsWords(), Walk.Front is TipView), press =>
        {
            clicks++;
            if (wasAsked && Walk.Front is TipView && WindowsWords() is var next && next != named)
                _faults.TryAdd($"{press.Button} asks again: {named} / {next}", press.Way);
            var now = Look();
            if (now.IsAs(had)) return;
            changes++;
            string lost = string.Join(", ", now.LostSince(had).Where(loss => !loss.Names.Any(named.Contains)).Select(loss => loss.Text));
            if (lost != "") _faults.TryAdd($"{press.Button} takes {lost}", press.Way);
            Restore();
        });

        var starts = Starts.All().ToArray();
        foreach (var (name, open) in starts.Chunk((starts.Length + Shares - 1) / Shares).ElementAt(share)) walk.Through(name, open);
        output.WriteLine($"{clicks} clicks, {changes} changed what he has");
        Assert.True(clicks > FewestClicks && changes > FewestChanges, $"Only {clicks} clicks, of which {changes} changed anything.");
        Assert.True(_faults.Count == 0, string.Join('\n', _faults.Select(fault => $"{fault.Key}  [{fault.Value}]")));

        Belongings Look() => game.OnServer(player => new Belongings(player));

        void Restore()
        {
            if (!Look().IsAs(all)) game.GoBack();
        }
    }

    static string WindowsWords() => Walk.Front.mask == null ? ""
        : string.Join(' ', Walk.Front.Node.GetAll<Label>().Where(label => label.Running).Select(label => label.Text));
}
