namespace Qingshi.Client.Equipment;

/// <summary>What gear shows in red dots. Its messages come to the heroes' module.</summary>
sealed class GearModule : ModuleBase<GearModule>
{
    protected override void Connect() => Dot(NotifyCheckType.Advance, piece => EquipMgr.Instance.CheckAdvance(piece[0]));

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
}
