using JsonData;
using Qingshi.Client.Heroes;

namespace Qingshi.Client.Equipment;

/// <summary>A piece of gear in a list or a tip. Each way of filling it draws it whole, and not as chosen.</summary>
public sealed class EquipPrefabView : EquipPrefabViewBase
{
    /// <summary>The piece that is shown; none for a bare row of the tables.</summary>
    public EquipData? Piece { get; private set; }

    public Button Button => icon.itemlevelbg_btn;

    /// <param name="data">Anybody's piece.</param>
    /// <param name="notify">It carries the red dot that says that it can advance.</param>
    public void SetView(EquipData data, bool notify = false)
    {
        icon.SetInfo(data);
        Mark(data, owned: true);
        point_trf.Active = notify;
        if (notify) NotifyMgr.Instance.CreateNotify($"forge_btn_Equip{data.Ul}", point_trf, default);
    }

    /// <summary>What the player could get.</summary>
    public void SetView(ItemConfig row) => SetInfo(row.ID, has: true);

    /// <param name="itemId">What is asked for.</param>
    /// <param name="has">Off: it is grey.</param>
    public void SetInfo(int itemId, bool has)
    {
        icon.SetInfo(itemId, 1);
        Mark(null, has);
        point_trf.Active = false;
    }

    public void Clear()
    {
        icon.Clear();
        Mark(null, owned: true);
        point_trf.Active = false;
    }

    public void SetSelectState(bool select) => icon.SetSelectActive(select);

    void Mark(EquipData? piece, bool owned)
    {
        Piece = piece;
        int wearer = piece?.HeroId ?? 0;
        take_obj.Active = takemask_obj.Active = wearer != 0;
        take_txt.Text = wearer == 0 ? "" : HeroMgr.Instance.GetHeroData(wearer)?.JsonData.name ?? "已穿戴";
        icon.IsGrey = !owned;
        SetSelectState(false);
    }
}
