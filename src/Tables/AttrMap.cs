namespace Qingshi.Tables;

/// <summary>Amounts by attribute, in the order in which lists show them: that in which they were first put in.</summary>
public sealed class AttrMap : OrderedDictionary<Attr, float>
{
    public AttrMap() { }

    public AttrMap(IEnumerable<KeyValuePair<Attr, float>> amounts) : base(amounts) { }

    /// <summary>0 for an attribute that isn't there.</summary>
    public float Of(Attr attr) => TryGetValue(attr, out float amount) ? amount : 0;

    public void Plus(Attr attr, float amount) => this[attr] = Of(attr) + amount;

    public void Plus(IEnumerable<KeyValuePair<Attr, float>> amounts)
    {
        foreach (var (attr, amount) in amounts) Plus(attr, amount);
    }
}
