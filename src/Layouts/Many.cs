namespace System.Runtime.CompilerServices
{
    /// <summary>Lets records be used with this old framework.</summary>
    static class IsExternalInit;
}

namespace Qingshi.Layouts
{
    /// <summary>A list that equals another one with equal items, so that unchanged files cost nothing in the next build step.</summary>
    sealed class Many<T>(IEnumerable<T> items) : System.IEquatable<Many<T>>
    {
        public readonly T[] Items = items.ToArray();

        public bool Equals(Many<T>? other) => other != null && Items.SequenceEqual(other.Items);
        public override bool Equals(object? other) => Equals(other as Many<T>);
        public override int GetHashCode() => Items.Aggregate(17, static (hash, item) => hash * 31 + item!.GetHashCode());
    }
}
