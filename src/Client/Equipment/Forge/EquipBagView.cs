/*
 * Adds nothing to its base; EquipBagCtrl fills its equipParent on opening.
 */
namespace Qingshi.Client.Equipment;

public sealed class EquipBagView : EquipBagViewBase;
