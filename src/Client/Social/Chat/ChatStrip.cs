namespace Qingshi.Client.Social;

/// <summary>
/// The last one or two lines of the chat. Short lines rise through two places; one that is too wide stands alone, and so
/// does the line after it.
/// </summary>
public sealed class ChatStrip
{
    /// <param name="Icon">The sprite of its channel.</param>
    public sealed record Line(string Text, int Icon);

    public const int Places = 2;

    bool _upperIsWide;

    public Line? Upper { get; private set; }
    public Line? Lower { get; private set; }

    /// <param name="line">The new line.</param>
    /// <param name="wide">It needs more than one place.</param>
    public void Add(Line line, bool wide)
    {
        if (!wide && Lower != null) (Upper, Lower) = (Lower, line);
        else if (!wide && Upper != null && !_upperIsWide) Lower = line;
        else (Upper, Lower, _upperIsWide) = (line, null, wide);
    }
}
