using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>
/// One socket of a piece. It closes with each request.
/// </summary>
[Screen(UIID.DiamondTip)]
public sealed class DiamondTipCtrl : UICtrlBase<DiamondTipView>
{
    int diamond;
    long equip;

    static HeroModule Module => HeroModule.GetSiongleton();

    /// <param name="gem">What is in the socket, 0 for nothing.</param>
    /// <param name="piece">The number of the piece of gear.</param>
    public static void Open(int gem, long piece) => UIFace.GetSingleton().Open(UIID.DiamondTip, gem, piece);

    public override void SetParameters(object?[] args)
    {
        if (args.Length > 0) diamond = (int)args[0]!;
        if (args.Length > 1) equip = Convert.ToInt64(args[1]);
    }

    public override void OnInit()
    {
        mView.close_btn.Clicked = mView.closebag_btn.Clicked = mView.closecompose_btn.Clicked = Close;
        mView.takeoff_btn.Clicked = () => Ask(Module.OnTakeOffDiamond);
        mView.composesure_btn.Clicked = () => Ask(Module.OnComposeOneDiamond);
        mView.take_btn.Clicked = Inlay;
    }

    public override void OnOpen() => mView.Open(diamond);

    static void Close() => UIFace.GetSingleton().Close(UIID.DiamondTip);

    void Ask(Action<int, long> request)
    {
        request(diamond, equip);
        Close();
    }

    void Inlay()
    {
        if (diamond == 0) Module.OnTakeDiamond(mView.currentId, equip);
        else Module.OnReplaceDiamond(mView.currentId, equip, diamond);
        Close();
    }
}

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
        takeoff_btn.Usable = exchange_btn.Usable = compose_btn.Usable = true;
        (take_btn.Node.Active, take_btn.Usable) = (picking, currentId != 0);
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
        if (next == 0)
        {
            CanvasView.Instance.AddNotice(ErrorConst.寶石最大級不能繼續合成);
            return;
        }
        compose_obj.Active = true;
        takeoff_btn.Usable = exchange_btn.Usable = compose_btn.Usable = close_btn.Node.Active = false;
        big.SetInfo(next, 1);
        (targetname_txt.Text, targetattr_txt.Text) = (ItemData.ConfigOf(next).name, DiamondItem.AttributesOf(next));
        foreach (var input in (ItemUIView[])[one, two, three]) input.SetInfo(diamond, 1);
        this.SlideApart(tip_obj, compose_obj);
    }

    static void ShowHeld(Label count, bool held) =>
        (count.Text, count.Colour) = held ? ("1/1", Palette.Ink) : ("0/1", Palette.Unaffordable);
}
