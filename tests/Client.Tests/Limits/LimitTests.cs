using System.Text.RegularExpressions;
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Limits;

/// <summary>Pages know their limits: who has reached the top isn't promised more, and who has nothing left is led to more.</summary>
public sealed partial class LimitTests
{
    const int Halves = 2, Kingdoms = 3;

    /// <summary>With the way to the first place that has it.</summary>
    readonly SortedDictionary<string, string> _faults = new(StringComparer.Ordinal);

    [Theory, InlineData(0), InlineData(1)]
    public void Nothing_promises_more_at_the_top(int half)
    {
        using var game = Extremes.AtTheTop();
        Go(half, new(game, begin: () => { }, FindPromises, press =>
        {
            if (Promise().IsMatch(press.Told) || press is { Usable: true, Leads: false } && TheEnd().IsMatch(press.Told))
                Note($"{press.Button} {(press.Usable ? "looks usable" : "is off")}: {press.Told}", press.Way);
        }));
    }

    [Theory, InlineData(0), InlineData(1)]
    public void Every_shortage_leads_on(int half)
    {
        using var game = Extremes.WithNothing();
        Go(half, new(game, begin: () => game.OnServer(Extremes.Rob), FindIdleDots, press =>
        {
            if (!press.Leads && Shortage().IsMatch(press.Told)) Note($"{press.Button}: {press.Told}", press.Way);
        }));
    }

    /// <summary>Those of the other kingdoms don't join, but for a few whose pieces are gifts.</summary>
    [Fact]
    public void Every_lord_can_win_the_heroes_that_achievements_ask_for()
    {
        using var game = new GameWorld();
        var tables = JsonMgr.GetSingleton();
        int heroes = Enumerable.Range(0, Kingdoms).Min(own =>
            tables.GetHeroArray(false).Count(hero => hero.camp == own || hero.camp == Kingdoms));
        int stars = heroes * (int)tables.Number(HeroRules.StarLimit);
        Assert.Empty(tables.GetTaskArray().Where(task => (TaskKind)task.tasktype switch
        {
            TaskKind.Heroes => task.condition > heroes,
            TaskKind.Stars => task.condition > stars,
            _ => false,
        }).Select(task => task.desc));
    }

    void Go(int half, Walk walk)
    {
        var starts = Starts.All().ToArray();
        foreach (var (name, open) in starts.Chunk((starts.Length + 1) / Halves).ElementAt(half)) walk.Through(name, open);
        Assert.True(_faults.Count == 0, string.Join('\n', _faults.Select(fault => $"{fault.Key}  [{fault.Value}]")));
    }

    /// <summary>A red dot calls for a click, so it doesn't lie on a button that refuses it.</summary>
    void FindIdleDots(string way)
    {
        foreach (var dot in Walk.Front.Node.GetAll<UINotifyView>())
            if (dot.Running && dot.Node.Find("point_obj") is { Live: true } && dot.Node.GetAbove<Button>() is { Usable: false } button)
                Note($"{button.Node.Name} has a dot and is off: {button.Hindrance}", way);
    }

    void FindPromises(string way)
    {
        FindIdleDots(way);
        foreach (var label in Walk.Front.Node.GetAll<Label>())
            if (label.Running && Promise().IsMatch(label.Text)) Note(label.Text, way);
        foreach (var bar in Walk.Front.Node.GetAll<GrowthBar>())
            if (bar.Running && bar.exp_txt.Text.Contains('/')) Note($"still grows: {bar.exp_txt.Text}", way);
    }

    void Note(string fault, string way) => _faults.TryAdd($"{(UIID)Walk.Front.config.ID}, {fault}", way);

    [GeneratedRegex(@"升級後|提升 VIP|^.{2,8}不能超過(主公|武將)等級|^\+101$")]
    private static partial Regex Promise();

    [GeneratedRegex("最高|上限|不必再|已用完|已經掃蕩")]
    private static partial Regex TheEnd();

    [GeneratedRegex("(?<!等級)不足")]
    private static partial Regex Shortage();
}
