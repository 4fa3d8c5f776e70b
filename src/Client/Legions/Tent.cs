using Qingshi.Client.Shops;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>What every screen of the legion reaches for.</summary>
static class Tent
{
    public static CorpsMgr Corps => CorpsMgr.Instance;
    public static CorpsModule Module => CorpsModule.GetSiongleton();

    public static void Show(this Picture picture, int sprite) => picture.Sprite = ResourceMgr.Instance.LoadSprite(sprite);

    public static void ShowItem(this Picture picture, int item) => picture.Show(JsonMgr.GetSingleton().GetItemConfigByID(item)!.icon);

    public static void Opens(this Button button, UIID screen) => button.Clicked = () => UIFace.GetSingleton().Open(screen);

    public static void Closes(this Button button, UIID screen) => button.Clicked = () => UIFace.GetSingleton().Close(screen);

    public static void OpenShop() => ShopMgr.Instance.OpenUnitShop((int)ShopType.guildshop);
}
