namespace Qingshi.Client.Competition;

[Screen(UIID.Mine)]
public sealed class VeinCtrl : UICtrlBase<VeinView>;
