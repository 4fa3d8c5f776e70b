namespace Qingshi.Client.UI;

/// <summary>What screens do most with their widgets.</summary>
public static class Widgets
{
    public static void Opens(this Button button, UIID screen) => button.Clicked = () => UIFace.GetSingleton().Open(screen);

    public static void Closes(this Button button, UIID screen) => button.Clicked = () => UIFace.GetSingleton().Close(screen);

    public static void Show(this Picture picture, int sprite) => picture.Sprite = ResourceMgr.Instance.LoadSprite(sprite);

    /// <summary>Brings the rows of a list into this order.</summary>
    public static void StandInOrder(this IEnumerable<Component> rows)
    {
        int last = -1;
        foreach (var row in rows)
        {
            if (row.Node.Order < last) row.Node.Order = last;
            else last = row.Node.Order;
        }
    }
}
