using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>
/// Ends a request without any change. The player reads the words given. What the client says as well, before it asks, stands once, in
/// <c>Tables</c>: beside its rule, or in <see cref="ErrorConst"/> when the texts have a number for it.
/// </summary>
public sealed class Refusal : Exception
{
    public Refusal(ErrorConst text) : base($"{text}") => Text = text;

    public Refusal(string words) : base(words) { }

    /// <summary>Null for a refusal in words of its own.</summary>
    public ErrorConst? Text { get; }

    /// <summary>Sends the true state before the notice, to a client that has drawn its success without waiting for it.</summary>
    public Action<Player>? Correction { get; set; }

    /// <summary>Refuses when something the request needs does not hold.</summary>
    public static void Unless(bool holds, ErrorConst text)
    {
        if (!holds) throw new Refusal(text);
    }

    public static void Unless(bool holds, string words)
    {
        if (!holds) throw new Refusal(words);
    }
}
