using Qingshi.Client.Equipment;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

public sealed class UnpackView : UnpackViewBase
{
    /// <summary>The window is as wide as its choices, within these numbers; more of them scroll.</summary>
    const int FewestShown = 3, MostShown = 5;
    const float Margins = 80;

    RowPool<UnpackUIView> unpackUIViews = null!;
    string _Name = "";

    public override void OnCreate() => (unpackUIViews, _Name) = (new(choice), Name_txt.Text);

    public void Init(int box, Action<int> pick)
    {
        var row = ItemData.ConfigOf(box);
        var choices = JsonMgr.GetSingleton().ChoicesOf(row);
        Name_txt.Text = string.Format(_Name, row.name);
        Node.Box.Width = Math.Clamp(choices.Length, FewestShown, MostShown) * choice.Node.Box.Width + Margins;
        unpackUIViews.Show(choices, (cell, award) =>
        {
            cell.SetInfo(award);
            cell.rule_obj.Active = award != choices[0];
            cell.acquisition.Clicked = () => pick(award.item);
        });
    }
}

/// <summary>One of the things in a box.</summary>
public sealed class UnpackUIView : UnpackUIViewBase
{
    public void SetInfo(AwardData award)
    {
        var row = ItemData.ConfigOf(award.item);
        var gear = (FuncType)row.type == FuncType.EQUIP ? JsonMgr.GetSingleton().GetEquipByID(award.item) : null;
        ItemUI.SetInfo(award.item, award.num);
        Name_txt.Text = row.name;
        intro.Text = gear == null ? row.usedes
            : $"{GearText.Wearers(gear)}\n{GearText.Lines([.. gear.Attribute, .. gear.Innate])}";
        propertydes_txt.Text = row.propertydes;
    }
}
