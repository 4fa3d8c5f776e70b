using Qingshi.Client.Core;
using Qingshi.Client.Tests.Mischief;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Xunit.Abstractions;

namespace Qingshi.Client.Tests;

/// <summary>At every screen a finger gets to read what the mouse does: the tip of a thing, without using it.</summary>
public sealed class FingerTests(ITestOutputHelper output)
{
    const double Glance = .1, Rest = .7;
    const int FewestTips = 50;

    readonly List<string> _faults = [];
    int _tips;

    static string Open => string.Join(' ', UIFace.GetSingleton().OpenList.Where(screen => screen != UIID.Tips));

    /// <summary>What stands in the panel beside a thing; nothing without one.</summary>
    static string Tip => UIFace.GetSingleton().GetCtrl(UIID.Tips)?.GetView() is { } tips
        ? string.Join(' ', tips.Node.GetAll<Label>().Where(label => label.Running && label.Text != "").Select(label => label.Text))
        : "";

    [Fact]
    public void A_finger_reads_what_the_mouse_reads()
    {
        using var game = new GameWorld();
        var known = new HashSet<string>();
        foreach (string sample in Sample.Names)
        {
            Show(sample);
            foreach (var place in Place.All())
                if (known.Add(place.Part)) Read(game.Driver, sample, place);
        }
        output.WriteLine($"{known.Count} places, {_tips} with a tip");
        Assert.True(_tips >= FewestTips, $"Only {_tips} places have a tip.");
        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
    }

    void Read(ScreenDriver player, string sample, Place place)
    {
        string before = Open;
        player.Point(place.Pixel);
        Pass(Rest);
        if (Tip is not { Length: > 0 } tip) return;
        _tips++;
        string name = $"{sample}, {place.Part}: {tip.Split(' ', '\n')[0]}";

        player.Tap(place.Pixel, Rest);
        Pass(Glance);
        if (Open != before)
        {
            _faults.Add($"{name}: a finger that stays to read the tip clicks, and leads from {before} to {Open}");
            Show(sample);
        }

        player.Click(place.Pixel);
        Pass(Glance);
        if (Open != before) Show(sample);
        else if (Tip == tip)
        {
            player.Tap(place.Pixel);
            Pass(Glance);
            if (Tip != tip) _faults.Add($"{name}: after a click of the mouse the tip can be read, after a tap it is gone");
        }
    }

    static void Show(string sample)
    {
        Sample.Open(sample);
        Pass(1);
    }

    /// <summary>Few long frames get there as well as many short ones.</summary>
    static void Pass(double seconds)
    {
        const int Frames = 4;
        for (int i = 0; i < Frames; i++) Display.Frame(seconds / Frames);
    }
}
