using Qingshi.Engine.UI;
using Xunit.Abstractions;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>
/// Whoever writes Chinese has his last word underlined until he confirms it, often with Enter. Whatever he does instead, what stands in
/// the field is what counts; and an Enter too many costs him nothing.
/// </summary>
public sealed class ScribeTests(ITestOutputHelper output)
{
    const int FewestFields = 20, FewestWays = 120;

    /// <summary>What is wrong with a field, and the ways to it.</summary>
    readonly SortedDictionary<string, SortedSet<string>> _faults = new(StringComparer.Ordinal);
    int _ways;

    [Fact]
    public void What_stands_in_a_field_is_what_counts()
    {
        using var game = new GameWorld();
        game.Expect("connect 127.0.0.1"); // whoever signs in looks for a server
        int fields = 0;
        foreach (string page in Sample.Names)
        {
            foreach (string field in Scribe.FieldsOf(page))
            {
                fields++;
                Try(game.Driver, new(game.Driver, page, field));
            }
        }
        output.WriteLine($"{fields} fields, {_ways} ways to go on");
        Assert.True(_faults.Count == 0, string.Join('\n', _faults.Select(fault => $"{fault.Key}: {string.Join(", ", fault.Value)}")));
        Assert.True(fields > FewestFields && _ways > FewestWays, "He has hardly tried anything.");
    }

    void Try(ScreenDriver driver, Scribe scribe)
    {
        scribe.Write();
        if (scribe.Field.Kind == FieldKind.Digits)
        {
            Count(driver, scribe);
            return;
        }
        string[] others = scribe.OtherFields, free = [.. Scribe.Buttons.SelectMany(button => Press(scribe, button))];
        foreach (string other in others) GoOn(scribe, "a click into another field", () => scribe.Click(other));
        GoOn(scribe, "a click at its beginning", scribe.ClickAtBeginning);
        GoOn(scribe, "Tab", () => driver.Press(Key.Tab));
        GoOn(scribe, "a look at another window", scribe.LookElsewhere);
        GoOn(scribe, "closing and opening the page", scribe.Reopen);

        var (meant, ended) = (scribe.Outcome(Word.Finished), scribe.Outcome(Word.Late, () => driver.Press(Key.Enter)));
        if (!ended.Sent.Concat(ended.Kept).SequenceEqual(meant.Sent.Concat(meant.Kept)))
            Note(scribe, "takes the key that ends a word", "Enter");

        scribe.Write();
        driver.Press(Key.Enter);
        foreach (string request in Scribe.Sent.Except(free))
            Note(scribe, "sends by Enter what no click sends for nothing", request.Split(' ')[0]);
    }

    /// <summary>What the button sends, if a click on it costs nothing.</summary>
    string[] Press(Scribe scribe, (string Path, string Name, bool Spends) button)
    {
        GoOn(scribe, button.Name, () => scribe.Click(button.Path));
        scribe.Write();
        scribe.Click(button.Path);
        if (scribe.IsPutOut) Note(scribe, "is emptied, but doesn't take the next word", button.Name);
        return button.Spends ? [] : Scribe.Sent;
    }

    void GoOn(Scribe scribe, string way, Action goOn)
    {
        _ways++;
        var (sent, kept) = scribe.Outcome(Word.Finished, goOn);
        foreach (var word in new[] { Word.Forgotten, Word.Late })
        {
            var outcome = scribe.Outcome(word, goOn);
            if (!outcome.Sent.SequenceEqual(sent)) Note(scribe, "is sent without the underlined word", way);
            else if (kept.Except(outcome.Kept).Any()) Note(scribe, "loses or moves the underlined word", way);
        }
    }

    /// <summary>Whoever chooses a number means another one, also the second time.</summary>
    void Count(ScreenDriver driver, Scribe scribe)
    {
        foreach (var (way, choose) in new (string, Action)[] { ("a second click", scribe.ClickAtBeginning), ("Tab", TabAround) })
        {
            _ways++;
            scribe.Open();
            scribe.ClickAtBeginning();
            driver.Type("2");
            choose();
            driver.Type("3");
            if (scribe.Field.Text != "3") Note(scribe, $"has {scribe.Field.Text} for 3", way);
        }

        void TabAround()
        {
            do driver.Press(Key.Tab);
            while (!scribe.Field.HasFocus);
        }
    }

    void Note(Scribe scribe, string fault, string way)
    {
        string key = $"{scribe.Name} {fault}";
        if (!_faults.TryGetValue(key, out var ways)) _faults[key] = ways = new(StringComparer.Ordinal);
        ways.Add(way);
    }
}
