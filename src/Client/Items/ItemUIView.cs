using Qingshi.Client.Equipment;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>
/// Shows an item, everywhere. Beyond what the item says by itself, the screen that shows it may write its name below, dim it,
/// or mark it as taken or chosen.
/// </summary>
public sealed class ItemUIView : ItemUIViewBase, IPointerTarget
{
    const float TipDelay = .35f, TipGap = 12, TipThird = 180;
    const int MostGems = 5, OrangeGlow = 2201, VioletGlow = 2202, RedGlow = 2203;

    /// <summary>Glows behind fine gear, by rarity.</summary>
    static readonly (Rarity Rarity, string Name, int Effect)[] s_glows =
        [(Rarity.Violet, "purple", VioletGlow), (Rarity.Orange, "orange", OrangeGlow), (Rarity.Red, "red", RedGlow)];

    RowPool<Picture>? _gems;
    bool? _isShow;

    public int itemUIid { get; private set; }
    public int num { get; private set; }

    /// <summary>The number of a piece of gear, 0 for anything else.</summary>
    public long UID { get; private set; }

    /// <summary>What a click on the icon does.</summary>
    public Button itemlevelbg_btn => Node.Get<Button>()!;

    /// <summary>The slot, whose traits and state tell rarity, choice and lock.</summary>
    public Surface Slot => Node.Get<Surface>()!;

    /// <summary>
    /// Whether a hold or a resting mouse opens the item's tip. Unless a screen decides, they do where a click does nothing else; there
    /// it opens the tip as well.
    /// </summary>
    public bool isShow { get => _isShow ?? itemlevelbg_btn.Clicked == null; set => _isShow = value; }

    /// <summary>Whether the name stands below the icon.</summary>
    public bool ShowsName { get => itemname_obj.Active; set => itemname_obj.Active = value; }

    /// <summary>Dims the icon, as something that was taken.</summary>
    public bool IsTaken { get => tick_obj.Active; set => shade_obj.Active = tick_obj.Active = value; }

    /// <summary>Greys the picture, as something that the player lacks.</summary>
    public bool IsGrey
    {
        get => itemImg_img.Grey;
        set
        {
            itemImg_img.Grey = value;
            SetState(ControlState.Disabled, value);
            coloreffect_obj.Active = !value;
        }
    }

    public void SetInfo(ItemData item) => SetInfo(item.ItemId, item.ItemNum, item.Ul);

    /// <summary>A piece of gear with its strength and gems, whoever has it.</summary>
    public void SetInfo(EquipData piece)
    {
        SetInfo(piece.EquipId, 1);
        UID = piece.Ul;
        ShowWork(piece);
    }

    /// <param name="itemid">An id that no table knows changes nothing.</param>
    /// <param name="itemnum">Written from 2 on.</param>
    /// <param name="uid">A piece of gear, to show its strength and gems.</param>
    /// <param name="isLock">Off: a padlock lies on it.</param>
    /// <param name="effectScale">Of the glow behind fine gear; 0 for none.</param>
    public void SetInfo(int itemid, int itemnum, long uid = 0, bool isLock = true, float effectScale = 1)
    {
        (itemUIid, num, UID) = (itemid, itemnum, uid);
        if (JsonMgr.GetSingleton().GetItemConfigByID(itemid) is not { } row) return;
        var (kind, rarity) = ((FuncType)row.type, ItemData.RarityOf(row));
        Slot.Traits = new() { Rarity = rarity };
        SetState(ControlState.Empty, false);
        SetState(ControlState.Locked, !isLock);
        itemImg_img.Show(row.icon);
        item_mask.Node.Active = true;
        item_mask.IsOn = item_mask.Node.Get<Surface>()!.IsOn = kind == FuncType.PIECES;
        piecesign.Active = kind == FuncType.EQUIPPIECE;
        num_txt.Text = itemnum > 1 ? Util.Amount(itemnum, exactBelow: 100_000) : "";
        itemname_txt.Text = row.name;
        EquipEffect(kind is FuncType.EQUIP or FuncType.HERO && effectScale > 0 ? rarity : Rarity.None, effectScale);
        ShowWork(uid == 0 ? null : EquipMgr.Instance.GetEquipData(uid));
    }

    /// <summary>An empty slot, pressed into its ground.</summary>
    public void Clear(bool locked = false)
    {
        (itemUIid, num, UID) = (0, 0, 0);
        SetState(ControlState.Empty, true);
        SetState(ControlState.Locked, locked);
        item_mask.Node.Active = piecesign.Active = false;
        num_txt.Text = itemname_txt.Text = "";
        EquipEffect(Rarity.None, 1);
        ShowWork(null);
    }

    public void SetSelectActive(bool active) => SetState(ControlState.Selected, active);

    public bool GetSelectActive() => Slot.State.HasFlag(ControlState.Selected);

    void SetState(ControlState state, bool holds) => Slot.State = holds ? Slot.State | state : Slot.State & ~state;

    void ShowWork(EquipData? piece)
    {
        lv_obj.Active = piece is { StrengthenLv: > 0 };
        if (lv_obj.Active) strengthenlv_txt.Text = $"+{piece!.StrengthenLv}";
        InitDiamond(piece);
    }

    void InitDiamond(EquipData? piece) => (_gems ??= new(gem_img)).Show(piece == null ? [] : GearText.Gems(piece).Take(MostGems),
        (picture, gem) => picture.Show(ItemData.ConfigOf(gem.ID).icon));

    void EquipEffect(Rarity rarity, float scale)
    {
        foreach (var (glowing, name, effect) in s_glows)
        {
            var glow = coloreffect_obj.Find(name);
            if (glow == null && glowing == rarity && ResourceMgr.Instance.LoadResource(effect) is Node template)
            {
                glow = template.Clone(coloreffect_obj);
                glow.Name = name;
            }
            if (glow == null) continue;
            (glow.Active, glow.Scale) = (glowing == rarity, new(scale));
        }
    }

    Takes IPointerTarget.Takes => Takes.Nothing;

    /// <summary>Hundreds of icons stand in a bag, and the mouse comes to few of them.</summary>
    void IPointerTarget.Entered(Pointer pointer)
    {
        if (EventListener.Get(this) is { Press: null } mouse) (mouse.dealy, mouse.Press) = (TipDelay, Tip);
    }

    // Beside the icon, towards the middle of the screen.
    TipsParam? Tip()
    {
        if (!isShow || itemUIid == 0) return null;
        var (x, y) = (Node.WorldPosition.X, Node.WorldPosition.Y);
        int column = x > 0 ? 2 : 0, row = y > TipThird ? 0 : y < -TipThird ? 2 : 1;
        return new(TipsType.ItemTip, (Alignment)(row * 3 + column), itemUIid, new(x, y), new(Node.Box.Width / 2 + TipGap, 0), UID);
    }
}
