namespace Qingshi.Server.Core;

/// <summary>
/// What is counted by the weeks or months of the calendar has a page for each. A clock that is ahead opens another one; the right page is
/// still here when the clock is right again.
/// </summary>
public sealed class Pages<T> where T : new()
{
    const int Most = 2;

    /// <summary>Those that were closed last.</summary>
    public List<(int Number, T Page)> Closed { get; } = [];

    /// <summary>Puts the open page away, and returns the one that takes its place.</summary>
    public T Turn(int number, T page, int next)
    {
        var known = Closed.Find(closed => closed.Number == next);
        Closed.Remove(known);
        Closed.Add((number, page));
        if (Closed.Count > Most) Closed.RemoveAt(0);
        return known.Page ?? new();
    }
}
