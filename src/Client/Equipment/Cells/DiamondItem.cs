using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>A gem. The ten of a family have ids in a row, which end in their level.</summary>
public sealed class DiamondItem : DiamondItemBase
{
    const int Levels = 10;

    public int ItemId => icon.itemUIid;

    public Button Button => icon.itemlevelbg_btn;

    public static int LevelOf(int gem) => (gem - 1) % Levels + 1;

    public static string LevelText(int gem) => $"Lv.{LevelOf(gem)}";

    /// <summary>The gem of the next level, 0 after the highest.</summary>
    public static int NextOf(int gem) => JsonMgr.GetSingleton().GetItemConfigByID(gem + 1) == null ? 0 : gem + 1;

    /// <summary>What it gives, a line for each attribute.</summary>
    public static string AttributesOf(int gem) => GearText.Lines(JsonMgr.GetSingleton().GetDiamondByID(gem)?.attribute ?? [], "  +");

    /// <param name="itemId">An id that is no gem leaves the cell empty.</param>
    /// <param name="onlyIcon">Without its level and the number that the player has.</param>
    public void SetView(int itemId, bool onlyIcon = false)
    {
        bool known = JsonMgr.GetSingleton().GetDiamondByID(itemId) != null;
        if (known) icon.SetInfo(itemId, 0);
        else icon.Clear();
        text_obj.Active = known && !onlyIcon;
        (lv_txt.Text, num_txt.Text) = (LevelText(itemId), Util.Amount(Holdings.Of(itemId)));
    }
}

/// <summary>A socket of a piece of gear. What is dropped finds it with <c>node.GetAbove&lt;DiamondPart&gt;()</c>.</summary>
public sealed class DiamondPart : DiamondPartBase
{
    /// <summary>The gem in it, 0 for none.</summary>
    public int DiamondID { get; private set; }

    public bool IsLocked { get; private set; }

    public Button Button => icon.itemlevelbg_btn;

    /// <param name="gem">0 for an empty socket.</param>
    /// <param name="canTake">The player has a gem that could go in: an empty socket shows a plus.</param>
    public void SetView(int gem, bool canTake = false)
    {
        (DiamondID, IsLocked) = (gem, false);
        if (gem == 0) icon.Clear();
        else icon.SetInfo(gem, 0);
        lv_txt.Text = gem == 0 ? "" : DiamondItem.LevelText(gem);
        take_obj.Active = gem == 0 && canTake;
    }

    /// <summary>It isn't opened yet.</summary>
    public void Lock()
    {
        SetView(0);
        icon.Clear(locked: IsLocked = true);
    }
}
