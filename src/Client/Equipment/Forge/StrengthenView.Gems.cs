/*
 * Fills the gem tab of the forge: a page of the bag's gems to drag, and the sockets of the piece
 * to drop them on or to click. SetDiamondView redraws both from the bag and from Equip. Drop,
 * ClickSocket and ComposeAll turn what the player does into questions and requests to Module, and
 * leave the piece itself unchanged. They also set isCompose, which tells a composing from an
 * inlaying.
 */
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

// The tab with the sockets of a piece and the gems of the bag.
partial class StrengthenView
{
    const int PageSize = 12;
    const int AskComposeAll = 45, AskOpen = 46, AskReplace = 47;

    const string GemHint = "把寶石拖到鑲孔上即可鑲嵌，同一屬性只能鑲一顆。點擊上鎖的鑲孔可以開孔。";
    public const string NoGems = "背包裡沒有寶石。\n礦脈與活動戰役都有出產。";

    RowPool<DiamondItem> _gems = null!;
    RowPool<DiamondPart> parts = null!;
    /// <summary>
    /// Counts from 1 and may briefly run out of range, since SetDiamondView clamps it.
    /// </summary>
    int currentPage = 1;

    /// <summary>The next success is that of composing, not of inlaying.</summary>
    bool isCompose;

    /// <summary>The gems of the bag, highest number first.</summary>
    public static List<ItemData> BagGems() => [.. ItemMgr.Instance.GetItemByType(FuncType.DIAMOND).OrderByDescending(gem => gem.ItemId)];

    /// <summary>Whether one of the gems has an attribute that the sockets lack.</summary>
    public static bool CanTakeDiamond(IEnumerable<int> gems, uint[] sockets) =>
        gems.SelectMany(AttributesOf).Except(sockets.SelectMany(gem => AttributesOf((int)gem))).Any();

    /// <summary>Whether there are enough of any gem to make a better one.</summary>
    static bool ChackCompose() =>
        BagGems().Any(gem => gem.ItemNum >= Crafts.GemsTogether && DiamondItem.NextOf(gem.ItemId) != 0);

    /// <summary>
    /// An id without a row has no attributes, so it neither offers one nor takes one up.
    /// </summary>
    static IEnumerable<int> AttributesOf(int gem) => Tables.GetDiamondByID(gem)?.attribute.Select(term => term.attr) ?? [];

    void CreateGems()
    {
        (_gems, parts) = (new(dp), new(socket));
        left_btn.Clicked = () => TurnPage(-1);
        right_btn.Clicked = () => TurnPage(1);
        smartcompose_btn.Clicked = AskToComposeAll;
        specifycompose_btn.Opens(UIID.DiamondCompose);
    }

    void TurnPage(int by)
    {
        currentPage += by;
        SetDiamondView();
    }

    void SetDiamondView()
    {
        var gems = BagGems();
        // Rounds up: 25 gems make (25 + 11) / 12 = 3 pages. An empty bag still has one, which
        // keeps the clamp below valid.
        int allPage = Math.Max(1, (gems.Count + PageSize - 1) / PageSize);
        // The bag may have shrunk since the last look: with 24 gems left, page 3 becomes page 2.
        currentPage = Math.Clamp(currentPage, 1, allPage);
        int[] page = [.. gems.Skip((currentPage - 1) * PageSize).Take(PageSize).Select(gem => gem.ItemId)];
        // Zeros pad the page to twelve cells, so five gems are followed by seven empty ones.
        _gems.Show(page.Concat(new int[PageSize - page.Length]), ShowGem);
        (page_txt.Text, left_btn.Usable, right_btn.Usable) = ($"{currentPage}/{allPage}", currentPage > 1, currentPage < allPage);
        smartcompose_btn.Hindrance = ChackCompose() ? null : Tables.Text(ErrorConst.合成失敗);
        gemhint_txt.Text = gems.Count == 0 ? NoGems : GemHint;
        uint[] sockets = Equip?.Diamonds ?? [];
        parts.Show(Enumerable.Range(0, Crafts.Sockets), (part, i) =>
        {
            // The array holds open sockets only, so places past its end are locked; without a
            // piece they all are. The test for the others weighs the gems of the current page
            // against all open sockets together.
            if (i >= sockets.Length) part.Lock();
            else part.SetView((int)sockets[i], CanTakeDiamond(page, sockets));
            part.Button.Clicked = () => ClickSocket(part);
        });
    }

