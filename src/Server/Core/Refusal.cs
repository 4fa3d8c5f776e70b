namespace Qingshi.Server.Core;

/// <summary>Ends a request without any change. The player reads the global text or the words given.</summary>
public sealed class Refusal : Exception
{
    public Refusal(int textId) : base($"text {textId}") => TextId = textId;

    public Refusal(string words) : base(words) { }

    public int TextId { get; }

    /// <summary>Refuses when something the request needs does not hold.</summary>
    public static void Unless(bool holds, int textId)
    {
        if (!holds) throw new Refusal(textId);
    }

    public static void Unless(bool holds, string words)
    {
        if (!holds) throw new Refusal(words);
    }
}
