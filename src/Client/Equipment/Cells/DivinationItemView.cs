using Qingshi.Client.Items;
using Qingshi.Engine.Drawing;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>A totem or a groove for one. For a click of its own, a screen sets that of <see cref="Button"/> after filling it.</summary>
public sealed class DivinationItemView : DivinationItemViewBase
{
    /// <summary>The number of the totem that is shown, 0 for none.</summary>
    public long ul { get; private set; }

    /// <summary>There the colour of the rarity is mixed with ink; elsewhere the name is light.</summary>
    public bool IsOnPaper { get; set; }

    public Button Button => icon.itemlevelbg_btn;

    public bool IsSelected { get => icon.GetSelectActive(); set => icon.SetSelectActive(value); }

    /// <summary>A totem that nobody owns yet.</summary>
    public void ShowItem(int id) => Show(id, level: 1);

    /// <param name="data">None leaves the groove empty.</param>
    /// <param name="isMonster">Only to look at. Otherwise a click on a worn totem opens its tip.</param>
    public void SetView(TotemData? data, bool isMonster = false)
    {
        if (data == null)
        {
            Clear();
            return;
        }
        Show(data.ItemID, data.Level);
        ul = data.ul;
        if (!isMonster) Button.Clicked = () => OpenTip(data);
    }

    /// <summary>A groove that opens at this hero level.</summary>
    public void Lock(int lv)
    {
        Clear();
        (lock_obj.Active, level_txt.Text) = (true, $"{lv}級");
    }

    public void Clear()
    {
        icon.Clear();
        (ul, IsSelected, Button.Clicked, lock_obj.Active) = (0, false, null, false);
        lv_txt.Text = name_txt.Text = "";
    }

    void Show(int item, int level)
    {
        Clear();
        if (JsonMgr.GetSingleton().GetItemConfigByID(item) is not { } row) return;
        icon.SetInfo(item, 0);
        if (JsonMgr.GetSingleton().GetTotemByID(item) != null) lv_txt.Text = $"Lv.{level}";
        name_txt.Text = row.name;
        var rarity = ItemData.RarityOf(row);
        name_txt.Colour = IsOnPaper ? GearText.OnPaper(rarity) : Palette.NameOnLacquer(rarity).Mix(Palette.Cream, .3f);
    }

    /// <summary>Only a worn totem has something to offer here: to be taken off.</summary>
    public static void OpenTip(TotemData totem)
    {
        if (totem.HeroID != 0 && JsonMgr.GetSingleton().GetTotemByID(totem.ItemID) != null)
            DivinationTip.Open(totem, SHOWBUTTON.EtakeOff);
    }
}
