using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

public sealed class DiamondTipView : DiamondTipViewBase
{
    int diamond;

    /// <summary>The gem that the player has picked in the bag, 0 until he has.</summary>
    public int currentId { get; private set; }

    public override void OnCreate()
    {
        exchange_btn.Clicked = Exchange;
        compose_btn.Clicked = SetCompose;
    }

    public void Open(int gem)
    {
        (diamond, currentId) = (gem, 0);
        foreach (var panel in (Node[])[tip_obj, diamond_obj, compose_obj]) (panel.Active, panel.Box.Position) = (false, default);
        ShowButtons(picking: gem == 0);
        if (gem == 0) OpenBag();
        else SetView(gem);
    }

    public override void Redraw()
    {
        if (diamond_obj.Active) ShowBag();
        ShowHeld(two_txt, Holdings.Of(diamond) >= 1);
        ShowHeld(three_txt, Holdings.Of(diamond) >= 2);
    }

    void ShowButtons(bool picking)
    {
        takeoff_btn.Node.Active = exchange_btn.Node.Active = compose_btn.Node.Active = close_btn.Node.Active = !picking;
        takeoff_btn.Usable = exchange_btn.Usable = true;
        compose_btn.Hindrance = DiamondItem.NextOf(diamond) != 0 ? null
            : JsonMgr.GetSingleton().Text(ErrorConst.寶石最大級不能繼續合成);
        (take_btn.Node.Active, take_btn.Hindrance) = (picking, currentId != 0 ? null : "請先點選一顆寶石。");
    }

    void SetView(int gem)
    {
        var row = ItemData.ConfigOf(gem);
        tip_obj.Active = true;
        picture.SetInfo(gem, 1);
        ItemText.Head(row, head_obj, name_txt, kind_txt);
        (levle_txt.Text, baseattr_txt.Text) = (DiamondItem.LevelText(gem), DiamondItem.AttributesOf(gem));
        des_txt.Text = row.propertydes;
        int next = DiamondItem.NextOf(gem);
        next_txt.Text = next == 0 ? "已是最高階。" : $"三顆合成{ItemData.ConfigOf(next).name}：\n{DiamondItem.AttributesOf(next)}";
    }

    void OpenBag()
    {
        diamond_obj.Active = true;
        ShowBag();
    }

    void ShowBag() =>
        gems.Show(StrengthenView.BagGems().Select(gem => new ShelfEntry(gem.ItemId, gem.ItemId == currentId, () => Pick(gem.ItemId))
        {
            Count = gem.ItemNum, Level = DiamondItem.LevelText(gem.ItemId),
        }), StrengthenView.NoGems);

    void Pick(int gem)
    {
        if (!tip_obj.Active) this.SlideApart(tip_obj, diamond_obj);
        SetView(currentId = gem);
        ShowButtons(picking: true);
        OpenBag();
    }

    void Exchange()
    {
        ShowButtons(picking: true);
        OpenBag();
        this.SlideApart(tip_obj, diamond_obj);
    }

    // The gem in the socket is the first of the three.
    void SetCompose()
    {
        int next = DiamondItem.NextOf(diamond);
        compose_obj.Active = true;
        takeoff_btn.Usable = exchange_btn.Usable = compose_btn.Usable = close_btn.Node.Active = false;
        big.SetInfo(next, 1);
        composesure_btn.Offer(null, new Price(diamond, Crafts.GemsTogether - 1));
        (targetname_txt.Text, targetattr_txt.Text) = (ItemData.ConfigOf(next).name, DiamondItem.AttributesOf(next));
        foreach (var input in (ItemUIView[])[one, two, three]) input.SetInfo(diamond, 1);
        this.SlideApart(tip_obj, compose_obj);
    }

    static void ShowHeld(Label count, bool held) =>
        (count.Text, count.Colour) = held ? ("1/1", Palette.Ink) : ("0/1", Palette.Unaffordable);
}
