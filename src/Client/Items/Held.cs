using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Items;

/// <summary>
/// Writes into the text of its node how much the player has of a thing, and keeps it true: &lt;Held item="Honor"/&gt;, or a number.
/// What comes back with time shows its limit too.
/// </summary>
public sealed class Held : Component
{
    Lookout _lookout = new();
    (long Held, int Most) _shown = (-1, -1);

    public ItemID Item
    {
        get;
        set
        {
            (field, _shown, _lookout) = (value, (-1, -1), new());
            if (Running) Frame();
        }
    }

    /// <summary>How the amount is written, if not as everywhere.</summary>
    public Func<long, string>? Form { get; set; }

    protected override void Enabled() => Frame();

    protected override void Frame()
    {
        if (Item == 0 || !_lookout.IsTime()) return;
        var now = (Holdings.Of(Item), Energy.Of((int)Item)?.Most ?? 0);
        if (now == _shown) return;
        _shown = now;
        Node.Get<Label>()!.Text = _shown.Most > 0 ? $"{_shown.Held}/{_shown.Most}" : Form?.Invoke(_shown.Held) ?? Util.Amount(_shown.Held);
    }
}
