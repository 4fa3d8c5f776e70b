using Qingshi.Client.Shops;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>What every screen of the legion reaches for.</summary>
static class Tent
{
    public static CorpsMgr Corps => CorpsMgr.Instance;
    public static CorpsModule Module => CorpsModule.GetSiongleton();
    public static JsonMgr Rules => JsonMgr.GetSingleton();
    public static UIFace Screens => UIFace.GetSingleton();

    public static void Show(this Picture picture, int sprite) => picture.Sprite = ResourceMgr.Instance.LoadSprite(sprite);

    public static void ShowItem(this Picture picture, int item) => picture.Show(Rules.GetItemConfigByID(item)!.icon);

    public static void Opens(this Button button, UIID screen, params object?[] args) => button.Clicked = () => Screens.Open(screen, args);

    public static void Closes(this Button button, UIID screen) => button.Clicked = () => Screens.Close(screen);

    public static void OpenShop() => ShopMgr.Instance.OpenUnitShop((int)ShopType.guildshop);
}
