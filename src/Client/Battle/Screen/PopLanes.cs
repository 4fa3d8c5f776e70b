using System.Numerics;
using Qingshi.Engine.Drawing;
using SkiaSharp;

namespace Qingshi.Client.Battle;

/// <summary>A text on its way up. Places are in units from the middle of the screen, y upwards.</summary>
sealed class PopObj(PopText text, Vector2 size, Vector2 foot)
{
    public PopText Text => text;
    public Vector2 Size => size;

    /// <summary>Over the head of the one whom it is about.</summary>
    public Vector2 Foot => foot;

    public Vector2 Place { get; set; }
    public float Age { get; set; }

    public SKRect Covers => Area.Around(Place.X, Place.Y, size.X, size.Y);

    /// <summary>All that it covers from now until it is gone.</summary>
    public SKRect Lane => Covers with { Bottom = Covers.Bottom + PopLanes.Rise * (PopLanes.Life - Age) };
}

/// <summary>
/// Gives each text of a fight a lane of its own. All rise at one speed, so that those who begin apart stay apart; a text
/// for which there is no room near its unit has to wait.
/// </summary>
sealed class PopLanes
{
    public const float Life = 1, FadeTime = .2f, Rise = 44;

    /// <summary>The height of the two sides' bars at the top of the screen.</summary>
    const float Bars = 140;

    /// <summary>Seconds after which a text counts as read.</summary>
    const float Read = .5f;

    /// <summary>Where a text may begin, counted from its foot, the best first. Aside it is sooner taken for a neighbour's.</summary>
    static readonly Vector2[] s_offsets =
    [
        .. from aside in Enumerable.Range(-5, 11)
        from up in Enumerable.Range(0, 14)
        let offset = new Vector2(40 * aside, 16 * up)
        orderby (offset * new Vector2(1.3f, 1)).LengthSquared()
        select offset,
    ];

    readonly List<PopObj> _texts = [];

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<PopObj> Texts => _texts;

    /// <summary>What no text may cover: the emblems and names of skills.</summary>
    public List<SKRect> KeptClear { get; } = [];

    public bool TryAdd(PopObj text)
    {
        if (!FindLane(text)) return false;
        _texts.Add(text);
        return true;
    }

    public void Advance(float seconds)
    {
        for (int i = _texts.Count - 1; i >= 0; i--)
        {
            var text = _texts[i];
            (text.Age, text.Place) = (text.Age + seconds, text.Place + new Vector2(0, Rise * seconds));
            if (text.Age >= Life) _texts.RemoveAt(i);
        }
        // An emblem has come where a text is: one that is still new goes elsewhere.
        for (int i = _texts.Count - 1; i >= 0; i--)
            if (_texts[i] is var text && !IsClear(text.Covers) && (text.Age > Read || !FindLane(text))) _texts.RemoveAt(i);
    }

    bool FindLane(PopObj text)
    {
        var half = (Display.Units - text.Size) / 2;
        foreach (var offset in s_offsets)
        {
            var place = text.Foot + offset + new Vector2(0, text.Size.Y / 2);
            text.Place = new(Math.Clamp(place.X, -half.X, half.X), Math.Min(place.Y, half.Y - Bars - Rise * Life));
            if (IsClear(text.Lane) && IsAlone(text)) return true;
        }
        return false;
    }

    bool IsClear(SKRect area)
    {
        foreach (var kept in KeptClear)
            if (kept.IntersectsWith(area)) return false;
        return true;
    }

    bool IsAlone(PopObj text)
    {
        var area = text.Covers;
        foreach (var other in _texts)
            if (other != text && other.Covers.IntersectsWith(area)) return false;
        return true;
    }
}
