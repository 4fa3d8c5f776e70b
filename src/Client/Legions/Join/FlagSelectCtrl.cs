namespace Qingshi.Client.Legions;

[Screen(UIID.FlagSelect)]
public sealed class FlagSelectCtrl : UICtrlBase<FlagSelectView>;
