using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Equipment;

/// <summary>Draws a screen anew when the player's purse or bag has changed, once a frame at most.</summary>
public sealed class Holdings : Component
{
    Action? _redraw;
    bool _changed;

    public static long Cash => ItemData.Held((int)ItemID.Cash);

    /// <summary>Bound gold pays like any other.</summary>
    public static long Gold => Role.Instance.AllGold;

    public static bool IsGold(int currency) => (ItemID)currency is ItemID.Gold or ItemID.LockedGold;

    /// <summary>What the player can pay of a price in this currency.</summary>
    public static long Of(int currency) => IsGold(currency) ? Gold : ItemData.Held(currency);

    /// <summary>Call it when the screen opens; it lasts until it closes.</summary>
    public static void Watch(UIViewBase view, Action redraw)
    {
        var watch = view.Node.GetOrAdd<Holdings>();
        (watch._redraw, watch._changed) = (redraw, false);
        view.Listen(EventConst.UPITEMNUM, watch, nameof(OnChange));
        view.Listen(EventConst.UPDATEITEMLIST, watch, nameof(OnChange));
    }

    public void OnChange(object what) => _changed = true;

    protected override void Frame()
    {
        if (!_changed) return;
        _changed = false;
        _redraw?.Invoke();
    }
}
