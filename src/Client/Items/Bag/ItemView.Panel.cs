using JsonData;
using Qingshi.Client.Equipment;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

// The panel that tells about the chosen entry.
partial class ItemView
{
    RowPool<WayLine> _ways = null!;

    EquipData? Piece => Chosen is { Ul: not 0 } entry ? EquipMgr.Instance.GetEquipData(entry.Ul) : null;

    void CreatePanel()
    {
        _ways = new(way);
        share_btn.Clicked = () => GearShare.Ask(Piece);
    }

    void ItemPop(ItemData? entry)
    {
        bool another = entry != null && !IsChosen(entry);
        Chosen = entry;
        (inventorypop_obj.Active, nothing_obj.Active) = (entry != null, entry == null);
        nothing_txt.Text = _entries.Count == 0 ? "這裡還沒有東西。\n戰役的戰利品都會放進背包。" : "點選左邊的物品，看看它的用處。";
        if (entry == null) return;
        UpdataPopItem(entry);
        if (!another) return;
        property_sr.Share = new(0, 1);
        ItemWays.Ask(entry.ItemId);
    }

    void UpdataPopItem(ItemData entry)
    {
        var (row, piece) = (entry.Config, Piece);
        if (entry.Type == FuncType.EQUIP && piece == null) Log.Error($"装备列表没有唯一ID为{entry.Ul}的装备");
        picture.SetInfo(entry.ItemId, 0, entry.Ul);
        ItemText.Head(row, head_obj, itemname_txt, kind_txt);
        quantity_txt.Text = Util.Amount(Holdings.Of(entry.ItemId));

        EquipDesShow(piece);
        string use = ItemText.Use(row);
        effect_txt.Node.Active = use_txt.Node.Active = use != "";
        (use_txt.Text, propertydes_txt.Text) = (use, row.propertydes);

        var ways = ItemWays.Of(entry.ItemId);
        ways_obj.Active = ways.Count > 0;
        _ways.Show(ways, (line, way) => line.Show(way, entry));

        (showprice_obj.Active, unitprice_txt.Text) = (ItemText.HasPrice(row), Util.Amount(row.price));
        TipButtonShow(left_btn, left_txt, row, place: 0);
        TipButtonShow(right_btn, right_txt, row, place: 1);
    }

    void EquipDesShow(EquipData? piece)
    {
        share_btn.Node.Active = attributes_txt.Node.Active = attributes.Node.Active = piece != null;
        if (piece != null) attributes.Show(piece);
    }

    void TipButtonShow(Button button, Label label, ItemConfig row, int place)
    {
        var action = JsonMgr.GetSingleton().GetClickToJumpByID(row.iconid.ElementAtOrDefault(place));
        button.Node.Active = action != null;
        if (action == null) return;
        label.Text = action.label;
        button.Node.Get<Surface>()!.Style = Styles.Get(action.ID == Sell ? "button dark 76" : "button primary 76");
        button.Clicked = () => ClickJump(action, Chosen!);
    }
}

/// <summary>One of the places where the chosen entry is earned.</summary>
public sealed class WayLine : WayLineBase
{
    public void Show(Way way, ItemData entry)
    {
        var button = Node.Get<Button>()!;
        (label_txt.Text, go_obj.Active, locked_txt.Text) = (way.Label, way.IsOpen, way.Barrier);
        button.Hindrance = way.Barrier == "" ? null : $"{way.Label}：{way.Barrier}。";
        button.Clicked = way.IsStages ? () => ItemWays.Show(entry.ItemId, ItemWays.More) : way.Follow;
    }
}
