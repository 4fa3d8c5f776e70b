using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>What gear shows in red dots, and what the forge can make. Its messages come to the heroes' module.</summary>
sealed class GearModule : ModuleBase<GearModule>
{
    protected override void Connect()
    {
        Dot(NotifyCheckType.Advance, piece => EquipMgr.Instance.CheckAdvance(piece[0]));
        ItemWays.Supply(UIID.Strengthen, new(WhyNotAdvanced, way => StrengthenCtrl.Open(Origin(way.Item)!.Ul, (ForgeTab)way.Parameter)));
        ItemWays.Supply(UIID.DiamondCompose, new(WhyNotComposed, way => DiamondComposeCtrl.Open(way.Item)));
    }

    protected override void AddDots(NotifyMgr tree)
    {
        tree.Add("forge_btn");
        foreach (var piece in EquipMgr.Instance.AllEquip) EquipMgr.AddDot(piece.Ul);
    }

    protected override void SignedOut()
    {
        EquipMgr.Instance.Clear();
        TotemMgr.Instance.Clear();
    }

    /// <summary>The strongest piece that can advance into this one.</summary>
    static EquipData? Origin(int item) =>
        EquipMgr.Instance.AllEquip.Where(piece => piece.JsonData.Advanced.Contains(item)).MaxBy(piece => piece.StrengthenLv);

    /// <summary>No piece is stronger than the player's level.</summary>
    static string WhyNotAdvanced(Way way)
    {
        var origin = Origin(way.Item)?.JsonData;
        return origin == null ? $"需有{Array.Find(JsonMgr.GetSingleton().GetEquipArray(), row => row.Advanced.Contains(way.Item))!.Name}"
            : Role.Instance.Level < origin.AdvancedCondition ? Way.FromLevel(origin.AdvancedCondition) : "";
    }

    static string WhyNotComposed(Way way)
    {
        var tables = JsonMgr.GetSingleton();
        return Crafts.GemCost(tables, way.Item, Holdings.Of) != null ? ""
            : $"需{Crafts.GemsTogether}顆{ItemData.ConfigOf(Array.Find(tables.GetDiamonds(), row => row.target == way.Item)!.ID).name}";
    }
}
