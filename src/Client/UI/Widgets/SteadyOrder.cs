namespace Qingshi.Client.UI;

/// <summary>
/// The order of a list that is sorted by what changes: by who is there, what is read or done, how strong something is. While the player
/// looks at it each entry keeps its place, and new ones join at the end; when its screen is opened again, it is sorted anew.
/// </summary>
/// <param name="list">The view, or a part of it.</param>
/// <param name="aimed">
/// For a list that begins with the news: by what the entry under the player's hand is known. New ones join where he sees them, right below
/// that one, or else on top.
/// </param>
public sealed class SteadyOrder(Component list, Func<object?>? aimed = null)
{
    /// <summary>Seconds in which nobody has yet taken aim, and what was asked at the opening arrives.</summary>
    const double Settling = .5;

    object?[] _known = [];
    object? _page;
    double _turnedAt;

    /// <param name="sorted">What the list shows, as it would stand if it were opened now.</param>
    /// <param name="id">By what an entry is known.</param>
    /// <param name="page">Whatever the player chooses among: another one is another list.</param>
    public T[] Of<T>(IEnumerable<T> sorted, Func<T, object?> id, object? page = null)
    {
        if (!Equals(page, _page)) (_page, _turnedAt) = (page, Clock.RealNow);
        bool isSettled = Clock.RealNow - Math.Max(_turnedAt, list.Node.GetAbove<UIViewBase>()?.OpenedAt ?? 0) > Settling;
        double newcomers = aimed == null ? _known.Length : Array.IndexOf(_known, aimed()) + .5;
        T[] entries = [.. isSettled ? sorted.OrderBy(entry => PlaceOf(id(entry)) ?? newcomers) : sorted];
        _known = Array.ConvertAll(entries, entry => id(entry));
        return entries;
    }

    double? PlaceOf(object? id) => Array.IndexOf(_known, id) is >= 0 and var place ? place : null;
}
