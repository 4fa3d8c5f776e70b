using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class HeroDetaiAttr : HeroDetaiAttrBase
{
    public void AttrTxet(Attr attr, float num) =>
        (name_txt.Text, value_txt.Text) = (AttrUtil.GetAttribute(attr), AttrUtil.ShowText(attr, num, 0));

    public void Clear() => name_txt.Text = value_txt.Text = "";
}