    void ShowGem(DiamondItem cell, int gem)
    {
        cell.SetView(gem);
        cell.icon.isShow = gem != 0;
        // Set anew at each redraw, because Lift captures the gem that the cell shows now.
        var mouse = EventListener.Get(cell);
        (mouse.IsOn, mouse.BegineDragEvent, mouse.DragEvent, mouse.EndDragEvent) = (gem != 0, Lift, Carry, Drop);

        void Lift(Pointer pointer)
        {
            dragged.Node.Active = true;
            dragged.SetView(gem, onlyIcon: true);
        }
    }

    void Carry(Pointer pointer) => dragged.Node.Box.LocalPoint = pointer.In(Node);

    void Drop(Pointer pointer)
    {
        (dragged.Node.Active, isCompose) = (false, false);
        // Let go anywhere but over a socket, the gem is merely hidden again.
        if (pointer.Under.Select(hit => hit.GetAbove<DiamondPart>()).OfType<DiamondPart>().FirstOrDefault() is not { } part) return;
        // Read before the question is asked, so that the answer acts on the gem, piece and socket
        // of this drop even if the view has changed meanwhile.
        var (gem, piece, old) = (dragged.ItemId, EquipID, part.DiamondID);
        if (part.IsLocked) CanvasView.Instance.AddNotice("這個鑲孔還沒有打開。", 0);
        else if (old == 0) Module.OnTakeDiamond(gem, piece);
        else TipCtrl.Ask(AskReplace, () => Module.OnReplaceDiamond(gem, piece, old));
    }

    void ClickSocket(DiamondPart part)
    {
        if (Equip is not { } piece) return;
        isCompose = false;
        if (part.IsLocked) OfferSocket(piece);
        else DiamondTipCtrl.Open(part.DiamondID, piece.Ul);
    }

    static void OfferSocket(EquipData piece)
    {
        if (!Crafts.TakesSockets(Tables, piece.EquipId)) CanvasView.Instance.AddNotice(ErrorConst.不能紅色裝備不能開孔);
        else
        {
            long price = Crafts.SocketPrice(Tables, piece.Diamonds.Length);
            // The question comes up only if LeadOn returns false for the price.
            if (!Shortage.LeadOn(new Price(ItemID.Gold, price)))
                TipCtrl.Ask(AskOpen, () => Module.OpeningDiamond(piece.Ul), null, $"{price}");
        }
    }

    void AskToComposeAll()
    {
        var steps = Crafts.GemsComposed(Tables, Holdings.Of).ToArray();
        // A later step may use gems that an earlier one makes; the cap counts only those already
        // in the bag.
        long used = steps.Sum(step => Math.Min(Holdings.Of(step.From.ID), step.Made * Crafts.GemsTogether));
        // Each composing turns GemsTogether gems into one. Were that 3, nine gems making three and
        // then one would give 9 - 4 * 2 = 1.
        long better = used - steps.Sum(step => step.Made) * (Crafts.GemsTogether - 1);
        TipCtrl.Ask(AskComposeAll, ComposeAll, null, Util.Amount(used), Util.Amount(better));
    }

    void ComposeAll()
    {
        // Set before the request goes out, so that it already stands when the answer comes.
        isCompose = true;
        Module.OnComposeAllDiamond();
    }

    /// <summary>The gem of a socket has risen by a level.</summary>
    public void OnComposed() => isCompose = true;
}
