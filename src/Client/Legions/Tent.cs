using Qingshi.Client.Shops;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>What every screen of the legion reaches for.</summary>
static class Tent
{
    public static CorpsMgr Corps => CorpsMgr.Instance;
    public static CorpsModule Module => CorpsModule.GetSiongleton();

    public static void OpenShop() => ShopMgr.Instance.OpenUnitShop(ShopType.guildshop);
}
