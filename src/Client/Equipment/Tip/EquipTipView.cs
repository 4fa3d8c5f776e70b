using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Tables;
using static Qingshi.Client.Equipment.EquipShowType;

namespace Qingshi.Client.Equipment;

/// <summary>The two panels of the tip. One alone stands in the middle; when the other comes, they slide apart.</summary>
public sealed class EquipTipView : EquipTipViewBase
{
    const float BelowSheet = 124, BelowSheetWithoutButtons = 24;

    /// <summary>An attribute, and all else that stands above the buttons: head, heading and the piece's story.</summary>
    const float LineHeight = 44, AroundLines = 412;
    const int Columns = 3, FewestCells = 12;

    ScrollRectView _candidates = null!;
    HeroData? _hero;
    EquipPart _part;
    bool _isShared;
    Routine? _slide;

    /// <summary>The piece that the tip tells about.</summary>
    public EquipData? Piece { get; private set; }

    public override void OnCreate()
    {
        _candidates = equipParent_sr.Node.Get<ScrollRectView>()!;
        exchange_btn.Clicked = Exchange;
    }

    public void Open(EquipShowType mode, EquipData piece, HeroData? hero)
    {
        Begin(hero);
        OpenTip(mode, piece);
    }

    public void OpenEmptyPlace(HeroData hero, EquipPart part)
    {
        Begin(hero);
        OpenBag(part);
    }

    public void Hide() => Begin(null);

    public override void Redraw()
    {
        if (tip_obj.Active) ShowPiece();
        if (equipbag_obj.Active) ShowCandidates();
    }

    /// <summary>The player chose one of the pieces that the hero could wear.</summary>
    public void Choose(EquipData piece)
    {
        if (!tip_obj.Active) Slide();
        exchange_btn.Usable = false;
        OpenTip(ALLTAKE, piece);
        foreach (var shown in _candidates.Cells.Cast<GearCandidate>()) shown.MarkChosen();
    }

    public static bool IsGrownEnough(HeroData hero, EquipData piece) => hero.Level >= piece.JsonData.Condation;

    /// <summary>Puts the piece on. Nobody takes anything off for one that the server will refuse.</summary>
    public static void TakeEuiqp(EquipData piece, HeroData hero)
    {
        var gear = EquipMgr.Instance;
        if (IsGrownEnough(hero, piece))
        {
            if (piece.HeroId != 0) gear.TakeOffEquip(piece);
            if (gear.GetHeroEquip(hero)[EquipMgr.PartToIndex(piece.Part)] is { } worn) gear.TakeOffEquip(worn);
        }
        gear.TakeEquip(piece, hero);
    }

    void Begin(HeroData? hero)
    {
        _slide?.Stop();
        (_hero, Piece) = (hero, null);
        tip_obj.Active = equipbag_obj.Active = false;
        tip_obj.Box.Position = equipbag_obj.Box.Position = default;
        exchange_btn.Usable = share_btn.Usable = true;
    }

    // Until another piece is chosen, the worn one is only there to be compared.
    void Exchange()
    {
        exchange_btn.Usable = share_btn.Usable = false;
        OpenBag(Piece!.Part);
        SetTypeView(ALLTAKE, Piece.Part);
        take_btn.Usable = false;
        Slide();
    }

    void Slide() => _slide = this.SlideApart(tip_obj, equipbag_obj);

    void OpenTip(EquipShowType mode, EquipData piece)
    {
        (Piece, _isShared, tip_obj.Active) = (piece, mode == SHARE, true);
        SetTypeView(mode, piece.Part);
        ShowPiece();
        attr_sr.Share = new(0, 1);
    }

    void ShowPiece()
    {
        if (!_isShared) Piece = EquipMgr.Instance.GetEquipData(Piece!.Ul) ?? Piece;
        var piece = Piece!;
        picture.SetView(piece);
        picture.take_obj.Active = picture.takemask_obj.Active = false;
        ItemText.Head(piece.ItemData, head_obj, name_txt, kind_txt);
        state_txt.Text = GearText.NeededLevel(piece.JsonData);
        state_txt.Colour = _hero?.Level < piece.JsonData.Condation ? Palette.UnaffordableOnLacquer : Palette.SilkSoft;
        attributes.Show(piece);
        des_txt.Text = piece.ItemData.usedes + piece.ItemData.propertydes;
    }

    void SetTypeView(EquipShowType mode, EquipPart part)
    {
        bool worn = mode is ONLYSTRENGTHEN or ALLTAKEOFF;
        (take_btn.Node.Active, take_btn.Usable) = (mode == ALLTAKE, true);
        takeoff_btn.Node.Active = worn;
        strengthen_btn.Node.Active = worn && part.IsForged();
        tokengrow_btn.Node.Active = worn && part is EquipPart.Hufu or EquipPart.Treasure;
        feed_btn.Node.Active = worn && part == EquipPart.Mount;
        read_btn.Node.Active = worn && part == EquipPart.Book;
        share_btn.Node.Active = exchange_btn.Node.Active = mode != SHARE;
        close_btn.Node.Active = !equipbag_obj.Active;
        FitTip(belowSheet: mode == SHARE ? BelowSheetWithoutButtons : BelowSheet);
    }

    /// <summary>Alone, the tip is as high as its lines; beside the list it keeps one height, so that its buttons stay put.</summary>
    void FitTip(float belowSheet)
    {
        float most = equipbag_obj.Box.Height, wanted = AroundLines + belowSheet + LineHeight * GearText.Of(Piece!).Count();
        tip_obj.Box.Height = equipbag_obj.Active ? most : Math.Min(most, wanted);
        sheet_obj.Box.LowerOffset = sheet_obj.Box.LowerOffset with { Y = belowSheet };
    }

    void OpenBag(EquipPart part)
    {
        (_part, equipbag_obj.Active, part_txt.Text) = (part, true, ItemText.Part(part));
        Arrangement.Arrange(Node);
        ShowCandidates();
        equipParent_sr.Share = new(0, 1);
    }

    void ShowCandidates()
    {
        var pieces = EquipMgr.Instance.GetPartBag(_part, _hero!);
        none_txt.Node.Active = pieces.Count == 0;
        int cells = pieces.Count == 0 ? 0 : Math.Max(FewestCells, (pieces.Count + Columns - 1) / Columns * Columns);
        _candidates.AsyncData(pieces.Concat(new EquipData?[cells - pieces.Count]));
    }
}

/// <summary>A piece that the hero could wear, or an empty place of that list.</summary>
public sealed class GearCandidate : GearCandidateBase
{
    EquipData? _shown;

    EquipTipView Tip => Node.GetAbove<EquipTipView>()!;

    public override void Init() => piece.Button.Clicked = OnClick;

    public override void SetInfo(object? data)
    {
        _shown = (EquipData?)data;
        if (_shown == null) piece.Clear();
        else piece.SetView(_shown);
        name_txt.Text = _shown?.ItemData.name ?? "";
        MarkChosen();
    }

    public override void OnClick()
    {
        if (_shown != null) Tip.Choose(_shown);
    }

    public void MarkChosen() => piece.SetSelectState(_shown != null && _shown == Tip.Piece);
}
