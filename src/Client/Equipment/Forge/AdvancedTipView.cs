using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

public sealed class AdvancedTipView : AdvancedTipViewBase
{
    /// <summary>The window is as wide as its cards, within these numbers; more of them scroll.</summary>
    const int FewestShown = 2, MostShown = 4;
    const float Margins = 80;

    RowPool<EquipTipItemView>? _cards;

    public void Open(int[] targets, Action<int> pick)
    {
        Node.Box.Width = Math.Clamp(targets.Length, FewestShown, MostShown) * item.Node.Box.Width + Margins;
        (_cards ??= new(item)).Show(targets, (card, target) =>
        {
            card.SetView(target);
            card.rule_obj.Active = target != targets[0];
            card.pick_btn.Clicked = card.Node.Get<Button>()!.Clicked = card.icon.itemlevelbg_btn.Clicked = () => pick(target);
        });
    }
}

/// <summary>One of the targets, with the fixed attributes that set it apart from the others.</summary>
public sealed class EquipTipItemView : EquipTipItemViewBase
{
    public void SetView(int id)
    {
        if (JsonMgr.GetSingleton().GetItemConfigByID(id) is not { } row) return;
        icon.SetInfo(id, 1);
        (name_txt.Text, advanveattr_txt.Text) = (row.name, row.propertydes);
        innate_txt.Text = GearText.Lines(JsonMgr.GetSingleton().GetEquipByID(id)?.Innate ?? []);
    }
}
