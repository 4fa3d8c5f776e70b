namespace Qingshi.Server.Core;

/// <summary>
/// Marks a class as state that the server keeps, see <see cref="Parts.Part{T}"/>. Every field of it comes back as it was, whatever
/// its access: numbers, texts, times, messages, tuples, sealed classes, and lists, sets, queues and dictionaries of these. An object
/// that stands in two places comes back as two, so refer to things by their ids. The server doesn't start with any other shape.
/// </summary>
/// <param name="name">What it goes by on disk. The class may be renamed and moved; this name never changes.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class KeptAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>
    /// A new field needs no new version, nor does one with a new name that keeps its old one on disk, by a
    /// <see cref="System.Text.Json.Serialization.JsonPropertyNameAttribute"/>. One that goes or changes its type does. What older versions
    /// kept passes through the class's <c>static void Upgrade(JsonObject kept, int version)</c>, if it has one, and fields that are gone
    /// are then dropped.
    /// </summary>
    public int Version { get; init; } = 1;
}
