namespace Qingshi.Client.Items;

/// <summary>An item that comes out of a flash of light, as the results of a draw do.</summary>
public sealed class ItemEffect : ItemEffectBase
{
    const float FlashTime = .18f, PopTime = .22f, Smallest = .6f;

    Routine? _motion;

    /// <summary>Shows the item at once, with its name and its tip.</summary>
    public void EffectSetInfo(int itemId, int itemNum)
    {
        _motion?.Stop();
        item.SetInfo(itemId, itemNum);
        (item.isShow, item.ShowsName, item.Node.Active, item.Node.Scale, effect_obj.Active) = (true, true, true, new(1), false);
    }

    /// <summary>Hides the item and brings it out again.</summary>
    public void Play()
    {
        _motion?.Stop();
        (item.Node.Active, effect_obj.Active) = (false, true);
        _motion = this.Tweened(FlashTime, share => effect_obj.Scale = new(share), done: Pop);
    }

    void Pop()
    {
        item.Node.Active = true;
        _motion = this.Tweened(PopTime, share => item.Node.Scale = new(Smallest + (1 - Smallest) * share), Ease.Overshoot, Settle);
    }

    void Settle() => effect_obj.Active = false;
}
