using System.Numerics;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.UI;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>
/// Clicks one place again and again, through whatever opens, closes or moves there. He means his first click, and the same button
/// once more. What he pays because a price has come under his mouse after he had clicked something else away, he pays unasked.
/// </summary>
sealed class Impatient(PlayWorld game, Action<Vector2> click)
{
    /// <summary>The results of ten draws come one by one.</summary>
    const int Clicks = 8, ClicksAfterPayment = 26;

    /// <summary>Rows of a list that do the same, and steps from the city.</summary>
    const int Alike = 3, Deepest = 12;

    /// <summary>In a share, the nearest first; what lies farther is near to the beginning of another.</summary>
    const int MostPlaces = 60;

    static readonly double[] s_pauses = [.3, 1.5];

    readonly Queue<Place[]> _ways = [];
    readonly Dictionary<string, int> _known = [];
    long _payments = -1;

    public int Swept { get; private set; }

    /// <summary>Ways that have cost him something unasked: to his first click, then the last two.</summary>
    public SortedSet<string> Unasked { get; } = new(StringComparer.Ordinal);

    /// <summary>Every share begins at other buttons of the city.</summary>
    public void Sweep(int share, int shares)
    {
        Reach([]);
        Explore([]);
        var entries = _ways.Where((_, i) => i % shares == share).ToArray();
        _ways.Clear();
        foreach (var entry in entries) _ways.Enqueue(entry);
        for (; Swept < MostPlaces && _ways.TryDequeue(out var way); Swept++)
            foreach (double pause in s_pauses) Hammer(way, pause);
    }

    void Hammer(Place[] way, double pause)
    {
        if (!Reach(way)) return;
        var (first, trail) = (Place.At(way[^1].Pixel), way[..^1].ToList()); // what was free may cost something by now
        var (taken, before, last) = (first, first, first);
        var (open, paid, most) = ("", "", Clicks);
        for (int i = 0; i < most; i++)
        {
            var place = Place.At(first.Pixel);
            if (place.IsButton) (before, last) = (taken, place); // some show first what they bring, and are paid then
            if (!place.IsEmpty) taken = place;
            trail.Add(place);
            long payments = Ledger.Payments;
            Click(place, pause);
            if (Ledger.Payments > payments)
            {
                bool unmeant = before != last;
                string there = string.Join(" > ", way.Select(step => step.Name));
                if (unmeant) Unasked.Add($"{there} … {before.Name}, {last.Name}");
                if (unmeant || i >= Clicks) return;
                (paid, most) = (last.Kind, ClicksAfterPayment);
            }
            string now = string.Join(' ', UIFace.GetSingleton().OpenList);
            if (now != open && pause == s_pauses[^1]) Explore(trail, paid);
            else if (now == open && i == 2 && paid == "" && place == first) return; // nothing happens here
            open = now;
        }
    }

    /// <summary>From the city. Where he has paid, or doesn't find his way, everything begins again as it was.</summary>
    bool Reach(Place[] way)
    {
        for (bool anew = _payments != Ledger.Payments || SceneMgr.Instance.SceneName != Scene.Main; ; anew = true)
        {
            if (anew) game.GoBack();
            else UIFace.GetSingleton().GoHome();
            _payments = Ledger.Payments;
            game.Wait(.6);
            if (way.SkipLast(1).All(Follow) && way is [] or [.., { Stands: true }]) return true;
            if (anew) return false;
        }
    }

    bool Follow(Place step)
    {
        if (!step.Stands) return false;
        Click(step, 1.2);
        return true;
    }

    void Click(Place place, double pause)
    {
        click(place.Pixel);
        game.Wait(pause);
        game.Until(() => !SceneMgr.Instance.IsLoadingScene && !CanvasView.Instance.IsWaiting);
        if (SceneMgr.Instance.SceneName == Scene.Game && !Fights.Instance.IsSettled) game.WatchFight();
    }

    /// <param name="paid">What has led here by a payment: after each one he tries the same results anew.</param>
    void Explore(IReadOnlyCollection<Place> way, string paid = "")
    {
        if (way.Count >= Deepest || SceneMgr.Instance.SceneName == Scene.Login) return;
        foreach (var place in Place.All())
        {
            string kind = paid.StartsWith(place.Screen) ? place.Kind : paid + place.Kind;
            if ((_known[kind] = _known.GetValueOrDefault(kind) + 1) <= (place.IsInList ? Alike : 1)) _ways.Enqueue([.. way, place]);
        }
    }
}
