namespace Qingshi.Client.Items;

/// <summary>Shows what can be won or was won, with a tip for each thing.</summary>
public sealed class RewardStrip : RewardStripBase
{
    RowPool<ItemUIView>? _icons;

    public IEnumerable<ItemUIView> Icons => _icons?.Rows ?? [];

    public void Show(params IEnumerable<ItemData> rewards) =>
        (_icons ??= new(item)).Show(rewards, (icon, reward) => icon.SetInfo(reward), reward => (reward.ItemId, reward.Ul));
}
