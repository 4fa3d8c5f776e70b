using Qingshi.Client.Core;

namespace Qingshi.Playing;

/// <summary>Notes which events pass through the bus, whatever they carry.</summary>
public sealed class Heard
{
    public List<string> Names { get; } = [];

    public void To(params ReadOnlySpan<string> names)
    {
        foreach (string name in names) ZEventSystem.Register(name, new Ear(name, Names), nameof(Ear.Hear));
    }

    sealed class Ear(string name, List<string> names)
    {
        public void Hear(params object?[] args) => names.Add(name);
    }
}
