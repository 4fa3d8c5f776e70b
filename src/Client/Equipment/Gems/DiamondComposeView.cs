using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

public sealed class DiamondComposeView : DiamondComposeViewBase
{
    const int Sound = 100612;

    /// <summary>One row of pictures; the words below name all.</summary>
    const int MostMaterials = 5;

    RowPool<GemFamily>? _families;
    RowPool<DiamondItem>? items;
    RowPool<MateralItem>? _materials;
    int index, itemIndex;

    /// <summary>The gem that would be made.</summary>
    public int target => Families[index].gem[itemIndex];

    static JsonData.DiamondGroup[] Families => JsonMgr.GetSingleton().GetDiamondGroup();

    /// <summary>Without a gem the first family's highest.</summary>
    public void Choose(int gem)
    {
        int family = Math.Max(0, Array.FindIndex(Families, row => row.gem.Contains(gem)));
        Choose(family, Math.Max(0, Array.IndexOf(Families[family].gem, gem)));
    }

    /// <summary>By their places: a family, and one of its gems from the highest down.</summary>
    public void Choose(int family, int place)
    {
        (index, itemIndex) = (family, Math.Min(place, Families[family].gem.Length - 1));
        ShowCompose();
    }

    public void OnServer()
    {
        SoundMgr.Instance.PlaySound(Sound);
        anvil.sparks.Play("合成成功");
        ShowCompose();
    }

    public override void Redraw() => ShowCompose();

    public void ShowCompose()
    {
        (_families ??= new(tab)).Show(Families.Index(), (row, family) =>
            row.Show(family.Item, family.Index == index, () => Choose(family.Index, itemIndex)));
        (items ??= new(gem)).Show(Families[index].gem.Index(), (cell, level) =>
        {
            cell.SetView(level.Item);
            cell.icon.SetSelectActive(level.Index == itemIndex);
            cell.Button.Clicked = () => Choose(index, level.Index);
        });
        ShowData();
    }

    void ShowData()
    {
        anvil.Show(target, $" {DiamondItem.LevelText(target)}");
        bool isMade = itemIndex < Families[index].gem.Length - 1;
        int lower = isMade ? target - 1 : target;
        var level = Gain.Level(DiamondItem.LevelOf(lower), DiamondItem.LevelOf(target), "Lv.{0}");
        gains.Show([level, .. Gain.Of(AttributesOf(lower), AttributesOf(target))]);
        var cost = Crafts.GemCost(JsonMgr.GetSingleton(), target, Holdings.Of);
        compose_btn.Offer(isMade ? null : "最低階的寶石不能合成。", cost == null ? [new(lower, Crafts.GemsTogether)] : []);
        var needs = cost ?? (isMade ? [(lower, Crafts.GemsTogether)] : []);
        (_materials ??= new(material)).Show(needs.Take(MostMaterials), (cell, need) => cell.SetView(need.Gem, (int)need.Count));
        cost_txt.Text = !isMade ? "最低階的寶石不能合成。"
            : cost == null ? $"{NameOf(lower)}不夠，算上更低階的也還不夠。"
            : string.Join("、", cost.Select(used => $"{NameOf(used.Gem)} ×{used.Count}"));
        cost_txt.Colour = isMade && cost == null ? Palette.Unaffordable : Palette.InkSoft;
    }

    static Pro[] AttributesOf(int gem) => JsonMgr.GetSingleton().GetDiamondByID(gem)!.attribute;

    static string NameOf(int gem) => ItemData.ConfigOf(gem).name;
}

public sealed class GemFamily : GemFamilyBase
{
    public void Show(JsonData.DiamondGroup family, bool isChosen, Action clicked)
    {
        icon.SetInfo(family.gem[0], 1, effectScale: 0);
        name_txt.Text = AttrUtil.GetAttribute((Attr)JsonMgr.GetSingleton().GetDiamondByID(family.gem[0])!.attribute[0].attr);
        held_txt.Text = $"共有 {Util.Amount(family.gem.Sum(Holdings.Of))} 顆";
        Node.Get<Surface>()!.State = isChosen ? ControlState.Selected : ControlState.Normal;
        Node.Get<Button>()!.Clicked = icon.itemlevelbg_btn.Clicked = clicked;
    }
}
