using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>A material that something costs. A click tells where it is earned.</summary>
public sealed class MateralItem : MateralItemBase
{
    /// <summary>Off: the numbers are written for paper.</summary>
    public bool OnLacquer { get; set; }

    public void SetView(MaterialSpend m) => SetView(m.material, m.num);

    public void SetView(int material, int needed)
    {
        if (JsonMgr.GetSingleton().GetItemConfigByID(material) is not { } row) return;
        // Gear among the materials is the piece that is worked on.
        long held = (FuncType)row.type == FuncType.EQUIP ? 1 : Holdings.Of(material);
        icon.SetInfo(material, 0);
        icon.isShow = true;
        icon.itemlevelbg_btn.Clicked = () => ItemWays.Show(material, needed);
        num_txt.Text = $"{Util.Amount(held)}/{Util.Amount(needed)}";
        num_txt.Style = Styles.Text($"name 24 centred {(OnLacquer ? "lacquer" : "")} {(held < needed ? "unaffordable" : "")}");
    }
}
