namespace Qingshi.Client.Players;

[Screen(UIID.CustomerService)]
public sealed class CustomerServiceCtrl : UICtrlBase<CustomerServiceView>;

public sealed class CustomerServiceView : CustomerServiceViewBase
{
    public override void OnCreate() => exit_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.CustomerService);
}
