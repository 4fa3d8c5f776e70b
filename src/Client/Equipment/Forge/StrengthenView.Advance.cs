/*
 * Fills the advance tab of the forge, where a piece is turned into one of the targets that its row
 * names. SetAdvancedView decides from Target which half is seen: the forks to pick from, or the
 * comparison of the piece with its target. It also shows the price and what hinders the button.
 * PickTarget hands the choice to AdvancedTipCtrl, which stores it as a preference that Target
 * reads back; Advance only sends the request.
 */
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

// The tab on which a piece becomes a better one.
partial class StrengthenView
{
    const int AdvanceSound = 100610, StrengthNeeded = 2104;
    const string NoGear = "得到兵器或防具後，可以在這裡鍛造。";
    const float distance = 250;

    /// <summary>
    /// Both pools are made in CreateAdvance, which has to run before SetAdvancedView.
    /// </summary>
    RowPool<AdvanceMaterial> _materials = null!;
    RowPool<ItemUIView> _forks = null!;

    int[] Targets => Equip?.JsonData.Advanced ?? [];

    /// <summary>The only one, or the one that the player has picked; else 0.</summary>
    int Target => Targets is [var only] ? only : Array.Find(Targets, target => target == Preferences.GetInt(AdvancedTipCtrl.Choice));

    void CreateAdvance()
    {
        (_materials, _forks) = (new(material), new(fork));
        target_btn.Clicked = retarget_btn.Clicked = PickTarget;
        advanced_btn.Clicked = Advance;
    }

    void SetAdvancedView()
    {
        // Target is 0 without targets, and also with several when the stored choice is none of
        // them, because Array.Find then gives 0. A choice made for another piece is thus ignored.
        var row = Tables.GetAdvancedSpendByID(Target);
        attr_obj.Active = row != null;
        (null_obj.Active, retarget_btn.Node.Active) = (row == null, row != null && Targets.Length > 1);
        if (row == null) ShowForks();
        advanced_btn.Offer(Equip == null ? NoGear : Targets.Length == 0 ? Tables.Text(ErrorConst.已進階至最大等級) : null,
            SetSpendView(row?.material ?? []));
        // Only fills in a reason if none is set yet, so it has to follow Offer. A Target other
        // than 0 implies a piece, hence Equip!.
        advanced_btn.Hindrance ??= Target == 0 ? Tables.Text(ErrorConst.請選擇進階的裝備)
            : Equip!.StrengthenLv < Equip.JsonData.AdvancedCondition ? Tables.Text(StrengthNeeded, Equip.JsonData.AdvancedCondition) : null;
        if (Targets.Length > 1) anvil.icon.itemlevelbg_btn.Clicked = PickTarget;
        if (Targets.Length > 1 && row == null)
        {
            anvil.Clear("選擇進階目標");
            target_btn.Node.Active = true;
        }
        if (row != null && Equip is { } piece && Tables.GetEquipByID(row.ID) is { } target) Compare(piece, target);
    }

    /// <summary>Without a target: those among which the player can pick, or why there are none.</summary>
    void ShowForks()
    {
        ghost_img.Node.Active = Targets.Length == 0;
        null_txt.Text = Equip == null ? "得到兵器或防具後，可以在這裡進階。"
            : Targets.Length == 0 ? Tables.Text(ErrorConst.已進階至最大等級)
            : $"{Equip.JsonData.Name}有不止一條路可走。\n點一下，比較之後選一條。";
        _forks.Show(Targets, (icon, target) =>
        {
            icon.SetInfo(target, 1);
            (icon.ShowsName, icon.itemlevelbg_btn.Clicked) = (true, PickTarget);
        });
    }

    void Compare(EquipData piece, JsonData.Equip target)
    {
        string level = piece.StrengthenLv > 0 ? $"  +{piece.StrengthenLv}" : "";
        anvil.Show(target.ID, level);
        (name_txt.Text, name_txt.Colour) = (piece.JsonData.Name + level, GearText.OnPaper(ItemData.RarityOf(piece.ItemData)));
        (advanced_txt.Text, advanced_txt.Colour) = (target.Name + level, GearText.OnPaper(ItemData.RarityOf(ItemData.ConfigOf(target.ID))));
        // Both sides are taken at the piece's present strength, so the gain shows the change of
        // kind alone.
        advancedattr.Show(Gain.Of([.. piece.Attribute, .. piece.Innate],
            [.. HeroAttributes.Bond(Tables, target.ID, piece.StrengthenLv), .. target.Innate]));
        story_txt.Text = ItemData.ConfigOf(target.ID).propertydes;
        int needed = piece.JsonData.AdvancedCondition;
        condition_txt.Text = $"強化到 +{needed}（現在 +{piece.StrengthenLv}）";
        condition_txt.Colour = piece.StrengthenLv < needed ? Palette.Unaffordable : Palette.Gain;
        var wearer = HeroMgr.Instance.GetHeroData(piece.HeroId);
        // Without a wearer the comparison with null is false, so wearer! below is reached only
        // when there is one.
        bool isTooHigh = wearer?.Level < target.Condation;
        wear_txt.Text = GearText.NeededLevel(target)
            + (isTooHigh ? $"。{wearer!.JsonData.name}現在 {wearer.Level} 級，一卸下就要等到 {target.Condation} 級。" : "");
        wear_txt.Colour = isTooHigh ? Palette.Unaffordable : Palette.Gain;
    }

    // The last entry is the copper.
    Price[] SetSpendView(JsonData.MaterialSpend[] price)
    {
        _materials.Show(price.SkipLast(1), (cell, need) => cell.need.SetView(need));
        // Needs the rows that Show has just laid out. Two materials land at about (0, 250) and (0,
        // -250).
        WorkPiece.Surround(_materials.Rows, distance);
        advancedspend.Node.Active = price.Length > 0;
        // Three entries give two cells and three prices; a single one is copper alone, and an
        // empty array gives no price.
        return price is [.. var goods, var copper] ? [.. goods, advancedspend.Show(copper.material, copper.num)] : [];
    }

    void PickTarget()
    {
        // The old choice is wiped first, so a player who closes the window without picking has no
        // target among several.
        AdvancedTipCtrl.Choose(0);
        AdvancedTipCtrl.Open(Targets);
    }

    void Advance()
    {
        if (Equip is { } piece) Module.AdvancdeEquip(piece.Ul, Target);
    }
}

public sealed class AdvanceMaterial : AdvanceMaterialBase;
