using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>
/// Lets the player pick what a piece becomes. The forge reads the choice from the preferences.
/// </summary>
[Screen(UIID.AdvancedTipCtrl)]
public sealed class AdvancedTipCtrl : UICtrlBase<AdvancedTipView>
{
    /// <summary>The preference that holds the last choice, for all pieces.</summary>
    public const string Choice = "advancedtarget";

    int[] tragets = [];

    public static void Open(int[] targets) => UIFace.GetSingleton().Open(UIID.AdvancedTipCtrl, targets);

    public override void SetParameters(object?[] args)
    {
        if (args is [int[] targets, ..]) tragets = targets;
    }

    public override void OnInit() => mView.close_btn.Clicked = Close;

    public override void OnOpen() => mView.Open(tragets, Pick);

    static void Close() => UIFace.GetSingleton().Close(UIID.AdvancedTipCtrl);

    /// <param name="target">0 for none.</param>
    public static void Choose(int target)
    {
        Preferences.Set(Choice, target);
        News.Touch();
    }

    static void Pick(int target)
    {
        Choose(target);
        Close();
    }
}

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

/// <summary>A window for the gear of one part. It lists nothing, and no screen opens it.</summary>
[Screen(UIID.EquipBagCtrl)]
public sealed class EquipBagCtrl : UICtrlBase<EquipBagView>
{
    public override void OnInit() => mView.close_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.EquipBagCtrl);

    public override void OnOpen() => mView.equipParent.Show([], "這裡沒有裝備。\n戰役會掉落，商店裡也有。");
}

public sealed class EquipBagView : EquipBagViewBase;
