using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

// The red dots of the forge: which pieces can advance.
partial class EquipMgr
{
    const string DotTree = "forge_btn";

    internal static void AddDot(long ul)
    {
        var dots = NotifyMgr.Instance;
        if (dots.GetNotifyNode($"{DotTree}_Equip{ul}") != null) return;
        var tree = dots.GetNotifyNode(DotTree) ?? dots.CreateNotifyTree(DotTree);
        tree.AddChild($"Equip{ul}").SetCheck(NotifyCheckType.Advance, ul);
    }

    /// <summary>Whether the piece is strong enough to advance and the materials for one of its aims are there, copper aside.</summary>
    public bool CheckAdvance(long ul)
    {
        if (GetEquipData(ul) is not { } piece || !piece.Part.IsForged()) return false;
        if (piece.StrengthenLv < piece.JsonData.AdvancedCondition) return false;
        return piece.JsonData.Advanced.Any(aim => JsonMgr.GetSingleton().GetAdvancedSpendByID(aim) is { } row
            && row.material.Skip(1).SkipLast(1).All(need => Holdings.Of(need.material) >= need.num));
    }
}
