using Qingshi.Engine.UI;

namespace Qingshi.Engine.Assets;

/// <summary>
/// The pictures that were taken from one bundle. The last ones are kept, the others only while somebody uses them: in an evening
/// a player sees a hundred megabytes of them.
/// </summary>
sealed class RecentPictures
{
    internal const int MostBytes = 1_500_000;

    /// <summary>What the decoder of a picture takes, beside its file.</summary>
    internal const int DecoderBytes = 40_000;

    readonly Dictionary<string, Entry> _all = [];
    readonly LinkedList<(Sprite? Picture, int Bytes)> _kept = []; // the longest unused first
    long _bytes;

    /// <param name="Place">In the list of those that are kept, or in none.</param>
    sealed record Entry(WeakReference<Sprite> Picture, LinkedListNode<(Sprite? Picture, int Bytes)> Place);

    public Sprite? Find(string name)
    {
        if (!_all.TryGetValue(name, out var entry) || !entry.Picture.TryGetTarget(out var picture)) return null;
        Keep(entry, picture);
        return picture;
    }

    public void Add(string name, Sprite picture, int bytes) =>
        Keep(_all[name] = new(new(picture), new((null, bytes + DecoderBytes))), picture);

    void Keep(Entry entry, Sprite picture)
    {
        var place = entry.Place;
        if (place.List != null) Drop(place);
        place.ValueRef.Picture = picture;
        _kept.AddLast(place);
        _bytes += place.Value.Bytes;
        while (_bytes > MostBytes && _kept.First != place) Drop(_kept.First!);
    }

    void Drop(LinkedListNode<(Sprite? Picture, int Bytes)> place)
    {
        _kept.Remove(place);
        _bytes -= place.Value.Bytes;
        place.ValueRef.Picture = null;
    }
}
