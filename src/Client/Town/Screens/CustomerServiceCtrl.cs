namespace Qingshi.Client.Town;

[Screen(UIID.CustomerService)]
public sealed class CustomerServiceCtrl : UICtrlBase<CustomerServiceView>;
