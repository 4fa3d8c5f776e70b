using Qingshi.Client.Shops;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>What every screen of the legion reaches for.</summary>
static class Tent
{
    public static CorpsMgr Corps => CorpsMgr.Instance;
    public static CorpsModule Module => CorpsModule.GetSiongleton();

    public static void OpenShop() => ShopMgr.Instance.OpenUnitShop(ShopType.guildshop);

    /// <summary>
    /// Shows a text to change. However the player leaves it, he finds what he has written again, unless the legion has another text by
    /// then.
    /// </summary>
    public static void Edit(this InputField field, string text)
    {
        string place = field.Node.Path;
        var draft = Corps.Drafts.GetValueOrDefault(place);
        field.Changed = written => Corps.Drafts[place] = (text, written);
        field.Text = draft.Old == text ? draft.Text : text;
    }
}
