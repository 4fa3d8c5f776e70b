namespace Qingshi.Testing;

/// <summary>The game hasn't done what a player has every reason to expect.</summary>
public sealed class PlayException(string message) : Exception(message)
{
    /// <param name="awaited">Its name, or the code that asks for it.</param>
    /// <param name="instead">What there was to see.</param>
    public static PlayException Missing(string awaited, string instead = "") =>
        new($"It doesn't come: {string.Join(' ', awaited.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))}. {instead}");
}
