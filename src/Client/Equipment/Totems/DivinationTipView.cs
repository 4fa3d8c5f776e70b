using Qingshi.Client.Items;

namespace Qingshi.Client.Equipment;

public sealed class DivinationTipView : DivinationTipViewBase
{
    TotemData? _totem;

    public TurnTable Table => item_trf.Get<TurnTable>()!;

    public void Open(TotemData data, SHOWBUTTON btnCtrl)
    {
        _totem = data;
        (take_btn.Node.Active, takeoff_btn.Node.Active) = (btnCtrl == SHOWBUTTON.Etake, btnCtrl == SHOWBUTTON.EtakeOff);
        Table.Show(data.ItemID, turn: 150, height: 1.9f);
    }

    public override void Redraw()
    {
        if (_totem == null) return;
        var data = TotemMgr.Instance.GetTotemByID(_totem.ul) ?? _totem;
        ItemText.Head(data.ItemData, head_obj, name_txt, kind_txt);
        level_txt.Text = $"Lv.{data.Level}";
        bool isFood = data.GetAttribute(0) is not [_, ..];
        compose_btn.Hindrance = isFood ? "這一塊是食料：點開要成長的圖騰，再把它餵進去。" : data.IsHighest ? Offers.TopLevel : null;
        growth.Show(data.Exp, data.IsHighest ? null : data.LevelUpExp(0));
        attr_txt.Text = isFood ? "沒有屬性" : GearText.Lines(data.GetAttribute(0), "  +");
        des_txt.Text = $"{data.ItemData.usedes}\n{data.ItemData.propertydes}";
    }
}
