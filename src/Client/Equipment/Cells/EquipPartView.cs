using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>A hero's place for one kind of gear. On the player's own hero it opens the tip of what is worn, or the choice for it.</summary>
public sealed class EquipPartView : EquipPartViewBase
{
    public EquipPart part { get; set; } = EquipPart.Helmet;

    /// <summary>The hero level from which a place can be used.</summary>
    public static int UnlockLevel(EquipPart part) =>
        Util.Str2IntArr(JsonMgr.GetSingleton().Text(Gear.SlotLevels), '#').ElementAtOrDefault(EquipMgr.PartToIndex(part));

    /// <param name="hero">One of the player's.</param>
    /// <param name="isOnlyShow">He isn't recruited: the place stays empty.</param>
    /// <param name="praticle">Off: the bare picture, as small cards have it, and a worn piece opens no tip.</param>
    public void SetView(HeroData hero, bool isOnlyShow = false, bool praticle = true)
    {
        var piece = isOnlyShow ? null : EquipMgr.Instance.GetHeroEquip(hero)[EquipMgr.PartToIndex(part)];
        SetView(piece);
        if (piece != null && !praticle) icon.SetInfo(piece.EquipId, 1, effectScale: 0);

        int opens = UnlockLevel(part);
        (lock_obj.Active, unLock_txt.Text) = (hero.Level < opens, $"{opens}級");
        plus_obj.Active = !isOnlyShow && piece == null && !lock_obj.Active && EquipMgr.Instance.TestCanDress(part, hero) > 0;
        ghost_img.Node.Active &= !plus_obj.Active && !lock_obj.Active;
        if (piece == null) ghost_img.Show(ItemData.ConfigOf(Plainest(part, hero)).icon);

        if (piece != null && praticle) icon.itemlevelbg_btn.Clicked = () => EquipTipCtrl.Open(piece, hero);
        if (plus_obj.Active) icon.itemlevelbg_btn.Clicked = () => EquipTipCtrl.Open(part, hero);
        else if (piece == null && !isOnlyShow && !lock_obj.Active) icon.itemlevelbg_btn.Clicked = () => SeekPiece(hero);
        plus_obj.Get<Button>()!.Clicked = icon.itemlevelbg_btn.Click;
    }

    /// <summary>Shows where the plainest piece drops, and says which one waits in the bag for the hero's level.</summary>
    void SeekPiece(HeroData hero)
    {
        ItemWays.Show(Plainest(part, hero), ItemWays.More);
        OneKey.SayTooHigh(hero, [part]);
    }

    /// <summary>What somebody else's hero wears here: only to look at.</summary>
    public void SetView(EquipData? piece)
    {
        if (piece == null) icon.Clear();
        else icon.SetInfo(piece);
        icon.itemlevelbg_btn.Clicked = null;
        plus_obj.Active = lock_obj.Active = false;
        ghost_img.Node.Active = piece == null;
        if (piece == null) ghost_img.Show(ItemData.ConfigOf(Plainest(part)).icon);
    }

    /// <summary>The piece whose ghost an empty place shows: that of the hero's class, if he is known.</summary>
    public static int Plainest(EquipPart part, HeroData? hero = null) => Array.Find(JsonMgr.GetSingleton().GetEquipArray(),
        row => row.EquipPrat == (int)part && (hero == null || row.Type == Gear.TypeOf(part, hero.JsonData)))!.ID;
}
