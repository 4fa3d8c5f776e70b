using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class HeroDetaiAttr : HeroDetaiAttrBase
{
    /// <summary>What lists show of a hero's attributes: the three that he is born with stand apart.</summary>
    public static IEnumerable<KeyValuePair<Attr, float>> Listed(AttrMap attributes) => attributes.Where(entry =>
        entry is { Value: >= .0001f, Key: not (Attr.LeadPower or Attr.Power or Attr.Strategy or Attr.AspRate) }
        && AttrUtil.GetAttribute(entry.Key) != "");

    public void AttrTxet(Attr attr, float num) =>
        (name_txt.Text, value_txt.Text) = (AttrUtil.GetAttribute(attr), AttrUtil.ShowText(attr, num, 0));

    public void Clear() => name_txt.Text = value_txt.Text = "";
}
