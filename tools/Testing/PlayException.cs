namespace Qingshi.Testing;

/// <summary>The game hasn't done what a player has every reason to expect.</summary>
public sealed class PlayException(string message) : Exception(message);
