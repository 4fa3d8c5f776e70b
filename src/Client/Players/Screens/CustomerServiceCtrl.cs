namespace Qingshi.Client.Players;

[Screen(UIID.CustomerService)]
public sealed class CustomerServiceCtrl : UICtrlBase<CustomerServiceView>;
